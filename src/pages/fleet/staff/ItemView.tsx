import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { Pressable, StyleSheet, View } from 'react-native';
import type { FleetMember } from '@/api/fleet';
import { RoleTag } from '@/components/people/RoleTag';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { RuleStyle } from '@/core/flags';
import { getScaleWidth } from '@/core/scale';

interface ItemViewProps {
  member: FleetMember;
  onPress: (member: FleetMember) => void;
}

export function ItemView({ member, onPress }: ItemViewProps) {
  const { nickName = '', phone, appIdentity } = member;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${nickName || '--'}，详情`}
      onPress={() => onPress(member)}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <View style={[styles.avatar, { backgroundColor: RuleStyle[appIdentity]?.color1 ?? '#FBCD52' }]}>
        <Text style={styles.initials}>{[...nickName].slice(-2).join('')}</Text>
      </View>
      <View style={styles.texts}>
        <View style={styles.nameLine}>
          <Text style={styles.name} numberOfLines={1}>
            {nickName || '--'}
          </Text>
          <RoleTag appIdentity={appIdentity} />
        </View>
        <Text style={styles.phone}>手机号 {phone}</Text>
      </View>
      <Text style={styles.phone}>详情</Text>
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
  texts: { flex: 1, gap: getScaleWidth(4), marginLeft: getScaleWidth(8) },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(6) },
  name: { flexShrink: 1, fontSize: getScaleWidth(15), fontWeight: '500', color: colors.text },
  phone: { fontSize: getScaleWidth(12), color: colors.textFaint },
});
