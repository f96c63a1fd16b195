import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { Pressable, StyleSheet, View } from 'react-native';
import type { FleetMember } from '@/api/fleet';
import { MemberText } from '@/components/people/MemberText';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { RuleStyle } from '@/core/flags';
import { getScaleWidth } from '@/core/scale';

interface ItemViewProps {
  member: FleetMember;
  onPress: (member: FleetMember) => void;
}

export function ItemView({ member, onPress }: ItemViewProps) {
  const { nickName = '', appIdentity } = member;
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() => onPress(member)}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <View style={[styles.avatar, { backgroundColor: RuleStyle[appIdentity]?.color1 ?? '#FBCD52' }]}>
        <Text style={styles.initials} aria-hidden>
          {[...nickName].slice(-2).join('')}
        </Text>
      </View>
      <MemberText member={member} style={styles.texts} />
      <Text style={styles.detail}>详情</Text>
      <IconChevronRight size={getScaleWidth(16)} color={colors.textFaint} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: getScaleWidth(68),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(4),
    marginBottom: getScaleWidth(8),
    padding: getScaleWidth(12),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  pressed: { opacity: 0.7 },
  avatar: {
    width: getScaleWidth(44),
    height: getScaleWidth(44),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(22),
  },
  initials: { fontSize: getScaleWidth(14), color: colors.white },
  texts: { marginLeft: getScaleWidth(8) },
  detail: { fontSize: getScaleWidth(12), color: colors.textFaint },
});
