/*
 * Draws the mark for vehicles whose preheating temperature can be set, and a notice line that
 * shows the same mark beside its meaning.
 */
import IconTemperature from '@tabler/icons-react-native/IconTemperature';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import { Text } from '@/components/Text';
import { getScaleWidth } from '@/core/scale';

/**
 * Shared by the mark and the notice's text, so that the two match.
 */
const ORANGE = '#FF8522';

/** Stands beside a vehicle whose battery can be preheated to a temperature of the user's own. */
export const PreheatMark = ({ label }: { label?: string }) => (
  <IconTemperature size={getScaleWidth(16)} color={ORANGE} accessibilityLabel={label} />
);

/**
 * The mark gets no label here, since the text beside it already says what it means.
 */
export const PreheatNotice = () => (
  <LinearGradient colors={['#FFF3E8', '#FFFAF5']} start={[0, 0]} end={[1, 0]} style={styles.notice}>
    <PreheatMark />
    <Text style={styles.text}>此标识的车辆支持预热温度设置</Text>
  </LinearGradient>
);

const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(6),
    paddingVertical: getScaleWidth(8),
    paddingHorizontal: getScaleWidth(14),
  },
  text: { fontSize: getScaleWidth(13), color: ORANGE },
});
