/** @jest-environment node */
import { daysBetween } from '../time';
import { createTrucks } from '.';
import type { Counters } from './history';
import { speedBands } from './plan';

const HOUR = 3600000;
const DAY = 24 * HOUR;
/**
 * Text without a zone is read as local time, which matches the local midnights of the history.
 */
const at = (text: string) => Date.parse(text);

// Keeps one test's frozen clock from reaching the next.
afterEach(() => jest.useRealTimers());

function trucksOn(moment: string) {
  // The clock must be set before the trucks are made, as they are built from Date.now(), and the
  // history also cuts readings off at the present.
  jest.useFakeTimers({ now: at(moment) });
  const trucks = createTrucks({ count: 30 });
  return { history: trucks.history, all: trucks.all(), vins: trucks.all().map(({ vin }) => vin) };
}

const sumOf = (parts: Counters[], field: 'km' | 'kWh' | 'kg' | 'hours' | 'charges' | 'accelerations') =>
  parts.reduce((sum, part) => sum + part[field], 0);

test('the past is the same whenever the cloud starts, and ends now', () => {
  // 39 steps of 27 days end in April 2026, so all the moments lie in the past for both starts
  // below.
  const moments = Array.from({ length: 40 }, (_, index) => at('2023-06-01T05:17') + index * 27 * DAY);
  const read = (start: string) => {
    const { history, vins } = trucksOn(start);
    // Fresh trucks are made for each start, so equal answers show that a life depends on the truck
    // and the moment alone.
    return vins.map((vin) =>
      moments.map((time) => [
        history.read(vin, time),
        history.whereabouts(vin, time),
        history.daysDriven(vin, 0, time),
      ]),
    );
  };
  const before = read('2026-05-04T10:00');
  expect(read('2026-12-25T23:30')).toEqual(before);

  const { history, all, vins } = trucksOn('2026-05-04T10:00');
  // A reading beyond the present is cut back to now.
  expect(history.read(vins, Infinity)).toEqual(history.read(vins, Date.now()));
  expect(history.read(vins, at('2023-05-31T00:00')).km).toBe(0);
  // Trucks without a kilometre by 2025 count as new; of 30, at most 7 may be.
  const newest = vins.filter((vin) => !history.read(vin, at('2025-01-01T00:00')).km);
  expect(newest.length).toBeLessThan(vins.length / 4);
  // `mileage` is rounded to one decimal, hence the loose comparison, within half a kilometre.
  all.forEach(({ vin, mileage }) => expect(history.read(vin, Date.now()).km).toBeCloseTo(mileage, 0));
});

test("the owner's trucks stand today but drove before", () => {
  const { history, vins } = trucksOn('2026-05-04T22:00');
  for (const vin of vins.slice(0, 3)) {
    // The clock stands at 22:00, so nearly the whole day is covered.
    expect(history.between(vin, at('2026-05-04T00:00'), Date.now()).km).toBe(0);
    expect(history.between(vin, at('2026-04-27T00:00'), at('2026-05-04T00:00')).km).toBeGreaterThan(300);
  }
});

test('hours add up to days, days to years and trucks to fleets', () => {
  const { history, vins } = trucksOn('2026-05-04T10:00');
  const [from, to] = [at('2025-01-01T00:00'), at('2026-01-01T00:00')];
  const year = history.between(vins, from, to);
  const [start, end] = [history.read(vins, from), history.read(vins, to)];
  // The last date is included: 365 days, the last ending exactly at `to`.
  const calendar = daysBetween('2025-01-01', '2025-12-31');
  const days = calendar.map((day) => history.between(vins, day.from, day.to));
  const trucks = vins.map((vin) => history.between(vin, from, to));
  for (const field of ['km', 'kWh', 'kg', 'hours', 'charges', 'accelerations'] as const) {
    // The same figure reached in three ways: two readings subtracted, days summed and trucks
    // summed. A gap or an overlap between periods would show here.
    for (const figure of [end[field] - start[field], sumOf(days, field), sumOf(trucks, field)])
      expect(figure).toBeCloseTo(year[field], 3);
  }
  const hours = Array.from({ length: 24 }, (_, hour) =>
    history.between(vins, from + hour * HOUR, from + (hour + 1) * HOUR),
  );
  expect(sumOf(hours, 'km')).toBeCloseTo(days[0].km, 6);
  for (const vin of vins.slice(0, 13)) {
    // Counts the days one by one, as a check on `daysDriven`, which subtracts idle days from the
    // length of the period.
    const driven = calendar.filter((day) => history.between(vin, day.from, day.to).km > 0);
    expect(history.daysDriven(vin, from, to)).toBe(driven.length);
  }
});

test('tracks, charges and the battery tell the same as the counters', () => {
  const { history, vins } = trucksOn('2026-05-04T10:00');
  // Seven whole days that ended a week before the frozen clock, so nothing is cut off and drives
  // and stops must fill 168 hours.
  const [from, to] = [at('2026-04-20T00:00'), at('2026-04-27T00:00')];
  for (const vin of vins.slice(0, 12)) {
    const week = history.between(vin, from, to);
    const drives = history.track(vin, from, to);
    const points = drives.flat();
    const time = (spans: { start: number; end: number }[]) =>
      spans.reduce((sum, { start, end }) => sum + end - start, 0) / HOUR;
    expect(time(history.drives(vin, from, to))).toBeCloseTo(week.hours, 6);
    expect(time(history.stops(vin, from, to))).toBeCloseTo(7 * 24 - week.hours, 6);
    // One point per 10 s makes 360 an hour; the tolerance of half an hour allows for drives that
    // are not whole multiples of 10 s.
    expect(points.length / 360).toBeCloseTo(week.hours, 0);
    expect(points.at(-1)!.mileage - points[0].mileage).toBeCloseTo(week.km, 0);
    expect(history.topSpeed(vin, from, to)).toBeCloseTo(Math.max(...points.map(({ speed }) => speed)), 0);

    // Upper edges of the bands, tried in order: 50 km/h first fits under 60 and so falls into band
    // 2. Infinity catches the rest.
    const limits = [20, 40, 60, 89, Infinity];
    speedBands.forEach((_, band) => {
      const inBand = points.filter(({ speed }) => limits.findIndex((limit) => speed <= limit) === band);
      expect(Math.abs(inBand.length / 360 - week.bandHours[band])).toBeLessThan(0.5);
    });

    const charges = history.charges(vin, from, to);
    // The counter takes charges begun, the list only those that have also ended; so long after the
    // week the two agree.
    expect(charges).toHaveLength(week.charges);
    for (const { start, end, startSoc, endSoc, kWh } of charges) {
      expect(history.whereabouts(vin, start)!.charge).toBeCloseTo(startSoc, 6);
      expect(history.whereabouts(vin, end)!.charge).toBeCloseTo(endSoc, 6);
      // A truck stands while it charges, so the counters between start and end show energy but no
      // distance.
      expect(history.between(vin, start, end)).toMatchObject({ km: 0, charged: expect.closeTo(kWh, 6) });
    }
  }
});
