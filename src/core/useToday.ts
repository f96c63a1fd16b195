import { useEffect, useEffectEvent, useRef, useSyncExternalStore } from 'react';
import { repeatInForeground } from './foreground';
import { useIsInFront } from './inFront';

const LOOK_MS = 1000;

const startOfDay = () => new Date().setHours(0, 0, 0, 0);
const looks = new Set<() => void>();
let rest = () => {};
// Looked at again and again: a timer to the next midnight stands still while the phone sleeps, and the clock may be set.
function lookAtClock(look: () => void) {
  if (!looks.size) rest = repeatInForeground(() => looks.forEach((run) => run()), LOOK_MS);
  looks.add(look);
  return () => {
    if (looks.delete(look) && !looks.size) rest();
  };
}
const lookAway = () => () => {};

/**
 * The local midnight at which the present day began. What stays open over the next one is drawn anew, and `onNewDay`
 * runs: at once where the user sees it, else when he is back.
 */
export function useToday(onNewDay?: () => void) {
  const isInFront = useIsInFront();
  const today = useSyncExternalStore(isInFront ? lookAtClock : lookAway, startOfDay);
  const known = useRef(today);
  const tell = useEffectEvent(() => onNewDay?.());
  useEffect(() => {
    if (!isInFront || known.current === today) return;
    known.current = today;
    tell();
  }, [isInFront, today]);
  return today;
}
