import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface FormCardProps {
  title: string;
  right?: ReactNode;
  children?: ReactNode;
}

export const FormCard = ({ title, right, children }: FormCardProps) => (
  <View style={styles.card}>
    <View style={styles.head}>
      <Text style={styles.title}>{title}</Text>
      {right}
    </View>
    {children}
  </View>
);

interface FormLineProps {
  label: string;
  value?: string;
  /** Stands in grey for a value that is missing. */
  placeholder?: string;
  /** Without it the line only tells. */
  onPress?: () => void;
}

export const FormLine = ({ label, value, placeholder, onPress }: FormLineProps) => (
  <Pressable
    accessibilityRole={onPress && 'button'}
    accessibilityLabel={onPress && `${label}，${value || placeholder || ''}`}
    disabled={!onPress}
    onPress={onPress}
    style={({ pressed }) => [styles.line, pressed && styles.pressed]}
  >
    <Text style={styles.label}>{label}</Text>
    <Text style={[styles.value, !value && styles.placeholder]} numberOfLines={1}>
      {value || placeholder}
    </Text>
    {onPress && <IconChevronRight size={getScaleWidth(16)} color={colors.textPlaceholder} />}
  </Pressable>
);

const styles = StyleSheet.create({
  card: {
    paddingHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  head: {
    minHeight: getScaleWidth(48),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: getScaleWidth(8),
  },
  title: { fontSize: getScaleWidth(16), fontWeight: 'bold', color: colors.text },
  line: {
    minHeight: getScaleWidth(48),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(6),
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.line,
  },
  pressed: { opacity: 0.6 },
  label: { fontSize: getScaleWidth(14), color: colors.textSoft },
  value: {
    flex: 1,
    fontSize: getScaleWidth(14),
    fontVariant: ['tabular-nums'],
    textAlign: 'right',
    color: colors.text,
  },
  placeholder: { color: colors.textFaint },
});
