import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import IconMapPin from '@tabler/icons-react-native/IconMapPin';
import IconNavigation from '@tabler/icons-react-native/IconNavigation';
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { IconButton } from '@/components/forms/IconButton';
import { Text } from '@/components/Text';
import { BatteryGauge } from '@/components/vehicle/BatteryGauge';
import { colors } from '@/core/colors';
import { mileageText, resetStrongMileage } from '@/core/distance';
import { isAndroid } from '@/core/phone';
import { getScaleWidth } from '@/core/scale';
import { keepToastsAbove } from '@/core/toast';
import { useModel } from '@/store/createModel';
import { locationModel } from '@/store/models/locationModel';
import { distanceText, NOWHERE } from './truckFigures';
import type { TruckOnMap } from './useTruckOnMap';

interface TruckPanelProps {
  truck: TruckOnMap;
  number: string;
  address: string;
  onNavigate: () => void;
  onEnergy: () => void;
}

/** Where the truck is, how far from here, and how it fares today. */
export function TruckPanel({ truck, number, address, onNavigate, onEnergy }: TruckPanelProps) {
  const { bottom } = useSafeAreaInsets();
  const phone = useModel(locationModel, (state) => state);
  const { information, today, location } = truck;
  const place = location.address === NOWHERE ? undefined : truck.place;
  const [height, setHeight] = useState(0);
  useEffect(() => keepToastsAbove(height), [height]);

  return (
    <View
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[styles.panel, { paddingBottom: isAndroid ? bottom : 0 }]}
    >
      <LinearGradient colors={['#2B5FE3', '#4C93FF']} start={[0, 0]} end={[1, 0]} style={styles.head}>
        <Text style={styles.number} numberOfLines={1}>
          {number}
        </Text>
        <BatteryGauge vcuSoc={information.vcuSoc} soc={information.soc} />
      </LinearGradient>
      <View style={styles.place}>
        <IconMapPin size={getScaleWidth(20)} strokeWidth={1.6} color={colors.blue} />
        <View style={styles.address}>
          <Text style={styles.street} numberOfLines={2}>
            {address}
          </Text>
          <Text style={styles.distance}>距离你{distanceText(place, phone)}</Text>
        </View>
        <IconButton label="导航" size={getScaleWidth(40)} onPress={onNavigate}>
          <View style={styles.navigate}>
            <IconNavigation size={getScaleWidth(20)} strokeWidth={1.8} color={colors.white} />
          </View>
        </IconButton>
      </View>
      <View style={styles.tiles}>
        <Tile value={mileageText(information)} label="总里程(km)" />
        <Pressable
          accessibilityRole="button"
          onPress={onEnergy}
          style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
        >
          <Text style={[styles.value, styles.energy]}>{today.energy?.toFixed(1) ?? '--'}</Text>
          <View style={styles.energyLabel}>
            <Text style={styles.label}>百公里能耗({today.unit})</Text>
            <IconChevronRight size={getScaleWidth(12)} color={colors.textSoft} />
          </View>
        </Pressable>
        <Tile value={resetStrongMileage(today.mileage) ?? '--'} label="今日里程(km)" />
      </View>
    </View>
  );
}

const Tile = ({ value, label }: { value: string; label: string }) => (
  <View style={styles.tile}>
    <Text style={styles.value}>{value}</Text>
    <Text style={styles.label}>{label}</Text>
  </View>
);

const styles = StyleSheet.create({
  panel: {
    borderTopLeftRadius: getScaleWidth(16),
    borderTopRightRadius: getScaleWidth(16),
    backgroundColor: colors.white,
    overflow: 'hidden',
    boxShadow: '0 -4px 20px rgba(5, 22, 31, 0.12)',
  },
  head: {
    height: getScaleWidth(48),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: getScaleWidth(12),
    paddingHorizontal: getScaleWidth(16),
  },
  number: { flexShrink: 1, fontSize: getScaleWidth(18), fontWeight: 'bold', color: colors.white },
  place: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(8),
    paddingVertical: getScaleWidth(14),
    paddingHorizontal: getScaleWidth(16),
  },
  address: { flex: 1, gap: getScaleWidth(4) },
  street: { fontSize: getScaleWidth(15), lineHeight: getScaleWidth(21), color: colors.text },
  distance: { fontSize: getScaleWidth(13), lineHeight: getScaleWidth(18), color: colors.blue },
  navigate: {
    width: getScaleWidth(40),
    height: getScaleWidth(40),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(20),
    backgroundColor: colors.blue,
  },
  tiles: {
    flexDirection: 'row',
    gap: getScaleWidth(8),
    paddingHorizontal: getScaleWidth(12),
    paddingBottom: getScaleWidth(16),
  },
  tile: {
    flex: 1,
    alignItems: 'center',
    gap: getScaleWidth(4),
    paddingVertical: getScaleWidth(12),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.panel,
  },
  pressed: { opacity: 0.6 },
  value: {
    fontFamily: 'D-DIN-PRO-Bold',
    fontSize: getScaleWidth(20),
    lineHeight: getScaleWidth(24),
    color: colors.text,
  },
  energy: { color: colors.green },
  energyLabel: { flexDirection: 'row', alignItems: 'center' },
  label: { fontSize: getScaleWidth(11), lineHeight: getScaleWidth(16), color: colors.textSoft },
});
