import IconPlus from '@tabler/icons-react-native/IconPlus';
import { memo } from 'react';
import { Pressable, ScrollView, StyleSheet } from 'react-native';
import type { FleetVehicleRecord } from '@/api/vehicle';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { CardItemProps } from './CardItem';

const SHOWN = 3;

type CardDriversProps = Pick<CardItemProps, 'onDriverResult'> & { vehicle: FleetVehicleRecord };

export const CardDrivers = memo(function CardDrivers({ vehicle, onDriverResult }: CardDriversProps) {
  const drivers = vehicle.userList;
  const choose = () => onDriverResult(vehicle);
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.drivers}>
      {drivers.slice(0, SHOWN).map(({ userId, nickName }) => (
        <Text key={userId} style={styles.name} numberOfLines={1}>
          {nickName || '--'}
        </Text>
      ))}
      {drivers.length > SHOWN && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="全部驾驶员"
          onPress={choose}
          hitSlop={HIT}
          style={styles.chip}
        >
          <Text style={styles.more}>···</Text>
        </Pressable>
      )}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="绑定驾驶员"
        onPress={choose}
        hitSlop={HIT}
        style={styles.chip}
      >
        <IconPlus size={getScaleWidth(16)} color={colors.blue} />
      </Pressable>
    </ScrollView>
  );
});

const HEIGHT = getScaleWidth(28);
const HIT = getScaleWidth(8);

const styles = StyleSheet.create({
  drivers: { alignItems: 'center', gap: getScaleWidth(8), paddingTop: getScaleWidth(8) },
  // Three of them leave room for the button.
  name: {
    maxWidth: getScaleWidth(68),
    height: HEIGHT,
    lineHeight: HEIGHT,
    paddingHorizontal: getScaleWidth(10),
    borderRadius: getScaleWidth(6),
    backgroundColor: colors.panel,
    fontSize: getScaleWidth(12),
    color: '#3C4654',
  },
  chip: {
    minWidth: getScaleWidth(40),
    height: HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(6),
    backgroundColor: colors.blueTint,
  },
  more: { fontSize: getScaleWidth(14), fontWeight: 'bold', color: colors.blue },
});
