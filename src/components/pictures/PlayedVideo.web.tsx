import { useEffect, useRef, useState } from 'react';
import type { PlayedVideoProps } from './PlayedVideo';

/** A browser plays videos by itself, and shows nothing of one that it may not or can't play. */
export default function PlayedVideo({ source, playing, isInView }: PlayedVideoProps) {
  const video = useRef<HTMLVideoElement>(null);
  const [hasFrame, setHasFrame] = useState(false);

  useEffect(() => {
    const element = video.current;
    if (!element || !playing) return;
    element.currentTime = 0;
    return () => element.pause();
  }, [playing]);
  useEffect(() => {
    if (!playing) return;
    if (isInView) video.current?.play().catch(() => {});
    else video.current?.pause();
  }, [playing, isInView]);

  return (
    <video
      ref={video}
      src={source}
      muted
      loop
      playsInline
      preload="auto"
      onPlaying={() => setHasFrame(true)}
      style={{
        // Over the poster, which is placed so as well.
        position: 'absolute',
        width: '100%',
        height: '100%',
        objectFit: 'cover',
        opacity: playing && hasFrame ? 1 : 0,
        transition: playing ? 'opacity 0.3s' : undefined,
      }}
    />
  );
}
