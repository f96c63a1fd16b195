/*
 * Shows the measured speed from powerTakeOffModel as a row of digit tiles, one character each. The
 * row is a single element for screen readers, which hear the whole number instead of separate
 * digits.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { powerTakeOffModel } from '@/store/models/powerTakeOffModel';
import { cardStyles } from '../controls/cardStyles';

/** How fast the power take-off turns now. */
export function PanelPTOActSpd() {
  // The speed is a string, cut to four characters for the tiles. '0850' fills them as it stands,
  // while Number drops the zero for the spoken label, "850rpm". An empty or absent value gives
  // four dashes and the label 未知; '0' is a real speed and gives one tile.
  const speed = useModel(powerTakeOffModel, ({ ptoActSpd }) => ptoActSpd);
  return (
    <View style={[cardStyles.card, styles.card]}>
      <Text style={cardStyles.title}>取力器实际转速</Text>
      <View style={styles.digits} accessible accessibilityLabel={speed ? `${Number(speed)}rpm` : '未知'}>
        {[...(speed || '----')].slice(0, 4).map((digit, index) => (
          <LinearGradient key={index} colors={['#F0F1F100', '#F0F1F1', '#F0F1F100']} style={styles.tile}>
            <Text style={styles.digit}>{digit}</Text>
          </LinearGradient>
        ))}
      </View>
      <Text style={cardStyles.caption}>转速值rpm</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: getScaleWidth(8) },
  digits: { flexDirection: 'row', justifyContent: 'center', gap: getScaleWidth(10) },
  tile: {
    width: getScaleWidth(48),
    height: getScaleWidth(48),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(8),
  },
  digit: { fontFamily: 'D-DIN-PRO-Bold', fontSize: getScaleWidth(36), color: colors.text },
});
