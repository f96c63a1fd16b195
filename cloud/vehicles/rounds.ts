import { midnight } from '../time';
import { chance } from './chance';
import { CHARGING_POWER, STOP_MS, USUAL_LIMIT, YEAR, type Plan } from './plan';

const HOUR = 3600000;
const DAY = 24 * HOUR;
const MIDWINTER = Date.parse('2023-01-15T00:00:00+08:00');
const FILLING_MS = 0.3 * HOUR;

/** What a truck has done in all its rounds up to one of them. */
export interface Sums {
  /** Driving time in each speed band. */
  hours: number[];
  km: number;
  /** kWh or kg */
  energy: number;
  recovered: number;
  airHours: number;
  airKm: number;
}

/** A value between 0 and 1 for each round, 0 before the first. */
const jitter = (seed: number, series: number, round: number) => round && chance(seed, 1000 * series + round);

/** The same, but it wanders to a new aim in so many rounds. */
function wander(seed: number, series: number, round: number, every: number) {
  const step = Math.floor(round / every);
  const from = jitter(seed, series, step);
  return from + (jitter(seed, series, step + 1) - from) * (round / every - step);
}

/**
 * The sums of the first so many rounds, without going through them: each is the usual amount times their number,
 * plus values that stay within bounds. So rounds, days and months differ, and any past moment costs the same.
 */
function sumsOf(plan: Plan, rounds: number): Sums {
  const { seed, bands, edges, consumption, aDay, aYear } = plan;
  const aMonth = 30 * aDay;
  const common =
    0.18 * aDay * wander(seed, 1, rounds, aDay) + 0.06 * aMonth * wander(seed, 2, rounds, aMonth);
  const hours = [0, 0, 0, 0, 0];
  let driving = 0;
  let km = 0;
  for (let band = 0; band < bands.length; band++) {
    const time = bands[band] * plan.hours * (rounds + common + 0.08 * jitter(seed, 3 + band, rounds));
    hours[band] = time;
    driving += time;
    km += (time * (edges[band] + edges[band + 1])) / 2;
  }

  // Cold costs energy; the air conditioner runs in summer and in winter.
  const turn = (2 * Math.PI) / aYear;
  const first = (2 * Math.PI * (plan.began - MIDWINTER)) / YEAR;
  const cold = (Math.sin(turn * rounds + first) - Math.sin(first)) / turn;
  const extremes = (Math.sin(2 * (turn * rounds + first)) - Math.sin(2 * first)) / (2 * turn);
  const load = 0.1 * aDay * wander(seed, 8, rounds, aDay) + 0.04 * jitter(seed, 9, rounds);
  const energy = consumption * (km + plan.km * (0.08 * cold + load));
  return {
    hours,
    km,
    energy,
    recovered: plan.recovery * (energy + 0.1 * consumption * plan.km * jitter(seed, 10, rounds)),
    airHours: 0.45 * driving + 0.2 * plan.hours * extremes,
    airKm: 0.45 * km + 0.2 * plan.km * extremes,
  };
}

export interface Round {
  /** How many came before it. */
  before: number;
  /** When the truck sets out, is home again and is full, epoch ms. */
  start: number;
  home: number;
  full: number;
  /** Each of its drives takes so long, ms. */
  driveMs: number;
  /** What the battery lacks of a usual charge when the truck sets out, is home again and is full, kWh. */
  lack: { start: number; home: number; full: number };
  /** The sums before and after it. */
  from: Sums;
  to: Sums;
}

/** In each cycle so many rounds come before its days off. */
const beforePause = ({ seed, cycle, pause }: Plan, cycles: number) =>
  1 + Math.floor(chance(seed, -2 - cycles) * (cycle - pause));

/** Which round a moment belongs to, and how many came before it. On days off there is none, but a last one. */
function placeOf(plan: Plan, time: number) {
  const { interval, cycle, pause, began } = plan;
  const place = Math.floor((time - began) / interval);
  const cycles = Math.floor(place / cycle);
  const inCycle = place - cycles * cycle;
  const missed = Math.min(Math.max(inCycle - beforePause(plan, cycles), 0), pause);
  const isOff = inCycle >= beforePause(plan, cycles) && missed < pause;
  const before = cycles * (cycle - pause) + inCycle - missed;
  return { start: began + place * interval, before, isOff, last: began + (place - missed - 1) * interval };
}

