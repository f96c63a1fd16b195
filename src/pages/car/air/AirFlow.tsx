import { Animated, StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useRounds } from '@/components/useRounds';
import { getScaleWidth } from '@/core/scale';
import type { AirRunModel } from '@/store/models/airModel';

const tints: Record<AirRunModel, string> = { cold: '#6FC3FF', hot: '#FF9C5B', wind: '#D5E3EE' };
/** The lower edges of the vents in the picture of the cab; below each it leaves 60 points free. */
const vents = [
  { left: 19, top: 230 },
  { left: 228, top: 272 },
  { left: 298, top: 272 },
];
const waves = [10, 24, 38];
const ROUND_MS = 2400;
/** With it the stream, 44 high, stays within what is free. */
const DRIFT = 14;

/** Air that streams from the vents, in the colour of what it does. */
export function AirFlow({ mode }: { mode: AirRunModel }) {
  return (
    <View style={styles.layer}>
      {[0, 0.5].map((from) => (
        <Breath key={from} from={from} tint={tints[mode]} />
      ))}
    </View>
  );
}

/** Two breaths follow each other, so that the stream never stops. */
function Breath({ from, tint }: { from: number; tint: string }) {
  const course = useRounds(ROUND_MS, { from });
  const opacity = course.interpolate({ inputRange: [0, 0.3, 0.7, 1], outputRange: [0, 0.9, 0.6, 0] });
  const translateY = course.interpolate({ inputRange: [0, 1], outputRange: [0, getScaleWidth(DRIFT)] });
  return (
    <Animated.View style={[StyleSheet.absoluteFill, { opacity, transform: [{ translateY }] }]}>
      {vents.map(({ left, top }) => (
        <Svg
          key={left}
          viewBox="0 0 48 44"
          width={getScaleWidth(48)}
          height={getScaleWidth(44)}
          style={{ position: 'absolute', left: getScaleWidth(left), top: getScaleWidth(top) }}
        >
          {waves.map((x) => (
            <Path
              key={x}
              d={`M${x} 2c-7 8 7 13 0 21s7 12 0 19`}
              stroke={tint}
              strokeWidth={3}
              strokeLinecap="round"
              fill="none"
            />
          ))}
        </Svg>
      ))}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
});
