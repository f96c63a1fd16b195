/*
 * Draws a small text-only button that dims while pressed and turns grey and unpressable when
 * disabled.
 */
import { Pressable, StyleSheet } from 'react-native';
import { Text } from '@/components/Text';
import { getScaleWidth } from '@/core/scale';

interface TextButtonProps {
  text: string;
  onPress: () => void;
  disabled?: boolean;
}

/** A blue word to press beside an entry; grey while it does nothing. */
export const TextButton = ({ text, onPress, disabled = false }: TextButtonProps) => (
  <Pressable
    accessibilityRole="button"
    aria-disabled={disabled}
    disabled={disabled}
    onPress={onPress}
    style={({ pressed }) => [styles.button, pressed && styles.pressed]}
  >
    <Text style={[styles.text, disabled && styles.disabled]}>{text}</Text>
  </Pressable>
);

/**
 * The minimum height is not scaled, so the touch area stays 44 high on narrow screens too. Tabular
 * figures share one width, which keeps a text with a running number from shifting.
 */
const styles = StyleSheet.create({
  button: { minHeight: 44, justifyContent: 'center', paddingLeft: getScaleWidth(10) },
  pressed: { opacity: 0.6 },
  text: { fontSize: getScaleWidth(14), color: '#3478F7', fontVariant: ['tabular-nums'] },
  disabled: { color: '#666' },
});
