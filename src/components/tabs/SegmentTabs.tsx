import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { TabsProps } from './TabStrip';

interface SegmentTabsProps extends TabsProps {
  /** A switch beside a title. */
  small?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Equal tabs on a grey track, the chosen one raised in white. */
export function SegmentTabs({ titles, selected, onSelect, small = false, style }: SegmentTabsProps) {
  return (
    <View style={[styles.track, small && styles.smallTrack, style]} accessibilityRole="tablist">
      {titles.map((title, index) => {
        const isSelected = index === selected;
        return (
          <Pressable
            key={index}
            accessibilityRole="tab"
            aria-selected={isSelected}
            onPress={() => onSelect(index)}
            hitSlop={{ top: 10, bottom: 10 }}
            style={[styles.tab, small && styles.smallTab, isSelected && styles.raised]}
          >
            <Text style={[styles.title, small && styles.smallTitle, isSelected && styles.selected]}>
              {title}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  track: {
    flexDirection: 'row',
    padding: getScaleWidth(3),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.stripe,
  },
  smallTrack: { padding: getScaleWidth(2), borderRadius: getScaleWidth(14) },
  tab: {
    flex: 1,
    height: getScaleWidth(34),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(6),
  },
  smallTab: {
    flex: 0,
    flexBasis: 'auto',
    height: getScaleWidth(24),
    paddingHorizontal: getScaleWidth(12),
    borderRadius: getScaleWidth(12),
  },
  raised: { backgroundColor: colors.white, boxShadow: '0 1px 4px rgba(0, 0, 0, 0.08)' },
  title: { fontSize: getScaleWidth(14), fontWeight: 'bold', color: colors.textSoft },
  smallTitle: { fontSize: getScaleWidth(12), fontWeight: '500' },
  selected: { color: colors.text },
});
