/** @jest-environment node */
import { createTrucks } from '.';

// The moment has no zone and is read as local time, so each test begins at ten in the morning
// wherever it runs.
beforeEach(() => jest.useFakeTimers({ now: new Date('2026-05-04T10:00:00') }));
afterEach(() => jest.useRealTimers());

/**
 * Flat reckoning, good enough for short ways: 0.01 degree north gives 1113 m, 0.01 degree east 957
 * m.
 */
const metres = (a: { longitude: number; latitude: number }, b: typeof a) =>
  Math.hypot((a.longitude - b.longitude) * 0.86, a.latitude - b.latitude) * 111320;

test('trucks drive on, use energy and charge, and never jump', () => {
  const trucks = createTrucks({ count: 30 });
  let before = trucks.all().map((truck) => ({ ...truck }));
  const states = new Set<string>();
  const longestSteps: number[] = [];
  for (let minute = 1; minute <= 600; minute++) {
    jest.advanceTimersByTime(60000);
    const now = trucks.all().map((truck) => ({ ...truck }));
    // Trucks are matched by their place in the list, so all() has to keep its order from one
    // reading to the next.
    longestSteps.push(Math.max(...now.map((truck, index) => metres(truck, before[index]))));
    expect(now.every(({ mileage, soc }, index) => mileage >= before[index].mileage && soc > 10)).toBe(true);
    now.forEach(({ vehicleStatus, rechargeStatus }) => states.add(`${vehicleStatus}/${rechargeStatus}`));
    before = now;
  }
  // In each minute some truck covers more than 500 m (30 km/h), and none covers 2500 m (150 km/h),
  // which a jump would.
  expect(Math.min(...longestSteps)).toBeGreaterThan(500);
  expect(Math.max(...longestSteps)).toBeLessThan(2500);
  // Driving, parked, charging, charged, offline.
  expect([...states].sort()).toEqual(['1/2', '2/1', '2/2', '2/4', '3/2']);
});

test.each([50, 100])(
  'charges end at the limit that was set, %i %%, and none drives the battery empty',
  (limit) => {
    const trucks = createTrucks({ count: 30 });
    const electric = trucks.all().filter(({ fuel, online }) => fuel === 'electric' && online);
    const chargesOf = (vin: string, from: number) => trucks.history.charges(vin, from, Date.now());
    const began = Date.now();
    electric.forEach(({ vin }) => trucks.change(vin, { maxLimitSoc: limit }));
    const levels: number[] = [];
    for (let minutes = 0; minutes < 5 * 24 * 60; minutes += 5) {
      jest.advanceTimersByTime(5 * 60000);
      levels.push(...electric.map(({ vin }) => trucks.get(vin)!.soc));
    }
    // Charges ended at 80 before the change, so the lower of both ends counts: the floor is 4 for
    // a limit of 50, and 34 for 100.
    expect(Math.min(...levels)).toBeGreaterThan(Math.min(limit, 80) - 46);
    // Each round adds one level per truck, and a day has 288 rounds. The days before don't count,
    // as a truck may hold more than a new limit of 50 at first.
    const lastDay = levels.slice((-electric.length * 24 * 60) / 5);
    expect(Math.max(...lastDay)).toBeLessThanOrEqual(limit);
    for (const { vin } of electric) {
      const before = chargesOf(vin, began - 24 * 3600000).filter(({ start }) => start < began);
      before.forEach(({ endSoc }) => expect(endSoc).toBe(80));
      // The first charge of this span goes unchecked; at least one more must follow, which the
      // capacity below needs too.
      const [, ...later] = chargesOf(vin, began + 3600000);
      later.forEach(({ endSoc }) => expect(endSoc).toBeCloseTo(limit, 6));
      expect(later.length).toBeGreaterThan(0);
      // What goes into the battery is what was used, and what it holds more or less than before.
      const { kWh, charged } = trucks.history.between(vin, began, Date.now());
      // A charge of 120 kWh from 50 to 80 % means 400 kWh in all. A truck that then stands 10
      // points higher than at the start must have charged 40 kWh more than it used.
      const capacity = later[0].kWh / ((later[0].endSoc - later[0].startSoc) / 100);
      const [then, now] = [began, Date.now()].map((time) => trucks.history.whereabouts(vin, time)!.charge);
      expect(charged - kWh).toBeCloseTo(((now - then) / 100) * capacity, 3);
    }
  },
);

test('what is set by hand stays, and a truck put somewhere stands there', () => {
  const trucks = createTrucks({ count: 30 });
  // Only a truck that is driving can show that being put somewhere stops it.
  const { vin } = trucks.all().find(({ speed }) => speed > 0)!;
  trucks.change(vin, { longitude: 109.02, latitude: 34.385, soc: 12 });
  jest.advanceTimersByTime(3600000);
  expect(trucks.get(vin)).toMatchObject({
    longitude: 109.02,
    latitude: 34.385,
    address: expect.stringMatching('西安市'),
    soc: 12,
    vcuSoc: 12,
    speed: 0,
  });
  expect(trucks.get(vin)?.vehicleStatus).not.toBe(1);
});

test('a truck that comes online again says at once how it is doing', () => {
  const trucks = createTrucks({ count: 1 });
  const [{ vin, vehicleStatus }] = trucks.all();
  // The clock stands still between both changes, so the status from before is the right one again.
  expect(trucks.change(vin, { online: false })?.vehicleStatus).toBe(3);
  expect(trucks.change(vin, { online: true })?.vehicleStatus).toBe(vehicleStatus);
});

test('the air conditioner stops after its run time', () => {
  const trucks = createTrucks({ count: 1 });
  const [{ vin }] = trucks.all();
  // No airSince is given: the ten minutes must count from this change.
  trucks.change(vin, { air: 'open', airMinutes: 10 });
  jest.advanceTimersByTime(9 * 60000);
  expect(trucks.get(vin)?.air).toBe('open');
  jest.advanceTimersByTime(2 * 60000);
  expect(trucks.get(vin)?.air).toBe('close');
});
