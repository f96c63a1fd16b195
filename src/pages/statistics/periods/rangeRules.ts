import dayjs, { type Dayjs } from 'dayjs';

const FORM = 'YYYY-MM-DD';

/** The first and the last day, "YYYY-MM-DD". */
export type DayRange = [string, string];

export interface RangeLimits {
  /** The range spans a month at most, or three; otherwise seven days. */
  max1Month?: boolean;
  max3Month?: boolean;
  /** It ends yesterday at the latest. */
  notIncludingToday?: boolean;
}

export const todayLess = (count: number, unit: 'day' | 'month') => dayjs().subtract(count, unit).format(FORM);

/** A day ("YYYY-MM-DD") some days later. */
export const shifted = (day: string, days: number) => dayjs(day).add(days, 'day').format(FORM);

/** The same date a month earlier, or the last one of a shorter month. */
export const monthBefore = (day: string) => dayjs(day).subtract(1, 'month').format(FORM);

/** Every day from the first through the last. */
export const daysIn = (first: string, last: string) =>
  Array.from({ length: dayjs(last).diff(first, 'day') + 1 || 0 }, (_, index) => shifted(first, index));

const latestDay = ({ notIncludingToday }: RangeLimits) => todayLess(notIncludingToday ? 1 : 0, 'day');

/** The last day that a range which begins here may have. */
export function lastDayFrom(first: string, limits: RangeLimits) {
  const months = limits.max1Month ? 1 : limits.max3Month ? 3 : 0;
  const start = dayjs(first);
  const last = months ? start.add(months, 'month').subtract(1, 'day') : start.add(6, 'day');
  const latest = latestDay(limits);
  return last.format(FORM) < latest ? last.format(FORM) : latest;
}

/** The weeks of a month ("YYYY-MM"), Monday first; where no day of it stands there is none. */
export function weeksOf(month: string): (string | undefined)[][] {
  const first: Dayjs = dayjs(month);
  const blanks = (first.day() + 6) % 7;
  const rows = Math.ceil((blanks + first.daysInMonth()) / 7);
  return Array.from({ length: rows }, (_, row) =>
    Array.from({ length: 7 }, (__, column) => {
      const day = row * 7 + column - blanks + 1;
      return day > 0 && day <= first.daysInMonth() ? `${month}-${String(day).padStart(2, '0')}` : undefined;
    }),
  );
}

/** What is marked, and what was completed last. */
interface RangeChoice {
  start: string;
  /** Missing between the tap on the first day and the one on the last. */
  end?: string;
  complete: DayRange;
}

export const begunWith = (range: DayRange): RangeChoice => ({
  start: range[0],
  end: range[1],
  complete: range,
});

/** After a tap on a day: it begins a range, ends the one begun, or moves its beginning back. */
export const tapped = ({ start, end, complete }: RangeChoice, day: string): RangeChoice =>
  end || day < start ? { start: day, complete } : { start, end: day, complete: [start, day] };

export const lastSelectable = ({ start, end }: RangeChoice, limits: RangeLimits) =>
  end ? latestDay(limits) : lastDayFrom(start, limits);
