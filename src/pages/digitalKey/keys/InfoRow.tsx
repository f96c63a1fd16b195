import { Pressable, StyleSheet } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface InfoRowProps {
  text: string;
  value?: string;
  /** Reads the value again. */
  onPress?: () => void;
}

/** A row of the key's card with what is known, leading nowhere. */
export const InfoRow = ({ text, value, onPress }: InfoRowProps) => (
  <Pressable
    accessibilityRole={onPress && 'button'}
    disabled={!onPress}
    onPress={onPress}
    style={({ pressed }) => [styles.row, pressed && styles.pressed]}
  >
    <Text style={styles.text}>{text}</Text>
    <Text style={styles.value} numberOfLines={1}>
      {value}
    </Text>
  </Pressable>
);

const styles = StyleSheet.create({
  row: {
    height: getScaleWidth(56),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: getScaleWidth(12),
    paddingHorizontal: getScaleWidth(16),
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.shadow,
    backgroundColor: colors.white,
  },
  pressed: { backgroundColor: colors.panel },
  text: { fontSize: getScaleWidth(15), color: colors.text },
  value: {
    flexShrink: 1,
    fontSize: getScaleWidth(15),
    fontWeight: '500',
    fontVariant: ['tabular-nums'],
    color: colors.text,
  },
});
