/*
 * Draws two rings around one centre that show the same progress, over a faint border, with the
 * children on a round plate in the middle. While `animated` is set, both rings also get a pair of
 * colours to turn; otherwise `turning` is undefined and they keep their fixed gradient.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { GradientRing } from '@/components/charts/GradientRing';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/**
 * The box and both rings share this size, which is what keeps them concentric.
 */
const SIZE = getScaleWidth(290);
/**
 * Half of it, 75, equals the broad ring's radius less half its thickness (97.5 - 22.5), so these
 * numbers have to change together.
 */
const CENTRE = getScaleWidth(150);
/**
 * Both rings take the same time, so they keep pace with each other.
 */
const ROUND_MS = 1500;
/**
 * The thin ring names the two colours as bright, pale and the broad one as pale, bright.
 */
const pale = '#AFFCFF';
const bright = '#72FFE0';

interface CircularProgressWithGradientProps {
  /** From 0 to 1. */
  progress: number;
  /** Its colours go round and round. */
  animated: boolean;
  /** What stands in the middle. */
  children: ReactNode;
}

/** How full the traction battery is: a broad ring, a thin one around it, and a faint one outside. */
export function CircularProgressWithGradient({
  progress,
  animated,
  children,
}: CircularProgressWithGradientProps) {
  return (
    <View style={styles.ring}>
      <View style={styles.background} />
      <GradientRing
        label="动力电池电量"
        size={SIZE}
        radius={getScaleWidth(122.5)}
        thickness={getScaleWidth(5)}
        progress={progress}
        colors={['#B0E0F7', '#97EFE3']}
        opacity={0.7}
        track={0.4}
        start="bottom"
        turning={animated ? { colors: [bright, pale], ms: ROUND_MS } : undefined}
      />
      <GradientRing
        size={SIZE}
        radius={getScaleWidth(97.5)}
        thickness={getScaleWidth(45)}
        progress={progress}
        colors={['#8CF4DD', '#C7E7F6']}
        track={0.4}
        start="bottom"
        turning={animated ? { colors: [pale, bright], ms: ROUND_MS } : undefined}
      />
      <LinearGradient colors={['#FBFBFD', '#EFEDFA']} style={styles.centre}>
        {children}
      </LinearGradient>
    </View>
  );
}

const styles = StyleSheet.create({
  ring: { width: SIZE, height: SIZE, alignItems: 'center', justifyContent: 'center', alignSelf: 'center' },
  background: {
    ...StyleSheet.absoluteFill,
    borderWidth: getScaleWidth(20),
    borderRadius: SIZE / 2,
    borderColor: '#EBECF173',
  },
  centre: {
    width: CENTRE,
    height: CENTRE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: CENTRE / 2,
    backgroundColor: colors.white,
  },
});
