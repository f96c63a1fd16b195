import { useState } from 'react';
import {
  Animated,
  Easing,
  Pressable,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import type { ActivityInstalment } from '@/api/activity';
import { useNativeDriver } from '@/components/motion';
import { useSwipe } from '@/components/pictures/useSwipe';
import { getScaleWidth } from '@/core/scale';
import { ItemPicker } from './ItemPicker';

/** From one card's middle to the next one's. */
const STEP = getScaleWidth(222);
const CARD = getScaleWidth(200);
/** A shorter swipe than to the next card's half turns to it all the same. */
const SWIPE = getScaleWidth(30);

interface InstalmentStripProps {
  instalments: ActivityInstalment[];
  /** The card in the middle. */
  selected: number;
  onSelect: (index: number) => void;
}

/** The instalments side by side, one in the middle: swiped by finger or mouse, or pressed. */
export function InstalmentStrip({ instalments, selected, onSelect }: InstalmentStripProps) {
  const { width } = useWindowDimensions();
  const [place] = useState(() => new Animated.Value(-selected * STEP));
  const [isSwiped, setSwiped] = useState(false);

  const settle = (index: number) => {
    const reached = Math.min(Math.max(index, 0), instalments.length - 1);
    Animated.timing(place, {
      toValue: -reached * STEP,
      duration: 260,
      easing: Easing.out(Easing.cubic),
      useNativeDriver,
    }).start();
    if (reached !== selected) onSelect(reached);
  };

  const swipe = useSwipe({
    place,
    onStart: () => setSwiped(true),
    onEnd: (across) => {
      const cards = Math.abs(across) > SWIPE ? Math.max(1, Math.round(Math.abs(across) / STEP)) : 0;
      setSwiped(false);
      settle(selected - Math.sign(across) * cards);
    },
  });

  return (
    <View accessibilityRole="tablist" {...swipe} style={styles.strip}>
      <Animated.View style={[styles.cards, { left: (width - CARD) / 2, transform: [{ translateX: place }] }]}>
        {instalments.map((item, index) => (
          <Pressable
            key={index}
            accessibilityRole="tab"
            aria-selected={index === selected}
            onPress={() => settle(index)}
          >
            <ItemPicker item={item} />
          </Pressable>
        ))}
      </Animated.View>
      {/* A mouse that lets go after a swipe would press what lies under it. */}
      {isSwiped && <View style={StyleSheet.absoluteFill} />}
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    height: getScaleWidth(140),
    marginVertical: getScaleWidth(14),
    overflow: 'hidden',
    touchAction: 'pan-y',
    userSelect: 'none',
  } as ViewStyle,
  cards: { position: 'absolute', flexDirection: 'row', gap: STEP - CARD },
});
