/*
 * Draws a labelled button in a dark or a light look. `loading` and `disabled` merge into one idle
 * state that blocks presses and dims the button. The looks are layered in a list where later
 * entries win, so their order matters.
 */
import { Pressable, StyleSheet, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { flexStyles } from '@/core/styles';

interface ButtonProps {
  text: string;
  onPress?: () => void;
  /** Dimmed and deaf, like `disabled`. */
  loading?: boolean;
  disabled?: boolean;
  /** The lesser of two answers. */
  light?: boolean;
  /**
   * Applied after the built-in looks but before the pressed one, so it can change size and colour
   * while a press still shows.
   */
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** The ground of a main button that can't be pressed now. */
export const IDLE = 'rgba(24, 24, 22, .5)';

export function Button({
  text,
  onPress,
  loading = false,
  disabled = false,
  light,
  style,
  textStyle,
}: ButtonProps) {
  // `aria-busy` follows `loading` alone, which lets a screen reader tell waiting from plain
  // disabled.
  const idle = loading || disabled;
  return (
    <Pressable
      accessibilityRole="button"
      // Without a label Android goes on reading "busy" alone after the first wait.
      accessibilityLabel={text}
      aria-busy={loading}
      aria-disabled={idle}
      disabled={idle}
      onPress={onPress}
      style={({ pressed }) => [
        flexStyles.__row_center_,
        styles.button,
        idle && styles.idle,
        light && styles.light,
        light && idle && styles.lightIdle,
        style,
        pressed && styles.pressed,
      ]}
    >
      <Text style={[styles.text, light && styles.lightText, textStyle]}>{text}</Text>
    </Pressable>
  );
}

/**
 * The light background comes after the idle one and replaces it, so an idle light button is dimmed
 * by opacity instead.
 */
const styles = StyleSheet.create({
  button: {
    width: getScaleWidth(308),
    height: getScaleWidth(52),
    marginLeft: getScaleWidth(33.5),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.dark,
  },
  light: { backgroundColor: colors.stripe },
  idle: { backgroundColor: IDLE },
  lightIdle: { opacity: 0.5 },
  pressed: { opacity: 0.8 },
  text: { fontSize: getScaleWidth(16), color: colors.white, textAlign: 'center' },
  lightText: { color: '#252846' },
});
