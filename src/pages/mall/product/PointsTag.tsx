import { Image, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Text } from '@/components/Text';
import { getScaleWidth } from '@/core/scale';

interface PointsTagProps {
  /** The price, with its unit. */
  text: string;
  /** On a ground of its own. */
  chip?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** What a gift costs. */
export const PointsTag = ({ text, chip = false, style }: PointsTagProps) => (
  <View style={[styles.tag, chip && styles.chip, style]}>
    <Image source={require('@/assets/images/mall/icon_jf.png')} style={styles.coin} />
    <Text style={styles.text}>{text}</Text>
  </View>
);

const ORANGE = '#F2740B';

const styles = StyleSheet.create({
  tag: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: getScaleWidth(4) },
  chip: {
    height: getScaleWidth(24),
    paddingLeft: getScaleWidth(4),
    paddingRight: getScaleWidth(10),
    borderRadius: getScaleWidth(12),
    backgroundColor: '#FFF3E0',
  },
  coin: { width: getScaleWidth(16), height: getScaleWidth(16) },
  text: {
    fontSize: getScaleWidth(14),
    fontWeight: 'bold',
    fontVariant: ['tabular-nums'],
    color: ORANGE,
  },
});
