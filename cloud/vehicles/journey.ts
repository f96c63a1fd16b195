import { STOP_MS, USUAL_LIMIT, type Plan } from './plan';
import { placeOn } from './roads';
import { momentAt, momentIn, roundsIn, type Moment, type Round } from './rounds';

const HOUR = 3600000;
const SAMPLE_MS = 10000;

export interface Span {
  /** epoch ms */
  start: number;
  end: number;
}

export interface Whereabouts {
  longitude: number;
  latitude: number;
  gpsAngle: number;
  /** km along the road */
  distance: number;
  speed: number;
  mileage: number;
  /** Used since its first day, kWh or kg. */
  energy: number;
  /** % of the traction battery; a hydrogen truck has a small one. */
  charge: number;
  hydrogen: number;
  activity: Moment['activity'];
  /** When it last set out or came to stand, epoch ms. */
  since: number;
}

const chargeWith = ({ fuel, capacity }: Plan, missing: number, time: number) =>
  fuel === 'electric' ? USUAL_LIMIT - (100 * missing) / capacity : 62 + 8 * Math.sin(time / HOUR);

function placed(
  plan: Plan,
  { away, isOutward, missing, speed, sums, activity, since }: Moment,
  time: number,
): Whereabouts {
  const distance = plan.start + away;
  const { longitude, latitude, heading } = placeOn(plan.road, distance);
  return {
    longitude,
    latitude,
    gpsAngle: Math.round(isOutward ? heading : (heading + 180) % 360),
    distance,
    speed,
    mileage: sums.km,
    energy: sums.energy,
    charge: chargeWith(plan, missing, time),
    hydrogen: plan.fuel === 'hydrogen' ? plan.capacity - missing : 0,
    activity,
    since,
  };
}

/**
 * Where a truck is and how it fares at any time since its first day, worked out from its plan alone: thousands of
 * trucks cost nothing until somebody looks, and yesterday's track is the one that was really driven.
 */
export const whereabouts = (plan: Plan, time: number) => placed(plan, momentAt(plan, time), time);

/** The drives of a round, as far as they lie in a period. */
const drivesIn = ({ drives }: Plan, { start, driveMs }: Round, from: number, to: number): Span[] =>
  Array.from({ length: drives }, (_, drive) => {
    const began = start + drive * (driveMs + STOP_MS);
    return { start: Math.max(began, from), end: Math.min(began + driveMs, to) };
  }).filter((span) => span.start < span.end);

export const drivesOf = (plan: Plan, from: number, to: number) =>
  roundsIn(plan, from, to).flatMap((round) => drivesIn(plan, round, from, to));

export interface TrackPoint extends Whereabouts {
  time: number;
}

export const trackOf = (plan: Plan, from: number, to: number): TrackPoint[][] =>
  roundsIn(plan, from, to).flatMap((round) =>
    drivesIn(plan, round, from, to).map(({ start, end }) => {
      const points: TrackPoint[] = [];
      // At the same moments whatever period is asked.
      for (let time = Math.ceil(start / SAMPLE_MS) * SAMPLE_MS; time < end; time += SAMPLE_MS)
        points.push({ time, ...placed(plan, momentIn(plan, round, time), time) });
      return points;
    }),
  );

export interface Charge extends Span {
  /** % */
  startSoc: number;
  endSoc: number;
  kWh: number;
  mileage: number;
  /** km since the charge before */
  driven: number;
  longitude: number;
  latitude: number;
}

/** The charges that began in a period and have ended by now. */
export function chargesOf(plan: Plan, from: number, to: number, now: number): Charge[] {
  if (plan.fuel !== 'electric') return [];
  return roundsIn(plan, from, to)
    .filter(({ home, full }) => home >= from && home < to && full <= now)
    .map((round) => {
      const { home, full, lack, from: before, to: after } = round;
      const { longitude, latitude } = placeOn(plan.road, plan.start);
      return {
        start: home,
        end: full,
        startSoc: chargeWith(plan, lack.home, home),
        endSoc: chargeWith(plan, lack.full, full),
        kWh: lack.home - lack.full,
        mileage: after.km,
        driven: after.km - before.km,
        longitude,
        latitude,
      };
    });
}
