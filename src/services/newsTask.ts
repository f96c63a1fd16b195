import { newestOf, reqNonReadMessage, type UnreadMessage } from '@/api/message';
import { DataBus, DataBusType } from '@/core/bus';
import { createEvent } from '@/core/event';
import { repeatInForeground } from '@/core/foreground';
import { dateOf, getLocalTimeString } from '@/core/time';

export interface UnreadSummary {
  data: UnreadMessage[];
  count: number;
}

const POLL_MS = 5000;

let summary: UnreadSummary = { data: [], count: 0 };
let stopPoll: (() => void) | undefined;
/** What was told earlier stands in what the app loads by itself as it starts. */
const BEFORE_MS = 60000;
const startOf = () => ({
  id: '' as UnreadMessage['id'],
  createTime: getLocalTimeString(new Date(Date.now() - BEFORE_MS)),
});
let newest = startOf();

/** Something was told to the user since the last poll: his rights may be others now. */
export const newsArrived = createEvent();

/**
 * Whether there is a newer message than before. Reading the newest one only brings an older one to the top. From the
 * first answer on the cloud's times are compared with its own: the phone's clock may go ahead of them.
 */
function isNews(unread: UnreadMessage[] | undefined) {
  if (!unread) {
    newest = startOf();
    return false;
  }
  const latest = newestOf(unread);
  const known = newest;
  // One whose time can't be read may be new.
  const isNewer = !!latest && !(dateOf(latest.createTime) < dateOf(known.createTime));
  if (isNewer || known.id === '') newest = latest ?? { id: '', createTime: '' };
  return isNewer && latest.id !== known.id;
}

async function getMessageTypes() {
  const reply = await reqNonReadMessage();
  summary = { data: reply?.data?.noReadList ?? [], count: reply?.data?.totalCount ?? 0 };
  NewsTask.sendMessageCount();
  if (isNews(reply && summary.data)) newsArrived.emit();
  return summary;
}

/** The user's unread messages, asked for again and again while Home is open. */
export const NewsTask = {
  runNewsTask() {
    NewsTask.stopNewsTask();
    // A failed poll leaves the last count; the next one comes soon.
    stopPoll = repeatInForeground(() => void getMessageTypes().catch(() => undefined), POLL_MS);
  },

  /** Asks at once; fails when the request does. */
  getMessageTypes,

  sendMessageCount() {
    DataBus.push({ type: DataBusType.ON_NEWS_UNREAD_MESSAGE, value: summary });
  },

  stopNewsTask() {
    stopPoll?.();
    stopPoll = undefined;
  },
};
