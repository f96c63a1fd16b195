/*
 * Checks that reqOrderList leaves a status of 0 out of its query, and that null data reads as an
 * empty page.
 */
import { httpClient } from '@/core/http';
import { reqOrderList } from './mall';

test.each([
  [0, {}],
  [2, { status: 2 }],
])('orders of the status %i are asked for', async (status, sent) => {
  const get = jest.spyOn(httpClient, 'get').mockResolvedValue({ code: 200, msg: '', data: null });
  const { data } = await reqOrderList({ current: 1, pageSize: 10, status });
  expect(get.mock.lastCall?.[1]).toEqual({ current: 1, pageSize: 10, ...sent });
  expect(data).toEqual({ records: [], total: 0 });
});