export function total(hours: number[]) {
  let sum = 0;
  for (const time of hours) sum += time;
  return sum;
}

/** What a battery lacks of a usual charge when it holds so much, kWh. */
const lackAt = ({ capacity }: Plan, soc: number) => (capacity * (USUAL_LIMIT - soc)) / 100;

/** What it lacks before a round: only a limit that was set by hand leaves a trace, and soon the battery follows it. */
function lackBefore(plan: Plan, start: number) {
  const set = plan.limits.findLast(({ from }) => from <= start);
  if (!set) return 0;
  let { lack } = set;
  const follows = lackAt(plan, set.soc);
  for (let time = placeOf(plan, set.from).start; time < start; time += plan.interval) {
    const { before, isOff } = placeOf(plan, time);
    if (isOff) continue;
    lack = roundOf(plan, time, before, lack).lack.full;
    if (lack === follows) break;
  }
  return lack;
}

/** From the next charge on. */
export function setLimit(plan: Plan, soc: number, time: number) {
  plan.limits.push({ from: time, soc, lack: lackBefore(plan, placeOf(plan, time).start) });
}

function roundOf(plan: Plan, start: number, before: number, lack = lackBefore(plan, start)): Round {
  const { drives, fuel, interval, limits } = plan;
  const [from, to] = [sumsOf(plan, before), sumsOf(plan, before + 1)];
  const driveMs = ((total(to.hours) - total(from.hours)) / drives) * HOUR;
  const home = start + drives * driveMs + (drives - 1) * STOP_MS;
  const atHome = lack + to.energy - from.energy;
  const limit = limits.findLast((set) => set.from <= home)?.soc ?? USUAL_LIMIT;
  // A battery above its limit is not charged.
  const atEnd = Math.min(atHome, lackAt(plan, limit));
  const fillingMs = fuel === 'electric' ? ((atHome - atEnd) / CHARGING_POWER) * HOUR : FILLING_MS;
  const full = Math.min(home + fillingMs, start + interval);
  return { before, start, home, full, driveMs, lack: { start: lack, home: atHome, full: atEnd }, from, to };
}

/** The rounds that touch a period, oldest first. */
export function roundsIn(plan: Plan, from: number, to: number): Round[] {
  const { began, interval } = plan;
  const rounds: Round[] = [];
  const first = began + Math.max(0, Math.floor((from - began) / interval)) * interval;
  for (let time = first; time < to; time += interval) {
    const { start, before, isOff } = placeOf(plan, time);
    if (!isOff) rounds.push(roundOf(plan, start, before));
  }
  return rounds;
}

/** How many whole days between two midnights a truck has stood: all lie within its days off. */
export function idleDays(plan: Plan, from: number, to: number) {
  const { began, interval, cycle, pause } = plan;
  const cycleMs = cycle * interval;
  let days = 0;
  for (
    let cycles = Math.max(0, Math.floor((from - began) / cycleMs));
    began + cycles * cycleMs < to;
    cycles++
  ) {
    const worked = beforePause(plan, cycles);
    const next = began + cycles * cycleMs + (worked + pause) * interval;
    const last = next - (pause + 1) * interval;
    let first = midnight(last, 1);
    // The last round can end after midnight.
    const mayBeLate = first < last + interval;
    if (mayBeLate && first < roundOf(plan, last, cycles * (cycle - pause) + worked - 1).home)
      first = midnight(first, 1);
    const span = Math.min(midnight(next), to) - Math.max(first, from);
    days += Math.max(0, Math.round(span / DAY));
  }
  return days;
}

/**
 * How far a truck has come in a drive: up through the speed bands and down again, in each for its time. Its speed
 * swings between the band's edges, so that it is there for exactly that time and at its middle speed on average.
 * How often it swings is for the traffic, a number below 1, to say.
 */
