import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ScrollView, ScrollViewProps } from 'react-native';
import { chosen } from './useWheelConfirm';

interface Turning {
  count: number;
  /** The row that is to stand in the band; -1 while there is none. */
  index: number;
  /** A row's share of the way. */
  size: number;
  horizontal?: boolean;
  /** The user has turned to another row. One that the owner doesn't take turns back. */
  onChange: (index: number) => void;
}

/** A browser doesn't say when a scroll has ended; without news for so long, it has. */
const REST_MS = 120;
/** A touch that began on a row which has gone since never ends for the wheel. */
const LOST_TOUCH_MS = 1000;

/** Rows that turn under a fixed band: the scroll view's part of it. Only the user's own turns count. */
export function useTurning({ count, index, size, horizontal = false, onChange }: Turning) {
  const view = useRef<ScrollView>(null);
  const offset = useRef(0);
  const resting = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** The user's finger or its swing turns the wheel, not the app. */
  const isTurned = useRef(false);
  const isHeld = useRef(false);
  /** Android tells of a finger that drags only when it moves the wheel or lets go. */
  const isDragged = useRef(false);
  /** A finger may also pass over the rows as it scrolls the page around them. */
  const hasMoved = useRef(false);
  const placedRows = useRef(0);
  const [rests, setRests] = useState(0);

  const follow = (animated: boolean) => {
    const place = Math.max(index, 0) * size;
    if (!isTurned.current) {
      view.current?.scrollTo(horizontal ? { x: place, animated } : { y: place, animated });
    }
  };

  const choose = (row: number) => {
    isTurned.current = false;
    if (row >= 0 && row !== index) onChange(row);
    setRests((times) => times + 1);
  };
  const rest = () => {
    clearTimeout(resting.current);
    isHeld.current = false;
    const row = Math.min(Math.max(Math.round(offset.current / size), 0), count - 1);
    if (isTurned.current) choose(hasMoved.current ? row : index);
  };

  const restSoon = () => {
    clearTimeout(resting.current);
    if (isDragged.current) return;
    resting.current = setTimeout(rest, isHeld.current ? LOST_TOUCH_MS : REST_MS);
  };
  const turn = (held: boolean) => {
    if (!isTurned.current) hasMoved.current = false;
    isTurned.current = true;
    isHeld.current = held;
    restSoon();
  };
  const hold = () => turn(true);
  const drag = () => {
    isDragged.current = true;
    hold();
  };
  const letGo = () => {
    isDragged.current = false;
    isHeld.current = false;
    restSoon();
  };
  // Only browsers have these.
  const otherTurns: object = { onWheel: () => turn(false), onKeyDown: () => turn(false) };

  // New rows first need their room; one scroll on the heels of another can end beside its row.
  const followIndex = useEffectEvent(() => placedRows.current === count && follow(true));
  useEffect(() => void followIndex(), [index, rests]);
  const restNow = useEffectEvent(rest);
  useEffect(() => chosen.on(() => restNow()), []);
  useEffect(() => () => clearTimeout(resting.current), []);

  const scroll: ScrollViewProps = {
    horizontal,
    onContentSizeChange() {
      placedRows.current = count;
      follow(false);
    },
    onScroll({ nativeEvent: { contentOffset } }) {
      offset.current = horizontal ? contentOffset.x : contentOffset.y;
      hasMoved.current = true;
      restSoon();
    },
    onScrollBeginDrag: drag,
    onScrollEndDrag: letGo,
    onTouchMove: hold,
    onTouchEnd: letGo,
    onTouchCancel: letGo,
    ...otherTurns,
    scrollEventThrottle: 16,
    snapToInterval: size,
    decelerationRate: 'fast',
    showsVerticalScrollIndicator: false,
    showsHorizontalScrollIndicator: false,
    nestedScrollEnabled: true,
  };
  return { view, scroll, choose };
}
