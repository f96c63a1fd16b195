import { useEffect, useState } from 'react';
import { DataBus, DataBusType } from '@/core/bus';

const SETTLE_MS = 300;

const publish = (value: boolean) => DataBus.push({ type: DataBusType.ON_ECHART_SCROLL, value });

function createSignal() {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isMoving = false;
  const rest = () => {
    clearTimeout(timer);
    isMoving = false;
    publish(false);
  };
  const begin = () => {
    clearTimeout(timer);
    isMoving = true;
    publish(true);
  };
  const goOn = () => {
    // Browsers tell of no drag, only of the scrolling.
    if (!isMoving) begin();
    clearTimeout(timer);
    timer = setTimeout(rest, SETTLE_MS);
  };
  /** Other charts have come into view without any scrolling. */
  const look = () => {
    if (!isMoving) publish(false);
  };
  return {
    rest,
    look,
    page: {
      onScrollBeginDrag: begin,
      onScroll: goOn,
      onScrollEndDrag: goOn,
      onContentSizeChange: look,
      scrollEventThrottle: 16,
    },
  };
}

/**
 * Tells the charts when their page moves, so that none is drawn meanwhile.
 *
 *     const signal = useScrollSignal();
 *     <ScrollView {...signal.page}>…
 */
export function useScrollSignal() {
  const [signal] = useState(createSignal);
  // Otherwise the charts of the next page could wait for ever.
  useEffect(() => signal.rest, [signal]);
  return signal;
}
