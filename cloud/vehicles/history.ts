import { DAY, midnight } from '../time';
import {
  chargesOf,
  drivesOf,
  trackOf,
  whereabouts,
  type Charge,
  type Span,
  type TrackPoint,
  type Whereabouts,
} from './journey';
import { knownUntil, type Plan } from './plan';
import { idleDays, momentAt, total } from './rounds';

/** What trucks have done since their first day. Two readings apart give a period; they add up over trucks. */
export interface Counters {
  km: number;
  /** Used by electric trucks. */
  kWh: number;
  /** Hydrogen used by the others. */
  kg: number;
  /** kWh given back by braking, already taken off what was used. */
  recovered: number;
  /** Driving time. */
  hours: number;
  /** The same in each of `speedBands`. */
  bandHours: number[];
  accelerations: number;
  brakings: number;
  speedings: number;
  /** Driven with the air conditioner on. */
  airHours: number;
  airKm: number;
  /** Charges begun, and what they have put into batteries, kWh. */
  charges: number;
  charged: number;
}

export interface History {
  /** The counters of one truck, or of several together, at a moment. */
  read(vins: string | string[], time: number): Counters;
  /** What they did in a period. */
  between(vins: string | string[], from: number, to: number): Counters;
  /** The highest speed in a period, km/h. */
  topSpeed(vins: string | string[], from: number, to: number): number;
  /** On how many days of a period a truck has driven; each begins at local midnight. */
  daysDriven(vin: string, from: number, to: number): number;
  /** Where a truck was and how it fared; before its first day it stands where it began. */
  whereabouts(vin: string, time: number): Whereabouts | undefined;
  /** Its drives and its stops in a period, as far as they lie in it, oldest first. */
  drives(vin: string, from: number, to: number): Span[];
  stops(vin: string, from: number, to: number): Span[];
  /** The charges that began in a period and have ended, oldest first. */
  charges(vin: string, from: number, to: number): Charge[];
  /** The position every 10 s of driving, a list for each drive. */
  track(vin: string, from: number, to: number): TrackPoint[][];
}

/** One in so many minutes above the speed limit is reported. */
const SPEEDINGS_PER_HOUR = 20;
/** With so much time in a speed band a truck has reached its upper edge, h. */
const SWING = 0.4;

const nothing = (): Counters => ({
  km: 0,
  kWh: 0,
  kg: 0,
  recovered: 0,
  hours: 0,
  bandHours: [0, 0, 0, 0, 0],
  accelerations: 0,
  brakings: 0,
  speedings: 0,
  airHours: 0,
  airKm: 0,
  charges: 0,
  charged: 0,
});

function countersAt(plan: Plan, time: number): Counters {
  if (time <= plan.began) return nothing();
  const { sums, missing, charges } = momentAt(plan, time);
  const { hours, km, energy, recovered, airHours, airKm } = sums;
  const isElectric = plan.fuel === 'electric';
  return {
    km,
    kWh: isElectric ? energy : 0,
    kg: isElectric ? 0 : energy,
    recovered,
    hours: total(hours),
    bandHours: hours,
    accelerations: Math.floor(km * plan.harshness),
    brakings: Math.floor(km * plan.harshness * 1.3),
    speedings: Math.floor(hours[hours.length - 1] * SPEEDINGS_PER_HOUR),
    airHours,
    airKm,
    charges,
    charged: isElectric ? energy - missing : 0,
  };
}

const fields = Object.keys(nothing()).filter((field) => field !== 'bandHours') as Exclude<
  keyof Counters,
  'bandHours'
>[];

/** Reads the lives of trucks. Nothing is stored: the same truck and moment always give the same answer. */
export function createHistory(planOf: (vin: string) => Plan | undefined): History {
  const plansOf = (vins: string | string[]) =>
    (typeof vins === 'string' ? [vins] : vins).flatMap((vin) => planOf(vin) ?? []);

  /** The part of a period that can be told of a truck. */
  const known = (plan: Plan, from: number, to: number) => {
    const until = knownUntil(plan, Date.now());
    const start = Math.min(Math.max(from, plan.began), until);
    return [start, Math.max(start, Math.min(to, until))] as const;
  };

  function add(sum: Counters, plan: Plan, from: number, to: number) {
    const [start, end] = known(plan, from, to);
    if (start === end) return;
    const [before, after] = [countersAt(plan, start), countersAt(plan, end)];
    for (const field of fields) sum[field] += after[field] - before[field];
    for (let band = 0; band < sum.bandHours.length; band++)
      sum.bandHours[band] += after.bandHours[band] - before.bandHours[band];
  }

  function between(vins: string | string[], from: number, to: number) {
    const sum = nothing();
    for (const plan of plansOf(vins)) add(sum, plan, from, to);
    return sum;
  }

  function topSpeed(vins: string | string[], from: number, to: number) {
    let top = 0;
    for (const plan of plansOf(vins)) {
      const own = nothing();
      add(own, plan, from, to);
      const band = own.bandHours.findLastIndex((hours) => hours > 0);
      const edge = plan.edges[band + 1] ?? 0;
      if (edge <= top) continue;
      const speeds =
        own.bandHours[band] > SWING
          ? [edge]
          : trackOf(plan, ...known(plan, from, to))
              .flat()
              .map(({ speed }) => speed);
      top = Math.max(top, ...speeds);
    }
    return top;
  }

  function daysDriven(vin: string, from: number, to: number) {
    const plan = planOf(vin);
    if (!plan) return 0;
    const [start, end] = known(plan, from, to);
    if (start === end) return 0;
    const [first, today] = [midnight(start), midnight(end)];
    const days = Math.round((today - first) / DAY) - idleDays(plan, first, today);
    // Today it may still have to set out.
    return days + Number(between(vin, Math.max(today, start), end).km > 0);
  }

  const inPeriod =
    <T>(read: (plan: Plan, from: number, to: number) => T[]) =>
    (vin: string, from: number, to: number) => {
      const plan = planOf(vin);
      return plan ? read(plan, ...known(plan, from, to)) : [];
    };

  function stopsOf(plan: Plan, from: number, to: number): Span[] {
    const drives = drivesOf(plan, from, to);
    const starts = [from, ...drives.map(({ end }) => end)];
    const ends = [...drives.map(({ start }) => start), to];
    return starts
      .map((start, index) => ({ start, end: ends[index] }))
      .filter(({ start, end }) => start < end);
  }

  return {
    read: (vins, time) => between(vins, -Infinity, time),
    between,
    topSpeed,
    daysDriven,
    whereabouts(vin, time) {
      const plan = planOf(vin);
      return plan && whereabouts(plan, known(plan, time, time)[0]);
    },
    drives: inPeriod(drivesOf),
    stops: inPeriod(stopsOf),
    charges: inPeriod((plan, from, to) => chargesOf(plan, from, to, knownUntil(plan, Date.now()))),
    track: inPeriod(trackOf),
  };
}
