import {
  Children,
  createContext,
  useCallback,
  useContext,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
  type ReactNode,
} from 'react';
import {
  Platform,
  ScrollView,
  StyleSheet,
  View,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
} from 'react-native';
import { Side } from '@/core/inFront';

/** Keeps the pages from turning; gives the function that ends it. */
const HoldPages = createContext((): (() => void) | undefined => undefined);

/** Keeps the pages around from turning while a finger swipes something in them. */
export function useHoldPages(isTouched: boolean) {
  const hold = useContext(HoldPages);
  useEffect(() => (isTouched ? hold() : undefined), [isTouched, hold]);
}

/** The same for something that doesn't follow its touches itself: `<View {...useHeldPages()}>`. */
export function useHeldPages() {
  const [isTouched, setTouched] = useState(false);
  useHoldPages(isTouched);
  const letGo = () => setTouched(false);
  return { onTouchStart: () => setTouched(true), onTouchEnd: letGo, onTouchCancel: letGo };
}

interface SwipedPagesProps {
  selected: number;
  onSelect: (index: number) => void;
  canSwipe?: boolean;
  /** One page each. A page is drawn once it comes into view, and then kept. */
  children: ReactNode;
}

/**
 * Pages side by side, turned with a finger or by their tabs.
 *
 *     <TabRow titles={['车辆提醒', '系统通知']} selected={tab} onSelect={setTab} />
 *     <SwipedPages selected={tab} onSelect={setTab}>
 *       <Reminders />
 *       <Notices />
 *     </SwipedPages>
 */
export function SwipedPages({ selected, onSelect, canSwipe = true, children }: SwipedPagesProps) {
  const strip = useRef<ScrollView>(null);
  const [size, setSize] = useState({ width: 0, height: 0 });
  const [drawn, setDrawn] = useState<ReadonlySet<number>>(new Set());
  /** Where the strip is going by itself: what it passes on its way is neither chosen nor drawn. */
  const goal = useRef<number>(undefined);
  const { width, height } = size;
  const [isHeld, setHeld] = useState(false);
  const hold = useCallback(() => {
    // A browser leaves the swipe alone by itself, and would no longer scroll the page up and down.
    setHeld(Platform.OS !== 'web');
    return () => setHeld(false);
  }, []);

  /** The page that the strip has last come to rest on. */
  const reached = useRef(0);
  const turn = useEffectEvent(() => {
    if (!width || reached.current === selected) return;
    goal.current = selected;
    strip.current?.scrollTo({ x: selected * width, animated: true });
  });
  useEffect(() => turn(), [selected]);
  const roomWidth = useRef(0);
  /** Android scrolls before it lays out what was drawn with the same stroke: so the pages first need their room. */
  const stay = (contentWidth: number) => {
    if (contentWidth === roomWidth.current) return;
    roomWidth.current = contentWidth;
    strip.current?.scrollTo({ x: selected * width, animated: false });
  };

  const draw = (pages: number[]) => {
    if (pages.some((page) => !drawn.has(page))) setDrawn(new Set([...drawn, ...pages]));
  };
  if (!drawn.has(selected)) draw([selected]);

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const position = nativeEvent.contentOffset.x / width;
    const nearest = Math.round(position);
    const rests = Math.abs(position - nearest) * width < 1;
    if (rests) reached.current = nearest;
    if (goal.current !== undefined) {
      if (rests && nearest === goal.current) goal.current = undefined;
      return;
    }
    draw([Math.floor(position), Math.ceil(position)]);
    if (rests && nearest !== selected) onSelect(nearest);
  };

  return (
    <ScrollView
      ref={strip}
      horizontal
      pagingEnabled
      scrollEnabled={canSwipe && !isHeld}
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={16}
      onLayout={({ nativeEvent: { layout } }: LayoutChangeEvent) =>
        setSize({ width: layout.width, height: layout.height })
      }
      onContentSizeChange={stay}
      onTouchStart={() => (goal.current = undefined)}
      onScroll={onScroll}
      style={styles.strip}
    >
      {Children.map(children, (page, index) => (
        <View style={{ width, height }} aria-hidden={index !== selected}>
          {drawn.has(index) && (
            <HoldPages.Provider value={hold}>
              <Side isShown={index === selected}>{page}</Side>
            </HoldPages.Provider>
          )}
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ strip: { flex: 1 } });
