import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import type { ReactNode } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface LinkRowProps {
  text: string;
  /** Before the text. */
  icon?: ReactNode;
  value?: string;
  /** Into how many lines a long value may break. */
  lines?: number;
  /** Stands in grey for a value that is missing. */
  placeholder?: string;
  /** A mark before the name of an entry that must not be missing. */
  required?: boolean;
  divided?: boolean;
  /** What it has set off still runs. */
  busy?: boolean;
  disabled?: boolean;
  /** It leads nowhere: a press, where there is one, only tells the value anew. */
  plain?: boolean;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A row that leads on, with what stands there now. */
export const LinkRow = ({
  text,
  icon,
  value,
  lines = 1,
  placeholder,
  required,
  divided,
  busy,
  disabled = busy,
  plain,
  onPress,
  style,
}: LinkRowProps) => (
  <Pressable
    accessibilityRole={onPress && 'button'}
    accessibilityLabel={onPress && `${required ? '*' : ''}${text} ${value || placeholder || ''}`.trim()}
    aria-busy={busy}
    disabled={disabled || !onPress}
    onPress={onPress}
    style={({ pressed }) => [
      styles.row,
      plain && styles.plain,
      divided && styles.divided,
      style,
      pressed && styles.pressed,
    ]}
  >
    {icon}
    <Text style={styles.text}>
      {required && <Text style={styles.mark}>*</Text>}
      {text}
    </Text>
    <Text style={[styles.value, !value && !!placeholder && styles.placeholder]} numberOfLines={lines}>
      {value || placeholder}
    </Text>
    {busy && <ActivityIndicator size={getScaleWidth(18)} color={colors.blue} />}
    {!busy && !plain && (
      <IconChevronRight size={getScaleWidth(18)} strokeWidth={1.5} color={colors.textPlaceholder} />
    )}
  </Pressable>
);

const styles = StyleSheet.create({
  row: {
    height: getScaleWidth(56),
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: getScaleWidth(16),
    paddingRight: getScaleWidth(10),
    gap: getScaleWidth(6),
    backgroundColor: colors.white,
  },
  plain: { paddingRight: getScaleWidth(16) },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.shadow },
  pressed: { backgroundColor: colors.panel },
  text: { fontSize: getScaleWidth(15), color: colors.text },
  mark: { color: colors.blue },
  value: {
    flex: 1,
    textAlign: 'right',
    fontSize: getScaleWidth(14),
    fontVariant: ['tabular-nums'],
    color: colors.textLabel,
  },
  placeholder: { color: colors.textPlaceholder },
});
