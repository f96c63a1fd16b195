import { useEffect, useRef, useState } from 'react';
import { Animated, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';
import { useNativeDriver } from '@/components/motion';
import type { PanelTitleHandle } from '@/components/vehicle/PanelTitle';
import { getScaleWidth } from '@/core/scale';

const ASIDE = getScaleWidth(54);
const IDLE_MS = 800;

/** What follows the page's scrolling without drawing the page anew: title, first lines and fleet button. */
export function useContentScroll() {
  const title = useRef<PanelTitleHandle>(null);
  const [fleetButtonOffset] = useState(() => new Animated.Value(0));
  const [offset] = useState(() => new Animated.Value(0));
  /** The title's ground is still clear when the first lines come under its text: they fade before. */
  const fade = (from: number, to: number) =>
    offset.interpolate({
      inputRange: [getScaleWidth(from), getScaleWidth(to)],
      outputRange: [1, 0],
      extrapolate: 'clamp',
    });
  const idleTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(idleTimer.current), []);

  const slide = (toValue: number, duration: number) =>
    Animated.timing(fleetButtonOffset, { toValue, duration, useNativeDriver }).start();

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    title.current?.scrollOpacity(nativeEvent.contentOffset.y);
    offset.setValue(nativeEvent.contentOffset.y);
    if (idleTimer.current === undefined) slide(ASIDE, 200);
    clearTimeout(idleTimer.current);
    idleTimer.current = setTimeout(() => {
      idleTimer.current = undefined;
      slide(0, 300);
    }, IDLE_MS);
  };
  return { title, tagsOpacity: fade(0, 12), rangeOpacity: fade(16, 44), fleetButtonOffset, onScroll };
}
