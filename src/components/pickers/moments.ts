import dayjs from 'dayjs';

/**
 * A month, a day or a time of a day as text, from "YYYY-MM" to "YYYY-MM-DD HH:mm:ss". Texts of one length compare like
 * the moments they stand for.
 */
export interface MomentRange {
  first: string;
  last: string;
}

export const units = ['年', '月', '日', '时', '分', '秒'];
const marks = ['', '-', '-', ' ', ':', ':'];
const least = [1, 1, 1, 0, 0, 0];

const numbers = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, index) => from + index);
const partsOf = (moment: string) => moment.split(/\D/).map(Number);
const textOf = (parts: number[]) =>
  parts.map((part, wheel) => marks[wheel] + String(part).padStart(wheel ? 2 : 4, '0')).join('');
const daysIn = (year: number, month: number) => dayjs(textOf([year, month, 1])).daysInMonth();

export const withinRange = (moment: string, { first, last }: MomentRange) =>
  moment < first ? first : moment > last ? last : moment;

/** A moment written as precisely as the range, and within it: a day alone stands for its first second. */
export function momentIn(range: MomentRange, moment = '') {
  const given = moment ? partsOf(moment) : [];
  return withinRange(textOf(partsOf(range.first).map((_, wheel) => given[wheel] ?? least[wheel])), range);
}

/** Years, months and so on beside a moment, as far as the range goes. */
export function wheelsOf(moment: string, range: MomentRange) {
  const parts = partsOf(moment);
  const first = partsOf(range.first);
  const last = partsOf(range.last);
  const most = [9999, 12, daysIn(parts[0], parts[1]), 23, 59, 59];
  const isAlong = (bound: number[], wheel: number) =>
    parts.slice(0, wheel).every((part, index) => part === bound[index]);
  return parts.map((_, wheel) =>
    numbers(
      isAlong(first, wheel) ? first[wheel] : least[wheel],
      isAlong(last, wheel) ? last[wheel] : most[wheel],
    ),
  );
}

export const placesOf = (moment: string, wheels: number[][]) =>
  partsOf(moment).map((part, wheel) => wheels[wheel].indexOf(part));

/** The moment after one wheel (0 year, 1 month, 2 date, …) has turned to a value: the nearest one that exists. */
export function turnWheel(moment: string, wheel: number, value: number, range: MomentRange) {
  const parts = partsOf(moment);
  parts[wheel] = value;
  if (parts.length > 2) parts[2] = Math.min(parts[2], daysIn(parts[0], parts[1]));
  return withinRange(textOf(parts), range);
}
