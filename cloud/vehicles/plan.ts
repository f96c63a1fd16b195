import { chance } from './chance';
import type { TruckModel } from './models';
import { roads, type Road } from './roads';

const HOUR = 3600000;
const DAY = 24 * HOUR;
export const YEAR = 365.25 * DAY;
/** The first day of the oldest trucks: their days are the local ones, as in every text that the cloud sends. */
const MIDNIGHT = Date.parse('2023-06-01T00:00:00');

/** Bands in km/h, as the app colours a track. */
export const speedBands = ['0-20', '20-40', '40-60', '60-89', '>89'];

/**
 * What a truck does over and over: some trips out on its road and back, then charging or filling up and a rest.
 * Rounds start at fixed intervals, and every few weeks some are left out in a row.
 */
export interface Plan {
  /** Tells trucks apart wherever chance plays a part. */
  seed: number;
  road: Road;
  /** Where on the road the trips begin, km. */
  start: number;
  fuel: 'electric' | 'hydrogen';
  /** kWh or kg with a full battery or tank */
  capacity: number;
  /** Drives of a round: each trip is two. */
  drives: number;
  /** How far and how long a round is on the whole. */
  km: number;
  hours: number;
  /** How its driving time divides into the speed bands. */
  bands: number[];
  /** Where the bands begin and end, km/h; the last ends at the truck's top speed. */
  edges: number[];
  /** kWh or kg a kilometre */
  consumption: number;
  /** Of the energy used, how much braking has given back before. */
  recovery: number;
  /** Harsh accelerations and brakings a kilometre. */
  harshness: number;
  /** From one start to the next, ms. */
  interval: number;
  /** Of so many rounds, how many are left out in a row. */
  cycle: number;
  pause: number;
  /** How many rounds there are in a working day, and in a year with its days off. */
  aDay: number;
  aYear: number;
  /** The first start, epoch ms: nothing lies before it. */
  began: number;
  /** Laid up and without contact since then. */
  ended?: number;
  /** Nobody knows where it stands. */
  isLost?: boolean;
  /** Other limits for its charges, set by hand, with what the battery lacked at the last start; oldest first. */
  limits: { from: number; soc: number; lack: number }[];
  /** Has the present day off, whichever it is; what it drove yesterday stands. */
  isOffToday?: boolean;
}

/** Between two drives. */
export const STOP_MS = 0.35 * HOUR;
/** kW */
export const CHARGING_POWER = 240;
/** Where a charge ends unless somebody has set another limit, %. */
export const USUAL_LIMIT = 80;
/** The lowest that the app can set. */
export const LOWEST_LIMIT = 50;
/** Of a truck's range: even with the lowest limit it comes home before its battery is empty. */
const REACH = { electric: 0.29, hydrogen: 0.46 };
/** No round is longer than the usual one by a greater part. */
const LONGEST = 1.32;

/** The first trucks stand in their yard with the phone beside them: a door can always be tried on them. */
export const YARD_TRUCKS = 3;
/** One truck in so many is laid up. */
const LAID_UP = 13;
export const isLaidUp = (index: number) => index % LAID_UP === LAID_UP - 1;

/** Half of the trucks stand side by side in the yard of their road, km from its beginning; so far apart. */
const YARD = 1;
const SLOT = 0.01;
const yardSlot = (index: number) => Math.floor(index / roads.length / 2);
const hasYard = (index: number) => Math.floor(index / roads.length) % 2 === 0;

/** The sweepers are one team, and a team's map shows one region. */
const sweepersRoad = roads.find(({ name }) => name === '外环高速')!;

/** How driving time divides into the bands. */
const styles = {
  usual: [0.1, 0.3, 0.3, 0.3, 0],
  fast: [0.1, 0.27, 0.27, 0.3, 0.06],
  cleaning: [0.3, 0.5, 0.2, 0, 0],
};

export function planOf(index: number, model: TruckModel): Plan {
  const { fuel, range, kind, capacity } = model;
  const isYardTruck = index < YARD_TRUCKS;
  const style = kind === 'wash' ? 'cleaning' : chance(index, 1) < 0.25 ? 'fast' : 'usual';
  const bands = styles[style];
  const edges = [0, 20, 40, 60, 89, 92 + Math.round(6 * chance(index, 2))];

  const road = kind === 'wash' ? sweepersRoad : roads[isYardTruck ? 0 : index % roads.length];
  const reach = range * REACH[fuel] * (1 + 0.2 * chance(index, 3));
  const trips = Math.max(1, Math.round(reach / (road.length * 1.2)));
  const length = Math.min(reach / trips / 2, road.length * 0.68);
  const drives = 2 * trips;
  const km = drives * length;
  const speed = bands.reduce((sum, share, band) => sum + (share * (edges[band] + edges[band + 1])) / 2, 0);
  const hours = km / speed;
  const consumption = (capacity / range) * (0.84 + 0.08 * chance(index, 4));
  const filling = fuel === 'electric' ? (LONGEST * 1.17 * km * consumption) / CHARGING_POWER : 0.3;

  // One trip a day with weekends, or round the clock: every fourth truck without a break, the others with two days
  // off now and then.
  const interval = isYardTruck
    ? DAY
    : Math.round((hours * LONGEST + filling + 0.1 + 0.4 * chance(index, 5)) * HOUR + drives * STOP_MS);
  const pause = isYardTruck ? 1 : index % 4 === 3 ? 0 : Math.ceil((44 * HOUR) / interval);
  const workingDays = isYardTruck ? 6 : 12 + 16 * chance(index, 6);
  const cycle = pause + Math.round((workingDays * DAY) / interval);

  const isNew = !isYardTruck && !isLaidUp(index) && index % 8 === 7;
  const firstDay = Math.floor(isNew ? 620 + 300 * chance(index, 7) : 540 * chance(index, 7));
  const began = MIDNIGHT + firstDay * DAY + (isYardTruck ? 7 : 24 * chance(index, 8)) * HOUR;
  const lastRounds = Math.floor(((860 + 120 * chance(index, 9) - firstDay) * DAY) / interval);
  return {
    seed: index,
    road,
    start: isYardTruck
      ? 3 + index * 0.02
      : hasYard(index)
        ? YARD + yardSlot(index) * SLOT
        : (road.length - length * LONGEST) * chance(index, 10),
    fuel,
    capacity,
    drives,
    km,
    hours,
    bands,
    edges,
    consumption,
    recovery: fuel === 'electric' ? 0.12 + 0.1 * chance(index, 11) : 0,
    harshness: 0.004 + 0.016 * chance(index, 12),
    interval,
    cycle,
    pause,
    aDay: Math.max(1, DAY / interval),
    aYear: (YEAR / interval) * (1 - pause / cycle),
    began,
    // At home, before it would have set out again.
    ended: isLaidUp(index) ? began + lastRounds * interval - 60000 : undefined,
    isLost: isLaidUp(index) && index % 2 === 1,
    limits: [],
    isOffToday: isYardTruck,
  };
}

/** Up to when a truck's life can be told at this moment. */
export function knownUntil({ began, ended = Infinity, isOffToday }: Plan, now: number) {
  const today = isOffToday ? now - ((now - MIDNIGHT) % DAY) : now;
  return Math.max(began, Math.min(today, ended));
}
