import { useId, type ReactNode } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, LinearGradient, Stop } from 'react-native-svg';
import { useRounds } from '@/components/useRounds';

type Colors = readonly [string, string, ...string[]];

interface GradientRingProps {
  /** What it measures, for screen readers; without it they pass the ring over. */
  label?: string;
  /** Side of the square that the ring stands in the middle of. */
  size: number;
  /** To the middle of the stroke. */
  radius: number;
  thickness: number;
  /** From 0 to 1; what lies outside counts as the nearer end. */
  progress: number;
  /** From where the ring begins to the point opposite. */
  colors: Colors;
  opacity?: number;
  /** The whole circle beneath: a colour, or how strongly the ring's own colours show there. */
  track: string | number;
  /** Where it begins; it always fills clockwise. */
  start?: 'top' | 'bottom';
  roundEnds?: boolean;
  /** A second layer of colours that goes round and round, once in `ms`. */
  turning?: { colors: Colors; ms: number };
}

/** Faint enough to leave the progress beneath it to be seen. */
const SHIMMER = 0.25;

/**
 * A circle that fills with a gradient. What stands in its middle is laid over it. While colours turn, only their own
 * layer moves: nothing is drawn anew.
 */
export function GradientRing({
  label,
  size,
  radius,
  thickness,
  progress,
  colors,
  opacity = 1,
  track,
  start = 'top',
  roundEnds = false,
  turning,
}: GradientRingProps) {
  const done = Math.min(1, Math.max(0, progress || 0));
  const length = 2 * Math.PI * radius;
  const circle = { size, radius, thickness, start };
  const ownTrack = typeof track === 'number';
  return (
    <View
      style={[styles.ring, { width: size, height: size }]}
      pointerEvents="none"
      {...(label && {
        accessible: true,
        role: 'progressbar',
        accessibilityLabel: label,
        'aria-valuemin': 0,
        'aria-valuemax': 100,
        'aria-valuenow': Math.round(done * 100),
      })}
    >
      <Stroke {...circle} colors={ownTrack ? colors : [track, track]} opacity={ownTrack ? track : 1} />
      {done > 0 && (
        <Stroke
          {...circle}
          colors={colors}
          opacity={opacity}
          dash={{
            strokeDasharray: [length, length],
            strokeDashoffset: length * (1 - done),
            strokeLinecap: roundEnds ? 'round' : 'butt',
          }}
        />
      )}
      {turning && (
        <Turning ms={turning.ms}>
          <Stroke {...circle} colors={turning.colors} opacity={SHIMMER} />
        </Turning>
      )}
    </View>
  );
}

interface StrokeProps extends Pick<GradientRingProps, 'size' | 'radius' | 'thickness' | 'colors'> {
  start: 'top' | 'bottom';
  opacity: number;
  dash?: {
    strokeDasharray: number[];
    strokeDashoffset: number;
    strokeLinecap: 'round' | 'butt';
  };
}

function Stroke({ size, radius, thickness, colors, start, opacity, dash }: StrokeProps) {
  const gradient = useId();
  const centre = size / 2;
  return (
    <Svg width={size} height={size} style={StyleSheet.absoluteFill}>
      <Defs>
        <LinearGradient id={gradient} x1={1} y1={0} x2={0} y2={0}>
          {colors.map((color, index) => (
            <Stop key={index} offset={index / (colors.length - 1)} stopColor={color} />
          ))}
        </LinearGradient>
      </Defs>
      <Circle
        cx={centre}
        cy={centre}
        r={radius}
        fill="none"
        stroke={`url(#${gradient})`}
        strokeWidth={thickness}
        strokeOpacity={opacity}
        // A circle's own stroke begins on the right.
        transform={`rotate(${start === 'top' ? -90 : 90} ${centre} ${centre})`}
        {...dash}
      />
    </Svg>
  );
}

function Turning({ ms, children }: { ms: number; children: ReactNode }) {
  const turn = useRounds(ms);
  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  return (
    <Animated.View style={[StyleSheet.absoluteFill, { transform: [{ rotate }] }]}>{children}</Animated.View>
  );
}

const styles = StyleSheet.create({ ring: { position: 'absolute' } });
