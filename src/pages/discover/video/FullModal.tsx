import IconChevronLeft from '@tabler/icons-react-native/IconChevronLeft';
import { useEffect, useState } from 'react';
import { StatusBar, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Overlay } from '@/components/dialogs/Overlay';
import { IconButton } from '@/components/forms/IconButton';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { appShell } from '@/platform/appShell';
import { LazyVideoFrame } from './LazyVideoFrame';
import { Stall } from './Stall';
import { Toolbar } from './Toolbar';
import { usePlayback } from './usePlayback';
import type { ProgressData } from './VideoFrame';

interface FullModalProps {
  source: string;
  isLandscape: boolean;
  /** Where it begins. */
  status: ProgressData;
  /** The user leaves at that second; with the video stopped by him, or running. */
  closeFullscreen: (currentTime: number, isStopped: boolean) => void;
}

/** A video over all screens, with the phone turned to it for as long as this is there. */
export function FullModal({ source, isLandscape, status, closeFullscreen }: FullModalProps) {
  const playback = usePlayback({ startsPaused: false, from: status, seekToleranceMs: 1000 });
  const { seek, paused, currentTime, isStalled } = playback;
  const [hasEnded, setEnded] = useState(false);
  const { width, height } = useWindowDimensions();
  const { left, right } = useSafeAreaInsets();

  useEffect(() => {
    if (isLandscape) appShell.lockLandscape();
    return () => appShell.lockPortrait();
  }, [isLandscape]);

  // One that has come to its end stopped by itself.
  const leave = () => closeFullscreen(currentTime, paused && !(hasEnded && currentTime === 0));
  return (
    <Overlay name="全屏视频" visible onClose={leave} maskColor={colors.black} animation="fade">
      <StatusBar hidden />
      <View style={styles.page}>
        <View style={[styles.head, { marginLeft: left }]}>
          <IconButton label="返回" size={getScaleWidth(21)} onPress={leave}>
            <IconChevronLeft size={getScaleWidth(42)} strokeWidth={1.25} color={colors.white} />
          </IconButton>
        </View>
        <View style={styles.video}>
          <LazyVideoFrame
            {...playback.video}
            source={source}
            // Where the window can't be turned, a cropped video would show its middle alone.
            fit={isLandscape === width > height ? 'cover' : 'contain'}
            onLoad={() => seek(currentTime, 1000)}
            onEnd={() => {
              playback.video.onEnd();
              setEnded(true);
            }}
          />
          {isStalled && <Stall />}
        </View>
        <View style={{ marginLeft: left, marginRight: right }}>
          <Toolbar {...playback.controls} fullscreen toggleFullscreen={leave} />
        </View>
        <View style={styles.strip} />
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  page: { width: '100%', height: '100%' },
  head: { alignItems: 'flex-start', paddingTop: getScaleWidth(14), paddingLeft: getScaleWidth(9) },
  video: { flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  strip: { height: getScaleWidth(36) },
});
