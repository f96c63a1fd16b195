import { useEffect, useRef, useState } from 'react';
import type { ProgressData, VideoFrameHandle } from './VideoFrame';

const atStart: ProgressData = { currentTime: 0, seekableDuration: 0 };

/** A video that should play but has stood still for so long waits for the network. */
const STALL_MS = 800;

/** Stops the video that plays now: two films at once can't be understood. */
let stopPlaying = () => {};

/** One player with its control bar: what the user pressed last holds, however late the video loads. */
export function usePlayback({
  startsPaused,
  from = atStart,
  seekToleranceMs,
}: {
  startsPaused: boolean;
  from?: ProgressData;
  seekToleranceMs: number;
}) {
  const frame = useRef<VideoFrameHandle>(null);
  const [paused, setPaused] = useState(startsPaused);
  const [progressData, setProgressData] = useState(from);
  const { currentTime } = progressData;
  const [stalledAt, setStalledAt] = useState<number>();

  useEffect(() => {
    if (paused) return;
    const stop = () => setPaused(true);
    stopPlaying();
    stopPlaying = stop;
    return () => {
      if (stopPlaying === stop) stopPlaying = () => {};
    };
  }, [paused]);

  useEffect(() => {
    if (paused) return;
    const timer = setTimeout(() => setStalledAt(currentTime), STALL_MS);
    return () => clearTimeout(timer);
  }, [paused, currentTime]);

  const seek = (seconds: number, toleranceMs: number) => {
    frame.current?.seek(seconds, toleranceMs);
    setProgressData((now) => ({ ...now, currentTime: seconds }));
  };
  return {
    seek,
    paused,
    setPaused,
    currentTime,
    isStalled: !paused && stalledAt === currentTime,
    /** For the `VideoFrame`. */
    video: {
      ref: frame,
      paused,
      /** A stopped player may report the same second over and over. */
      onProgress: (next: ProgressData) =>
        setProgressData((now) =>
          now.currentTime === next.currentTime && now.seekableDuration === next.seekableDuration ? now : next,
        ),
      onFail: () => setPaused(true),
      onEnd() {
        setPaused(true);
        frame.current?.seek(0, 0);
        setProgressData(atStart);
      },
    },
    /** For the `Toolbar`. */
    controls: {
      paused,
      togglePaused: () => setPaused(!paused),
      progressData,
      onValueChange: (seconds: number) => seek(seconds, seekToleranceMs),
    },
  };
}
