import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import IconMapPin from '@tabler/icons-react-native/IconMapPin';
import IconNavigation from '@tabler/icons-react-native/IconNavigation';
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { Image, Pressable, StyleSheet, View, type ImageSourcePropType, type ViewProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { OnlineVehicleInfo } from '@/api/fleet';
import { navigateToVehicle } from '@/components/map/mapHandoff';
import { NaviToModal } from '@/components/map/NaviToModal';
import { Text } from '@/components/Text';
import { BatteryGauge } from '@/components/vehicle/BatteryGauge';
import { useShowNumber } from '@/components/vehicle/getShowNumber';
import { colors } from '@/core/colors';
import { GetDistance } from '@/core/distance';
import type { AppNavigation } from '@/core/navigation';
import { isPlace } from '@/core/place';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useModel } from '@/store/createModel';
import { locationModel } from '@/store/models/locationModel';
import { Driver } from '../Driver';
import { consumptionOf } from '../figures';
import { FleetStateTag } from '../FleetStateTag';

interface VehiclePanelProps extends Pick<ViewProps, 'onLayout'> {
  navigation: AppNavigation;
  /** Missing when the fleet has lost it. */
  vehicle: OnlineVehicleInfo | undefined;
}

function useDistance(vehicle: OnlineVehicleInfo | undefined) {
  const phone = useModel(locationModel, (location) => location);
  if (!isPlace(vehicle) || !isPlace(phone)) return '--';
  const metres = GetDistance(vehicle.latitude, vehicle.longitude, phone.latitude, phone.longitude);
  return `${(metres / 1000).toFixed(1)} km`;
}

/** The selected vehicle's live figures, its driver, the way to it and to its other screens. */
export function VehiclePanel({ navigation, vehicle, onLayout }: VehiclePanelProps) {
  const { bottom } = useSafeAreaInsets();
  const [isChoosingMap, setChoosingMap] = useState(false);
  const number = useShowNumber(vehicle);
  const distance = useDistance(vehicle);
  const { vin = '', plateNumber, customNumbering, deptId, totalMileage, mileage } = vehicle ?? {};
  const none = vehicle ? 0 : '--';
  const named = { vin, plateNumber, customNumbering };

  return (
    <View style={[styles.panel, { paddingBottom: bottom }]} onLayout={onLayout}>
      <LinearGradient colors={['#1F3A68', colors.blue]} start={[0, 0]} end={[1, 0]} style={styles.head}>
        <Text style={styles.number} numberOfLines={1} accessibilityRole="header">
          {number}
        </Text>
        <FleetStateTag state={vehicle?.vehicleStatus} />
        <View style={styles.gauge}>
          <BatteryGauge vcuSoc={vehicle?.vcuSoc} soc={vehicle?.soc} />
        </View>
      </LinearGradient>

      <View style={styles.place}>
        <IconMapPin size={getScaleWidth(18)} strokeWidth={1.7} color={colors.blue} />
        <View style={styles.address}>
          <Text style={styles.street} numberOfLines={1}>
            {vehicle?.address || '未知位置'}
          </Text>
          <Text style={styles.distance}>距离你{distance}</Text>
        </View>
        <Driver driver={vehicle?.driverInfo} />
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="导航到车辆"
          onPress={() => (isPlace(vehicle) ? setChoosingMap(true) : showToast('车辆未定位!'))}
          hitSlop={getScaleWidth(5)}
          style={({ pressed }) => [styles.navi, pressed && styles.pressed]}
        >
          <IconNavigation size={getScaleWidth(18)} strokeWidth={1.7} color={colors.white} />
        </Pressable>
      </View>

      <View style={styles.tiles}>
        <Tile value={totalMileage || mileage || none} label="总里程(km)" />
        <Tile
          value={consumptionOf(vehicle)}
          label="百公里能耗(kWh)"
          onPress={vehicle && (() => navigation.navigate('EnergyStatistics', { type: 2, ...named }))}
        />
        <Tile value={vehicle?.todayMileage || none} label="今日里程(km)" />
      </View>

      <View style={styles.shortcuts}>
        <Shortcut
          label="轨迹回放"
          icon={require('@/assets/images/car/icon_vm_2.png')}
          onPress={vehicle && (() => navigation.navigate('DrivingTrack', { vin, plateNumber }))}
        />
        <Shortcut
          label="充电记录"
          icon={require('@/assets/images/car/icon_vm_5.png')}
          onPress={vehicle && (() => navigation.navigate('ChargeRecord', named))}
        />
        <Shortcut
          label="车辆详情"
          icon={require('@/assets/images/car/icon_vm_7.png')}
          onPress={vehicle && (() => navigation.navigate('VehicleDetail', { ...named, deptId }))}
        />
        <Shortcut
          label="驾驶报告"
          icon={require('@/assets/images/car/icon_vm_4.png')}
          onPress={vehicle && (() => navigation.navigate('VehicleDrivingAnalysis', named))}
        />
        <Shortcut
          label="一键报修"
          icon={require('@/assets/images/car/icon_vs_1.png')}
          onPress={vehicle && (() => navigation.navigate('Maintenance', { vin, plateNumber }))}
        />
      </View>

      <NaviToModal
        visible={isChoosingMap}
        onModalClose={() => setChoosingMap(false)}
        onChange={(choice) => navigateToVehicle(choice, vehicle)}
      />
    </View>
  );
}

