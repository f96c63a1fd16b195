import { useRef } from 'react';
import type { Animated, GestureResponderEvent } from 'react-native';

/** From here on a finger that moves along the axis swipes, and no longer presses. */
const SLACK = 6;

interface Swipe {
  /** Moves with the finger, by 1 for each `step` points. */
  place: Animated.Value;
  step?: number;
  /** Sideways, unless told otherwise. */
  axis?: 'x' | 'y';
  canSwipe?: boolean;
  onStart: () => void;
  /** How far the finger has gone, in points: to the right or down above 0. */
  onEnd: (along: number) => void;
}

/**
 * A finger or the mouse that moves something sideways, on a page that scrolls up and down, or the other way round:
 * `<View {...useSwipe({…})}>`. While it does, an empty view has to lie over what can be pressed: a mouse that lets go
 * would press it.
 */
export function useSwipe({ place, step = 1, axis = 'x', canSwipe = true, onStart, onEnd }: Swipe) {
  const down = useRef({ x: 0, y: 0 });
  /** Where the swipe has caught it, perhaps still on its way from the last one. */
  const caught = useRef<number>(undefined);
  const movedBy = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => {
    const [x, y] = [pageX - down.current.x, pageY - down.current.y];
    return axis === 'x' ? { along: x, aside: y } : { along: y, aside: x };
  };
  const end = (event: GestureResponderEvent) => onEnd(movedBy(event).along);
  return {
    onStartShouldSetResponderCapture: ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => {
      down.current = { x: pageX, y: pageY };
      return false;
    },
    onMoveShouldSetResponderCapture: (event: GestureResponderEvent) => {
      const { along, aside } = movedBy(event);
      return canSwipe && Math.abs(along) > Math.max(SLACK, Math.abs(aside));
    },
    onResponderGrant: () => {
      onStart();
      caught.current = undefined;
      place.stopAnimation((at) => (caught.current = at));
      // The page must not scroll away under the swipe.
      return true;
    },
    onResponderMove: (event: GestureResponderEvent) => {
      if (caught.current !== undefined) place.setValue(caught.current + movedBy(event).along / step);
    },
    onResponderTerminationRequest: () => false,
    onResponderRelease: end,
    onResponderTerminate: end,
  };
}
