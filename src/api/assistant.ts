import { httpClient } from '@/core/http';
import { asSent, flag, number, or, page, read, record, text, time, type Read } from '@/core/read';

const AI = '/app/app-foundation/v1.0/ai';

/** Answers a question, `?message=`, as an event stream. */
export const SEND_PATH = `${AI}/send`;

/** What the stream's events carry. */
export const answerEvent = record({
  /** The next piece of the answer. */
  message: text,
  /** 1 on the last event. */
  stop: number,
});
export type AnswerEvent = Read<typeof answerEvent>;

/** Why an answer didn't help. */
const comments = record({ type: text, text });
export type Comments = Read<typeof comments>;

/** They come as JSON text. */
const sentComments = (value: unknown): Comments => {
  try {
    return comments(typeof value === 'string' ? JSON.parse(value) : value) ?? {};
  } catch {
    return {};
  }
};

const chatHistoryRecord = record({
  id: or(asSent, ''),
  /** Markdown in an answer. */
  content: or(text, ''),
  createTime: or(time, ''),
  /** 1: an answer, else a question. */
  isResponse: number,
  like: or(flag, false),
  comments: sentComments,
});
export type ChatHistoryRecord = Read<typeof chatHistoryRecord>;

/** Newest first. */
export const getChatHistory = (params: { pageSize: number; current: number }) =>
  read(httpClient.get(`${AI}/list`, params), page(chatHistoryRecord));

export const intelligenceAssistantInit = () =>
  read(httpClient.get(`${AI}/initialize`), record({ welcome: text }));

export const likeMessage = (id: string | number) => httpClient.get(`${AI}/like`, { id });

export const commentMessage = (id: string | number, { type, text }: Comments) =>
  httpClient.post(`${AI}/comments`, { id, comments: JSON.stringify({ type, text }) });

/** The id of the answer that was completed last. */
export const getLastMessageId = () => read(httpClient.get(`${AI}/getLastId`), asSent);
