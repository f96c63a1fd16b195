import { Image, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { Utils } from './Utils';

interface BatteryGaugeProps {
  /** Percent, as the vehicle's own computer counts it; 0 means that it doesn't tell. */
  vcuSoc?: number | null;
  soc?: number | null;
}

const FULL = 100;
const BAR_WIDTH = 16;

/** A vehicle's state of charge as a lying battery with the percentage beside it, for a coloured ground. */
export function BatteryGauge({ vcuSoc, soc }: BatteryGaugeProps) {
  const charge = vcuSoc || soc;
  const text = Utils.getSoc(charge);
  const share = typeof charge === 'number' && charge <= FULL ? Math.max(charge, 0) / FULL : 0;
  return (
    <View style={styles.gauge}>
      <View>
        <Image source={require('@/assets/images/map/icon_soc.png')} style={styles.battery} />
        <View style={[styles.bar, { width: getScaleWidth(BAR_WIDTH * share) }]} testID="charge" />
      </View>
      <Text style={styles.text}>{text === '--' ? text : `${text}%`}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  gauge: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(5) },
  battery: { width: getScaleWidth(22), height: getScaleWidth(12) },
  bar: {
    position: 'absolute',
    left: getScaleWidth(2),
    top: getScaleWidth(2),
    height: getScaleWidth(8),
    borderRadius: getScaleWidth(1),
    backgroundColor: colors.leaf,
  },
  text: { fontSize: getScaleWidth(14), lineHeight: getScaleWidth(18), color: colors.white },
});
