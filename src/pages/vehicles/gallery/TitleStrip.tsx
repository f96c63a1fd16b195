import { useEffect, useRef, type ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet } from 'react-native';
import { getScaleWidth } from '@/core/scale';

export interface TitlesProps {
  titles: string[];
  selected: number;
  onSelect: (index: number) => void;
}

interface TitleStripProps extends TitlesProps {
  renderTitle: (title: string, isSelected: boolean) => ReactNode;
}

const STEP = getScaleWidth(60);

/** A row of tabs that moves to the selected one. */
export function TitleStrip({ titles, selected, onSelect, renderTitle }: TitleStripProps) {
  const strip = useRef<ScrollView>(null);
  useEffect(() => strip.current?.scrollTo({ x: selected * STEP }), [selected]);

  return (
    <ScrollView
      ref={strip}
      horizontal
      showsHorizontalScrollIndicator={false}
      accessibilityRole="tablist"
      contentContainerStyle={styles.strip}
    >
      {titles.map((title, index) => (
        <Pressable
          key={index}
          accessibilityRole="tab"
          aria-selected={index === selected}
          onPress={() => onSelect(index)}
          style={styles.tab}
        >
          {renderTitle(title, index === selected)}
        </Pressable>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  strip: { alignItems: 'center', paddingHorizontal: getScaleWidth(4) },
  tab: {
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: getScaleWidth(10),
  },
});
