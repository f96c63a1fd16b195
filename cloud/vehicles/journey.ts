import { placeOn, type Road } from './roads';

const HOUR = 3600000;

/** What a truck does over and over: out on its road, a stop, back, then charging or filling up and a rest. */
export interface Plan {
  road: Road;
  /** Where on the road the trip begins, km, and how far it goes. */
  start: number;
  length: number;
  /** km/h on average */
  speed: number;
  fuel: 'electric' | 'hydrogen';
  /** % of charge or kg of hydrogen a kilometre */
  consumption: number;
  /** When it set out on its first round, epoch ms. */
  began: number;
  /** Stands in its yard for good. */
  resting?: boolean;
  /** Total mileage then. */
  mileage: number;
}

const STOP_MS = 0.5 * HOUR;
const CHARGE_MS = 0.9 * HOUR;
const REST_MS = 0.2 * HOUR;
const FULL_CHARGE = 96;
const FULL_TANK_KG = 32;

const driveMs = ({ length, speed }: Plan) => (length / speed) * HOUR;
const roundMs = (plan: Plan) => 2 * driveMs(plan) + STOP_MS + CHARGE_MS + REST_MS;

const RAMP = 0.04;
/** The share of a drive that is done after a share of its time: slow start, changing traffic, slow end. */
function progress(time: number) {
  const top = 1 / (1 - RAMP);
  const base =
    time < RAMP
      ? (top * time ** 2) / (2 * RAMP)
      : time > 1 - RAMP
        ? 1 - (top * (1 - time) ** 2) / (2 * RAMP)
        : top * (time - RAMP / 2);
  const waves = 14 * Math.PI;
  return base + ((0.2 * Math.sin(waves * time)) / waves) * Math.sin(Math.PI * time);
}

export interface Whereabouts {
  longitude: number;
  latitude: number;
  gpsAngle: number;
  /** km along the road */
  distance: number;
  speed: number;
  mileage: number;
  charge: number;
  hydrogen: number;
  activity: 'driving' | 'parked' | 'charging' | 'full';
}

/**
 * Where a truck is and how it fares at any time, past or present, worked out from its plan alone: thousands of
 * trucks cost nothing until somebody looks, and yesterday's track is the one that was really driven.
 */
export function whereabouts(plan: Plan, time: number): Whereabouts {
  const { road, start, length, consumption, fuel } = plan;
  const drive = driveMs(plan);
  const round = roundMs(plan);
  const since = time - plan.began;
  const rounds = plan.resting ? 0 : Math.floor(since / round);
  const phase = plan.resting ? round : since - rounds * round;

  let driven = 0;
  let speed = 0;
  let filled = 0;
  let activity: Whereabouts['activity'] = 'parked';
  const driving = (share: number) => {
    activity = 'driving';
    const step = 0.0005;
    speed =
      ((progress(Math.min(share + step, 1)) - progress(Math.max(share - step, 0))) / (2 * step)) * plan.speed;
    return progress(share) * length;
  };

  const back = drive + STOP_MS;
  const home = back + drive;
  if (phase < drive) driven = driving(phase / drive);
  else if (phase < back) driven = length;
  else if (phase < home) driven = length + driving((phase - back) / drive);
  else {
    driven = 2 * length;
    filled = Math.min((phase - home) / CHARGE_MS, 1);
    if (fuel === 'electric') activity = filled < 1 ? 'charging' : 'full';
  }

  const outward = driven <= length;
  const distance = start + (outward ? driven : 2 * length - driven);
  const place = placeOn(road, distance);
  const used = consumption * driven * (1 - filled);
  return {
    longitude: place.longitude,
    latitude: place.latitude,
    gpsAngle: Math.round(outward ? place.heading : (place.heading + 180) % 360),
    distance,
    speed: Math.max(speed, 0),
    mileage: plan.mileage + (plan.resting ? 0 : rounds * 2 * length + driven),
    charge: fuel === 'electric' ? FULL_CHARGE - used : 62 + 8 * Math.sin(since / HOUR),
    hydrogen: fuel === 'hydrogen' ? FULL_TANK_KG - used : 0,
    activity,
  };
}

export interface Charge {
  start: number;
  end: number;
  /** % */
  startSoc: number;
  endSoc: number;
  mileage: number;
  /** km since the charge before */
  driven: number;
  longitude: number;
  latitude: number;
}

/** A truck that stays in its yard loses so much in a day, and gets it back. */
const IDLE_LOSS = 6;

/** The charges that began in this time and have ended by now, oldest first. */
export function chargesOf(plan: Plan, from: number, to: number, now: number): Charge[] {
  if (plan.fuel !== 'electric') return [];
  const { resting, length, consumption, began } = plan;
  const period = resting ? 24 * HOUR : roundMs(plan);
  const first = began + (resting ? 0 : 2 * driveMs(plan) + STOP_MS);
  const charges: Charge[] = [];
  let start = first + Math.max(0, Math.ceil((from - first) / period)) * period;
  for (; start <= to && start + CHARGE_MS <= now; start += period) {
    const { mileage, longitude, latitude } = whereabouts(plan, start);
    charges.push({
      start,
      end: start + CHARGE_MS,
      startSoc: FULL_CHARGE - (resting ? IDLE_LOSS : consumption * 2 * length),
      endSoc: FULL_CHARGE,
      mileage,
      driven: resting ? 0 : 2 * length,
      longitude,
      latitude,
    });
  }
  return charges;
}
