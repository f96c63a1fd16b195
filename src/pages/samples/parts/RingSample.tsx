/*
 * Shows GradientRing in two settings: a pair of rings of one size with a moving gradient, and a
 * still ring with round ends. The figures are plain texts that don't follow the progress, so 0.6
 * and 60% have to be changed together, as do 0.35 and 35%.
 */
import { StyleSheet, View } from 'react-native';
import { GradientRing } from '@/components/charts/GradientRing';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/**
 * Shared by both rings of the pair, so that their moving parts have the same colours and pace.
 */
const turning = { colors: ['#AFFCFF', '#72FFE0'], opacity: 0.8, ms: 1500 } as const;

export const RingSample = () => (
  <>
    <View style={styles.rings}>
      <GradientRing
        size={getScaleWidth(290)}
        radius={getScaleWidth(122.5)}
        thickness={getScaleWidth(5)}
        progress={0.6}
        colors={['#97efe3', '#b0e0f7']}
        opacity={0.7}
        track={0.4}
        start="bottom"
        turning={turning}
      />
      <GradientRing
        size={getScaleWidth(290)}
        radius={getScaleWidth(97.5)}
        thickness={getScaleWidth(45)}
        progress={0.6}
        colors={['#8cf4dd', '#c7e7f6']}
        track={0.4}
        start="bottom"
        turning={turning}
      />
      <Text style={styles.figure}>60%</Text>
    </View>
    <View style={styles.rings}>
      <GradientRing
        size={getScaleWidth(200)}
        radius={getScaleWidth(80)}
        thickness={getScaleWidth(14)}
        progress={0.35}
        colors={['#4A90E2', '#2E5BBA']}
        track="#F0F0F0"
        roundEnds
      />
      <Text style={styles.figure}>35%</Text>
    </View>
  </>
);

/**
 * The height of 290 equals the size of the paired rings; the ring of 200 leaves 45 above and below
 * when centred in it.
 */
const styles = StyleSheet.create({
  rings: { height: getScaleWidth(290), alignItems: 'center', justifyContent: 'center' },
  figure: { fontSize: getScaleWidth(36), color: colors.text },
});
