import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { ENTRY_HEIGHT, type ContactEntry } from './contactRows';

interface ContactItemProps {
  entry: ContactEntry;
  onPick: (entry: ContactEntry) => void;
}

export const ContactItem = memo(function ContactItem({ entry, onPick }: ContactItemProps) {
  const [first] = entry.displayName;
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() => onPick(entry)}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <View style={styles.portrait}>
        <Text style={styles.first}>{first.toUpperCase()}</Text>
      </View>
      <View style={styles.texts}>
        <Text style={styles.name} numberOfLines={1}>
          {entry.displayName}
        </Text>
        <Text style={styles.phone} numberOfLines={1}>
          {entry.phoneNumber}
        </Text>
      </View>
    </Pressable>
  );
});

const styles = StyleSheet.create({
  row: {
    height: ENTRY_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(12),
    paddingLeft: getScaleWidth(14),
    paddingRight: getScaleWidth(44),
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.shadow,
    backgroundColor: colors.white,
  },
  pressed: { backgroundColor: colors.panel },
  portrait: {
    width: getScaleWidth(44),
    height: getScaleWidth(44),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(22),
    backgroundColor: colors.disabled,
  },
  first: { fontSize: getScaleWidth(18), color: colors.white },
  texts: { flex: 1, gap: getScaleWidth(3) },
  name: { fontSize: getScaleWidth(15), color: colors.text },
  phone: { fontSize: getScaleWidth(13), fontVariant: ['tabular-nums'], color: colors.textFaint },
});
