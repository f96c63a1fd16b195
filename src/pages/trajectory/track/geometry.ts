import type { Place } from '@/core/place';
import { getLocalTimeString } from '@/core/time';
import type { TrajectoryPoint } from './convert';

const EARTH_RADIUS_M = 6371000;
const radians = (degrees: number) => (degrees * Math.PI) / 180;
const degrees = (angle: number) => (angle * 180) / Math.PI;

/** Metres along a great circle. */
export function calculateDistance(
  latitude1: number,
  longitude1: number,
  latitude2: number,
  longitude2: number,
) {
  const a =
    Math.sin(radians(latitude2 - latitude1) / 2) ** 2 +
    Math.cos(radians(latitude1)) *
      Math.cos(radians(latitude2)) *
      Math.sin(radians(longitude2 - longitude1) / 2) ** 2;
  return EARTH_RADIUS_M * 2 * Math.atan2(Math.sqrt(a), Math.sqrt(1 - a));
}

export const metresBetween = (a: Place, b: Place) =>
  calculateDistance(a.latitude, a.longitude, b.latitude, b.longitude);

/** The direction in which one sets out from the first place to the second: 0 is north, 90 east. */
export function calculateBearing(
  latitude1: number,
  longitude1: number,
  latitude2: number,
  longitude2: number,
) {
  const [from, to, across] = [radians(latitude1), radians(latitude2), radians(longitude2 - longitude1)];
  const angle = Math.atan2(
    Math.sin(across) * Math.cos(to),
    Math.cos(from) * Math.sin(to) - Math.sin(from) * Math.cos(to) * Math.cos(across),
  );
  return (degrees(angle) + 360) % 360;
}

/** Nearer points don't tell a direction: positions are some metres off. */
const TOO_NEAR_M = 5;
const NEAR_M = 10;

/** Where the truck heads at a point of its track; nothing while it stands. */
export function getCurrentHeading(points: TrajectoryPoint[], index: number, current?: TrajectoryPoint) {
  if (points.length < 2 || !(index >= 0 && index < points.length)) return undefined;
  const target = index === 0 ? points[1] : (current ?? points[index]);
  let origin = points[Math.max(index - 1, 0)];
  if (current && index > 1 && metresBetween(origin, current) < NEAR_M) origin = points[index - 2];
  if (!(metresBetween(origin, target) >= TOO_NEAR_M)) return undefined;
  return calculateBearing(origin.latitude, origin.longitude, target.latitude, target.longitude);
}

/** Every so many points, with the first and the last. */
export function sampleTrajectoryPoints(points: TrajectoryPoint[], most: number) {
  if (points.length <= most) return points;
  const ratio = points.length / most;
  const sampled = Array.from({ length: most }, (_, index) => points[Math.floor(index * ratio)]);
  sampled[most - 1] = points[points.length - 1];
  return sampled;
}

/** Between two points, at this share of the way. */
export function interpolatePoint(a: TrajectoryPoint, b: TrajectoryPoint, share: number): TrajectoryPoint {
  const between = (from: number, to: number) => from + (to - from) * share;
  return {
    latitude: between(a.latitude, b.latitude),
    longitude: between(a.longitude, b.longitude),
    speed: between(a.speed, b.speed),
    timestamp: between(a.timestamp, b.timestamp),
    soc: between(a.soc, b.soc),
    mileage: between(a.mileage, b.mileage),
  };
}

/** The track's point for a playback time in seconds; the index may lag behind the time by some points. */
export function getCurrentInterpolatedPoint(
  points: TrajectoryPoint[],
  duration: number,
  time: number,
  index: number,
): TrajectoryPoint | undefined {
  const last = points.length - 1;
  if (last < 0 || duration <= 0) return points[index];
  if (index < 0 || index >= last) return points[Math.min(Math.max(index, 0), last)];
  const position = Math.min(Math.max(time / duration, 0), 1) * last;
  const base = Math.floor(position);
  const first = Math.abs(base - index) > 1 ? index : base;
  return points[Math.min(position - base < 0.5 ? first : first + 1, last)];
}

const NO_TIME = '-- --:--:--';

/** "MM-DD HH:mm:ss" in local time. */
export function formatTimeString(timestamp: number | undefined) {
  const date = new Date(timestamp || NaN);
  return Number.isNaN(date.getTime()) ? NO_TIME : getLocalTimeString(date).replace(/^\d+-/, '');
}

/** Kilometres since the track's first point. */
export function getCurrentMileage(points: TrajectoryPoint[], index: number, current?: TrajectoryPoint) {
  const at = current ?? points[index];
  if (!at || index <= 0) return '0';
  return Math.max(at.mileage - points[0].mileage, 0).toFixed(1);
}
