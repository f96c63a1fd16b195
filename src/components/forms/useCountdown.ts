import { useEffect, useState } from 'react';
import { isYounger } from '@/core/time';

/**
 * Counts seconds down to 0, from the start when the screen opens with some. It goes by the clock: while the user
 * reads the message in another app, no timer runs.
 */
export function useCountdown(secondsAtFirst = 0) {
  const [run, setRun] = useState({ seconds: secondsAtFirst });
  const [left, setLeft] = useState(secondsAtFirst);

  useEffect(() => {
    if (!run.seconds) return;
    const length = run.seconds * 1000;
    const begun = Date.now();
    const timer = setInterval(() => {
      const rest = isYounger(begun, length) ? Math.round((begun + length - Date.now()) / 1000) : 0;
      setLeft(rest);
      if (!rest) clearInterval(timer);
    }, 1000);
    return () => clearInterval(timer);
  }, [run]);

  /** Begins anew; with 0 it is over at once. */
  const start = (seconds: number) => {
    setRun({ seconds });
    setLeft(seconds);
  };
  return { left, start };
}
