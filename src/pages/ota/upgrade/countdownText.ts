import { twoDigits } from '@/core/time';

/** "HH:MM:SS"; the hours have no upper bound. */
export function countdownText(ms: number) {
  const seconds = Math.max(0, ms) / 1000;
  return [seconds / 3600, (seconds / 60) % 60, seconds % 60].map(twoDigits).join(':');
}
