/** Milliseconds. */
export const DAY = 24 * 3600000;

const two = (number: number) => String(number).padStart(2, '0');

/** "YYYY-MM-DD", in local time as every text that the cloud sends. */
export function textDate(time: number) {
  const date = new Date(time);
  return `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`;
}

/** "YYYY-MM-DD HH:mm:ss" */
export function textTime(time: number) {
  const date = new Date(time);
  return `${textDate(time)} ${[date.getHours(), date.getMinutes(), date.getSeconds()].map(two).join(':')}`;
}

/** The local midnight at which this day began, or one so many days later. */
export const midnight = (time: number, days = 0) => new Date(time).setHours(24 * days, 0, 0, 0);

/** A day, or another step of a period. */
export interface Day {
  /** "YYYY-MM-DD" */
  date: string;
  /** Local midnight, and the next one; epoch ms. */
  from: number;
  to: number;
}

/** The local days from one date through another ("YYYY-MM-DD"), without those to come. */
export function daysBetween(first = '', last = ''): Day[] {
  const days: Day[] = [];
  const end = Math.min(Date.parse(`${last}T00:00:00`), Date.now());
  for (let from = Date.parse(`${first}T00:00:00`); from <= end;) {
    const to = midnight(from, 1);
    days.push({ date: textDate(from), from, to });
    from = to;
  }
  return days;
}

/** The last calendar months through the present one, each named "YYYY-MM". */
export function lastMonths(count: number): Day[] {
  const now = new Date();
  const start = (month: number) => new Date(now.getFullYear(), now.getMonth() + month).getTime();
  return Array.from({ length: count }, (_, index) => {
    const from = start(index + 1 - count);
    return { date: textDate(from).slice(0, 7), from, to: start(index + 2 - count) };
  });
}
