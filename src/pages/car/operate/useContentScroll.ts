import { useRef, useState } from 'react';
import {
  Animated,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { PanelTitleHandle } from '@/components/vehicle/PanelTitle';
import { getScaleWidth } from '@/core/scale';
import { useAside } from '../useAside';
import { FLEET_BUTTON_END } from './FleetButton';

/** What follows the page's scrolling without drawing the page anew: title, first lines and fleet button. */
export function useContentScroll() {
  const title = useRef<PanelTitleHandle>(null);
  const { offset: fleetButtonOffset, giveWay } = useAside();
  const [offset] = useState(() => new Animated.Value(0));
  /** The title's ground is still clear when the first lines come under its text: they fade before. */
  const fade = (from: number, to: number) =>
    offset.interpolate({
      inputRange: [getScaleWidth(from), getScaleWidth(to)],
      outputRange: [1, 0],
      extrapolate: 'clamp',
    });

  const { top } = useSafeAreaInsets();
  /** Where the first control stands in the page. */
  const controlsTop = useRef(Infinity);
  const onControlsLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    controlsTop.current = nativeEvent.layout.y;
  };

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { y } = nativeEvent.contentOffset;
    title.current?.scrollOpacity(y);
    offset.setValue(y);
    giveWay(controlsTop.current - y < top + FLEET_BUTTON_END);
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
