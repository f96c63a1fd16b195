import { useEffect, useState } from 'react';
import {
  ActivityIndicator,
  Animated,
  Easing,
  StyleSheet,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { colors } from '@/core/colors';

interface LoadingSwitchProps {
  value?: boolean;
  /** The command behind it runs: other colours, a spinner in the knob, and the value stands still. */
  loading?: boolean;
  width?: number;
  height?: number;
  backgroundActive?: string;
  backgroundInactive?: string;
  loadingColor?: string;
  loadingInActive?: string;
  circleColorActive?: string;
  circleColorInactive?: string;
  loadingSize?: number;
  style?: StyleProp<ViewStyle>;
  circleStyle?: StyleProp<ViewStyle>;
}

const SLIDE_MS = 50;

/** Shows on or off to the eye alone: its row is the press area, says the same aloud, and decides. */
export function LoadingSwitch({
  value = false,
  loading = false,
  width = 39,
  height = 21,
  backgroundActive = colors.blue,
  backgroundInactive = '#dddddd',
  loadingColor = '#A3D3FF',
  loadingInActive = '#EBEBEB',
  circleColorActive = 'white',
  circleColorInactive = 'white',
  loadingSize = 12,
  style,
  circleStyle,
}: LoadingSwitchProps) {
  const shown = useSettledValue(value, loading);
  const [position] = useState(() => new Animated.Value(shown ? 1 : 0));

  useEffect(() => {
    // Colours can't be moved by the phone's drawing thread.
    const slide = Animated.timing(position, {
      toValue: shown ? 1 : 0,
      duration: SLIDE_MS,
      easing: Easing.linear,
      useNativeDriver: false,
    });
    slide.start();
    return () => slide.stop();
  }, [shown, position]);

  const between = <T extends string | number>(off: T, on: T) =>
    position.interpolate({ inputRange: [0, 1], outputRange: [off, on] as string[] | number[] });

  const track = StyleSheet.flatten<ViewStyle>([{ width, height, borderRadius: height / 2 }, style]);
  const knob = StyleSheet.flatten<ViewStyle>([
    { width: height - 2, height: height - 2, borderRadius: height / 2 },
    circleStyle,
  ]);
  const border = Number(track.borderWidth) || 0;
  const room = Number(track.width) - 2 * border - Number(knob.width);
  const gap = 1 - (border ? 1 : 0) - (knob.borderWidth ? 1 : 0);

  return (
    <Animated.View
      aria-hidden
      style={[
        styles.track,
        {
          backgroundColor: loading
            ? between(loadingInActive, loadingColor)
            : between(backgroundInactive, backgroundActive),
        },
        track,
      ]}
    >
      <Animated.View
        style={[
          styles.knob,
          {
            backgroundColor: between(circleColorInactive, circleColorActive),
            transform: [{ translateX: between(gap, room - gap) }],
          },
          knob,
        ]}
      >
        {loading && <ActivityIndicator size={loadingSize} color="#cccccc" style={styles.spinner} />}
      </Animated.View>
    </Animated.View>
  );
}

/**
 * The value that the switch shows. What changes while the command runs is not followed,
 * or the knob would jump to and fro with every report; when it ends, the value of that moment counts.
 */
function useSettledValue(value: boolean, loading: boolean) {
  const [last, setLast] = useState({ shown: value, loading });
  const shown = last.loading && loading ? last.shown : value;
  if (shown !== last.shown || loading !== last.loading) setLast({ shown, loading });
  return shown;
}

const styles = StyleSheet.create({
  track: { justifyContent: 'center', alignItems: 'flex-start', overflow: 'hidden' },
  knob: { alignItems: 'center', justifyContent: 'center' },
  spinner: { padding: 2, opacity: 0.5 },
});
