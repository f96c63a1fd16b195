/**
 * Turns loosely typed values into the report's text: figures with units, lists, and dates in two
 * forms. formatDayMonth needs a real day and answers UNKNOWN_DAY otherwise, while
 * formatDateWithoutYear mostly copies the written parts and returns what it can't read unchanged.
 * Both send compact digits through dateOf and timestamps through instant.
 */
const UNKNOWN_DAY = '未知日期';

/** A figure with its unit, as the report writes it; "--" where there is none. */
export function formatNumber(value: unknown, unit = '') {
  const suffix = unit && ` ${unit}`;
  if (value === null || value === undefined || value === '') return `--${suffix}`;
  // Number('  ') is 0, so blank text has to stay text.
  const figure = typeof value === 'string' && value.trim() ? Number(value) : value;
  if (typeof figure !== 'number' || !Number.isFinite(figure)) return `${value}${suffix}`;
  return `${Number.isInteger(figure) ? figure : twoDecimals(figure)}${suffix}`;
}

/** Halves go away from zero, those that only a decimal number has too: 1.005 is 1.01. */
function twoDecimals(figure: number) {
  // 1.005 * 100 is 100.49999999999999; fifteen digits make it 100.5, which rounds to 101. The sign
  // is put back afterwards because Math.round would take -234.5 up to -234.
  const hundredths = Math.round(Number((Math.abs(figure) * 100).toPrecision(15)));
  return ((Math.sign(figure) * hundredths) / 100).toFixed(2);
}

export const formatList = (value: unknown) =>
  (Array.isArray(value) ? value.join('、') : String(value ?? '')) || '--';

/** A day that the calendar has, in the phone's own time. */
function dateOf(year: number, month: number, day: number, hour = 0, minute = 0, second = 0) {
  // Date rolls over instead of failing: 30 February becomes 2 March, and the changed month gives
  // it away.
  const date = new Date(year, month - 1, day, hour, minute, second);
  return date.getMonth() === month - 1 && date.getDate() === day ? date : undefined;
}

function instant(value: string | number) {
  const date = new Date(value);
  return Number.isNaN(date.getTime()) ? undefined : date;
}

const isNumeric = (value: string) => !!value.trim() && Number.isFinite(Number(value));

function dayOf(value: string | number): Date | undefined {
  if (typeof value === 'number') return instant(value);
  const [day] = value.split(' ');
  const parts =
    /^(\d{4})-(\d{1,2})-(\d{1,2})$/.exec(day) ??
    (value.length === 8 ? /^(\d{4})(\d{2})(\d{2})$/.exec(value) : null);
  if (parts) return dateOf(Number(parts[1]), Number(parts[2]), Number(parts[3]));
  // Text with a space or of eight characters that matched no pattern is not left to Date's own
  // parsing.
  if (value.includes(' ') || value.length === 8) return undefined;
  // A timestamp written as text must become a number first, or Date would try to read it as a
  // written date.
  return instant(isNumeric(value) ? Number(value) : value);
}

/** "3月8日" */
export function formatDayMonth(value?: string | number | null) {
  const date = value ? dayOf(value) : undefined;
  return date ? `${date.getMonth() + 1}月${date.getDate()}日` : UNKNOWN_DAY;
}

const TIME = String.raw`(\d{1,2}):(\d{2})(?::(\d{2}))?`;
/**
 * The order matters: tried first, the second pattern would find "25-03" in "2025-03-08" and take
 * 25 for the month.
 */
const writtenDates = [
  new RegExp(String.raw`\d{4}-(\d{1,2})-(\d{1,2})(?:\s+${TIME})?`),
  new RegExp(String.raw`(\d{1,2})-(\d{1,2})(?:\s+${TIME})?`),
  new RegExp(String.raw`(\d{1,2})月(\d{1,2})日(?:\s*${TIME})?`),
];

const two = (part: string | number = 0) => String(part).padStart(2, '0');
const withTime = ([month, day, hour, minute, second]: (string | number | undefined)[]) =>
  `${two(month)}月${two(day)}日 ${two(hour)}:${two(minute)}:${two(second)}`;
const shown = (date: Date) =>
  withTime([date.getMonth() + 1, date.getDate(), date.getHours(), date.getMinutes(), date.getSeconds()]);

/** "03月08日 07:05:09": a written time stays as it is, an instant is told in the phone's own time. */
export function formatDateWithoutYear(value?: string | number | null): string {
  if (!value) return '';
  const text = String(value);
  if (isNumeric(text)) {
    const compact = /^(\d{4})(\d{2})(\d{2})(?:(\d{2})(\d{2})(\d{2}))?$/.exec(text.trim());
    // Time groups that are absent become 0, so 20250308 reads as midnight.
    const [year, month, day, ...time] = compact?.slice(1).map((part) => Number(part ?? 0)) ?? [];
    const date = compact ? dateOf(year, month, day, ...time) : instant(Number(text));
    return date ? shown(date) : text;
  }
  // "2025.3.8 7:05" becomes "2025-3-8 7:05", so one separator is enough for the patterns.
  const normal = text.replace('T', ' ').replace(/[./]/g, '-').trim();
  for (const pattern of writtenDates) {
    const found = pattern.exec(normal);
    if (found) return withTime(found.slice(1));
  }
  const date = instant(text);
  return date ? shown(date) : text;
}
