import { useCallback, useEffect, useRef, useState, type RefObject } from 'react';
import { Dimensions, type View } from 'react-native';
import { DataBus, DataBusType } from '@/core/bus';

/**
 * Charts are costly to draw: what `offer` gets comes back as the first value only while the area lies in the window
 * and no statistics page is being scrolled; until then it waits.
 */
export function useScrollGate<T>(area: RefObject<View | null>) {
  const [passed, setPassed] = useState<T>();
  const waiting = useRef<T>(undefined);
  const isScrolling = useRef(false);

  const open = useCallback(() => {
    area.current?.measureInWindow((_x, y, _width, height) => {
      const isInView = y + height >= 0 && y <= Dimensions.get('window').height;
      if (waiting.current === undefined || isScrolling.current || !isInView) return;
      setPassed(waiting.current);
      waiting.current = undefined;
    });
  }, [area]);

  useEffect(() => {
    const subscription = DataBus.subscribe<boolean>({
      type: DataBusType.ON_ECHART_SCROLL,
      callback: ({ value }) => {
        isScrolling.current = value;
        open();
      },
    });
    return subscription.unsubscribe;
  }, [open]);

  const offer = useCallback(
    (value: T) => {
      waiting.current = value;
      open();
    },
    [open],
  );
  return [passed, offer] as const;
}
