import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { TabStrip, type MovingTabsProps } from './TabStrip';

interface TabRowProps extends MovingTabsProps {
  /** The chosen tab is written larger. */
  grows?: boolean;
  /** Moves sideways, with the chosen tab in the middle; otherwise the tabs share the row evenly. */
  scrolls?: boolean;
  style?: StyleProp<ViewStyle>;
  tabStyle?: StyleProp<ViewStyle>;
}

/**
 * Tabs with a short gradient bar under the chosen one.
 *
 *     <TabRow titles={['全部', '收入', '支出']} selected={tab} onSelect={setTab} />
 */
export function TabRow({ grows = false, scrolls, ...row }: TabRowProps) {
  const renderTitle = (title: string, isSelected: boolean) => (
    <>
      <Text
        style={[styles.title, isSelected && styles.selected, isSelected && grows && styles.grown]}
        numberOfLines={1}
      >
        {title}
      </Text>
      {isSelected ? (
        <LinearGradient colors={['#9D69FD', colors.blue]} start={[0, 0]} end={[1, 0]} style={styles.bar} />
      ) : (
        <View style={styles.bar} />
      )}
    </>
  );
  if (scrolls) return <TabStrip {...row} renderTitle={renderTitle} />;

  const { titles, selected, onSelect, style, tabStyle } = row;
  return (
    <View style={[styles.row, style]} accessibilityRole="tablist">
      {titles.map((title, index) => (
        <Pressable
          key={index}
          accessibilityRole="tab"
          aria-selected={index === selected}
          onPress={() => onSelect(index)}
          style={[styles.tab, tabStyle]}
        >
          {renderTitle(title, index === selected)}
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  tab: { flex: 1, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  title: { fontSize: getScaleWidth(14), lineHeight: getScaleWidth(22), color: colors.textFaint },
  selected: { fontWeight: 'bold', color: colors.text },
  grown: { fontSize: getScaleWidth(16) },
  bar: {
    width: getScaleWidth(27),
    height: getScaleWidth(2),
    marginTop: getScaleWidth(4),
    borderRadius: getScaleWidth(1),
  },
});
