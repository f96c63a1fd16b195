import { useEffect, useRef, useState } from 'react';
import type { ProgressData, VideoFrameHandle } from './VideoFrame';

const atStart: ProgressData = { currentTime: 0, seekableDuration: 0 };

/** Stops the video that plays now: two films at once can't be understood. */
let stopPlaying = () => {};

/** One player with its control bar: what the user pressed last holds, however late the video loads. */
export function usePlayback({
  startsPaused,
  seekToleranceMs,
}: {
  startsPaused: boolean;
  seekToleranceMs: number;
}) {
  const frame = useRef<VideoFrameHandle>(null);
  const [paused, setPaused] = useState(startsPaused);
  const [progressData, setProgressData] = useState(atStart);

  useEffect(() => {
    if (paused) return;
    const stop = () => setPaused(true);
    stopPlaying();
    stopPlaying = stop;
    return () => {
      if (stopPlaying === stop) stopPlaying = () => {};
    };
  }, [paused]);

  const seek = (seconds: number, toleranceMs: number) => {
    frame.current?.seek(seconds, toleranceMs);
    setProgressData((now) => ({ ...now, currentTime: seconds }));
  };
  return {
    seek,
    paused,
    setPaused,
    currentTime: progressData.currentTime,
    /** For the `VideoFrame`. */
    video: {
      ref: frame,
      paused,
      onProgress: setProgressData,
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
