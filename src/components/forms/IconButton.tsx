import type { ReactNode } from 'react';
import { Pressable, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

interface IconButtonProps {
  /** What it does, for screen readers and tests. */
  label: string;
  onPress?: () => void;
  disabled?: boolean;
  /** What it set off still runs. */
  busy?: boolean;
  role?: 'button' | 'checkbox';
  checked?: boolean;
  /** Side of the drawn icon; the layout gives it this much room. */
  size: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A thumb in a moving cab needs this much, however small the icon is drawn. */
const TOUCH_SIZE = 44;

export function IconButton({
  label,
  onPress,
  disabled,
  busy,
  role = 'button',
  checked,
  size,
  style,
  children,
}: IconButtonProps) {
  const side = Math.max(size, TOUCH_SIZE);
  const over = (size - side) / 2;
  return (
    <Pressable
      accessibilityRole={role}
      accessibilityLabel={label}
      aria-checked={checked}
      aria-busy={busy}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.area,
        { width: side, height: side },
        // One `margin` for all sides would win in a browser over a single side's in `style`, but not on phones.
        { marginTop: over, marginBottom: over, marginLeft: over, marginRight: over },
        style,
        pressed && styles.pressed,
      ]}
    >
      {children}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  area: { alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
});
