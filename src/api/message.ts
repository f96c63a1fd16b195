import { httpClient, type ApiResponse, type PagedRecords } from '@/core/http';
import { logInfo } from '@/core/log';
import { asSent, list, number, or, page, read, record, text, time, type Read } from '@/core/read';
import { needReLogin } from '@/core/session';
import { dateOf } from '@/core/time';
import { joinRequest } from './joinDept';

const unreadMessage = record({
  id: or(asSent, ''),
  content: or(text, ''),
  createTime: or(time, ''),
  type: number,
});
export type UnreadMessage = Read<typeof unreadMessage>;

/** The cloud sends them in any order. One whose time can't be read counts as the oldest. */
export function newestOf(messages: UnreadMessage[]) {
  const timeOf = ({ createTime }: UnreadMessage) => dateOf(createTime).getTime() || 0;
  return [...messages].sort((a, b) => timeOf(b) - timeOf(a)).at(0);
}

const unread = record({ noReadList: list(unreadMessage), totalCount: number });

const fields = {
  id: or(asSent, ''),
  content: or(text, ''),
  /** Without one the app finds a word for the content. */
  title: text,
  /** 0: unread. */
  isRead: number,
  type: number,
  /** Somebody's wish to join the user's enterprise. */
  appJoinVo: joinRequest,
};
/** A message as the cloud lists it. */
const serverMessage = record({ ...fields, createTime: or(time, '') });
type ServerMessage = Read<typeof serverMessage>;

/** A message as the app's screens hand it on. */
export const messageRecord = record({ ...fields, time: or(time, '') });
export type MessageRecord = Read<typeof messageRecord>;

export interface NewsListResult {
  data: MessageRecord[];
  total: number;
  error: boolean;
}

interface NewsQuery {
  current: number;
  pageSize: number;
  /** Only vehicle messages of this type. */
  typeId?: number | string;
}

/** The type of system notices; all others are vehicles' reminders. */
export const SYSTEM_NOTICE = 3;

/** Gives nothing, and asks nothing, while nobody is signed in. */
export async function reqNonReadMessage() {
  if (await needReLogin()) return undefined;
  return read(httpClient.get('/app/app-foundation/v1.0/message/non-readV2'), unread);
}

function toNewsList(reply: ApiResponse<PagedRecords<ServerMessage>>, type?: number): NewsListResult {
  if (reply.code !== 200) return { data: [], total: 0, error: true };
  const { records, total } = reply.data;
  if (!(total > 0) || !records.length) return { data: [], total: 0, error: false };
  const data = records.map((record) => ({
    ...record,
    time: record.createTime,
    type: type ?? record.type,
  }));
  return { data, total, error: false };
}

export const getSystemNews = async (params: NewsQuery) =>
  toNewsList(
    await read(httpClient.get('/app/app-foundation/v1.0/v2Sys/message/listV2', params), page(serverMessage)),
    SYSTEM_NOTICE,
  );

export const getVehicleNews = async (params: NewsQuery) =>
  toNewsList(
    await read(httpClient.get('/app/app-foundation/v1.0/cus/message/listV2', params), page(serverMessage)),
  );

export async function readSysMessage(typeId: number | string, messageId: number | string) {
  logInfo('readSysMessage', typeId, messageId);
  const body = { typeId, messageId };
  const reply = await httpClient.post('/app/app-foundation/v1.0/v2Sys/message/read', body);
  if (reply.code === 200) logInfo('success');
  else logInfo('fail', reply.msg);
}

export async function readVehicleMessage(typeId: number | string, messageId: number | string) {
  const body = { typeId, messageId };
  const reply = await httpClient.post('/app/app-foundation/v1.0/cus/message/read', body);
  logInfo(reply.code === 200 ? 'success' : 'fail');
}
