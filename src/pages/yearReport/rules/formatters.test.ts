/*
 * Pins down the text that each formatter gives for good, odd and missing input, one table for each
 * function. The tables also fix where the two date formatters differ: one names an unreadable day
 * unknown, the other hands the text back.
 */
import { formatDateWithoutYear, formatDayMonth, formatList, formatNumber } from './formatters';

// An empty string counts as missing, but one of blanks is kept as text.
test.each([
  [null, 'km', '-- km'],
  [undefined, '天', '-- 天'],
  ['', '', '--'],
  [1200, 'km', '1200 km'],
  [0, '次', '0 次'],
  [3.5, 'h', '3.50 h'],
  [3.14159, '', '3.14'],
  [1.005, '%', '1.01 %'],
  [-2.345, '%', '-2.35 %'],
  [99.999, '%', '100.00 %'],
  ['12.0', 'km', '12 km'],
  [' 7 ', '次', '7 次'],
  ['  ', 'km', '   km'],
  ['abc', 'km', 'abc km'],
  [true, 'km', 'true km'],
  [Infinity, 'km', 'Infinity km'],
])('the figure %p in %s reads "%s"', (value, unit, text) => expect(formatNumber(value, unit)).toBe(text));

test.each([
  [['江苏省', '浙江省'], '江苏省、浙江省'],
  [[], '--'],
  [undefined, '--'],
  ['江苏省', '江苏省'],
])('the list %p reads %s', (value, text) => expect(formatList(value)).toBe(text));

/**
 * Built from local parts, so the expected hour holds in any time zone; month 2 is March.
 */
const moment = new Date(2025, 2, 8, 7, 5, 9).getTime();

test.each([
  ['2025-03-08 07:05:09', '3月8日'],
  ['2025-03-08', '3月8日'],
  ['20250308', '3月8日'],
  [moment, '3月8日'],
  [String(moment), '3月8日'],
  ['2025-02-30', '未知日期'],
  ['20251340', '未知日期'],
  ['春天', '未知日期'],
  ['很久 以前', '未知日期'],
  [0, '未知日期'],
  [null, '未知日期'],
  ['', '未知日期'],
])('the day %p reads %s', (value, text) => expect(formatDayMonth(value)).toBe(text));

// The time ending in Z keeps its written hour and isn't shifted to local time.
test.each([
  ['2025-03-08 07:05:09', '03月08日 07:05:09'],
  ['2025-03-08T07:05:09.123Z', '03月08日 07:05:09'],
  ['2025/3/8', '03月08日 00:00:00'],
  ['2025.3.8 7:05', '03月08日 07:05:00'],
  [20250308, '03月08日 00:00:00'],
  ['20250308070509', '03月08日 07:05:09'],
  [moment, '03月08日 07:05:09'],
  ['12-31 23:59', '12月31日 23:59:00'],
  ['3月8日 7:05', '03月08日 07:05:00'],
  ['20251340', '20251340'],
  ['不久以前', '不久以前'],
  [null, ''],
  [0, ''],
])('the moment %p reads "%s"', (value, text) => expect(formatDateWithoutYear(value)).toBe(text));
