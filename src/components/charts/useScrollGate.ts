import { useEffect, useEffectEvent, useRef, useState, type RefObject } from 'react';
import { Dimensions, type View } from 'react-native';
import { DataBus, DataBusType } from '@/core/bus';

/**
 * Charts are costly to draw. Says whether what a load has brought may be drawn: from the first moment on in which the
 * area lies in the window and no statistics page is being scrolled. Another load, or none, closes the gate again.
 */
export function useScrollGate(area: RefObject<View | null>, load: unknown) {
  const [passed, setPassed] = useState<unknown>();
  const isScrolling = useRef(false);
  const isOpen = load !== undefined && passed === load;

  const look = useEffectEvent(() => {
    if (load === undefined || isOpen) return;
    area.current?.measureInWindow((_x, y, _width, height) => {
      // A hidden one has no height.
      const isInView = height > 0 && y + height >= 0 && y <= Dimensions.get('window').height;
      if (isInView && !isScrolling.current) setPassed(() => load);
    });
  });

  useEffect(() => {
    const subscription = DataBus.subscribe<boolean>({
      type: DataBusType.ON_ECHART_SCROLL,
      callback: ({ value }) => {
        isScrolling.current = value;
        if (!value) look();
      },
    });
    return subscription.unsubscribe;
  }, []);
  useEffect(() => look(), [load]);

  return isOpen;
}
