/*
 * Sets a sideways scrolling TabRow beside a button. Only onMore is kept for the button; the other
 * props pass on to the row, where scrolls and style come last and so win over a caller's. The
 * button stands outside the row and stays put while the tabs move.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { TabRow } from '@/components/tabs/TabRow';
import type { MovingTabsProps } from '@/components/tabs/TabStrip';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** Periods to press in a row that moves sideways, and a button for those further back. */
export const MoreTabs = ({ onMore, ...tabs }: MovingTabsProps & { onMore: () => void }) => (
  <View style={styles.line}>
    <TabRow {...tabs} scrolls style={styles.tabs} />
    <Pressable
      accessibilityRole="button"
      onPress={onMore}
      style={({ pressed }) => [styles.more, pressed && styles.pressed]}
    >
      <Text style={styles.text}>更多</Text>
    </Pressable>
  </View>
);

/**
 * The row grows into the width that the button leaves.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', paddingLeft: getScaleWidth(10), backgroundColor: colors.white },
  tabs: { flexGrow: 1 },
  more: { justifyContent: 'center', paddingHorizontal: getScaleWidth(14) },
  pressed: { opacity: 0.6 },
  text: { fontSize: getScaleWidth(14), color: colors.blue },
});
