import type { TrackPiece } from '@/components/map/TrackLayer';
import type { TrajectoryPoint } from './convert';
import { metresBetween, sampleTrajectoryPoints } from './geometry';

/** Upper ends of the speed bands, km/h; the last band has none. */
const bands = [20, 40, 60, 89];
export const speedBands = [
  { color: '#8B5CF6', label: '0-20km/h' },
  { color: '#3B82F6', label: '20-40km/h' },
  { color: '#10B981', label: '40-60km/h' },
  { color: '#F59E0B', label: '60-89km/h' },
  { color: '#EF4444', label: '>89km/h' },
];

/** Farther apart nobody knows how the truck went. */
const GAP_M = 2000;

function bandOf(speed: number) {
  const band = bands.findIndex((upper) => speed <= upper);
  return band < 0 ? bands.length : band;
}

/** A long track is drawn from fewer points than it has. */
function mostDrawn(count: number) {
  if (count > 30000) return 15000;
  return count > 15000 ? 12000 : 8000;
}

/** The line of a track: a piece for each stretch in one speed band, none across a gap. */
export function drawnTrack(points: TrajectoryPoint[]): TrackPiece[] {
  const drawn = sampleTrajectoryPoints(points, mostDrawn(points.length));
  const pieces: TrackPiece[] = [];
  let before: TrajectoryPoint | undefined;
  for (const point of drawn) {
    const band = bandOf(point.speed);
    const last = pieces[pieces.length - 1];
    const isJoined = !!before && metresBetween(before, point) <= GAP_M;
    if (isJoined && last.band === band) last.points.push(point);
    else pieces.push({ band, points: isJoined ? [before!, point] : [point] });
    before = point;
  }
  return pieces.filter((piece) => piece.points.length > 1);
}
