import { useLayoutEffect, useRef, useState, type ReactNode } from 'react';
import { Animated, Easing, StyleSheet, View, type ViewStyle } from 'react-native';
import { useNativeDriver } from '@/components/motion';
import { useSwipe } from '@/components/pictures/useSwipe';
import { getScaleWidth } from '@/core/scale';
import type { PageId, ReportPage } from '../rules/reportPage';

/** What a page may know about its place. */
export interface Shown {
  isActive: boolean;
  /** Also while it still moves away. */
  isPlaying: boolean;
}

interface ReportPagerProps {
  pages: ReportPage[];
  currentPageId: PageId;
  setPage: (id: PageId) => void;
  height: number;
  /** The pager is seen; before that its first pages make themselves ready. */
  isOpen: boolean;
  renderPage: (page: ReportPage, shown: Shown) => ReactNode;
}

const SETTLE_MS = 320;
/** A swipe further than this turns one page, however far or fast it goes. */
const SWIPE = getScaleWidth(30);
/** A wheel turns one page, however far it goes on by itself. */
const WHEEL_REST_MS = 250;

/**
 * Pages one below the other, turned one at a time by finger, mouse or wheel. Only the current page and its neighbours
 * are there. A page that comes in above the current one leaves it where it is.
 */
export function ReportPager({ pages, currentPageId, setPage, height, isOpen, renderPage }: ReportPagerProps) {
  const index = Math.max(
    0,
    pages.findIndex(({ id }) => id === currentPageId),
  );
  const last = pages.length - 1;
  const [leaving, setLeaving] = useState<PageId>();
  const [turned] = useState(() => new Animated.Value(index));
  const [swiped] = useState(() => new Animated.Value(0));
  /** Where the pager's own turns have led; any other change of the place is a leap. */
  const reached = useRef(index);

  useLayoutEffect(() => {
    if (reached.current === index) return;
    reached.current = index;
    turned.setValue(index);
  }, [index, turned]);

  const turnBy = (step: number) => {
    const next = Math.min(Math.max(index + step, 0), last);
    const settle = { duration: SETTLE_MS, easing: Easing.out(Easing.cubic), useNativeDriver };
    reached.current = next;
    if (next !== index) {
      setLeaving(currentPageId);
      setPage(pages[next].id);
    }
    Animated.parallel([
      Animated.timing(turned, { toValue: next, ...settle }),
      Animated.timing(swiped, { toValue: 0, ...settle }),
    ]).start(() => setLeaving((id) => (id === currentPageId ? undefined : id)));
  };

  const [isSwiped, setSwiped] = useState(false);
  const swipe = useSwipe({
    axis: 'y',
    place: swiped,
    step: height,
    onStart: () => setSwiped(true),
    onEnd: (along) => {
      setSwiped(false);
      turnBy(Math.abs(along) > SWIPE ? -Math.sign(along) : 0);
    },
  });

  const wheelRests = useRef<ReturnType<typeof setTimeout>>(undefined);
  const onWheel = ({ deltaY }: { deltaY: number }) => {
    if (wheelRests.current === undefined) turnBy(Math.sign(deltaY));
    clearTimeout(wheelRests.current);
    wheelRests.current = setTimeout(() => (wheelRests.current = undefined), WHEEL_REST_MS);
  };

  // Beyond both ends the pages follow the finger only a third of the way.
  const translateY = Animated.subtract(turned, swiped).interpolate({
    inputRange: [-1, 0, last, last + 1],
    outputRange: [height / 3, 0, -last * height, -(last + 1 / 3) * height],
  });
  return (
    <View {...swipe} testID="pager" {...{ onWheel }} style={styles.pager}>
      <Animated.View style={[StyleSheet.absoluteFill, { transform: [{ translateY }] }]}>
        {pages.map((page, at) => {
          const isActive = isOpen && at === index;
          return (
            Math.abs(at - index) <= 1 && (
              <View key={page.id} aria-hidden={!isActive} style={[styles.page, { top: at * height, height }]}>
                {renderPage(page, { isActive, isPlaying: isActive || page.id === leaving })}
              </View>
            )
          );
        })}
      </Animated.View>
      {/* A mouse that lets go after a swipe would press what lies under it. */}
      {isSwiped && <View style={StyleSheet.absoluteFill} />}
    </View>
  );
}

const styles = StyleSheet.create({
  pager: {
    ...StyleSheet.absoluteFill,
    overflow: 'hidden',
    touchAction: 'none',
    userSelect: 'none',
  } as ViewStyle,
  page: { position: 'absolute', left: 0, right: 0, overflow: 'hidden' },
});
