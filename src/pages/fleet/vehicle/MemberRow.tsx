/*
 * Draws one pressable row for a person on a vehicle: avatar, name with a role tag, masked phone
 * and the marks of his permission levels. The row keeps no state; a press hands the whole member
 * back through `onPress`. The role tag and the phone mask are exported apart from the row, so they
 * can be used without it. Levels arrive as comma-separated text that is split here, and LevelMark
 * decides which pieces get a sign.
 */
import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { Pressable, StyleSheet, View } from 'react-native';
import type { VehicleMember } from '@/api/fleet';
import { Avatar } from '@/components/people/Avatar';
import { RoleTag } from '@/components/people/RoleTag';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { LevelMark } from './levels';

/** What a person is on a vehicle, whatever his role in the fleet. */
export const VehicleRole = ({ isCaptain }: { isCaptain: boolean }) =>
  isCaptain ? (
    <RoleTag label="车队长" color={['#FFA660', '#FFCC84']} />
  ) : (
    <RoleTag label="司机" color={['#5CB9FF', '#5B9EFF']} />
  );

/** Only a whole number is known well enough to hide its middle. */
export const maskedPhone = (phone = '') =>
  /^\d{11}$/.test(phone) ? `${phone.slice(0, 3)}****${phone.slice(7)}` : phone;

interface MemberRowProps {
  member: VehicleMember;
  /**
   * Gets the same object that the row was given, so the caller needs no lookup.
   */
  onPress: (member: VehicleMember) => void;
}

export function MemberRow({ member, onPress }: MemberRowProps) {
  // `permission` has to be a string, as it is split without a check: "1,3" gives two marks.
  const { name, phone, headImage, isCaptain, permission } = member;
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() => onPress(member)}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Avatar headImage={headImage} size={getScaleWidth(50)} />
      <View style={styles.texts}>
        <View style={styles.nameLine}>
          <Text style={styles.name} numberOfLines={1}>
            {name}
          </Text>
          <VehicleRole isCaptain={isCaptain} />
        </View>
        <Text style={styles.phone}>{maskedPhone(phone)}</Text>
      </View>
      <View style={styles.levels}>
        {permission.split(',').map((level, index) => (
          <LevelMark key={index} level={level} size={getScaleWidth(24)} />
        ))}
      </View>
      <IconChevronRight size={getScaleWidth(16)} color={colors.textFaint} />
    </Pressable>
  );
}

/**
 * The text column takes the width that avatar, marks and chevron leave. Its `minWidth: 0` lets it
 * shrink below its content, and the wrapping name line moves the role tag under a long name
 * instead of off the row.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(10),
    padding: getScaleWidth(12),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  pressed: { opacity: 0.7 },
  texts: { flex: 1, minWidth: 0, gap: getScaleWidth(4) },
  nameLine: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: getScaleWidth(6),
    rowGap: getScaleWidth(2),
  },
  name: {
    maxWidth: '100%',
    fontSize: getScaleWidth(15),
    fontWeight: '500',
    color: colors.text,
  },
  phone: { fontSize: getScaleWidth(12), fontVariant: ['tabular-nums'], color: colors.textFaint },
  levels: { flexDirection: 'row', gap: getScaleWidth(2) },
});
