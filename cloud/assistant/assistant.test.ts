/** @jest-environment node */
import http from 'node:http';
import type { FastifyInstance } from 'fastify';
import type { ChatHistoryRecord } from '@/api/assistant';
import { oneDecimal } from '../reply';
import { createCloud } from '../server';
import { midnight } from '../time';
import { answerTo } from './answers';

let app: FastifyInstance;
let url: string;
beforeAll(async () => {
  app = await createCloud({ fleet: 12 });
  // A real port is needed to see a connection stall or break; 0 lets the system pick a free one.
  url = await app.listen({ port: 0, host: '127.0.0.1' });
});
afterAll(() => app.close());

/** What comes of an answer, and how it ends: "stop" is its own last event. */
async function answerWith(then?: string) {
  // One fault is added for one request. The loop in the first test relies on it being used up by
  // that answer, or the next round would meet the old fault.
  if (then) app.cloud.faults.add({ match: 'answer', pieces: 2, then });
  const { id } = app.cloud.company.byPhone('13800000006')!;
  const { token } = app.cloud.sessions.open(id);
  const address = `${url}/app/app-foundation/v1.0/ai/send?message=${encodeURIComponent('你好')}`;
  return new Promise<{ text: string; end: string }>((resolve) => {
    let text = '';
    const request = http.get(address, { headers: { Authorization: `Bearer ${token}` } }, (reply) => {
      // Wrapped in a function so that the text is read when the reply ends, not when the listener
      // is attached.
      const ends = (end: string) => () => resolve({ text, end });
      // Decoding in the stream keeps a Chinese character whole when its bytes arrive in two
      // chunks.
      reply.setEncoding('utf8').on('data', (piece: string) => void (text += piece));
      reply.on('end', () => ends(text.includes('"stop":1') ? 'stop' : 'end')());
      reply.on('error', ends('break'));
      // Far longer than between two pieces.
      reply.setTimeout(3000, () => {
        // Resolves before the request is destroyed: destroying it can raise an error on the reply,
        // and that later "break" no longer changes a settled promise.
        ends('stall')();
        request.destroy();
      });
    });
  });
}

test('the desk lets an answer stall, break, end early or carry an unreadable event after some pieces', async () => {
  for (const then of ['break', 'end', 'stall']) {
    const { text, end } = await answerWith(then);
    // Two messages arrive because the fault is set to strike after two pieces.
    expect([text.match(/"message"/g)?.length, end]).toEqual([2, then]);
  }
  const { text, end } = await answerWith('unreadable');
  // The line breaks are real ones inside a JSON string, which JSON forbids, so that event cannot
  // be parsed. The answer still goes on to its stop event.
  expect([text, end]).toEqual([expect.stringContaining('data: {"message":"\n\n'), 'stop']);
});

test('an answer tells what was asked: how a truck stands now, and what it has done in the period', () => {
  const { trucks } = app.cloud;
  const truck = trucks.all()[5];
  const { vin, plateNumber } = truck;
  // The truck fetched above is used again below, so the test relies on the change reaching that
  // same object.
  trucks.change(vin, { doors: 'open', todayMileage: 321.5, address: '成都市' });
  const answer = (question: string, time?: number) =>
    answerTo(question, { trucks: [truck], history: trucks.history, time, picture: String, page: String });
  const yesterday = trucks.history.between(vin, midnight(Date.now(), -1), midnight(Date.now())).km;
  // Each expected text starts with the cell border, so it is matched right behind the plate. The
  // last row needs a truck with whole numbers, since the answer rounds them.
  for (const [question, told] of [
    ['我的车门锁了吗？', '| 未锁 |'],
    ['我的车今天跑了多少公里？', '| 321.5 km |'],
    ['昨天跑了多少公里', `| ${oneDecimal(yesterday)} km |`],
    ['我的车在哪里？', '| 成都市 |'],
    ['我的车还能跑多少公里？', `| ${truck.soc}% | ${truck.endurance} km |`],
  ])
    expect([question, answer(question)]).toEqual([
      question,
      expect.stringContaining(`${plateNumber} ${told}`),
    ]);
  // Asked late yesterday, the same question is about that day.
  expect(answer('今天跑了多少公里', midnight(Date.now()) - 1)).toContain(`${oneDecimal(yesterday)} km`);
});

test('the sample conversation has each answer right after its question', async () => {
  const { id } = app.cloud.company.byPhone('13800000003')!;
  const { token } = app.cloud.sessions.open(id);
  const reply = await app.inject({
    url: '/app/app-foundation/v1.0/ai/list?pageSize=45',
    headers: { Authorization: `Bearer ${token}` },
  });
  const messages: ChatHistoryRecord[] = reply.json().data.records;
  const times = messages.map(({ createTime }) => Date.parse(createTime!));
  // Records come newest first, so the neighbour at index + 1 is older. The last one has no older
  // neighbour and is left out. An answer must follow its question within a minute.
  messages.slice(0, -1).forEach(({ isResponse }, index) => {
    const passed = times[index] - times[index + 1];
    expect(passed).toBeGreaterThan(0);
    if (isResponse) expect(passed).toBeLessThan(60000);
  });
});
