import { lazy, Suspense, useRef, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useInView } from '@/components/useInView';
import { Image } from './Image';

interface LoopingVideoProps {
  /** Its address; without one only the poster shows. */
  source?: string;
  /** Stands there until the video plays, and whenever it doesn't: best its first frame. */
  poster?: string | number;
  /** Each start is from the beginning. While false the video is only made ready. */
  playing: boolean;
  /** Gives it its size. */
  style: StyleProp<ViewStyle>;
  /** What stands over it. */
  children?: ReactNode;
}

const PlayedVideo = lazy(() => import('./PlayedVideo'));

/** A silent video behind a page, over and over. It takes no touches. */
export function LoopingVideo({ source, poster, playing, style, children }: LoopingVideoProps) {
  const area = useRef<View>(null);
  // One that is only made ready stands out of view, and begins without being looked for first.
  const isInView = useInView(playing ? area : undefined);
  return (
    <View ref={area} style={[styles.area, style]}>
      <View style={StyleSheet.absoluteFill} pointerEvents="none">
        {!!poster && <Image source={poster} contentFit="cover" style={StyleSheet.absoluteFill} />}
        {!!source && (
          <Suspense>
            <PlayedVideo key={source} source={source} playing={playing} isInView={isInView} />
          </Suspense>
        )}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ area: { overflow: 'hidden' } });
