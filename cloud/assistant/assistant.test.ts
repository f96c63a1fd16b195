/** @jest-environment node */
import http from 'node:http';
import type { FastifyInstance } from 'fastify';
import { createCloud } from '../server';

let app: FastifyInstance;
let url: string;
beforeAll(async () => {
  app = await createCloud({ fleet: 12 });
  url = await app.listen({ port: 0, host: '127.0.0.1' });
});
afterAll(() => app.close());

/** What comes of an answer, and how it ends: "stop" is its own last event. */
async function answerWith(then?: string) {
  if (then) app.cloud.faults.add({ match: 'answer', pieces: 2, then });
  const { id } = app.cloud.company.byPhone('13800000006')!;
  const { token } = app.cloud.sessions.open(id);
  const address = `${url}/app/app-foundation/v1.0/ai/send?message=${encodeURIComponent('你好')}`;
  return new Promise<{ text: string; end: string }>((resolve) => {
    let text = '';
    const request = http.get(address, { headers: { Authorization: `Bearer ${token}` } }, (reply) => {
      const ends = (end: string) => () => resolve({ text, end });
      reply.setEncoding('utf8').on('data', (piece: string) => void (text += piece));
      reply.on('end', () => ends(text.includes('"stop":1') ? 'stop' : 'end')());
      reply.on('error', ends('break'));
      // Far longer than between two pieces.
      reply.setTimeout(3000, () => {
        ends('stall')();
        request.destroy();
      });
    });
  });
}

test('the desk lets an answer stall, break, end early or carry an unreadable event after some pieces', async () => {
  for (const then of ['break', 'end', 'stall']) {
    const { text, end } = await answerWith(then);
    expect([text.match(/"message"/g)?.length, end]).toEqual([2, then]);
  }
  const { text, end } = await answerWith('unreadable');
  expect([text, end]).toEqual([expect.stringContaining('data: {"message":"\n\n'), 'stop']);
});
