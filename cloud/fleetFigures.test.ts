/** @jest-environment node */
import type { FastifyInstance } from 'fastify';
import type { FleetDayInfo, FleetMonitorInfo } from '@/api/fleet';
import { createCloud } from './server';
import { daysBetween } from './time';

const family = '/app/app-vehicle-manager/v1.0/fleet-info';

let app: FastifyInstance;
beforeAll(async () => {
  jest.useFakeTimers({
    doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'],
    now: new Date('2026-05-04T10:00:00'),
  });
  app = await createCloud({ fleet: 60 });
});
afterAll(async () => {
  jest.useRealTimers();
  await app.close();
});

async function ask<T>(phone: string, path: string) {
  const { token } = app.cloud.sessions.open(app.cloud.company.byPhone(phone)!.id);
  const reply = await app.inject({ url: `${family}/${path}`, headers: { authorization: `Bearer ${token}` } });
  return reply.json().data as T;
}

test.each(['13800000001', '13800000002'])(
  "a fleet's day is the sum of its trucks' days: %s",
  async (phone) => {
    const { history } = app.cloud.trucks;
    const { vinList } = await ask<{ vinList: string[] }>(phone, 'fleet');
    for (const { date, from, to } of daysBetween('2026-04-30', '2026-05-04')) {
      const days = vinList.map((vin) => history.between(vin, from, to));
      const figures = await ask<FleetDayInfo>(phone, `query-by-date?date=${date}`);
      expect(figures).toEqual({
        totalVehicle: vinList.length,
        onlineVehicle: days.filter(({ km }) => km > 0).length,
        mileage: expect.closeTo(
          days.reduce((sum, { km }) => sum + km, 0),
          0,
        ),
        energyE: expect.closeTo(
          days.reduce((sum, { kWh }) => sum + kWh, 0),
          0,
        ),
      });
    }

    const today = await ask<FleetDayInfo>(phone, 'query-by-date?date=2026-05-04');
    const { onlineVehicleInfoList: live = [] } = await ask<FleetMonitorInfo>(phone, 'monitor');
    const driven = live.reduce((sum, { todayMileage = 0 }) => sum + todayMileage, 0);
    expect(Math.abs(driven - today.mileage!)).toBeLessThan(live.length * 0.05 + 0.1);
  },
);

test('only a fleet without electric trucks counts its hydrogen', async () => {
  const { energyE, energyH } = await ask<FleetDayInfo>('13800000019', 'query-by-date?date=2026-05-03');
  expect([energyE, energyH]).toEqual([0, expect.any(Number)]);
  expect(energyH).toBeGreaterThan(50);
});

test('a truck without contact was last seen when it was laid up', async () => {
  const { onlineVehicleInfoList: live = [] } = await ask<FleetMonitorInfo>('13800000001', 'monitor');
  const lastSeen = (state: number, time: 'timestamp' | 'lastUpdateTime' = 'timestamp') =>
    live.filter(({ vehicleStatus }) => vehicleStatus === state).map((truck) => truck[time]);
  expect(new Set(lastSeen(1))).toEqual(new Set(['2026-05-04 10:00:00']));
  // The others have been on their way for different times.
  expect(new Set(lastSeen(1, 'lastUpdateTime')).size).toBeGreaterThan(3);
  expect(lastSeen(3, 'lastUpdateTime')).toEqual(lastSeen(3));
  expect(lastSeen(3).length).toBeGreaterThan(0);
  expect(lastSeen(3).every((time) => String(time) < '2026-03')).toBe(true);
});

test.each(['2026-05-05', '2026-13-01', ''])(
  'a day that has not come or does not exist has no figures: "%s"',
  async (date) => {
    expect(await ask('13800000001', `query-by-date?date=${date}`)).toBeNull();
  },
);
