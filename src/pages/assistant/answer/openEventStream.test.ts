import { settle } from '@/testing/fakeCloud';
import { openEventStream } from './openEventStream';

let heard: string[];
const listener = {
  onOpen: () => void heard.push('open'),
  onMessage: (data: string) => void heard.push(data),
  onError: () => void heard.push('error'),
  onClose: () => void heard.push('close'),
};

function answer(type: string, ...pieces: Uint8Array[]) {
  const body = new ReadableStream({
    start(stream) {
      pieces.forEach((piece) => stream.enqueue(piece));
      stream.close();
    },
  });
  jest
    .spyOn(globalThis, 'fetch')
    .mockResolvedValue(new Response(body as BodyInit, { headers: { 'Content-Type': type } }));
}

beforeEach(() => void (heard = []));
afterEach(() => jest.restoreAllMocks());

test('events are read however the line cuts them, and none after the stream was closed', async () => {
  const bytes = new TextEncoder().encode('data: 充电\n\ndata: 慢\n\ndata: 好\n\n');
  answer('text/event-stream;charset=UTF-8', bytes.slice(0, 7), bytes.slice(7));
  const close = openEventStream('/', {}, listener);
  await settle();
  expect(heard).toEqual(['open', '充电', '慢', '好', 'close']);
  close();

  heard = [];
  answer('text/event-stream', bytes);
  const closeEarly = openEventStream(
    '/',
    {},
    {
      ...listener,
      onMessage: (data) => {
        heard.push(data);
        closeEarly();
      },
    },
  );
  await settle();
  expect(heard).toEqual(['open', '充电']);
});

test('an answer that is no event stream is a failure', async () => {
  answer('application/json', new TextEncoder().encode('{"code":500}'));
  openEventStream('/', {}, listener);
  await settle();
  expect(heard).toEqual(['error']);
});
