/** @jest-environment node */
import { createTrucks } from '.';

beforeEach(() => jest.useFakeTimers({ now: new Date('2026-05-04T10:00:00') }));
afterEach(() => jest.useRealTimers());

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
    longestSteps.push(Math.max(...now.map((truck, index) => metres(truck, before[index]))));
    expect(now.every(({ mileage, soc }, index) => mileage >= before[index].mileage && soc > 10)).toBe(true);
    now.forEach(({ vehicleStatus, rechargeStatus }) => states.add(`${vehicleStatus}/${rechargeStatus}`));
    before = now;
  }
  expect(Math.min(...longestSteps)).toBeGreaterThan(500);
  expect(Math.max(...longestSteps)).toBeLessThan(2500);
  // Driving, parked, charging, charged, offline.
  expect([...states].sort()).toEqual(['1/2', '2/1', '2/2', '2/4', '3/2']);
});

test('what is set by hand stays, and a truck put somewhere stands there', () => {
  const trucks = createTrucks({ count: 30 });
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
  expect(trucks.change(vin, { online: false })?.vehicleStatus).toBe(3);
  expect(trucks.change(vin, { online: true })?.vehicleStatus).toBe(vehicleStatus);
});

test('the air conditioner stops after its run time', () => {
  const trucks = createTrucks({ count: 1 });
  const [{ vin }] = trucks.all();
  trucks.change(vin, { air: 'open', airMinutes: 10 });
  jest.advanceTimersByTime(9 * 60000);
  expect(trucks.get(vin)?.air).toBe('open');
  jest.advanceTimersByTime(2 * 60000);
  expect(trucks.get(vin)?.air).toBe('close');
});
