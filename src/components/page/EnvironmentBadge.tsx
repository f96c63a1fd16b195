import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getCurrentEnvironmentKey } from '@/core/config';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { isFleetMember, mineModel } from '@/store/models/mineModel';

const badges = [
  { label: 'DEV', backgroundColor: '#FF6B6B' },
  { label: 'SIT', backgroundColor: '#4ECDC4' },
  { label: 'UAT', backgroundColor: '#45B7D1' },
];

/**
 * Marks a build that talks to a test environment; a production build shows nothing. Written downwards it stays within
 * the margin that all pages have, and covers none of their texts.
 */
export function EnvironmentBadge({ style }: { style?: StyleProp<ViewStyle> }) {
  const inFleet = useModel(mineModel, isFleetMember);
  const badge = badges.find(({ label }) => getCurrentEnvironmentKey().includes(label));
  if (!badge) return null;
  return (
    <View style={[styles.badge, { backgroundColor: badge.backgroundColor }, style]} pointerEvents="none">
      <Text style={styles.text}>{inFleet ? `${badge.label}-Fleet` : badge.label}</Text>
    </View>
  );
}

const WIDTH = getScaleWidth(12);

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    left: WIDTH,
    top: getScaleWidth(120),
    transformOrigin: 'top left',
    transform: [{ rotate: '90deg' }],
    paddingHorizontal: getScaleWidth(6),
    // Turned, the upper edge is the right one.
    borderTopLeftRadius: getScaleWidth(6),
    borderTopRightRadius: getScaleWidth(6),
    zIndex: 9999,
  },
  text: { fontSize: getScaleWidth(10), lineHeight: WIDTH, fontWeight: 'bold', color: colors.white },
});
