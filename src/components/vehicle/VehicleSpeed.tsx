import { StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { vehicleModel } from '@/store/models/vehicleModel';

const DRIVING = 1;

/** A speed as an amber chip. */
export function SpeedChip({ speed }: { speed?: number }) {
  return (
    <View style={styles.chip}>
      <Text style={styles.text}>{speed ?? 0}km/h</Text>
    </View>
  );
}

/** The current vehicle's speed, while it drives. */
export function VehicleSpeed() {
  const speed = useModel(vehicleModel, ({ mock, mockInformation, currentCar }) => {
    const vehicle = mock ? mockInformation : currentCar;
    return vehicle?.vehicleStatus === DRIVING ? (vehicle.speed ?? 0) : undefined;
  });
  return speed === undefined ? null : <SpeedChip speed={speed} />;
}

const styles = StyleSheet.create({
  chip: {
    height: getScaleWidth(20),
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(6),
    borderWidth: 1,
    borderColor: '#FFD666',
    borderRadius: getScaleWidth(4),
    backgroundColor: '#FFFBE6',
  },
  text: {
    fontFamily: 'D-DIN-PRO-Medium',
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(18),
    color: '#FA9600',
  },
});
