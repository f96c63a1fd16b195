/*
 * Shows a word as a button as high as its bar, which fades while pressed.
 */
import { Pressable, StyleSheet } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface BarButtonProps {
  text: string;
  color?: string;
  onPress: () => void;
}

/** A word at the right end of a `TopBar`. */
export const BarButton = ({ text, color = colors.text, onPress }: BarButtonProps) => (
  <Pressable
    accessibilityRole="button"
    onPress={onPress}
    style={({ pressed }) => [styles.button, pressed && styles.pressed]}
  >
    <Text style={[styles.text, { color }]}>{text}</Text>
  </Pressable>
);

/**
 * In a row, the automatic left margin takes up the free space and so pushes the button to the
 * right end. The minimum width leaves a short word room for the finger.
 */
const styles = StyleSheet.create({
  button: {
    minWidth: 44,
    height: '100%',
    alignItems: 'flex-end',
    justifyContent: 'center',
    marginLeft: 'auto',
  },
  pressed: { opacity: 0.6 },
  text: { fontSize: getScaleWidth(14) },
});
