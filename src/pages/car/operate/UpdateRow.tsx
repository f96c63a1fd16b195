/*
 * Renders a row with the timestamp of the vehicle's location, an info button beside it and, at the
 * right end, one of two connection displays. The timestamp comes from the vehicle store and the
 * choice of display from useHasKeyRoad. Whether the tip dialog is open is state of this row alone:
 * the button sets it and the dialog's onClose clears it.
 */
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { TipModal } from '@/components/dialogs/TipModal';
import { IconButton } from '@/components/forms/IconButton';
import { Text } from '@/components/Text';
import { VehicleConnect } from '@/components/vehicle/VehicleConnect';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { useHasKeyRoad } from './useHasKeyRoad';
import { VehicleConnectGroup } from './VehicleConnectGroup';

/** Why the vehicle's data may be old, and what helps. */
const tips = [
  {
    heading: '数据更新不及时原因',
    lines: ['1. 车辆休眠后，车辆数据将停止上传；', '2. 车辆所处环境弱网或无网。'],
  },
  { heading: '解决方法', lines: ['1. 重新启动车辆；', '2. 驾驶车辆到信号较好的场所。'] },
];

/** How old the figures are, and which road leads to the vehicle. */
export function UpdateRow() {
  // The selector picks out the timestamp alone, so the row depends on no other part of the
  // location. An empty or missing timestamp is shown as '--'.
  const timestamp = useModel(vehicleModel, ({ location }) => location.timestamp);
  const hasKeyRoad = useHasKeyRoad();
  const [isTipOpen, setTipOpen] = useState(false);
  // The empty first box has the same flex share as the last one, which keeps the time and its
  // button centred whichever display stands on the right.
  return (
    <View style={styles.row}>
      <View style={styles.side} />
      <Text style={styles.text}>
        数据更新时间: <Text style={styles.time}>{timestamp || '--'}</Text>
      </Text>
      <IconButton label="数据更新说明" size={getScaleWidth(14)} onPress={() => setTipOpen(true)}>
        <Image source={require('@/assets/images/car/icon_info.png')} style={styles.info} />
      </IconButton>
      <View style={[styles.side, hasKeyRoad ? styles.switch : styles.badge]}>
        {hasKeyRoad ? <VehicleConnectGroup /> : <VehicleConnect noloadText icon background={colors.white} />}
      </View>
      <TipModal open={isTipOpen} onClose={() => setTipOpen(false)} tips={tips} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'stretch',
    height: getScaleWidth(30),
    gap: getScaleWidth(4),
  },
  side: { flex: 1 },
  switch: { alignItems: 'flex-end', paddingRight: getScaleWidth(18) },
  badge: { alignItems: 'flex-start' },
  text: {
    fontSize: getScaleWidth(10),
    lineHeight: getScaleWidth(14),
    color: colors.textFaint,
  },
  time: { fontFamily: 'D-DIN-PRO-Medium' },
  info: { width: getScaleWidth(14), height: getScaleWidth(14), opacity: 0.5 },
});
