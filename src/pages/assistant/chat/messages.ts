import dayjs from 'dayjs';
import type { ChatHistoryRecord, Comments } from '@/api/assistant';

/** A question or an answer. */
export interface ChatMessage {
  /** The list's own. */
  key: string;
  isAnswer: boolean;
  /** Markdown in an answer. */
  text: string;
  createdAt: string;
  /** The cloud's; an answer without one can't be judged: it still grows, was broken off or is the welcome. */
  id?: string | number;
  like?: boolean;
  comments?: Comments;
}

let made = 0;
export const newKey = () => `m${++made}`;

const asMessage = ({
  id,
  content,
  createTime,
  isResponse,
  like,
  comments,
}: ChatHistoryRecord): ChatMessage => ({
  key: newKey(),
  isAnswer: isResponse === 1,
  text: content,
  createdAt: createTime,
  id,
  like,
  comments,
});

/**
 * What a page of the history brings to what is shown, oldest first. Every question of this visit shifts the cloud's
 * pages, so they also hold what is here already, some of it without an id.
 */
export function olderMessages(records: ChatHistoryRecord[], shown: ChatMessage[]) {
  const ids = new Set(shown.map(({ id }) => id !== undefined && String(id)));
  const oldest = shown.find(({ id }) => id !== undefined);
  const isOlder = ({ id, createTime }: ChatHistoryRecord) =>
    !ids.has(String(id)) && !(oldest && dayjs(createTime).isAfter(oldest.createdAt));
  return records.filter(isOlder).map(asMessage).reverse();
}

/**
 * The same for the first page, when it comes after the first questions. There is no older message yet to compare times
 * with, and the phone's clock may be wrong: the questions tell themselves.
 */
export function firstMessages(records: ChatHistoryRecord[], shown: ChatMessage[]) {
  const asked = shown.filter(({ isAnswer }) => !isAnswer).map(({ text }) => text);
  let own = 0;
  records.forEach(({ isResponse, content }, index) => {
    const isNext = isResponse !== 1 && asked.length > 0 && content === asked.at(-1);
    if (isNext && records.slice(own, index).every((between) => between.isResponse === 1)) {
      asked.pop();
      own = index + 1;
    }
  });
  return records.slice(own).map(asMessage).reverse();
}

/** Stands above the first message of a day; `before` is the time of the message before it. */
export function dayLabel(time: string, before?: string) {
  const moment = dayjs(time);
  if (!moment.isValid() || (before && moment.isSame(before, 'day'))) return undefined;
  return moment.isSame(dayjs(), 'day') ? '今天' : moment.format('YYYY-MM-DD HH:mm');
}
