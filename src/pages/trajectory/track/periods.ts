import dayjs from 'dayjs';

/** Start and end, local "YYYY-MM-DD HH:mm:ss". */
export type TimeRange = [start: string, end: string];

export const CUSTOM = '自定义';
/** Each with the days back at which it begins and ends. */
const days = { 今天: [0, 0], 昨天: [1, 1], 近3天: [2, 0], 近7天: [6, 0] } as const;
export type Period = keyof typeof days | typeof CUSTOM;
export const periods = [...(Object.keys(days) as Period[]), CUSTOM] as Period[];

export const FORM = 'YYYY-MM-DD HH:mm:ss';

/** The range of a period; the user's own begins with the last seven days. */
export function rangeOf(period: Period): TimeRange {
  const [first, last] = days[period === CUSTOM ? '近7天' : period];
  return [
    dayjs().subtract(first, 'day').startOf('day').format(FORM),
    dayjs().subtract(last, 'day').endOf('day').format(FORM),
  ];
}

export const isTooLong = ([start, end]: TimeRange) => dayjs(end).diff(start, 'day') >= 7;

/** The latest end for a start: seven days later, and never ahead of now. */
export function getEndMaxDate(start: string, now = dayjs().format(FORM)) {
  const latest = dayjs(start).add(7, 'day').subtract(1, 'second').format(FORM);
  return latest < now ? latest : now;
}

/** The end once its start is chosen: one that no longer fits becomes an hour after the start. */
export function endFor([start, end]: TimeRange, now?: string) {
  const latest = getEndMaxDate(start, now);
  if (end >= start && end <= latest) return end;
  const next = dayjs(start).add(1, 'hour').format(FORM);
  return next < latest ? next : latest;
}
