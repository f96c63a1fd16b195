import { lazy, Suspense } from 'react';
import type { VideoFrameProps } from './VideoFrame';

const VideoFrame = lazy(() => import('./VideoFrame'));

/** The player's library loads with the first video. Without an address there is none. */
export const LazyVideoFrame = (props: VideoFrameProps) => (
  <Suspense>{!!props.source && <VideoFrame {...props} />}</Suspense>
);
