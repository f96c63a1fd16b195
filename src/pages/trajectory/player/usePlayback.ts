import { useEffect, useMemo, useState } from 'react';
import type { TrajectoryPoint } from '../track/convert';
import { getCurrentInterpolatedPoint } from '../track/geometry';
import { atStart, TrajectoryPlaybackController } from './playbackController';

/** The playback of a track, for as long as its screen is there. */
export function usePlayback(track: TrajectoryPoint[]) {
  const [state, setState] = useState(atStart);
  const [controller] = useState(() => new TrajectoryPlaybackController({ onStateChange: setState }));
  const duration =
    track.length > 1 ? Math.floor((track[track.length - 1].timestamp - track[0].timestamp) / 1000) : 0;

  useEffect(() => () => controller.destroy(), [controller]);
  useEffect(() => {
    controller.setTrajectoryData(track, duration);
    controller.resetPlaybackState();
  }, [controller, track, duration]);

  const point = useMemo(
    () => getCurrentInterpolatedPoint(track, duration, state.currentTime, state.currentIndex),
    [track, duration, state.currentTime, state.currentIndex],
  );
  return { state, duration, point, controller };
}
