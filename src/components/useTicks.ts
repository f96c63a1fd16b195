import { useEffect, useReducer } from 'react';
import { useInView } from './useInView';

/**
 * Draws anew every so often what goes on with the clock, and gives how often it has. While nobody can see it, it rests;
 * seen again, it is drawn at once.
 */
export function useTicks(everyMs: number) {
  const isInView = useInView();
  const [ticks, tick] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    if (!isInView) return;
    const timer = setInterval(tick, everyMs);
    return () => clearInterval(timer);
  }, [isInView, everyMs]);
  return ticks;
}
