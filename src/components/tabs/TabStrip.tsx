import { useEffect, useEffectEvent, useRef, type ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { raiseTapShield } from '@/components/dialogs/TapShield';
import { getScaleWidth } from '@/core/scale';

export interface TabsProps {
  titles: string[];
  /** The place of the chosen tab. */
  selected: number;
  /** Also hears a press on the chosen tab. */
  onSelect: (index: number) => void;
}

export interface MovingTabsProps extends TabsProps {
  /** Another value brings the chosen tab into view again, also where it is the same one. */
  chosenBy?: unknown;
}

interface TabStripProps extends MovingTabsProps {
  renderTitle: (title: string, isSelected: boolean) => ReactNode;
  style?: StyleProp<ViewStyle>;
  /** Around all tabs. */
  contentStyle?: StyleProp<ViewStyle>;
  tabStyle?: StyleProp<ViewStyle>;
}

/** Tabs that move sideways, the chosen one to the middle. */
export function TabStrip(props: TabStripProps) {
  const { titles, selected, onSelect, chosenBy, renderTitle, style, contentStyle, tabStyle } = props;
  const strip = useRef<ScrollView>(null);
  const places = useRef<{ x: number; width: number }[]>([]);
  const width = useRef(0);

  const reveal = (animated: boolean) => {
    const place = places.current[selected];
    if (!place || !width.current) return;
    strip.current?.scrollTo({ x: Math.max(0, place.x + (place.width - width.current) / 2), animated });
  };
  const revealChosen = useEffectEvent(() => reveal(true));
  useEffect(() => revealChosen(), [selected, chosenBy]);

  return (
    <ScrollView
      ref={strip}
      horizontal
      showsHorizontalScrollIndicator={false}
      accessibilityRole="tablist"
      onLayout={({ nativeEvent }) => void (width.current = nativeEvent.layout.width)}
      onContentSizeChange={() => reveal(false)}
      style={[styles.strip, style]}
      contentContainerStyle={[styles.content, contentStyle]}
    >
      {titles.map((title, index) => (
        <Pressable
          key={index}
          accessibilityRole="tab"
          aria-selected={index === selected}
          onPress={() => {
            // The strip moves, and another tab comes under the finger.
            raiseTapShield();
            onSelect(index);
          }}
          onLayout={({ nativeEvent }) => void (places.current[index] = nativeEvent.layout)}
          style={[styles.tab, tabStyle]}
        >
          {renderTitle(title, index === selected)}
        </Pressable>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  content: { alignItems: 'center', paddingHorizontal: getScaleWidth(4) },
  tab: {
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(10),
  },
});
