import { useRef } from 'react';
import type { Animated, GestureResponderEvent } from 'react-native';

/** From here on a finger that moves sideways swipes, and no longer presses. */
const SLACK = 6;

interface Swipe {
  /** Moves with the finger, by 1 for each `step` points. */
  place: Animated.Value;
  step?: number;
  canSwipe?: boolean;
  onStart: () => void;
  /** How far the finger has gone, in points: to the right above 0. */
  onEnd: (across: number) => void;
}

/**
 * A finger or the mouse that moves something sideways, on a page that scrolls up and down: `<View {...useSwipe({…})}>`.
 * While it does, an empty view has to lie over what can be pressed: a mouse that lets go would press it.
 */
export function useSwipe({ place, step = 1, canSwipe = true, onStart, onEnd }: Swipe) {
  const down = useRef({ x: 0, y: 0 });
  /** Where the swipe has caught it, perhaps still on its way from the last one. */
  const caught = useRef<number>(undefined);
  const end = ({ nativeEvent: { pageX } }: GestureResponderEvent) => onEnd(pageX - down.current.x);
  return {
    onStartShouldSetResponderCapture: ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => {
      down.current = { x: pageX, y: pageY };
      return false;
    },
    onMoveShouldSetResponderCapture: ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => {
      const across = Math.abs(pageX - down.current.x);
      return canSwipe && across > SLACK && across > Math.abs(pageY - down.current.y);
    },
    onResponderGrant: () => {
      onStart();
      caught.current = undefined;
      place.stopAnimation((at) => (caught.current = at));
      // The page must not scroll away under the swipe.
      return true;
    },
    onResponderMove: ({ nativeEvent: { pageX } }: GestureResponderEvent) => {
      if (caught.current !== undefined) place.setValue(caught.current + (pageX - down.current.x) / step);
    },
    onResponderTerminationRequest: () => false,
    onResponderRelease: end,
    onResponderTerminate: end,
  };
}
