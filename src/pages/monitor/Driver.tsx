import IconPhone from '@tabler/icons-react-native/IconPhone';
import { Pressable, StyleSheet } from 'react-native';
import type { OnlineVehicleInfo } from '@/api/fleet';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { callPhone } from '@/core/systemSettings';

interface DriverProps {
  driver: OnlineVehicleInfo['driverInfo'];
  /** Stands where a vehicle has no driver. */
  nobody?: string;
  /** What a press does where there is no number to call. */
  onNoNumber?: () => void;
  color?: string;
}

/** Who drives a vehicle; a press calls him. */
export function Driver({ driver, nobody = '-', onNoNumber, color = colors.text }: DriverProps) {
  const phone = driver?.phone?.trim();
  const press = phone ? () => void callPhone(phone) : onNoNumber;
  const name = driver ? driver.driverName || '--' : nobody;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`司机${name}`}
      aria-disabled={!press}
      disabled={!press}
      onPress={press}
      style={({ pressed }) => [styles.driver, pressed && styles.pressed]}
    >
      <IconPhone size={getScaleWidth(16)} strokeWidth={1.7} color={color} />
      <Text style={[styles.name, { color }]} numberOfLines={1}>
        {name}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  driver: {
    minHeight: 44,
    maxWidth: getScaleWidth(110),
    flexShrink: 1,
    // At the end of its line, whether a long number has left it room on the first one or not.
    marginLeft: 'auto',
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(4),
  },
  pressed: { opacity: 0.5 },
  name: { flexShrink: 1, fontSize: getScaleWidth(13) },
});
