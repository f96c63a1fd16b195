/*
 * Draws the page's top bar and, below it, two tabs. The chosen tab lives with the owner: a press
 * only reports the index, and the highlight moves when the new value comes back as tab.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';

/**
 * The position is the BatchTab value: 0 is "批量预约升级", 1 is "预约记录". The titles serve as keys too, so
 * they must differ. A third title needs a wider BatchTab, as the cast in onPress would hide the
 * mismatch.
 */
const titles = ['批量预约升级', '预约记录'];

/** The vehicles that can be scheduled, or what became of those that were. */
export type BatchTab = 0 | 1;

interface TopContentProps {
  navigation: AppNavigation;
  tab: BatchTab;
  /**
   * Also called when the tab that is already chosen is pressed.
   */
  onSelect: (tab: BatchTab) => void;
}

export const TopContent = ({ navigation, tab, onSelect }: TopContentProps) => (
  <View>
    <TopBar navigation={navigation} text="OTA升级" />
    <View style={styles.tabs} accessibilityRole="tablist">
      {titles.map((title, index) => (
        <Pressable
          key={title}
          accessibilityRole="tab"
          aria-selected={index === tab}
          onPress={() => onSelect(index as BatchTab)}
          style={[styles.tab, index === tab && styles.selected]}
        >
          <Text style={[styles.title, index === tab && styles.selectedTitle]}>{title}</Text>
        </Pressable>
      ))}
    </View>
  </View>
);

/**
 * A tab is at least 44 high: where getScaleWidth(40) gives 42, 44 is used, and where it gives 48,
 * 48 stays.
 */
const styles = StyleSheet.create({
  tabs: {
    flexDirection: 'row',
    marginHorizontal: getScaleWidth(14),
    marginBottom: getScaleWidth(12),
    padding: getScaleWidth(3),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.stripe,
  },
  tab: {
    flex: 1,
    height: Math.max(44, getScaleWidth(40)),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(6),
  },
  selected: { backgroundColor: colors.white },
  title: { fontSize: getScaleWidth(14), fontWeight: '500', color: colors.textFaint },
  selectedTitle: { color: colors.text },
});
