import { httpClient, type ApiResponse, type PagedRecords } from '@/core/http';
import { logInfo } from '@/core/log';
import { needReLogin } from '@/core/session';

export interface UnreadMessage {
  id: number | string;
  content: string;
  createTime: string;
}

export interface UnreadReply {
  noReadList?: UnreadMessage[] | null;
  totalCount?: number | null;
}

/** A message as the cloud lists it. */
interface ServerMessage {
  id: number | string;
  content: string;
  createTime: string;
  title: string;
  /** 0: unread. */
  isRead: number;
  type: number;
}

export interface MessageRecord extends ServerMessage {
  time: string;
}

export interface NewsListResult {
  data: MessageRecord[];
  total: number;
  error: boolean;
}

export interface NewsQuery {
  current: number;
  pageSize: number;
  /** Only vehicle messages of this type. */
  typeId?: number | string;
}

const SYSTEM_NOTICE = 3;

/** Gives nothing, and asks nothing, while nobody is signed in. */
export async function reqNonReadMessage() {
  if (await needReLogin()) return undefined;
  return httpClient.get<UnreadReply | null>('/app/app-foundation/v1.0/message/non-readV2');
}

function toNewsList(reply: ApiResponse<PagedRecords<ServerMessage> | null>, type?: number): NewsListResult {
  if (reply.code !== 200) return { data: [], total: 0, error: true };
  const { records, total = 0 } = reply.data ?? {};
  if (!(total > 0) || !records?.length) return { data: [], total: 0, error: false };
  const data = records.map((record) => ({
    ...record,
    time: record.createTime,
    type: type ?? record.type,
  }));
  return { data, total, error: false };
}

export const getSystemNews = async (params: NewsQuery) =>
  toNewsList(await httpClient.get('/app/app-foundation/v1.0/v2Sys/message/listV2', params), SYSTEM_NOTICE);

export const getVehicleNews = async (params: NewsQuery) =>
  toNewsList(await httpClient.get('/app/app-foundation/v1.0/cus/message/listV2', params));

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
