/*
 * Draws a bold title with a smaller blue line below it, both given by the caller, and marks the
 * title as a header for screen readers.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** Names a part of a feed, in Chinese and in English. */
export const ItemDoubleTitleRender = ({ title, desc }: { title: string; desc: string }) => (
  <View style={styles.heading}>
    <Text style={styles.title} accessibilityRole="header">
      {title}
    </Text>
    <Text style={styles.desc}>{desc}</Text>
  </View>
);

/**
 * The height is fixed: 28 of padding, 22 for the title, 2 between and 17 for the second line make
 * 69 of the 82, which leaves 13 before the next card.
 */
const styles = StyleSheet.create({
  heading: { height: getScaleWidth(82), paddingTop: getScaleWidth(28), paddingLeft: getScaleWidth(14) },
  title: {
    fontSize: getScaleWidth(16),
    lineHeight: getScaleWidth(22),
    fontWeight: 'bold',
    color: colors.text,
  },
  desc: {
    marginTop: getScaleWidth(2),
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(17),
    color: colors.blue,
  },
});
