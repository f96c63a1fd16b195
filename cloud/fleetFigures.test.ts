/** @jest-environment node */
import type { FastifyInstance } from 'fastify';
import type { FleetEnergyData } from '@/api/energy';
import type { FleetDayInfo, FleetMonitorInfo } from '@/api/fleet';
import type { ReportSummary } from '@/api/yearReport';
import { createCloud } from './server';
import { daysBetween, textDate } from './time';

const family = '/app/app-vehicle-manager/v1.0/fleet-info';

let app: FastifyInstance;
beforeAll(async () => {
  // The clock stands still at ten in the morning, so "today" is a day partly driven, and its
  // figures can't change between two requests that are compared.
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

/**
 * Signs in as the owner of this phone number and returns status and data together, so that
 * refusals can be tested too. A `body` turns the request into a POST; without one it is a GET.
 */
async function reach<T = any>(phone: string, url: string, query: Record<string, string> = {}, body?: object) {
  const { token } = app.cloud.sessions.open(app.cloud.company.byPhone(phone)!.id);
  const search = new URLSearchParams(query).toString();
  const reply = await app.inject({
    url: search ? `${url}?${search}` : url,
    headers: { authorization: `Bearer ${token}` },
    ...(body && { method: 'POST', payload: body }),
  });
  return { status: reply.statusCode, data: reply.json().data as T };
}

const ask = async <T>(phone: string, path: string) => (await reach<T>(phone, `${family}/${path}`)).data;

test.each(['13800000001', '13800000002'])(
  "a fleet's day is the sum of its trucks' days: %s",
  async (phone) => {
    const { history } = app.cloud.trucks;
    const { vinList } = await ask<{ vinList: string[] }>(phone, 'fleet');
    // The days run across the end of a month and include the present one, which has only ten hours
    // so far.
    for (const { date, from, to } of daysBetween('2026-04-30', '2026-05-04')) {
      const days = vinList.map((vin) => history.between(vin, from, to));
      const figures = await ask<FleetDayInfo>(phone, `query-by-date?date=${date}`);
      // A truck counts as online on a day when it has driven at all. The sums may differ by less
      // than 0.5, which is what `closeTo` with 0 digits allows.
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
    // Each truck's mileage may be off by 0.05 km, as much as rounding to one decimal can cost, and
    // the total by a little more. For 40 trucks that makes 2.1 km.
    expect(Math.abs(driven - today.mileage!)).toBeLessThan(live.length * 0.05 + 0.1);
  },
);

test('only a fleet without electric trucks counts its hydrogen', async () => {
  const { energyE, energyH } = await ask<FleetDayInfo>('13800000019', 'query-by-date?date=2026-05-03');
  expect([energyE, energyH]).toEqual([0, expect.any(Number)]);
  // A mere number could be 0; this shows that hydrogen was really added up.
  expect(energyH).toBeGreaterThan(50);
});

test('the monitor counts what hydrogen trucks use in kWh, as of all others', async () => {
  const { onlineVehicleInfoList: live = [] } = await ask<FleetMonitorInfo>('13800000001', 'monitor');
  // Least and most kWh for 100 km. A hydrogen truck with 300 kWh over 120 km has 250 and passes,
  // while a figure left in kilograms, such as 8, would fall below 150.
  const usual = { electric: [60, 250], hydrogen: [150, 500] };
  // After a few kilometres the quotient says little, so only trucks with more than 20 km today are
  // judged.
  const driven = live.filter(({ todayMileage = 0 }) => todayMileage > 20);
  // Both fuels must be among them, or the loop below would pass without having looked at one of
  // the two.
  expect(new Set(driven.map(({ vin }) => app.cloud.trucks.get(vin)!.fuel)).size).toBe(2);
  for (const { vin, energyConsumption = 0, todayMileage = 0 } of driven) {
    const [least, most] = usual[app.cloud.trucks.get(vin)!.fuel];
    const for100Km = (energyConsumption / todayMileage) * 100;
    expect(for100Km).toBeGreaterThan(least);
    expect(for100Km).toBeLessThan(most);
  }
});

test('a truck without contact was last seen when it was laid up', async () => {
  const { onlineVehicleInfoList: live = [] } = await ask<FleetMonitorInfo>('13800000001', 'monitor');
  const lastSeen = (state: number, time: 'timestamp' | 'lastUpdateTime' = 'timestamp') =>
    live.filter(({ vehicleStatus }) => vehicleStatus === state).map((truck) => truck[time]);
  // Trucks in state 1 are in contact, so their `timestamp` is the present moment of the faked
  // clock.
  expect(new Set(lastSeen(1))).toEqual(new Set(['2026-05-04 10:00:00']));
  // The others have been on their way for different times.
  expect(new Set(lastSeen(1, 'lastUpdateTime')).size).toBeGreaterThan(3);
  expect(lastSeen(3, 'lastUpdateTime')).toEqual(lastSeen(3));
  // `every` is true for an empty list, so the next check needs at least one such truck.
  expect(lastSeen(3).length).toBeGreaterThan(0);
  // Times written as year, month, day sort as text in the order of time: "2026-02-28 …" comes
  // before "2026-03".
  expect(lastSeen(3).every((time) => String(time) < '2026-03')).toBe(true);
});

test.each(['2026-05-05', '2026-13-01', ''])(
  'a day that has not come or does not exist has no figures: "%s"',
  async (date) => {
    // The answer is `null`, not a row of zeros, which would look like a day on which nobody drove.
    expect(await ask('13800000001', `query-by-date?date=${date}`)).toBeNull();
  },
);

const captain = '13800000001';
const YESTERDAY = '2026-05-03';
const BEHAVIOR = '/app/app-vehicle-managerV2/v1.0/behavior';
const VEHICLE = '/app/app-vehicle-manager/v1.0/vehicle';

/**
 * Start and end are the same day, so the totals, the line and the lists of the reply all speak of
 * that one day and can be compared with each other.
 */
const fleetDay = async (phone: string) => {
  const day = { startTime: YESTERDAY, endTime: YESTERDAY, type: 'day' };
  return (await reach<FleetEnergyData>(phone, `${BEHAVIOR}/energy`, {}, day)).data;
};

test('yesterday has the same figures in every reply, of a truck and of the fleet', async () => {
  const period = { startDate: YESTERDAY, endDate: YESTERDAY };
  const fleet = await fleetDay(captain);
  // The period is a single day, so the series has one row, and `[0]` is all of it. Type 1 asks for
  // the fleet, type 2 for one truck.
  const series = async (name: string) =>
    (await reach(captain, `${BEHAVIOR}/${name}`, { type: '1', ...period })).data[0];

  const { value: km } = await series('analyze-driver-mileage');
  // The energy reply splits the mileage by fuel and the series doesn't, so the two parts are
  // added, with room for their rounding.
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

  const records = await reach(captain, `${VEHICLE}/ele-list-dept`, {
    startTime: YESTERDAY,
    endTime: YESTERDAY,
  });
  const charges = fleet.listE.reduce((sum, { chargeCount = 0 }) => sum + chargeCount, 0);
  expect(records.data.total).toBe(charges);
  // Keeps the comparison above from passing as 0 equals 0.
  expect(charges).toBeGreaterThan(20);

  // Of the trucks on top some drove all day.
  for (const { vin = '', energy, energyOf100Km } of [fleet.listE[0], fleet.listH[0]]) {
    const [from, to] = [daysBetween(YESTERDAY, YESTERDAY)[0].from, daysBetween(YESTERDAY, YESTERDAY)[0].to];
    const { km: driven } = app.cloud.trucks.history.between(vin, from, to);
    const report = (await reach(captain, `${BEHAVIOR}/analyze`, { vin, ...period })).data;
    expect(report.mileage).toBeCloseTo(driven, 0);
    // An electric truck's report fills `energy`, a hydrogen truck's `energyH`, while the fleet's
    // lists call both `energy`; `??` takes whichever is there.
    expect([report.energy ?? report.energyH, report.energyOf100km ?? report.energyOf100kmH]).toEqual([
      energy,
      energyOf100Km,
    ]);
    const statistics = (await reach(captain, `${VEHICLE}/energy-month`, { vin, ...period })).data;
    expect([statistics.mileage, statistics.energy]).toEqual([report.mileage, energy]);
  }
});

test.each(['13800000001', '13800000002', '13800000019'])(
  "a fleet's 2025 is one in its annual report, the months of its energy and what its trucks have done: %s",
  async (phone) => {
    const months = await Promise.all(
      Array.from({ length: 12 }, async (_, month) => {
        // Day 32 always falls into the following month, and `setDate(0)` steps back to the last
        // day of the month before. For February 2025 that is 4 March, then 28 February; for
        // January it is 1 February, then 31 January.
        const [first, last] = [1, 32].map((day) => new Date(2025, month, day));
        last.setDate(0);
        const [startTime, endTime] = [first, last].map((day) => textDate(day.getTime()));
        return (
          await reach<FleetEnergyData>(phone, `${BEHAVIOR}/energy`, {}, { startTime, endTime, type: 'month' })
        ).data;
      }),
    );
    const sum = (valueOf: (month: FleetEnergyData) => number) =>
      months.reduce((total, month) => total + valueOf(month), 0);
    // A truck that is missing from a month's electric list counts as 0 there, which also covers
    // hydrogen trucks.
    const chargesOf = (vin: string) =>
      sum(({ listE }) => listE.find((truck) => truck.vin === vin)?.chargeCount ?? 0);
    const { mileageInfo, timeInfo, greenContribution, chargeInfo } = (
      await reach<ReportSummary>(phone, '/app/app-foundation/v1.0/summary/manager')
    ).data;
    const { vinList } = await ask<{ vinList: string[] }>(phone, 'fleet');
    // With a time but no zone these are local midnights, like the bounds of the months above; a
    // bare date would be read as UTC and shift the year. Given a list of VINs, `between` answers
    // for all of them together.
    const did = app.cloud.trucks.history.between(
      vinList,
      Date.parse('2025-01-01T00:00'),
      Date.parse('2026-01-01T00:00'),
    );

    // Each row holds the annual report's figure, the sum of the twelve months and what the history
    // says. `?? 0` stands in for figures that a fleet without electric trucks may lack, as
    // `Number(undefined)` is NaN and fails any comparison. The last row has no third value,
    // because the history was asked for the whole fleet and can't name the highest count of a
    // single truck.
    for (const [reported, monthly, done] of [
      [
        mileageInfo?.totalMileage,
        sum(({ totalE, totalH }) => Number(totalE!.mileage) + Number(totalH!.mileage)),
        did.km,
      ],
      [
        timeInfo?.workingTime,
        sum(({ totalE, totalH }) => Number(totalE!.runTime) + Number(totalH!.runTime)),
        did.hours,
      ],
      [greenContribution?.energy ?? 0, sum(({ lineE }) => lineE!.energy!), did.kWh],
      [greenContribution?.regeneratedPower, sum(({ totalE }) => totalE!.recovery!), did.recovered],
      [chargeInfo?.chargeTimes, vinList.reduce((total, vin) => total + chargesOf(vin), 0), did.charges],
      [chargeInfo?.chargeMaxCharge ?? 0, Math.max(...vinList.map(chargesOf)), undefined],
    ]) {
      // Each month is rounded by itself.
      expect(Math.abs(Number(monthly) - Number(reported))).toBeLessThan(2);
      if (done !== undefined) expect(Math.abs(Number(done) - Number(reported))).toBeLessThan(1);
    }
  },
);

test('days to come have no rows, and rankings end with the highest of ten', async () => {
  // The month is asked for to its end although the clock stands at 4 May, so four rows are due,
  // the unfinished day included.
  const month = { type: '1', startDate: '2026-05-01', endDate: '2026-05-31' };
  const rows = (name: string) => reach(captain, `${BEHAVIOR}/${name}`, month).then(({ data }) => data);
  expect((await rows('analyze-energy-avg')).map(({ label }: any) => label)).toEqual([
    '05-01',
    '05-02',
    '05-03',
    '05-04',
  ]);
  const values = (await rows('analyze-mileage-sort')).map(({ value }: any) => value);
  expect(values).toHaveLength(10);
  // The values rise, so the highest comes last.
  expect(values).toEqual([...values].sort((a, b) => a - b));
});

test('only a fleet without electric trucks reports its hydrogen as its energy', async () => {
  const basics = (phone: string) =>
    reach(phone, '/app/app-vehicle-manager/v1.0/fleet-analysis/basic').then(({ data }) => data);
  expect(await basics('13800000019')).toMatchObject({ type: 2, todayTotalEnergyH: expect.any(Number) });
  const mixed = await basics(captain);
  // One electric truck is enough for type 1, and then the hydrogen field is absent, not 0.
  expect(mixed.type).toBe(1);
  expect(mixed.todayTotalEnergyH).toBeUndefined();
});

test("a truck's figures need the right to see them, and without a truck there are none", async () => {
  const { vin } = app.cloud.trucks.all()[4];
  // Whoever comes first among the accounts that may not see this truck; the sample company must
  // have one.
  const stranger = app.cloud.company.accounts.find(({ vehicles }) => !vehicles.has(vin))!.phone;
  const mileage = `${BEHAVIOR}/analyze-driver-mileage`;
  expect((await reach(stranger, mileage, { type: '2', vin })).status).toBe(403);
  expect((await reach(stranger, `${VEHICLE}/energy-year`, { vin })).status).toBe(403);
  // Without a VIN there is nothing to refuse, so even the stranger gets 200 and an empty list.
  expect(await reach(stranger, mileage, { type: '2' })).toEqual({ status: 200, data: [] });
});
