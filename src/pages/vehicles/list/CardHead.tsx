import { ActivityIndicator, Image, Pressable, StyleSheet, View } from 'react-native';
import type { OnlineVehicleInfo } from '@/api/fleet';
import type { FleetVehicleRecord } from '@/api/vehicle';
import { IconButton } from '@/components/forms/IconButton';
import { Text } from '@/components/Text';
import { useShowNumber } from '@/components/vehicle/getShowNumber';
import { VehiclePicture } from '@/components/vehicle/VehiclePicture';
import { SpeedChip } from '@/components/vehicle/VehicleSpeed';
import { VehicleStatus } from '@/components/vehicle/VehicleStatus';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { chooseVehicle } from '@/digitalKey/chooseVehicle';
import { useModel } from '@/store/createModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { stateOf } from './filterVehicles';

const DRIVING = 1;

interface CardHeadProps {
  vehicle: FleetVehicleRecord;
  live?: OnlineVehicleInfo;
  isMine: boolean;
  onPress?: () => void;
}

export function CardHead({ vehicle, live, isMine, onPress }: CardHeadProps) {
  const number = useShowNumber(vehicle);
  const isApproved = vehicle.isAudit === 1;
  return (
    <View style={styles.head}>
      <Pressable
        accessibilityRole="button"
        disabled={!onPress}
        onPress={onPress}
        style={({ pressed }) => [styles.main, pressed && styles.pressed]}
      >
        <VehiclePicture img={vehicle.img} style={styles.picture} />
        <View style={styles.texts}>
          <View style={styles.numberLine}>
            <Text style={styles.number} numberOfLines={1}>
              {number}
            </Text>
            <View style={styles.chips}>
              {isApproved && <VehicleStatus status={stateOf(live)} />}
              {isApproved && stateOf(live) === DRIVING && <SpeedChip speed={live?.speed} />}
              {vehicle.isAudit === 0 && <Text style={styles.review}>审核中</Text>}
            </View>
          </View>
          <Fact name="VIN码" value={vehicle.vin ?? ''} />
          <Fact name="车型" value={vehicle.vehicleModelName || '未知车型'} />
        </View>
      </Pressable>
      {isMine && isApproved && <CurrentVehicleControl vehicle={vehicle} />}
    </View>
  );
}

const Fact = ({ name, value }: { name: string; value: string }) => (
  <Text style={styles.fact} numberOfLines={1}>
    <Text style={styles.factName}>{name} </Text>
    {value}
  </Text>
);

function CurrentVehicleControl({ vehicle }: { vehicle: FleetVehicleRecord }) {
  const isCurrent = useModel(vehicleModel, ({ currentCar }) => currentCar?.vin === vehicle.vin);
  const isChosen = useModel(vehicleModel, ({ switchingTo }) => switchingTo === vehicle.vin);
  if (isChosen)
    return <ActivityIndicator accessibilityLabel="正在切换车辆" color={colors.blue} style={styles.mark} />;
  if (isCurrent) {
    return (
      <Image
        source={require('@/assets/images/carScreen/minevehicle_select.png')}
        style={styles.mark}
        accessibilityLabel="当前车辆"
      />
    );
  }
  return (
    <IconButton label="设为当前车辆" size={getScaleWidth(22)} onPress={() => void chooseVehicle(vehicle)}>
      <Image source={require('@/assets/images/carScreen/minevehicle_unselect.png')} style={styles.mark} />
    </IconButton>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: getScaleWidth(6) },
  main: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(10) },
  pressed: { opacity: 0.6 },
  picture: { width: getScaleWidth(72), height: getScaleWidth(48) },
  texts: { flex: 1, gap: getScaleWidth(4) },
  // A long number keeps its whole line, and the chips go below it.
  numberLine: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: getScaleWidth(5),
    rowGap: getScaleWidth(2),
  },
  chips: { flexDirection: 'row', gap: getScaleWidth(4) },
  number: {
    maxWidth: '100%',
    fontSize: getScaleWidth(17),
    lineHeight: getScaleWidth(22),
    fontWeight: 'bold',
    color: colors.text,
  },
  review: {
    paddingVertical: getScaleWidth(2),
    paddingHorizontal: getScaleWidth(7),
    borderRadius: getScaleWidth(4),
    backgroundColor: colors.blueTint,
    fontSize: getScaleWidth(12),
    color: colors.blue,
  },
  fact: { fontSize: getScaleWidth(12), color: colors.textMuted },
  factName: { color: colors.textFaint },
  mark: { width: getScaleWidth(22), height: getScaleWidth(22) },
});
