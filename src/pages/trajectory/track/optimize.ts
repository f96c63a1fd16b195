import type { TrajectoryPoint } from './convert';
import { interpolatePoint, metresBetween } from './geometry';

/** Of a filled gap, seconds a point, and the most points it gets. */
const POINT_EVERY_S = 5;
const MOST_IN_A_GAP = 10;

/** Fills long gaps with points on the straight way, at most so many in all. */
export function interpolateTrajectoryPoints(
  points: TrajectoryPoint[],
  maxTimeGap = 5,
  maxPointsToAdd = 2000,
) {
  if (points.length < 2) return points;
  const filled = [points[0]];
  let left = maxPointsToAdd;
  for (let index = 1; index < points.length; index++) {
    const [before, point] = [points[index - 1], points[index]];
    const gap = (point.timestamp - before.timestamp) / 1000;
    if (gap > maxTimeGap && left > 0) {
      const added = Math.max(0, Math.min(Math.floor(gap / POINT_EVERY_S) - 1, left, MOST_IN_A_GAP));
      for (let step = 1; step <= added; step++)
        filled.push(interpolatePoint(before, point, step / (added + 1)));
      left -= added;
    }
    filled.push(point);
  }
  return filled;
}

const directionOf = (a: TrajectoryPoint, b: TrajectoryPoint) =>
  (Math.atan2(b.latitude - a.latitude, b.longitude - a.longitude) * 180) / Math.PI;

/** The turn at b on the way from a to c, from 0 to 180 degrees. */
export function calculateAngle(a: TrajectoryPoint, b: TrajectoryPoint, c: TrajectoryPoint) {
  const turn = Math.abs(directionOf(b, c) - directionOf(a, b));
  return turn > 180 ? 360 - turn : turn;
}

const TURN = 15;
const MOVING_KMH = 10;

/** Leaves out points that change neither the direction nor the motion: a long stop shrinks to its two ends. */
export function simplifyTrajectoryPoints(points: TrajectoryPoint[], minDistance = 5) {
  if (points.length < 3) return points;
  let anchor = points[0];
  const kept = [anchor];
  const matters = (point: TrajectoryPoint, next: TrajectoryPoint) => {
    // Most points are those of a truck on its way: for them this question is enough.
    if (point.speed > MOVING_KMH || calculateAngle(anchor, point, next) > TURN) return true;
    const metres = metresBetween(anchor, point);
    const seconds = (point.timestamp - anchor.timestamp) / 1000;
    const stands = seconds > 3 && metres < 3;
    const creeps = metres > 0 && seconds / metres > 3;
    return !stands && !creeps && metres >= minDistance;
  };
  for (let index = 1; index < points.length - 1; index++) {
    if (!matters(points[index], points[index + 1])) continue;
    anchor = points[index];
    kept.push(anchor);
  }
  kept.push(points[points.length - 1]);
  return kept;
}

/** A loaded track as it is drawn and played. */
export const optimizeTrajectoryData = (points: TrajectoryPoint[]) =>
  simplifyTrajectoryPoints(interpolateTrajectoryPoints(points, 30));
