/*
 * Runs five list requests against a fake cloud whose times are milliseconds, and expects each to
 * come back as "YYYY-MM-DD HH:mm:ss" text.
 */
import { fakeCloud } from '@/testing/fakeCloud';
import { getChatHistory } from './assistant';
import { reqEleChargeRecord } from './chargeRecords';
import { getBatteryPreheatList } from './operateTask';
import { otaUpgradeHistory } from './ota';
import { reqCheckInStatus } from './points';

const AT = '2026-03-01 05:09:07';
/**
 * Built from local parts, where month 2 is March, so it names the same moment as AT in any time
 * zone. It is a string so that replaceAll can find it inside the JSON.
 */
const ms = String(new Date(2026, 2, 1, 5, 9, 7).getTime());
const pages = { current: 1, pageSize: 10 };
const charges = { vin: 'V1', current: '1', pageSize: '10', startTime: AT, endTime: AT };
const one = (row: object) => ({ records: [row], total: 1 });

test.each<[string, string, object, () => Promise<object>]>([
  [
    'charges',
    'GET /app/app-vehicle-manager/v1.0/vehicle/ele-list-v2',
    one({ startTime: ms, endTime: ms }),
    () => reqEleChargeRecord(charges),
  ],
  [
    'versions',
    'POST /app/fms-foundation/v1.0/ota-app/history-version',
    one({ updateTime: ms }),
    () => otaUpgradeHistory({ vin: 'V1', ...pages }),
  ],
  [
    'preheats',
    'GET /app/vehicle-operate-v2/v1.0/operate-task/list',
    { data: [{ createTime: ms }], total: 1 },
    () => getBatteryPreheatList({ ...pages, batchType: 0 }),
  ],
  ['a chat', 'GET /app/app-foundation/v1.0/ai/list', one({ createTime: ms }), () => getChatHistory(pages)],
  ['check-ins', 'GET /app/points-mall/v1.0/points/query-sign', { signDay: [ms] }, reqCheckInStatus],
])('the times of %s may come in milliseconds', async (_, route, data, ask) => {
  fakeCloud({ [route]: { code: 200, data } });
  // The expected data is the reply itself with each ms swapped for AT: { signDay: [ms] } becomes {
  // signDay: [AT] }.
  const written: object = JSON.parse(JSON.stringify(data).replaceAll(ms, AT));
  expect(await ask()).toMatchObject({ data: written });
});
