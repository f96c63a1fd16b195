import type { Place } from '@/core/place';
import type { TrajectoryPoint } from './convert';
import { metresBetween } from './geometry';

/** A stretch of the track that is drawn by itself while it plays. */
export interface TrajectorySegment {
  id: number;
  /** Both belong to it. */
  startIndex: number;
  endIndex: number;
  points: TrajectoryPoint[];
  /** It ends where the truck was home again. */
  isRoundTrip: boolean;
}

const HOME_SAMPLE = 100;
const HOME_RADIUS_M = 500;
const SHORTEST_TRIP_M = 1000;
const SHORT_SEGMENT = 2000;

function calculateCenter(points: TrajectoryPoint[]): Place {
  const mean = (field: keyof Place) =>
    points.reduce((sum, point) => sum + point[field], 0) / (points.length || 1);
  return { latitude: mean('latitude'), longitude: mean('longitude') };
}

/**
 * Cuts a long track where the truck comes home from a trip: drawn whole, its roads would lie over one another. Home is
 * where it began.
 */
export function segmentTrajectoryByRoundTrips(points: TrajectoryPoint[]): TrajectorySegment[] {
  const home = calculateCenter(points.slice(0, HOME_SAMPLE));
  const cuts: Omit<TrajectorySegment, 'id' | 'points'>[] = [];
  let startIndex = 0;
  let isAway = false;
  let farthest = 0;
  points.forEach((point, index) => {
    const distance = metresBetween(home, point);
    farthest = Math.max(farthest, distance);
    if (isAway && distance <= HOME_RADIUS_M) {
      if (farthest >= SHORTEST_TRIP_M) {
        cuts.push({ startIndex, endIndex: index, isRoundTrip: true });
        startIndex = index + 1;
      }
      isAway = false;
      farthest = 0;
    } else if (!isAway && distance > HOME_RADIUS_M) {
      isAway = true;
      farthest = distance;
    }
  });
  const last = points.length - 1;
  if (startIndex < last || !cuts.length)
    cuts.push({ startIndex: cuts.length ? startIndex : 0, endIndex: last, isRoundTrip: false });

  const [first, second] = cuts;
  if (second && first.endIndex - first.startIndex + 1 < SHORT_SEGMENT)
    cuts.splice(0, 2, { ...second, startIndex: 0 });
  return cuts.map((cut, id) => ({ id, ...cut, points: points.slice(cut.startIndex, cut.endIndex + 1) }));
}
