/*
 * Draws a ring and then a tick by animating two dash offsets. Each line is a single dash at least
 * as long as itself: an offset of that length hides it, and 0 shows it whole. Unmounting stops the
 * sequence.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

const DrawnPath = Animated.createAnimatedComponent(Path);

const GREEN = colors.mint;
/**
 * The circumference for the path's radius of 52, about 326.7.
 */
const RING = 2 * Math.PI * 52;
/**
 * The tick's two strokes measure about 22.6 + 45.3 = 67.9, so a dash of 76 covers them.
 */
const TICK = 76;

/** Something has succeeded: a ring closes, then its tick is drawn. */
export function DoneMark({ size = getScaleWidth(160) }: { size?: number }) {
  // Kept in state so that a new render doesn't start the line afresh.
  const [ring] = useState(() => new Animated.Value(RING));
  const [tick] = useState(() => new Animated.Value(TICK));
  useEffect(() => {
    // The drawing thread of phones knows nothing of strokes.
    const draw = (line: Animated.Value, duration: number) =>
      Animated.timing(line, {
        toValue: 0,
        duration,
        easing: Easing.out(Easing.quad),
        useNativeDriver: false,
      });
    const drawing = Animated.sequence([draw(ring, 450), draw(tick, 300)]);
    drawing.start();
    return () => drawing.stop();
  }, [ring, tick]);

  return (
    <Svg width={size} height={size} viewBox="0 0 160 160" fill="none">
      <Circle cx={80} cy={80} r={66} fill="#E7FAF4" />
      <DrawnPath
        d="M80 28a52 52 0 0 1 0 104a52 52 0 0 1 0-104"
        stroke={GREEN}
        strokeWidth={6}
        strokeDasharray={RING}
        strokeDashoffset={ring}
      />
      <DrawnPath
        d="M57 82l16 16 31-33"
        stroke={GREEN}
        strokeWidth={7}
        strokeLinecap="round"
        strokeLinejoin="round"
        strokeDasharray={TICK}
        strokeDashoffset={tick}
      />
    </Svg>
  );
}
