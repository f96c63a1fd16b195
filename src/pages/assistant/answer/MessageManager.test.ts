import { DataStorage } from '@/core/storage';
import { fakeCloud, later } from '@/testing/fakeCloud';
import { FAILURE_TEXT, MessageManager } from './MessageManager';
import type { StreamListener } from './openEventStream';

const LAST_ID = 'GET /app/app-foundation/v1.0/ai/getLastId';

interface FakeStream extends StreamListener {
  url: string;
  isClosed: boolean;
  say(event: object): void;
}

let streams: FakeStream[];
let heard: string[];
let manager: MessageManager;
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

/** Asks, and notes what comes under the question's own name. */
const ask = (question: string) =>
  manager.sendMessage(question, {
    onPartialResponse: (text) => void heard.push(`${question}: ${text}`),
    onResponseComplete: (text) => void heard.push(`${question} whole: ${text}`),
    onMessageIdReceived: (id) => void heard.push(`${question} id: ${id}`),
  });

beforeEach(() => {
  jest.useFakeTimers();
  streams = [];
  heard = [];
  fakeCloud({ [LAST_ID]: { code: 200, msg: '', data: 7 } });
  manager = new MessageManager((url, _headers, listener) => {
    const stream: FakeStream = {
      ...listener,
      url,
      isClosed: false,
      say: (event) => stream.onMessage(JSON.stringify(event)),
    };
    streams.push(stream);
    return () => void (stream.isClosed = true);
  });
});
afterEach(() => {
  manager.cancelCurrentRequest();
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test('an answer appears at a steady pace however it comes, and then gets its id', async () => {
  ask('问');
  await pass(0);
  expect(streams[0].url).toMatch(/\/ai\/send\?message=%E9%97%AE$/);
  for (const message of ['一二', '三四', '五六']) streams[0].say({ message });
  await pass(999);
  expect(heard).toEqual([]);
  await pass(1);
  expect(heard).toEqual(['问: 一二三四五六']);

  await pass(400);
  streams[0].say({ message: '字'.repeat(45), stop: 1 });
  expect(streams[0].isClosed).toBe(true);
  const lengths = () => heard.map((text) => text.replace(/^.*: /, '').length);
  await pass(600);
  expect(lengths()).toEqual([6, 26]);
  await pass(2000);
  expect(lengths()).toEqual([6, 26, 46, 51]);
  await pass(1000);
  expect(heard.slice(4)).toEqual([`问 whole: 一二三四五六${'字'.repeat(45)}`, '问 id: 7']);
});

test('two blanks are text, an unreadable event is passed over, and an empty answer ends too', async () => {
  ask('甲');
  await pass(0);
  streams[0].say({ message: '  ' });
  streams[0].onMessage('{"message":"');
  await pass(1000);
  streams[0].say({ message: '好' });
  await pass(1000);
  expect(heard).toEqual(['甲:   ', '甲:   好']);

  ask('乙');
  await pass(0);
  streams[1].say({ stop: 1 });
  await pass(1000);
  expect(heard.slice(2)).toEqual(['乙 whole: ', '乙 id: 7']);
});

test('the first event has 30 s, the rest of the answer all the time it needs', async () => {
  ask('慢');
  await pass(29999);
  streams[0].say({});
  await pass(600000);
  expect(heard).toEqual([]);

  ask('无');
  await pass(30000);
  expect(heard).toEqual([`无: ${FAILURE_TEXT}`]);
  expect(streams[1].isClosed).toBe(true);
});

test.each<[string, (stream: FakeStream) => void, string[]]>([
  ['ends early', (stream) => stream.onClose(), ['问: 一', '问 whole: 一', '问 id: 7']],
  ['breaks', (stream) => stream.onError(new Error('offline')), [`问: ${FAILURE_TEXT}`]],
])('a stream that %s after some text', async (_, end, outcome) => {
  ask('问');
  await pass(0);
  streams[0].say({ message: '一' });
  end(streams[0]);
  await pass(5000);
  expect(heard).toEqual(outcome);
});

test('a stream that ends without a word has failed', async () => {
  ask('问');
  await pass(0);
  streams[0].onClose();
  expect(heard).toEqual([`问: ${FAILURE_TEXT}`]);
});

/** Brings the first question so far. */
const moments: Record<string, () => Promise<unknown>> = {
  'its token is read': async () => {},
  'nothing has come yet': () => pass(5000),
  'its text comes': async () => {
    await pass(0);
    streams[0].say({ message: '字'.repeat(50) });
    await pass(1500);
  },
  'its last text waits': async () => {
    await pass(0);
    streams[0].say({ message: '字'.repeat(50), stop: 1 });
    await pass(1500);
  },
  'its id is asked for': async () => {
    const { promise, answer } = later<object>();
    fakeCloud({ [LAST_ID]: () => promise });
    await pass(0);
    streams[0].say({ message: '字', stop: 1 });
    await pass(2000);
    setTimeout(() => answer({ code: 200, msg: '', data: 6 }), 100);
  },
};

describe.each(Object.entries(moments))('while %s', (_, reach) => {
  test.each(['a second question', 'leaving'])('%s ends the first at once and for good', async (end) => {
    ask('一');
    await reach();
    const before = heard.length;
    if (end === 'leaving') manager.cancelCurrentRequest();
    else ask('二');
    const [first] = streams;
    expect(first?.isClosed ?? true).toBe(true);

    await pass(0);
    const open = streams.filter(({ isClosed }) => !isClosed);
    expect(open.map(({ url }) => url.slice(-9))).toEqual(end === 'leaving' ? [] : [encodeURIComponent('二')]);
    open[0]?.say({ message: '新' });
    await pass(40000);
    expect(heard.slice(before)).toEqual(end === 'leaving' ? [] : ['二: 新']);
  });
});

test('a question cut off inside an emoji is sent without the half sign', async () => {
  jest.spyOn(DataStorage, 'get').mockResolvedValue('token');
  ask('好\uD83D');
  await pass(0);
  expect(streams[0].url.endsWith(`=${encodeURIComponent('好')}`)).toBe(true);
});
