/*
 * The pressable frame that the period buttons share: it sets its children in a row, names them to
 * screen readers by label and fades while pressed.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

interface PeriodPressProps {
  label: string;
  onPress: () => void;
  style: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Shows the chosen period; a press changes it. */
export const PeriodPress = ({ label, onPress, style, children }: PeriodPressProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    onPress={onPress}
    style={({ pressed }) => [styles.button, style, pressed && styles.pressed]}
  >
    {children}
  </Pressable>
);

/**
 * A caller's style comes after button and can override it.
 */
const styles = StyleSheet.create({
  button: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
  pressed: { opacity: 0.6 },
});
