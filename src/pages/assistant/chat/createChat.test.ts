import type { AnswerListener, MessageManager } from '../answer/MessageManager';
import { fakeCloud, later, type CloudRequest } from '@/testing/fakeCloud';
import { toasts } from '@/testing/screen';
import { createChat, type Chat } from './createChat';

const AI = '/app/app-foundation/v1.0/ai';
const ok = (data: unknown) => ({ code: 200, msg: '', data });

interface Stored {
  id: number;
  content: string;
  createTime: string;
  isResponse: number;
  comments?: unknown;
}

/** The cloud's conversation, newest first. */
let stored: Stored[];
let question: AnswerListener | undefined;
let chat: Chat;
let pages: number[];

const store = (content: string, isResponse: number) => {
  const id = stored.length + 1;
  const createTime = `2026-01-01 10:${String(Math.floor(id / 60)).padStart(2, '0')}:${String(id % 60).padStart(2, '0')}`;
  stored.unshift({ id, content, createTime, isResponse });
};

const answers = {
  [`GET ${AI}/list`]: () => {
    // The fake cloud tells no query: pages are asked for one after another.
    const current = pages.push(pages.length + 1);
    return ok({ records: stored.slice((current - 1) * 20, current * 20), total: 0 });
  },
  [`GET ${AI}/initialize`]: ok({ welcome: '您好' }),
  [`GET ${AI}/like`]: ok(null) as object | 'offline',
  [`POST ${AI}/comments`]: ok(null) as object | 'offline' | ((request: CloudRequest) => Promise<object>),
};

const texts = () => chat.store.getState().messages.map(({ text }) => text);
const manager = {
  sendMessage: (_: string, listener: AnswerListener) => void (question = listener),
  cancelCurrentRequest: () => void (question = undefined),
} as unknown as MessageManager;

beforeEach(() => {
  stored = [];
  pages = [];
  toasts.length = 0;
  fakeCloud(answers);
  chat = createChat(manager);
});
afterEach(() => {
  chat.close();
  jest.restoreAllMocks();
});

async function loadAll() {
  while (chat.store.getState().loadEarlier) await chat.loadEarlier();
}

test('a long conversation comes page by page, oldest above, and each message once whatever was asked meanwhile', async () => {
  for (let index = 0; index < 45; index++) store(`旧${index}`, index % 2);
  stored[3].comments = '{"type":';
  await chat.loadEarlier();
  await chat.welcome();
  expect(texts()).toEqual([...Array.from({ length: 20 }, (_, index) => `旧${index + 25}`), '您好']);

  for (let index = 0; index < 12; index++) {
    chat.send(`问${index}`);
    store(`问${index}`, 0);
    question!.onPartialResponse(`答${index}`);
    // Every other answer never learns its id.
    if (index % 2) question!.onMessageIdReceived(stored.length + 1);
    store(`答${index}`, 1);
  }
  await loadAll();
  const shown = texts();
  expect(new Set(shown).size).toBe(shown.length);
  expect(shown.slice(0, 45)).toEqual(Array.from({ length: 45 }, (_, index) => `旧${index}`));
  expect(shown).toHaveLength(45 + 1 + 24);
});

test('a page that was lost is asked for again when the cloud is back, not by scrolling', async () => {
  for (let index = 0; index < 30; index++) store(`旧${index}`, index % 2);
  await chat.loadEarlier();
  fakeCloud({ ...answers, [`GET ${AI}/list`]: 'offline' });
  await chat.loadEarlier();
  const cloud = fakeCloud(answers);
  await chat.loadEarlier();
  expect(cloud.requests).toEqual([]);
  expect(chat.store.getState().loss).toBeDefined();
  await chat.loadAgain();
  expect(texts()).toHaveLength(30);
  expect(chat.store.getState().loss).toBeUndefined();
});

test('what comes after the first question stands above it, and the question only once', async () => {
  store('旧问', 0);
  store('旧答', 1);
  chat.send('新问');
  store('新问', 0);
  question!.onPartialResponse('新答');
  store('新答', 1);
  await chat.welcome();
  await chat.loadEarlier();
  expect(texts()).toEqual(['旧问', '旧答', '您好', '新问', '新答']);
});

test('a question shows dots until its own answer grows; one without a word leaves none', () => {
  const { getState } = chat.store;
  chat.send('  ');
  expect(texts()).toEqual([]);
  chat.send('一');
  expect(getState().isTyping).toBe(true);
  question!.onPartialResponse('答');
  question!.onPartialResponse('答案');
  expect([getState().isTyping, ...texts()]).toEqual([false, '一', '答案']);
  question!.onMessageIdReceived(5);
  expect(getState().messages[1].id).toBe(5);

  chat.send('二');
  question!.onResponseComplete('');
  expect([getState().isTyping, ...texts()]).toEqual([false, '一', '答案', '二']);
  chat.send('三');
  question!.onResponseComplete('短');
  expect(texts().at(-1)).toBe('短');
});

test('each opinion is sent once, and a refused or unheard one can be given again as it was written', async () => {
  chat.send('问');
  question!.onPartialResponse('答');
  question!.onMessageIdReceived(5);
  const answer = () => chat.store.getState().messages[1];
  const { key } = answer();

  const { requests } = fakeCloud({ ...answers, [`GET ${AI}/like`]: 'offline' });
  await chat.like(key);
  expect([toasts.pop(), answer().like]).toEqual(['点赞失败', undefined]);

  const { promise, answer: reply } = later<object>();
  const cloud = fakeCloud({ ...answers, [`POST ${AI}/comments`]: () => promise });
  await Promise.all([chat.like(key), chat.like(key)]);
  expect([cloud.requests.length, toasts.pop(), answer().like]).toEqual([1, '感谢您的反馈！', true]);
  await chat.like(key);
  expect([cloud.requests.length, toasts.pop()]).toEqual([1, '已收到您的反馈，感谢您的支持！']);

  const comments = { type: 'other', text: ' ' };
  const sent = chat.comment(key, comments);
  reply({ code: 500, msg: '', data: null });
  await sent;
  expect([toasts.pop(), chat.draftOf(key)]).toEqual(['反馈失败，请稍后再试', comments]);
  expect(requests).toHaveLength(1);

  fakeCloud(answers);
  await chat.comment(key, comments);
  expect([toasts.pop(), answer().comments, chat.mayComment(answer())]).toEqual([
    '您的反馈已收到',
    comments,
    false,
  ]);
});
