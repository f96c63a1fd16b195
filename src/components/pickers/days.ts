import dayjs from 'dayjs';

/** A day as the pickers hand it on: "M月D日" and "YYYY-MM-DD". */
export interface DayChoice {
  label: string;
  value: string;
}

/** First and last day that can be chosen, as "YYYY-MM-DD": such texts compare like the days they stand for. */
export interface DayRange {
  first: string;
  last: string;
}

const FORM = 'YYYY-MM-DD';
const LAST_DAYS = 90;

export const shiftDay = (day: string, by: number) => dayjs(day).add(by, 'day').format(FORM);
export const today = () => dayjs().format(FORM);

export const dayChoiceOf = (day: string): DayChoice => ({ label: dayjs(day).format('M月D日'), value: day });

/** The last 90 days, today among them or left out. */
export const recentDays = (type?: string): DayRange => ({
  first: shiftDay(today(), 1 - LAST_DAYS),
  last: type === 'yesterday' ? shiftDay(today(), -1) : today(),
});

export const withinRange = (day: string, { first, last }: DayRange) =>
  day < first ? first : day > last ? last : day;

const numbers = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, index) => from + index);
const partsOf = (day: string) => day.split('-').map(Number) as [year: number, month: number, date: number];

/** Years, months and dates beside a day, as far as the range goes. */
export function wheelsOf(day: string, { first, last }: DayRange) {
  const [year, month] = partsOf(day);
  const [firstYear, firstMonth, firstDate] = partsOf(first);
  const [lastYear, lastMonth, lastDate] = partsOf(last);
  const isFirstYear = year === firstYear;
  const isLastYear = year === lastYear;
  return [
    numbers(firstYear, lastYear),
    numbers(isFirstYear ? firstMonth : 1, isLastYear ? lastMonth : 12),
    numbers(
      isFirstYear && month === firstMonth ? firstDate : 1,
      isLastYear && month === lastMonth ? lastDate : dayjs(day).daysInMonth(),
    ),
  ];
}

export const placesOf = (day: string, wheels: number[][]) =>
  partsOf(day).map((part, wheel) => wheels[wheel].indexOf(part));

/** The day after one wheel (0 year, 1 month, 2 date) has turned to a value: the nearest one that exists. */
export function turnWheel(day: string, wheel: number, value: number, range: DayRange) {
  const parts = partsOf(day);
  parts[wheel] = value;
  const [year, month, date] = parts;
  const start = dayjs(`${year}-${String(month).padStart(2, '0')}-01`);
  return withinRange(start.date(Math.min(date, start.daysInMonth())).format(FORM), range);
}
