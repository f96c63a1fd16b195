/** @jest-environment node */
import type { FastifyInstance } from 'fastify';
import type { FleetEnergyData } from '@/api/energy';
import { createCloud } from './server';
import { daysBetween } from './time';

const captain = '13800000001';
const YESTERDAY = '2026-05-03';
const BEHAVIOR = '/app/app-vehicle-managerV2/v1.0/behavior';
const VEHICLE = '/app/app-vehicle-manager/v1.0/vehicle';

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

async function ask<T = any>(phone: string, url: string, query: Record<string, string> = {}, body?: object) {
  const { token } = app.cloud.sessions.open(app.cloud.company.byPhone(phone)!.id);
  const reply = await app.inject({
    url: `${url}?${new URLSearchParams(query)}`,
    headers: { authorization: `Bearer ${token}` },
    ...(body && { method: 'POST', payload: body }),
  });
  return { status: reply.statusCode, data: reply.json().data as T };
}

const fleetDay = async (phone: string) => {
  const day = { startTime: YESTERDAY, endTime: YESTERDAY, type: 'day' };
  return (await ask<FleetEnergyData>(phone, `${BEHAVIOR}/energy`, {}, day)).data;
};

test('yesterday has the same figures in every reply, of a truck and of the fleet', async () => {
  const period = { startDate: YESTERDAY, endDate: YESTERDAY };
  const fleet = await fleetDay(captain);
  const series = async (name: string) =>
    (await ask(captain, `${BEHAVIOR}/${name}`, { type: '1', ...period })).data[0];

  const { value: km } = await series('analyze-driver-mileage');
  expect(fleet.totalE!.mileage! + fleet.totalH!.mileage!).toBeCloseTo(km, 0);
  expect(await series('analyze-energy-date')).toEqual({
    label: '05-03',
    value: fleet.lineE!.energy,
    valueH: fleet.lineH!.energy,
  });
  expect(await series('analyze-energy-avg')).toMatchObject({
    value: fleet.totalE!.energyOf100Km,
    valueH: fleet.totalH!.energyOf100Km,
  });

  const records = await ask(captain, `${VEHICLE}/ele-list-dept`, {
    startTime: YESTERDAY,
    endTime: YESTERDAY,
  });
  const charges = fleet.listE.reduce((sum, { chargeCount = 0 }) => sum + chargeCount, 0);
  expect(records.data.total).toBe(charges);
  expect(charges).toBeGreaterThan(20);

  // Of the trucks on top some drove all day.
  for (const { vin = '', energy, energyOf100Km } of [fleet.listE[0], fleet.listH[0]]) {
    const [from, to] = [daysBetween(YESTERDAY, YESTERDAY)[0].from, daysBetween(YESTERDAY, YESTERDAY)[0].to];
    const { km: driven } = app.cloud.trucks.history.between(vin, from, to);
    const report = (await ask(captain, `${BEHAVIOR}/analyze`, { vin, ...period })).data;
    expect(report.mileage).toBeCloseTo(driven, 0);
    expect([report.energy ?? report.energyH, report.energyOf100km ?? report.energyOf100kmH]).toEqual([
      energy,
      energyOf100Km,
    ]);
    const statistics = (await ask(captain, `${VEHICLE}/energy-month`, { vin, ...period })).data;
    expect([statistics.mileage, statistics.energy]).toEqual([report.mileage, energy]);
  }
});

test('days to come have no rows, and rankings end with the highest of ten', async () => {
  const month = { type: '1', startDate: '2026-05-01', endDate: '2026-05-31' };
  const rows = (name: string) => ask(captain, `${BEHAVIOR}/${name}`, month).then(({ data }) => data);
  expect((await rows('analyze-energy-avg')).map(({ label }: any) => label)).toEqual([
    '05-01',
    '05-02',
    '05-03',
    '05-04',
  ]);
  const values = (await rows('analyze-mileage-sort')).map(({ value }: any) => value);
  expect(values).toHaveLength(10);
  expect(values).toEqual([...values].sort((a, b) => a - b));
});

test('only a fleet without electric trucks reports its hydrogen as its energy', async () => {
  const basics = (phone: string) =>
    ask(phone, '/app/app-vehicle-manager/v1.0/fleet-analysis/basic').then(({ data }) => data);
  expect(await basics('13800000019')).toMatchObject({ type: 2, todayTotalEnergyH: expect.any(Number) });
  const mixed = await basics(captain);
  expect(mixed.type).toBe(1);
  expect(mixed.todayTotalEnergyH).toBeUndefined();
});

test("a truck's figures need the right to see them, and without a truck there are none", async () => {
  const { vin } = app.cloud.trucks.all()[4];
  const stranger = app.cloud.company.accounts.find(({ vehicles }) => !vehicles.has(vin))!.phone;
  const mileage = `${BEHAVIOR}/analyze-driver-mileage`;
  expect((await ask(stranger, mileage, { type: '2', vin })).status).toBe(403);
  expect((await ask(stranger, `${VEHICLE}/energy-year`, { vin })).status).toBe(403);
  expect(await ask(stranger, mileage, { type: '2' })).toEqual({ status: 200, data: [] });
});
