import { getSystemNews, getVehicleNews } from '@/api/message';
import { DataBus, DataBusType } from '@/core/bus';
import { clearTokenSession, saveTokenSession } from '@/core/session';
import { fakeCloud } from '@/testing/fakeCloud';
import { newsArrived, NewsTask } from './newsTask';

const UNREAD = 'GET /app/app-foundation/v1.0/message/non-readV2';
const ok = (data: unknown) => ({ code: 200, msg: '成功', data });

const counts: number[] = [];
DataBus.subscribe({
  type: DataBusType.ON_NEWS_UNREAD_MESSAGE,
  callback: ({ value }) => counts.push(value.count),
});

beforeEach(async () => {
  await clearTokenSession();
  counts.length = 0;
});

it('polls every five seconds until it is stopped, never twice at a time', async () => {
  jest.useFakeTimers();
  const { routes } = fakeCloud({});
  NewsTask.runNewsTask();
  NewsTask.runNewsTask();
  await jest.advanceTimersByTimeAsync(4999);
  expect(counts).toEqual([]);
  await jest.advanceTimersByTimeAsync(5001);
  expect(counts).toEqual([0, 0]);
  NewsTask.stopNewsTask();
  await jest.advanceTimersByTimeAsync(20000);
  jest.useRealTimers();
  expect(counts).toEqual([0, 0]);
  // Signed out, the count is known without asking.
  expect(routes()).toEqual([]);
});

it('publishes what the cloud counts, and keeps the last count when it does not answer', async () => {
  await saveTokenSession('token', 'refresh');
  const message = { id: 1, content: '车辆已充满', createTime: '2026-01-01 08:00:00' };
  fakeCloud({ [UNREAD]: ok({ noReadList: [message], totalCount: 12 }) });
  expect(await NewsTask.getMessageTypes()).toEqual({ data: [message], count: 12 });
  fakeCloud({ [UNREAD]: 'offline' });
  await expect(NewsTask.getMessageTypes()).rejects.toThrow('网络错误');
  NewsTask.sendMessageCount();
  expect(counts).toEqual([12, 12]);
});

it('tells of a new message, not of one that was there or comes to the top again', async () => {
  const heard = jest.fn();
  const stop = newsArrived.on(heard);
  /** The one without an id has no time either. */
  const message = (id: number) => (id ? { id, content: '', createTime: `2099-01-01 08:00:0${id}` } : { id });
  const poll = async (...ids: number[]) => {
    fakeCloud({ [UNREAD]: ok({ noReadList: ids.map(message), totalCount: ids.length }) });
    await NewsTask.getMessageTypes();
    return heard.mock.calls.length;
  };
  // Signed out, nothing is known.
  await NewsTask.getMessageTypes();
  await saveTokenSession('token', 'refresh');
  const old = { id: 9, content: '', createTime: '2026-01-01 08:00:00' };
  fakeCloud({ [UNREAD]: ok({ noReadList: [old], totalCount: 1 }) });
  await NewsTask.getMessageTypes();
  expect([await poll(), await poll(1), await poll(1)]).toEqual([0, 1, 1]);
  expect([await poll(2, 1), await poll(1), await poll(), await poll(3)]).toEqual([2, 2, 2, 3]);
  // The cloud may as well begin with the oldest.
  expect([await poll(3, 4), await poll(3, 4), await poll(3), await poll(3, 0, 5)]).toEqual([4, 4, 4, 5]);
  stop();
});

it.each([
  ['an older one', [{ id: 1, content: '', createTime: '2026-01-01 08:00:00' }]],
  ['none', []],
])('tells of a new message while the phone has a later time than the cloud, after %s', async (_, before) => {
  const heard = jest.fn();
  const stop = newsArrived.on(heard);
  await NewsTask.getMessageTypes();
  await saveTokenSession('token', 'refresh');
  const poll = async (noReadList: object[]) => {
    fakeCloud({ [UNREAD]: ok({ noReadList, totalCount: noReadList.length }) });
    await NewsTask.getMessageTypes();
    return heard.mock.calls.length;
  };
  const next = { id: 2, content: '', createTime: '2026-01-01 08:05:00' };
  expect([await poll(before), await poll([next, ...before]), await poll(before)]).toEqual([0, 1, 1]);
  stop();
});

const record = { id: 4, type: 1, createTime: '2026-01-01 08:00:00', title: '通知', isRead: 0, content: '' };
const asRead = { ...record, time: record.createTime };

it.each([
  [
    'times in milliseconds',
    ok({ records: [{ ...record, createTime: new Date(2026, 0, 1, 8).getTime() }], total: 1 }),
    { data: [{ ...asRead, createTime: record.createTime }], total: 1, error: false },
  ],
  ['records', ok({ records: [record], total: 1 }), { data: [asRead], total: 1, error: false }],
  ['a total without records', ok({ records: [], total: 5 }), { data: [], total: 0, error: false }],
  ['nothing', ok(null), { data: [], total: 0, error: false }],
  ['a refusal', { code: 500, msg: '', data: null }, { data: [], total: 0, error: true }],
])('reads a message list with %s', async (_, reply, list) => {
  fakeCloud({
    'GET /app/app-foundation/v1.0/cus/message/listV2': reply,
    'GET /app/app-foundation/v1.0/v2Sys/message/listV2': reply,
  });
  const query = { current: 1, pageSize: 12 };
  expect(await getVehicleNews(query)).toEqual(list);
  const systemNotices = list.data.map((message) => ({ ...message, type: 3 }));
  expect(await getSystemNews(query)).toEqual({ ...list, data: systemNotices });
});
