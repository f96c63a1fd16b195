import IconChartBar from '@tabler/icons-react-native/IconChartBar';
import IconChargingPile from '@tabler/icons-react-native/IconChargingPile';
import IconRoute from '@tabler/icons-react-native/IconRoute';
import IconTool from '@tabler/icons-react-native/IconTool';
import IconTruck from '@tabler/icons-react-native/IconTruck';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { FleetVehicleRecord } from '@/api/vehicle';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { CardItemProps } from './CardItem';

interface CardActionsProps {
  vehicle: FleetVehicleRecord;
  navigation: CardItemProps['navigation'];
}

export const openInfo = (
  navigation: CardItemProps['navigation'],
  { vin, plateNumber, deptId }: FleetVehicleRecord,
) => navigation.navigate('VehicleInfo', { type: 2, vin, plateNumber, deptId });

/** The vehicle's own screens; new positions don't draw them anew. */
export const CardActions = memo(function CardActions({ vehicle, navigation }: CardActionsProps) {
  const { vin, plateNumber, customNumbering } = vehicle;
  const actions = [
    { text: '车辆信息', Icon: IconTruck, open: () => openInfo(navigation, vehicle) },
    {
      text: '行车轨迹',
      Icon: IconRoute,
      open: () => navigation.navigate('DrivingTrack', { vin, plateNumber }),
    },
    {
      text: '能耗统计',
      Icon: IconChartBar,
      open: () => navigation.navigate('EnergyStatistics', { type: 2, vin, plateNumber, customNumbering }),
    },
    {
      text: '充电记录',
      Icon: IconChargingPile,
      open: () => navigation.navigate('ChargeRecord', { vin, plateNumber, customNumbering }),
    },
    {
      text: '一键报修',
      Icon: IconTool,
      open: () => navigation.navigate('Maintenance', { vin, plateNumber }),
    },
  ];
  return (
    <View style={styles.actions}>
      {actions.map(({ text, Icon, open }) => (
        <Pressable
          key={text}
          accessibilityRole="button"
          onPress={open}
          style={({ pressed }) => [styles.action, pressed && styles.pressed]}
        >
          <Icon size={getScaleWidth(22)} strokeWidth={1.6} color={MAIN} />
          <Text style={styles.text} numberOfLines={1}>
            {text}
          </Text>
        </Pressable>
      ))}
    </View>
  );
});

const MAIN = colors.text;

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', marginTop: getScaleWidth(8) },
  action: {
    flex: 1,
    minHeight: getScaleWidth(52),
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(5),
  },
  pressed: { opacity: 0.5 },
  text: { fontSize: getScaleWidth(12), color: MAIN },
});
