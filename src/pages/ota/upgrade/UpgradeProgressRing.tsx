import { StyleSheet, View } from 'react-native';
import { GradientRing } from '@/components/charts/GradientRing';
import { Text } from '@/components/Text';
import { useTicks } from '@/components/useTicks';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { PROGRESS_CONFIG } from './pageStates';

const { size, thickness, colors: ring } = PROGRESS_CONFIG;
const TURN_MS = 1000;
const DOT_MS = 500;

/** How far the installation has come, from 0 to 1: only the truck's own reports move it. */
export function UpgradeProgressRing({ progress }: { progress: number }) {
  const percent = Math.round(Math.min(1, Math.max(0, progress)) * 100);
  return (
    <View style={styles.ring}>
      <GradientRing
        label="升级进度"
        size={size}
        radius={getScaleWidth(75) + thickness / 2}
        thickness={thickness}
        progress={progress}
        colors={ring.progress}
        track={ring.background}
        roundEnds
        turning={{ colors: ring.animated, ms: TURN_MS }}
      />
      <Text style={styles.percent}>
        {percent}
        <Text style={styles.unit}>%</Text>
      </Text>
      <View style={styles.line}>
        <Text style={styles.text}>升级中</Text>
        <Dots />
      </View>
    </View>
  );
}

/** One, two, three and again: beside the text, which stays in its place. */
function Dots() {
  const count = (useTicks(DOT_MS) % 3) + 1;
  return <Text style={[styles.text, styles.dots]}>{'.'.repeat(count)}</Text>;
}

const styles = StyleSheet.create({
  ring: { width: size, height: size, alignItems: 'center', justifyContent: 'center' },
  percent: { fontFamily: 'D-DIN-PRO-Bold', fontSize: getScaleWidth(48), color: colors.text },
  unit: { fontSize: getScaleWidth(12) },
  line: { flexDirection: 'row' },
  text: { fontSize: getScaleWidth(14), color: colors.text },
  dots: { position: 'absolute', left: '100%' },
});
