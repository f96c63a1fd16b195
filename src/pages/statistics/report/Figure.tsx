import IconGauge from '@tabler/icons-react-native/IconGauge';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { formerStyle } from './section';

interface FigureProps {
  label: string;
  value: string;
  unit: string;
  Icon?: typeof IconGauge;
  /** It belongs to the choice before. */
  isFormer?: boolean;
}

/** A figure on one line with what it means. */
export const Figure = ({ label, value, unit, Icon = IconGauge, isFormer = false }: FigureProps) => (
  <View style={[styles.line, formerStyle(isFormer)]}>
    <Icon size={getScaleWidth(16)} strokeWidth={1.6} color={colors.blue} />
    <Text style={styles.label} numberOfLines={1}>
      {label}
      <Text style={styles.value}>{value}</Text> {unit}
    </Text>
  </View>
);

/** A figure as it came; one that is missing or 0 reads "0", one that nobody knows "--". */
export const figureText = (value: string | number | undefined, isUnknown = false) =>
  isUnknown ? '--' : String(value || '0');

const styles = StyleSheet.create({
  line: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(4) },
  label: { flexShrink: 1, fontSize: getScaleWidth(12), color: colors.textMuted },
  value: { fontFamily: 'D-DIN-PRO-Bold', fontSize: getScaleWidth(16), color: colors.text },
});
