import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import {
  useWindowDimensions,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollView,
} from 'react-native';
import { isIos } from '@/core/phone';

const TURN_MS = 3200;
/** The strip stays longer on what a finger has chosen. */
const TURN_AFTER_TOUCH_MS = isIos ? 1200 : 5200;

/** A strip that turns by itself while its screen is open: pages 1 to `count`, between the two copies at the ends. */
export function useTurningPages(count: number) {
  const strip = useRef<ScrollView>(null);
  const { width } = useWindowDimensions();
  const isFocused = useIsFocused();
  /** Where the strip rests and for how long; without a wait a finger holds it. */
  const [rest, setRest] = useState<{ page: number; wait?: number }>({ page: 1, wait: TURN_MS });

  const goTo = useCallback(
    (page: number, animated: boolean) => strip.current?.scrollTo({ x: page * width, animated }),
    [width],
  );

  // Each time the tab opens, the strip begins with its first entry.
  useEffect(() => {
    if (isFocused) goTo(1, false);
  }, [isFocused, count, goTo]);

  useEffect(() => {
    if (!isFocused || rest.wait === undefined) return;
    const timer = setTimeout(() => {
      goTo(rest.page + 1, true);
      setRest({ page: rest.page, wait: TURN_MS });
    }, rest.wait);
    return () => clearTimeout(timer);
  }, [isFocused, rest, goTo]);

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const position = nativeEvent.contentOffset.x / width;
    const reached = Math.round(position);
    if (Math.abs(position - reached) * width > 1) return;
    const page = reached === 0 ? count : reached > count ? 1 : reached;
    if (page !== reached) goTo(page, false);
    setRest(({ wait }) => ({ page, wait }));
  };
  const hold = () => setRest(({ page }) => ({ page }));
  const release = () => setRest(({ page }) => ({ page, wait: TURN_AFTER_TOUCH_MS }));

  return { strip, page: rest.page, onScroll, hold, release };
}
