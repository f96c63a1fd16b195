/*
 * Draws an outlined button that opens the booking page for the vehicle type it is given. Its
 * colour and side margins come from outside, because it stands both on a picture in TypeFacts and
 * on the page in ItemDealer.
 */
import { Pressable, StyleSheet } from 'react-native';
import { useEntry } from '@/account/useEntry';
import type { VehicleTypeEntry } from '@/api/vehicleTypes';
import { Text } from '@/components/Text';
import { getScaleWidth } from '@/core/scale';

interface TrialButtonProps {
  /**
   * May be missing; the booking page is then opened with undefined as its data.
   */
  type?: VehicleTypeEntry;
  /**
   * Used for the border and the text alike.
   */
  color: string;
  /** From each side of the screen. */
  margin: number;
}

/** Books a test drive with this vehicle type. */
export function TrialButton({ type, color, margin }: TrialButtonProps) {
  const entry = useEntry();
  return (
    <Pressable
      accessibilityRole="button"
      onPress={entry((navigation) => navigation.navigate('BookATrial', { data: type }))}
      style={({ pressed }) => [
        styles.button,
        { marginHorizontal: margin, borderColor: color },
        pressed && styles.pressed,
      ]}
    >
      <Text style={[styles.text, { color }]}>预约试用</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    height: getScaleWidth(45),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: getScaleWidth(6),
  },
  pressed: { opacity: 0.6 },
  text: { fontSize: getScaleWidth(16) },
});
