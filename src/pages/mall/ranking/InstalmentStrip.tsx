import { useRef, useState } from 'react';
import {
  Animated,
  Easing,
  Pressable,
  StyleSheet,
  useWindowDimensions,
  View,
  type GestureResponderEvent,
  type ViewStyle,
} from 'react-native';
import type { ActivityInstalment } from '@/api/activity';
import { useNativeDriver } from '@/components/motion';
import { getScaleWidth } from '@/core/scale';
import { ItemPicker } from './ItemPicker';

/** From one card's middle to the next one's. */
const STEP = getScaleWidth(222);
const CARD = getScaleWidth(200);
/** From here on a finger that moves sideways swipes, and no longer presses. */
const SLACK = 6;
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
  const down = useRef({ x: 0, y: 0 });
  const caught = useRef(-selected * STEP);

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

  const isSwipe = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => {
    const across = Math.abs(pageX - down.current.x);
    return across > SLACK && across > Math.abs(pageY - down.current.y);
  };
  const follow = ({ nativeEvent: { pageX } }: GestureResponderEvent) =>
    place.setValue(caught.current + pageX - down.current.x);
  const letGo = ({ nativeEvent: { pageX } }: GestureResponderEvent) => {
    const across = pageX - down.current.x;
    const nearest = -Math.round((caught.current + across) / STEP);
    const turns = nearest === selected && Math.abs(across) > SWIPE;
    setSwiped(false);
    settle(turns ? selected - Math.sign(across) : nearest);
  };

  return (
    <View
      accessibilityRole="tablist"
      onStartShouldSetResponderCapture={({ nativeEvent: { pageX, pageY } }) => {
        down.current = { x: pageX, y: pageY };
        return false;
      }}
      onMoveShouldSetResponderCapture={isSwipe}
      onResponderGrant={() => {
        setSwiped(true);
        place.stopAnimation((at) => (caught.current = at));
        // The page must not scroll away under the swipe.
        return true;
      }}
      onResponderMove={follow}
      onResponderTerminationRequest={() => false}
      onResponderRelease={letGo}
      onResponderTerminate={letGo}
      style={styles.strip}
    >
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
