import { reqFleetLocation, type OnlineVehicleInfo } from '@/api/fleet';
import { fakeCloud } from '@/testing/fakeCloud';
import { chargeOf, consumptionOf, durationText, offlineDays, reportTime } from './figures';

const truck = (more: Partial<OnlineVehicleInfo>) => more as OnlineVehicleInfo;
const now = new Date('2026-03-01T12:00:00').getTime();

test.each([
  ['2026-03-01 11:59:01', '持续59秒'],
  ['2026-03-01 11:58:59', '持续1分1秒'],
  ['2026-03-01 11:00:00', '持续1小时0分0秒'],
  ['2026-03-01 12:00:01', '--'],
  ['soon', '--'],
  [undefined, '--'],
])('since %s: %s', (time, text) => expect(durationText(time, now)).toBe(text));

test.each([Number, String])('the cloud may count the time in milliseconds: %p', async (form) => {
  const vehicle = { vin: 'V1', lastUpdateTime: form(now - 61000), timestamp: form(now) };
  fakeCloud({
    'GET /app/app-vehicle-manager/v1.0/fleet-info/monitor': {
      code: 200,
      data: { onlineVehicleInfoList: [vehicle] },
    },
  });
  const [found] = (await reqFleetLocation()).data?.onlineVehicleInfoList ?? [];
  expect(durationText(found?.lastUpdateTime, now)).toBe('持续1分1秒');
  expect(reportTime(found?.timestamp)).toBe('2026-03-01 12:00:00');
});

test('only offline vehicles are counted in days', () => {
  const lastUpdateTime = '2026-02-27 10:00:00';
  expect(offlineDays(truck({ vehicleStatus: 3, lastUpdateTime }), now)).toBe('2');
  expect(offlineDays(truck({ vehicleStatus: 4, lastUpdateTime }), now)).toBe('--');
  expect(offlineDays(truck({ vehicleStatus: 3 }), now)).toBe('--');
});

test('figures that can not be worked out are dashes', () => {
  expect(consumptionOf({ energyConsumption: 12.3, todayMileage: 10 })).toBe('123.0');
  expect(consumptionOf({ energyConsumption: 12.3, todayMileage: 0 })).toBe('--');
  expect(
    [{ vcuSoc: 0, soc: 80 }, { soc: 85.5 }, {}, { vcuSoc: 101 }].map((of) => chargeOf(truck(of))),
  ).toEqual(['0', '85.5', '0', '--']);
});
