/*
 * Checks the number format, the fallback between fuels, the chart's title and the padding of
 * names, mostly by tables of input and expected text.
 */
import { chartTitle, formatNumber, fuelIn, padded } from './figures';

// Three decimals stay, four are cut to two; 0.1 + 0.2 has a long tail in binary and so reads
// '0.30'.
test.each([
  [12, '12'],
  [12.5, '12.5'],
  [12.345, '12.345'],
  [12.3456, '12.35'],
  [0.1 + 0.2, '0.30'],
  [0, '0'],
  [undefined, '-'],
])('%s reads %s', (value, text) => expect(formatNumber(value)).toBe(text));

test.each([
  [true, false, 'hydrogen', 'electric'],
  [false, true, 'electric', 'hydrogen'],
  [true, true, 'hydrogen', 'hydrogen'],
  [false, false, 'hydrogen', 'electric'],
] as const)('electric %s, hydrogen %s: %s becomes %s', (hasE, hasH, before, after) =>
  expect(fuelIn({ hasE, hasH, listE: [], listH: [] }, before)).toBe(after),
);

/**
 * One point is enough for chartTitle to add the total.
 */
const line = (energy?: number) => ({ energy, lines: [{ label: '01', value: 1 }] });

test.each([
  [line(1234.5678), 'electric', 'month', '月耗电总量: 1234.57 kWh'],
  [line(56.7), 'hydrogen', 'custom', '月耗氢总量: 56.7 kg'],
  [line(), 'electric', 'day', '日耗电总量: 0 kWh'],
  [{ energy: 5, lines: [] }, 'electric', 'year', '年耗电总量'],
  [undefined, 'electric', 'day', '日耗电总量'],
] as const)('%j of %s for a %s', (found, fuel, period, title) =>
  expect(chartTitle(found as Parameters<typeof chartTitle>[0], fuel, period)).toBe(title),
);

test('names take twenty columns, a Chinese character two of them', () => {
  expect(padded('车队平均能耗')).toBe(`车队平均能耗${' '.repeat(8)}`);
  // Eleven wide characters take 22 columns, so no space is added and nothing is cut.
  expect(padded('一二三四五六七八九十一')).toHaveLength(11);
});
