import { Pressable, StyleSheet, View } from 'react-native';
import { LoadingSwitch } from '@/components/forms/LoadingSwitch';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { LevelMark, type levels } from './levels';

interface LevelRowProps {
  row: (typeof levels)[number];
  value: boolean;
  busy?: boolean;
  /** Missing where the level can't be taken away. */
  onToggle?: () => void;
}

/** One permission level, with its switch where it has one. */
export const LevelRow = ({ row: { level, title, description }, value, busy, onToggle }: LevelRowProps) => (
  <Pressable
    accessibilityRole={onToggle && 'switch'}
    aria-checked={value}
    accessibilityLabel={onToggle && `${title} ${description}`}
    aria-busy={busy}
    disabled={!onToggle || busy}
    onPress={onToggle}
    style={({ pressed }) => [styles.row, pressed && styles.pressed]}
  >
    <LevelMark level={level} size={getScaleWidth(40)} />
    <View style={styles.texts}>
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.description}>{description}</Text>
    </View>
    {onToggle && <LoadingSwitch value={value} loading={busy} />}
  </Pressable>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(12),
    paddingVertical: getScaleWidth(12),
    paddingHorizontal: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  pressed: { opacity: 0.8 },
  texts: { flex: 1, gap: getScaleWidth(4) },
  title: { fontSize: getScaleWidth(14), color: colors.text },
  description: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(17), color: colors.textMuted },
});
