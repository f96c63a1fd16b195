import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { hasTurnedAway } from '@/services/commandedVehicle';
import { useModel } from '@/store/createModel';
import { vehicleModel } from '@/store/models/vehicleModel';

/**
 * Lies over a screen's controls, and takes their touches, from the choice of another vehicle until that one is there.
 * It stands after them, in the same parent.
 */
export function SwitchingCover() {
  const isShown = useModel(vehicleModel, hasTurnedAway);
  if (!isShown) return null;
  return (
    <View style={styles.layer} accessibilityLiveRegion="polite" aria-busy>
      <ActivityIndicator size="large" color={colors.blue} />
      <Text style={styles.text}>正在切换车辆…</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(16),
    backgroundColor: colors.page,
  },
  text: { fontSize: getScaleWidth(16), lineHeight: getScaleWidth(22), color: colors.text },
});
