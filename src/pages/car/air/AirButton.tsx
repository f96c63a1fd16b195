import type { ReactNode } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface AirButtonProps {
  /** A button's name says what its press does, a switch's what is on or off. */
  role?: 'switch' | 'button';
  label: string;
  isOn: boolean;
  busy: boolean;
  /** The ground while it is on. */
  tint: string;
  /** Drawn in this colour. */
  icon: (color: string) => ReactNode;
  onPress: () => void;
}

/** A round button over its name; a press while it waits does nothing. */
export function AirButton({ role = 'switch', label, isOn, busy, tint, icon, onPress }: AirButtonProps) {
  const color = isOn ? colors.white : colors.text;
  return (
    <Pressable
      accessibilityRole={role}
      accessibilityLabel={label}
      aria-checked={role === 'switch' ? isOn : undefined}
      aria-busy={busy}
      disabled={busy}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <View style={[styles.ground, isOn && { backgroundColor: tint }]}>
        {busy ? <ActivityIndicator size={getScaleWidth(26)} color={color} /> : icon(color)}
      </View>
      <Text style={styles.label}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { width: getScaleWidth(88), alignItems: 'center', gap: getScaleWidth(8) },
  pressed: { opacity: 0.7 },
  ground: {
    width: getScaleWidth(56),
    height: getScaleWidth(56),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(28),
    backgroundColor: colors.panel,
  },
  label: { fontSize: getScaleWidth(14), lineHeight: getScaleWidth(20), color: colors.text },
});
