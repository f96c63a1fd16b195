import { Fragment, useEffect, useEffectEvent, useMemo, useRef, useState, type ReactNode } from 'react';
import {
  Animated,
  Easing,
  Pressable,
  StyleSheet,
  useWindowDimensions,
  View,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { useNativeDriver } from '@/components/motion';
import { useHoldPages } from '@/components/tabs/SwipedPages';
import { useIsInFront } from '@/core/inFront';
import { useInView } from '@/components/useInView';
import { isIos } from '@/core/phone';
import { getScaleWidth } from '@/core/scale';
import { useSwipe } from './useSwipe';

const TURN_MS = 3200;
/** The pager stays longer on what a finger has chosen. */
const TURN_AFTER_TOUCH_MS = isIos ? 1200 : 5200;
const SETTLE_MS = 260;
/** A swipe further than this turns one page, however far or fast it goes. */
const SWIPE = getScaleWidth(30);
/** Pages kept ready on each side. */
const READY = 2;

export interface LoopingPagerProps<Entry> {
  /** One page each. A list that says something else begins with its first page. Keep it with `useMemo`. */
  entries: readonly Entry[];
  /** What a page shows; it fills the pager and takes no touches. `isShown`: the user sees it. */
  renderPage: (entry: Entry, isShown: boolean) => ReactNode;
  /** The page's name for screen readers. */
  labelOf: (entry: Entry) => string | undefined;
  onPress?: (entry: Entry) => void;
  /** Turns every few seconds while it is in front and nobody touches it. */
  turnsByItself?: boolean;
  /** The page shown, from 0: at first and after each turn. */
  onTurn?: (index: number) => void;
  /** Gives it its size. */
  style?: StyleProp<ViewStyle>;
  /** Stands over the pages and belongs to the one shown; a swipe that begins on it turns the page too. */
  children?: (index: number) => ReactNode;
}

type Touch = 'held' | 'swiped' | 'over';

/**
 * Pages side by side that have no end, turned one at a time by finger or mouse. Each time its screen or tab comes to the
 * front it begins with the first page.
 *
 *     <LoopingPager
 *       entries={banners}
 *       turnsByItself
 *       labelOf={({ name }) => name}
 *       onPress={open}
 *       renderPage={({ picture }) => <Image source={picture} style={StyleSheet.absoluteFill} />}
 *       style={styles.banner}
 *     >
 *       {(index) => <Caption banner={banners[index]} />}
 *     </LoopingPager>
 */
export function LoopingPager<Entry>({
  entries,
  renderPage,
  labelOf,
  onPress,
  turnsByItself = false,
  onTurn,
  style,
  children,
}: LoopingPagerProps<Entry>) {
  const count = entries.length;
  const isInFront = useIsInFront();
  const window = useWindowDimensions();
  const [width, setWidth] = useState(window.width);
  const [touch, setTouch] = useState<Touch>();
  /** The strip goes on and on; `first` is where the first entry stands on it, `run` counts its beginnings. */
  const [place, setPlace] = useState({ entries, isInFront, position: 0, first: 0, run: 0 });
  const { position, first, run } = place;
  const indexAt = (at: number) => (count ? (((at - first) % count) + count) % count : 0);
  const index = indexAt(position);

  if (place.entries !== entries || place.isInFront !== isInFront) {
    const isOther = JSON.stringify(place.entries) !== JSON.stringify(entries);
    const begins = isOther || (isInFront && !place.isInFront && index !== 0);
    setPlace({ ...place, entries, isInFront, ...(begins && { first: position, run: run + 1 }) });
  }
  const tell = useEffectEvent(() => onTurn?.(index));
  useEffect(() => void tell(), [index]);

  const [turned] = useState(() => new Animated.Value(0));
  const [swiped] = useState(() => new Animated.Value(0));
  const translateX = useMemo(
    () => Animated.multiply(Animated.subtract(swiped, turned), width),
    [swiped, turned, width],
  );
  const turnBy = (pages: number) => {
    setPlace({ ...place, position: position + pages });
    const settle = { duration: SETTLE_MS, easing: Easing.out(Easing.cubic), useNativeDriver };
    Animated.parallel([
      Animated.timing(turned, { toValue: position + pages, ...settle }),
      Animated.timing(swiped, { toValue: 0, ...settle }),
    ]).start();
  };

  const pager = useRef<View>(null);
  const isInView = useInView(pager);
  const isTouched = touch === 'held' || touch === 'swiped';
  const turnOn = useEffectEvent(() => {
    setTouch(undefined);
    turnBy(1);
  });
  const turns = turnsByItself && isInView && !isTouched && count > 1;
  useEffect(() => {
    if (!turns) return;
    const timer = setTimeout(() => turnOn(), touch === 'over' ? TURN_AFTER_TOUCH_MS : TURN_MS);
    return () => clearTimeout(timer);
  }, [turns, touch, position]);

  useHoldPages(isTouched);

  const swipe = useSwipe({
    place: swiped,
    // A single page stays where it is, and is not pressed either.
    step: count > 1 ? width : Infinity,
    onStart: () => setTouch('swiped'),
    onEnd: (across) => {
      turnBy(count > 1 && Math.abs(across) > SWIPE ? -Math.sign(across) : 0);
      setTouch('over');
    },
  });

  const ready = count > 1 ? READY : count - 1;
  const pages = Array.from({ length: 2 * ready + 1 }, (_, page) => position - ready + page);
  return (
    <View
      ref={pager}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width || window.width)}
      onTouchStart={() => setTouch('held')}
      onTouchEnd={() => setTouch('over')}
      onTouchCancel={() => setTouch('over')}
      {...swipe}
      style={[styles.pager, style]}
    >
      <Animated.View style={[StyleSheet.absoluteFill, { transform: [{ translateX }] }]}>
        <Fragment key={run}>
          {pages.map((at) => {
            const entry = entries[indexAt(at)];
            const isShown = at === position;
            return (
              <Pressable
                key={at}
                accessibilityRole={onPress && 'button'}
                accessibilityLabel={labelOf(entry)}
                aria-hidden={!isShown}
                tabIndex={isShown ? 0 : -1}
                onPress={() => onPress?.(entry)}
                style={[styles.page, { left: at * width, width }]}
              >
                <View style={[StyleSheet.absoluteFill, styles.content]}>
                  {renderPage(entry, isShown && isInFront)}
                </View>
              </Pressable>
            );
          })}
        </Fragment>
      </Animated.View>
      {children?.(index)}
      {/* A mouse that lets go after a swipe would press what lies under it. */}
      {touch === 'swiped' && <View style={StyleSheet.absoluteFill} />}
    </View>
  );
}

const styles = StyleSheet.create({
  pager: { overflow: 'hidden', touchAction: 'pan-y', userSelect: 'none' } as ViewStyle,
  page: { position: 'absolute', top: 0, bottom: 0 },
  // A browser would take a picture along with the mouse.
  content: { pointerEvents: 'none' },
});
