import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { useNativeDriver } from '@/components/motion';

const FADE_MS = 300;

export interface PlayedVideoProps {
  source: string;
  playing: boolean;
  /** While it plays: out of view it waits, and then goes on from where it stood. */
  isInView: boolean;
}

/** The player of a `LoopingVideo`, seen only while it plays. */
export default function PlayedVideo({ source, playing, isInView }: PlayedVideoProps) {
  const [hasFrame, setHasFrame] = useState(false);
  const [shown] = useState(() => new Animated.Value(0));
  const player = useVideoPlayer(source, (created) => {
    created.muted = true;
    created.loop = true;
    // The driver's own music plays on.
    created.audioMixingMode = 'mixWithOthers';
  });

  useEffect(() => {
    if (!playing || !hasFrame) return;
    player.replay();
    const fade = Animated.timing(shown, { toValue: 1, duration: FADE_MS, useNativeDriver });
    fade.start();
    return () => {
      fade.stop();
      shown.setValue(0);
      player.pause();
    };
  }, [player, playing, hasFrame, shown]);
  useEffect(() => {
    if (!playing || !hasFrame) return;
    if (isInView) player.play();
    else player.pause();
  }, [player, playing, hasFrame, isInView]);

  return (
    <Animated.View style={[StyleSheet.absoluteFill, { opacity: shown }]}>
      <VideoView
        player={player}
        // Android's other kind of surface neither fades nor keeps to round corners.
        surfaceType="textureView"
        nativeControls={false}
        contentFit="cover"
        playsInline
        onFirstFrameRender={() => setHasFrame(true)}
        style={StyleSheet.absoluteFill}
      />
    </Animated.View>
  );
}