function driveDone(driveHours: number[], edges: number[], since: number, traffic: number) {
  const hours = [0, 0, 0, 0, 0];
  let km = 0;
  let left = since;
  for (let step = 0; step < 2 * hours.length; step++) {
    const isUp = step < hours.length;
    const band = isUp ? step : 2 * hours.length - 1 - step;
    const time = driveHours[band] / 2;
    const slowest = edges[band];
    const width = edges[band + 1] - slowest;
    const whole = time * (slowest + width / 2);
    if (left < time) {
      const share = isUp ? left / time : 1 - left / time;
      const halfTurns = 3 + 2 * (Math.floor(traffic * 4 ** (step + 1)) % 4);
      const turn = halfTurns * Math.PI * share;
      const covered =
        time * (slowest * share + width * (share / 2 - Math.sin(turn) / (2 * Math.PI * halfTurns)));
      hours[band] += left;
      return {
        hours,
        km: km + (isUp ? covered : whole - covered),
        speed: slowest + (width * (1 - Math.cos(turn))) / 2,
      };
    }
    left -= time;
    hours[band] += time;
    km += whole;
  }
  return { hours, km, speed: 0 };
}

export interface Moment {
  sums: Sums;
  activity: 'driving' | 'parked' | 'charging' | 'full';
  /** When it last set out or came to stand, epoch ms. */
  since: number;
  speed: number;
  /** km from where the trips begin, and whether it is on its way out. */
  away: number;
  isOutward: boolean;
  /** What is missing in the tank, or in the battery to its usual charge, kg or kWh. */
  missing: number;
  /** Charges begun so far. */
  charges: number;
}

/** Still at the charger after charging. */
const PLUGGED_MS = HOUR;

const atHome = (
  sums: Sums,
  charges: number,
  activity: Moment['activity'],
  missing: number,
  since: number,
): Moment => ({
  sums,
  activity,
  since,
  speed: 0,
  away: 0,
  isOutward: true,
  missing,
  charges,
});

/** How far a truck has come in its life at a moment since its first day. */
export function momentAt(plan: Plan, time: number): Moment {
  const { start, before, isOff, last } = placeOf(plan, time);
  if (!isOff) return momentIn(plan, roundOf(plan, start, before), time);
  const { home, to, lack } = roundOf(plan, last, before - 1);
  return atHome(to, plan.fuel === 'electric' ? before : 0, 'parked', lack.full, home);
}

/** The same for a moment of this round. */
export function momentIn({ seed, drives, fuel, edges }: Plan, round: Round, time: number): Moment {
  const { before, start, home, full, driveMs, lack, from, to } = round;
  const isElectric = fuel === 'electric';
  const used = to.energy - from.energy;
  if (time >= home) {
    const filled = time < full ? (time - home) / (full - home) : 1;
    const activity = !isElectric || time > full + PLUGGED_MS ? 'parked' : filled < 1 ? 'charging' : 'full';
    return atHome(
      to,
      isElectric ? before + 1 : 0,
      activity,
      lack.home + (lack.full - lack.home) * filled,
      home,
    );
  }

  const drive = Math.floor((time - start) / (driveMs + STOP_MS));
  const setOut = start + drive * (driveMs + STOP_MS);
  const since = Math.min(time - setOut, driveMs);
  const driveHours = [0, 0, 0, 0, 0];
  for (let band = 0; band < driveHours.length; band++)
    driveHours[band] = (to.hours[band] - from.hours[band]) / drives;
  const { hours, km, speed } = driveDone(
    driveHours,
    edges,
    since / HOUR,
    chance(seed, -1e6 - before * drives - drive),
  );
  for (let band = 0; band < hours.length; band++) hours[band] += from.hours[band] + drive * driveHours[band];

  const length = (to.km - from.km) / drives;
  const kmShare = (drive + km / length) / drives;
  const timeShare = (drive + since / driveMs) / drives;
  const isOutward = drive % 2 === 0;
  return {
    sums: {
      hours,
      km: from.km + (to.km - from.km) * kmShare,
      energy: from.energy + used * kmShare,
      recovered: from.recovered + (to.recovered - from.recovered) * kmShare,
      airHours: from.airHours + (to.airHours - from.airHours) * timeShare,
      airKm: from.airKm + (to.airKm - from.airKm) * kmShare,
    },
    activity: since > 0 && since < driveMs ? 'driving' : 'parked',
    since: since < driveMs ? setOut : setOut + driveMs,
    speed,
    away: isOutward ? km : length - km,
    isOutward,
    missing: lack.start + used * kmShare,
    charges: isElectric ? before : 0,
  };
}
