import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** A round button on a map, with its name beneath. */
export function MapButton({
  label,
  onPress,
  children,
}: {
  label: string;
  onPress: () => void;
  children: ReactNode;
}) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <View style={styles.ground}>{children}</View>
      <Text style={styles.label}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { width: getScaleWidth(56), alignItems: 'center', gap: getScaleWidth(4) },
  pressed: { opacity: 0.7 },
  ground: {
    width: getScaleWidth(44),
    height: getScaleWidth(44),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(22),
    backgroundColor: colors.white,
    boxShadow: '0 2px 8px rgba(5, 22, 31, 0.16)',
  },
  label: {
    paddingHorizontal: getScaleWidth(4),
    borderRadius: getScaleWidth(4),
    backgroundColor: '#FFFFFFCC',
    fontSize: getScaleWidth(11),
    lineHeight: getScaleWidth(16),
    color: colors.text,
  },
});
