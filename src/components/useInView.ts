import { useEffect, useState, useSyncExternalStore, type RefObject } from 'react';
import { Dimensions, type View } from 'react-native';
import { isInForeground, onForegroundChange, repeatInForeground } from '@/core/foreground';
import { useIsInFront } from '@/core/inFront';

const LOOK_MS = 500;

/**
 * Whether the user can see any of this view, for what moves by itself: it rests once it is scrolled away, covered or
 * behind other apps. Without a view only the screen counts, for what doesn't scroll. It looks for itself, since no
 * system tells how the lists around it move.
 */
export function useInView(view?: RefObject<View | null>) {
  const isInFront = useIsInFront();
  const isLookedAt = useSyncExternalStore(onForegroundChange, isInForeground);
  const [isInView, setInView] = useState(true);
  useEffect(() => {
    if (!isInFront || !view) return;
    const look = () =>
      view.current?.measureInWindow((x, y, width, height) => {
        const window = Dimensions.get('window');
        setInView(x + width > 0 && x < window.width && y + height > 0 && y < window.height);
      });
    return repeatInForeground(look, LOOK_MS);
  }, [isInFront, view]);
  return isInFront && isInView && isLookedAt;
}
