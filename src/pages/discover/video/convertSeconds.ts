import { twoDigits } from '@/core/time';

/** A play position as a clock reads it; the hours begin anew after a day. */
export function convertSeconds(value: number) {
  const seconds = Math.floor(value);
  const clock = [seconds / 60, seconds].map((part) => twoDigits(part % 60)).join(':');
  if (seconds < 3600) return clock;
  const hours = Math.floor(seconds / 3600) % 24;
  return `${seconds > 36000 ? twoDigits(hours) : hours}:${clock}`;
}
