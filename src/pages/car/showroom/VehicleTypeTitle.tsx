import { StyleSheet, View, type Animated } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { usePassed } from '@/components/page/FadingBar';
import { TabStrip, type TabsProps } from '@/components/tabs/TabStrip';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** How far the page is scrolled when what lies under the tabs is white and no longer a picture. */
export const WHITE_FROM = 85;
const OPAQUE_FROM = 144;

interface VehicleTypeTitleProps extends TabsProps {
  /** How far the page under it is scrolled. */
  offset: Animated.Value;
}

/** The series, over the top of the showroom. */
export function VehicleTypeTitle({ offset, ...tabs }: VehicleTypeTitleProps) {
  const { top } = useSafeAreaInsets();
  const isWhite = usePassed(offset, WHITE_FROM);
  const isOpaque = usePassed(offset, OPAQUE_FROM);
  const color = isWhite ? colors.black : colors.white;
  return (
    <View
      style={[
        styles.row,
        { paddingTop: top + getScaleWidth(16), opacity: isOpaque ? 1 : 0.8 },
        isWhite && styles.white,
      ]}
    >
      <TabStrip
        {...tabs}
        contentStyle={styles.tabs}
        tabStyle={styles.tab}
        renderTitle={(title, isSelected) => (
          <Text style={[styles.title, { color }, isSelected && styles.selected]}>{title}</Text>
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1, paddingBottom: getScaleWidth(2) },
  white: { backgroundColor: colors.white },
  // From edge to edge; what has no room there moves sideways.
  tabs: { flexGrow: 1, justifyContent: 'space-between', paddingHorizontal: getScaleWidth(6) },
  tab: { paddingHorizontal: getScaleWidth(8) },
  title: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(24), fontWeight: '400', opacity: 0.5 },
  selected: { fontSize: getScaleWidth(16), fontWeight: '800', opacity: 1 },
});
