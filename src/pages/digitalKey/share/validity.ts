import dayjs from 'dayjs';

export const FOR_EVER = '2106-01-01 00:00';

export type Duration = 'day' | 'week' | 'forEver' | 'custom';

export const durations: { duration: Duration; text: string }[] = [
  { duration: 'day', text: '一天' },
  { duration: 'week', text: '一周' },
  { duration: 'forEver', text: '永久' },
  { duration: 'custom', text: '自定义' },
];

/** How long a new key opens the vehicle. */
export interface Validity {
  duration: Duration;
  /** "YYYY-MM-DD HH:mm:ss" */
  endTime: string;
  /** Where the wheels stand when they open: a day alone is its midnight. */
  opensAt: string;
}

const days = { day: 1, week: 7 };

export function validFor(duration: 'day' | 'week' | 'forEver', now = dayjs()): Validity {
  if (duration === 'forEver') return { duration, endTime: `${FOR_EVER}:00`, opensAt: FOR_EVER };
  const end = now.add(days[duration], 'day');
  return { duration, endTime: end.format('YYYY-MM-DD HH:mm:59'), opensAt: end.format('YYYY-MM-DD') };
}

/** The one chosen already is not reckoned again, and "custom" changes nothing until a time is picked. */
export function choose(validity: Validity, duration: Duration): Validity {
  if (duration === validity.duration) return validity;
  return duration === 'custom' ? { ...validity, duration } : validFor(duration);
}

/** @param minute "YYYY-MM-DD HH:mm" */
export const until = (minute: string): Validity => ({
  duration: 'custom',
  endTime: `${minute}:00`,
  opensAt: minute,
});
