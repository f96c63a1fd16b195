import { useEffect, useState } from 'react';
import { Animated, type ViewStyle } from 'react-native';
import { useNativeDriver } from '@/components/motion';
import { getScaleWidth } from '@/core/scale';

const ASIDE = getScaleWidth(54);
/** Beyond the screen's edge. */
const AWAY = getScaleWidth(110);
const IDLE_MS = 800;

/** For the page around it: a browser would move the page sideways for whatever gets the focus beyond its edge. */
export const closedEdge = { contain: 'paint' } as ViewStyle;

/** Moves what floats at the right edge out of the way while the page scrolls, and back once it rests. */
export function useAside() {
  const [aside] = useState(() => {
    const offset = new Animated.Value(0);
    let place = 0;
    let idle: ReturnType<typeof setTimeout> | undefined;
    const slide = (toValue: number, duration: number) => {
      if (place === toValue) return;
      place = toValue;
      Animated.timing(offset, { toValue, duration, useNativeDriver }).start();
    };
    return {
      /** How far it stands out of the way, to the right. */
      offset,
      /** At every scroll event. Where it would cover something, it stays away also while the page rests. */
      giveWay(covers = false) {
        slide(covers ? AWAY : ASIDE, 200);
        clearTimeout(idle);
        if (!covers) idle = setTimeout(() => slide(0, 300), IDLE_MS);
      },
      end: () => clearTimeout(idle),
    };
  });
  useEffect(() => aside.end, [aside]);
  return aside;
}