function Tile({ value, label, onPress }: { value: string | number; label: string; onPress?: () => void }) {
  return (
    <Pressable
      accessibilityRole={onPress ? 'button' : undefined}
      disabled={!onPress}
      onPress={onPress}
      style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
    >
      <View style={styles.value}>
        <Text style={[styles.figure, !!onPress && styles.green]} numberOfLines={1}>
          {value}
        </Text>
        {onPress && <IconChevronRight size={getScaleWidth(14)} color={colors.textFaint} />}
      </View>
      <Text style={styles.label}>{label}</Text>
    </Pressable>
  );
}

interface ShortcutProps {
  label: string;
  icon: ImageSourcePropType;
  onPress?: () => void;
}

const Shortcut = ({ label, icon, onPress }: ShortcutProps) => (
  <Pressable
    accessibilityRole="button"
    disabled={!onPress}
    onPress={onPress}
    style={({ pressed }) => [styles.shortcut, (pressed || !onPress) && styles.pressed]}
  >
    <Image source={icon} style={styles.icon} />
    <Text style={styles.label}>{label}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    borderTopLeftRadius: getScaleWidth(16),
    borderTopRightRadius: getScaleWidth(16),
    backgroundColor: colors.white,
    boxShadow: '0 -4px 24px rgba(5, 22, 31, 0.14)',
  },
  head: {
    height: getScaleWidth(48),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(8),
    paddingHorizontal: getScaleWidth(16),
    borderTopLeftRadius: getScaleWidth(16),
    borderTopRightRadius: getScaleWidth(16),
  },
  number: { flexShrink: 1, fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.white },
  gauge: { flex: 1, alignItems: 'flex-end' },
  place: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(8),
    paddingHorizontal: getScaleWidth(16),
    paddingVertical: getScaleWidth(10),
  },
  address: { flex: 1, minWidth: 0, gap: getScaleWidth(3) },
  street: { fontSize: getScaleWidth(14), color: colors.text },
  distance: { fontSize: getScaleWidth(12), color: colors.textFaint },
  navi: {
    width: getScaleWidth(34),
    height: getScaleWidth(34),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(17),
    backgroundColor: colors.blue,
  },
  pressed: { opacity: 0.6 },
  tiles: { flexDirection: 'row', gap: getScaleWidth(8), paddingHorizontal: getScaleWidth(16) },
  tile: {
    flex: 1,
    height: getScaleWidth(56),
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(3),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.panel,
  },
  value: { flexDirection: 'row', alignItems: 'center' },
  figure: { fontFamily: 'D-DIN-PRO-Bold', fontSize: getScaleWidth(18), color: colors.text },
  green: { color: colors.leaf },
  label: { fontSize: getScaleWidth(11), color: colors.textSoft },
  shortcuts: { flexDirection: 'row', paddingVertical: getScaleWidth(8) },
  shortcut: { flex: 1, minHeight: 52, alignItems: 'center', justifyContent: 'center', gap: getScaleWidth(5) },
  icon: { width: getScaleWidth(22), height: getScaleWidth(22) },
});
