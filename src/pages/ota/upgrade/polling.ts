import { repeatInForeground } from '@/core/foreground';

export interface Polling {
  /** From one question to the next, ms. */
  every: number;
  /** Before that an answer would tell nothing new, ms. */
  after?: number;
  /** ms */
  lasts?: number;
}

/**
 * Asks again and again while the app is in front, one question at a time, until the returned function ends it; a late
 * answer then counts no more.
 */
export function startPolling<T>(
  ask: () => Promise<T>,
  { every, after = 0, lasts = Infinity }: Polling,
  hear: (answer: T) => void,
  giveUp: () => void,
) {
  let isAsking = false;
  let hasEnded = false;
  // By ticks, not by the clock: a phone that slept has not asked meanwhile.
  let elapsed = 0;
  const end = () => {
    hasEnded = true;
    stop();
  };
  const stop = repeatInForeground(async () => {
    elapsed += every;
    if (elapsed >= lasts) {
      end();
      return giveUp();
    }
    if (isAsking || elapsed < after) return;
    isAsking = true;
    const answer = await ask();
    isAsking = false;
    if (!hasEnded) hear(answer);
  }, every);
  return end;
}
