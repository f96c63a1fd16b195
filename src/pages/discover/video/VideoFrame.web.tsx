import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import type { VideoFrameProps } from './VideoFrame';

/** A browser plays videos by itself. Its own full screen has other controls in each browser, so it isn't used. */
export default function VideoFrame({
  ref,
  source,
  paused,
  fit,
  onLoad,
  onPicture,
  onProgress,
  onEnd,
  onFail,
}: VideoFrameProps) {
  const video = useRef<HTMLVideoElement>(null);

  useImperativeHandle(
    ref,
    () => ({
      seek(seconds) {
        if (video.current) video.current.currentTime = seconds;
      },
      openFullscreen: () => false,
    }),
    [],
  );

  // A pause ends a play that still waits. Otherwise the browser wants another press, or can't play it at all.
  const hearRefusal = useEffectEvent(({ name }: DOMException) => {
    if (name !== 'AbortError') onFail();
  });
  useEffect(() => {
    const element = video.current;
    if (paused) return element?.pause();
    // One that failed without a network is tried again.
    if (element?.error) element.load();
    element?.play().catch((error) => hearRefusal(error));
  }, [paused, source]);

  return (
    <video
      ref={video}
      src={source}
      playsInline
      preload="none"
      onLoadedMetadata={({ currentTarget: { videoWidth, videoHeight } }) =>
        onLoad({ width: videoWidth, height: videoHeight })
      }
      onLoadedData={onPicture}
      onTimeUpdate={({ currentTarget: { currentTime, duration } }) => {
        // While it loads anew, it tells of second 0 and knows no length.
        if (duration) onProgress({ currentTime, seekableDuration: duration });
      }}
      onEnded={onEnd}
      onError={onFail}
      style={{
        position: 'absolute',
        width: '100%',
        height: '100%',
        objectFit: fit,
        // A finger on it scrolls the list or turns the tab.
        pointerEvents: 'none',
      }}
    />
  );
}
