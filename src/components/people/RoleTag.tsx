/*
 * Draws a role as a small gradient tag. Words and colours are each settled on their own: what the
 * caller passes wins, then the entry in RuleStyle, then grey with "未知角色".
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { RuleStyle, type AppIdentity } from '@/core/flags';
import { getScaleWidth } from '@/core/scale';

interface RoleTagProps {
  appIdentity?: AppIdentity | string | null;
  /** Where a screen has words or colours of its own for the role. */
  label?: string;
  /**
   * The left and the right end of the gradient.
   */
  color?: [string, string];
  style?: StyleProp<ViewStyle>;
}

/** What a member is in his fleet. */
export function RoleTag({ appIdentity, label, color, style }: RoleTagProps) {
  // Number(null) would be 0 and could hit a role, so a missing identity becomes NaN, which finds
  // none. The text "2" and the number 2 find the same entry.
  const role = RuleStyle[Number(appIdentity ?? NaN) as AppIdentity];
  return (
    <LinearGradient
      colors={color ?? role?.color ?? ['#B5B6B5', '#D1D1D1']}
      start={[0, 0]}
      end={[1, 0]}
      style={[styles.tag, style]}
    >
      <Text style={styles.text} numberOfLines={1}>
        {label ?? role?.label ?? '未知角色'}
      </Text>
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  tag: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: getScaleWidth(1),
    paddingHorizontal: getScaleWidth(6),
    borderRadius: getScaleWidth(4),
  },
  text: { fontSize: getScaleWidth(11), color: colors.white },
});
