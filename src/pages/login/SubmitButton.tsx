/*
 * Draws the main button of a form and keeps it from being pressed while it is disabled or busy.
 * Both states share the idle colour; busy also puts a spinner before the text.
 */
import { ActivityIndicator, Keyboard, Pressable, StyleSheet } from 'react-native';
import { IDLE } from '@/components/forms/Button';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface SubmitButtonProps {
  text: string;
  onPress: () => void;
  disabled?: boolean;
  /**
   * Set it while the action runs: it blocks a second press, so the same request is not started
   * twice.
   */
  busy?: boolean;
}

/** The one button that a sign-in page leads to, as wide as its fields. */
export function SubmitButton({ text, onPress, disabled = false, busy = false }: SubmitButtonProps) {
  // The keyboard is dismissed before onPress runs, so it is already on its way out when the action
  // opens another page or shows a message.
  const press = () => {
    Keyboard.dismiss();
    onPress();
  };
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={text}
      aria-busy={busy}
      aria-disabled={disabled || busy}
      disabled={disabled || busy}
      onPress={press}
      style={({ pressed }) => [styles.button, (disabled || busy) && styles.idle, pressed && styles.pressed]}
    >
      {busy && <ActivityIndicator color={colors.white} />}
      <Text style={styles.text}>{text}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    height: getScaleWidth(52),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(8),
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.dark,
  },
  idle: { backgroundColor: IDLE },
  pressed: { opacity: 0.85 },
  text: { fontSize: getScaleWidth(17), fontWeight: '500', color: colors.white },
});
