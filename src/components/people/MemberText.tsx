/*
 * Lays out one fleet member as two lines, the nickname with the role tag beside it and the phone
 * number beneath. It keeps no state, and a nickname that is missing or empty shows as "--".
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import type { FleetMember } from '@/api/fleet';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { RoleTag } from './RoleTag';

interface MemberTextProps {
  member: FleetMember;
  style?: StyleProp<ViewStyle>;
}

/** Who somebody in a list of the fleet is: name, role and number. */
export const MemberText = ({ member: { nickName, appIdentity, phone }, style }: MemberTextProps) => (
  <View style={[styles.texts, style]}>
    <View style={styles.nameLine}>
      <Text style={styles.name} numberOfLines={1}>
        {nickName || '--'}
      </Text>
      <RoleTag appIdentity={appIdentity} />
    </View>
    <Text style={styles.phone}>手机号 {phone}</Text>
  </View>
);

/**
 * The name may shrink while the tag keeps its width, so a long nickname is cut off on its one line
 * instead of pushing the tag out.
 */
const styles = StyleSheet.create({
  texts: { flex: 1, gap: getScaleWidth(4) },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(6) },
  name: { flexShrink: 1, fontSize: getScaleWidth(15), fontWeight: '500', color: colors.text },
  phone: { fontSize: getScaleWidth(12), color: colors.textFaint },
});
