/*
 * Draws the head of the power take-off page: vehicle number and status, connection, a badge while
 * the power take-off runs, and the picture. Each value is read from its store by a selector of its
 * own; the panel takes no props and changes nothing.
 */
import IconEngine from '@tabler/icons-react-native/IconEngine';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { useShowNumber } from '@/components/vehicle/getShowNumber';
import { VehicleConnect } from '@/components/vehicle/VehicleConnect';
import { VehiclePicture } from '@/components/vehicle/VehiclePicture';
import { VehicleStatus } from '@/components/vehicle/VehicleStatus';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { powerTakeOffModel } from '@/store/models/powerTakeOffModel';
import { vehicleModel } from '@/store/models/vehicleModel';

/**
 * The badge appears for every status except an empty one and 'unpowered', so a new running status
 * needs its words here. The keys are plain strings, and the compiler won't ask for a missing one.
 */
const powerTexts: Record<string, string> = { parking_powered: '驻车取力', working_powered: '行车取力' };

/** The vehicle, and whether its power take-off runs. */
export function PanelTop() {
  // In mock mode the number comes from the made-up vehicle; the picture below is read from
  // currentCar in either mode.
  const vehicle = useModel(vehicleModel, ({ mock, mockInformation, currentCar }) =>
    mock ? mockInformation : currentCar,
  );
  const img = useModel(vehicleModel, ({ currentCar }) => currentCar?.img);
  // Without a status yet there is no badge, the same as for 'unpowered'.
  const power = useModel(powerTakeOffModel, ({ ptoPwrSts }) => ptoPwrSts);
  const number = useShowNumber(vehicle);
  return (
    <View style={styles.panel}>
      <View style={styles.row}>
        <Text style={styles.number} numberOfLines={1} ellipsizeMode="clip">
          {number}
        </Text>
        <VehicleStatus />
      </View>
      <View style={styles.row}>
        <VehicleConnect />
        {!!power && power !== 'unpowered' && (
          <View style={styles.badge}>
            <IconEngine size={getScaleWidth(14)} strokeWidth={1.8} color={colors.white} />
            <Text style={styles.badgeText}>{powerTexts[power]}</Text>
          </View>
        )}
      </View>
      <VehiclePicture img={img} standard="R_Car_Mine" style={styles.picture} />
    </View>
  );
}

/**
 * The number may shrink, so a long one is clipped at the end of its line and leaves room for the
 * status beside it.
 */
const styles = StyleSheet.create({
  panel: { paddingHorizontal: getScaleWidth(16), paddingTop: getScaleWidth(8), gap: getScaleWidth(8) },
  row: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(10) },
  number: { flexShrink: 1, fontSize: getScaleWidth(20), fontWeight: 'bold', color: colors.text },
  badge: {
    height: getScaleWidth(22),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(4),
    paddingHorizontal: getScaleWidth(8),
    borderRadius: getScaleWidth(4),
    backgroundColor: '#05151E',
  },
  badgeText: { fontSize: getScaleWidth(12), color: colors.white },
  picture: { width: getScaleWidth(278), height: getScaleWidth(249), alignSelf: 'center' },
});
