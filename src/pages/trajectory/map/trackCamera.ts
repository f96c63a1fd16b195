import type { MapHandle } from '@/components/map/MapView';
import { isYounger } from '@/core/time';
import type { TrajectoryPoint } from '../track/convert';
import { metresBetween } from '../track/geometry';

export interface Playing {
  point: TrajectoryPoint | undefined;
  isPlaying: boolean;
  isDragging: boolean;
  rate: number;
  /** How many points the drawn track has. */
  count: number;
}

/** The map follows a long track more rarely. */
function limitsFor({ count, rate }: Playing) {
  const [metres, ms] =
    count > 10000
      ? [100, 1500]
      : count > 5000
        ? [100, 1200]
        : count > 3000
          ? [80, 1000]
          : count > 1000
            ? [60, 800]
            : [50, 800];
  if (rate >= 3) return { metres: metres * 2, ms: ms * 1.5 };
  return rate >= 2 ? { metres: metres * 1.5, ms: ms * 1.3 } : { metres, ms };
}

const moveTimes: Record<number, number> = { 0.5: 800, 1: 600, 2: 500, 3: 400, 4: 300, 5: 200 };
const JUMP_MS = 100;
/** A pause between two moves that is longer than this is no rhythm. */
const LONGEST_MS = 3000;

/** Carries the map along under the truck of a playback, at the zoom that the user has chosen. */
export function createTrackCamera() {
  let last: { point: TrajectoryPoint; time: number } | undefined;
  let wasPlaying = false;
  let isDown = false;

  function go(map: MapHandle | null, point: TrajectoryPoint, ms: number, steady = false) {
    const { longitude, latitude } = point;
    map?.moveTo({ longitude, latitude, steady }, ms);
    last = { point, time: Date.now() };
  }

  return {
    update(map: MapHandle | null, playing: Playing) {
      const { point, isPlaying, isDragging, rate } = playing;
      const begins = isPlaying && !wasPlaying;
      wasPlaying = isPlaying;
      if (!point) return;
      if (isDragging || begins) return go(map, point, JUMP_MS);
      if (!isPlaying || isDown) return;
      const limits = limitsFor(playing);
      const since = last ? Date.now() - last.time : Infinity;
      if (last && (isYounger(last.time, limits.ms) || metresBetween(last.point, point) < limits.metres))
        return;
      // Each move lasts until the next one, so that the truck drives on instead of stopping between.
      go(map, point, Math.max(moveTimes[rate] ?? 600, since < LONGEST_MS ? since : 0), true);
    },
    touched: (next: boolean) => void (isDown = next),
  };
}
