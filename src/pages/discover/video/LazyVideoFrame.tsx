import { lazy, Suspense } from 'react';
import type { VideoFrameProps } from './VideoFrame';

const VideoFrame = lazy(() => import('./VideoFrame'));

/** The player's library loads with the first video. */
export const LazyVideoFrame = (props: VideoFrameProps) => (
  <Suspense>
    <VideoFrame {...props} />
  </Suspense>
);
