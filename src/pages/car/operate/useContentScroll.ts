import { useEffect, useRef, useState } from 'react';
import {
  Animated,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useNativeDriver } from '@/components/motion';
import type { PanelTitleHandle } from '@/components/vehicle/PanelTitle';
import { getScaleWidth } from '@/core/scale';
import { FLEET_BUTTON_END } from './FleetButton';

const ASIDE = getScaleWidth(54);
/** Beyond the screen's edge. */
const AWAY = getScaleWidth(110);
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

  const { top } = useSafeAreaInsets();
  /** Where the first control stands in the page. */
  const controlsTop = useRef(Infinity);
  const onControlsLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    controlsTop.current = nativeEvent.layout.y;
  };
  const place = useRef(0);
  const slide = (toValue: number, duration: number) => {
    if (place.current === toValue) return;
    place.current = toValue;
    Animated.timing(fleetButtonOffset, { toValue, duration, useNativeDriver }).start();
  };

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { y } = nativeEvent.contentOffset;
    title.current?.scrollOpacity(y);
    offset.setValue(y);
    const coversNone = controlsTop.current - y >= top + FLEET_BUTTON_END;
    slide(coversNone ? ASIDE : AWAY, 200);
    clearTimeout(idleTimer.current);
    if (coversNone) idleTimer.current = setTimeout(() => slide(0, 300), IDLE_MS);
  };
  return {
    title,
    tagsOpacity: fade(0, 12),
    rangeOpacity: fade(16, 44),
    fleetButtonOffset,
    onScroll,
    onControlsLayout,
  };
}
