/*
 * Draws the strip of version names above the swiped pages, or just a small gap when there are
 * fewer than two. Each name carries a bar that is coloured when selected and clear otherwise, so
 * selecting one does not change the height of the others.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { TabStrip, type TabsProps } from '@/components/tabs/TabStrip';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** The versions' names; a single one needs none. */
export const VehicleTypeTab = (tabs: TabsProps) =>
  tabs.titles.length > 1 ? (
    <TabStrip
      {...tabs}
      renderTitle={(title, isSelected) => (
        <>
          <Text style={[styles.title, isSelected && styles.selected]}>{title}</Text>
          <LinearGradient
            colors={isSelected ? ['#9D69FD', colors.blue] : [colors.clear, colors.clear]}
            start={[0, 0]}
            end={[1, 0]}
            style={styles.bar}
          />
        </>
      )}
      style={styles.strip}
      contentStyle={styles.content}
      tabStyle={styles.tab}
    />
  ) : (
    <View style={styles.single} />
  );

/**
 * The strip's margin leaves out half of the 27 between two names, because each tab brings that
 * half as padding: 21.5 + 13.5 puts the first name 35 from the edge, before scaling.
 */
const styles = StyleSheet.create({
  strip: { height: getScaleWidth(54), marginHorizontal: getScaleWidth(35 - 27 / 2) },
  content: { paddingHorizontal: 0 },
  single: { height: getScaleWidth(20) },
  tab: { height: getScaleWidth(54), paddingHorizontal: getScaleWidth(27 / 2) },
  title: { fontSize: getScaleWidth(14), fontWeight: 'bold', color: '#ADB5BD' },
  selected: { fontSize: getScaleWidth(16), color: '#212529' },
  bar: {
    width: getScaleWidth(16),
    height: getScaleWidth(2),
    marginTop: getScaleWidth(4),
    borderRadius: getScaleWidth(2),
  },
});
