import { socDifference, socText, timeText } from './chargeTexts';

test.each([
  [20.5, 80, '59.5%'],
  // In floating point 59.800000000000004.
  [20.3, 80.1, '59.8%'],
  [83, 80, '-3%'],
  [0, 80, '--'],
  [20, 255, '--'],
  [undefined, 80, '--'],
])('from %s to %s: %s', (startSoc, endSoc, text) => expect(socDifference({ startSoc, endSoc })).toBe(text));

test.each([
  [66.66, '66.7%'],
  [0, '--'],
  [254, '--'],
])('a charge of %s reads %s', (soc, text) => expect(socText(soc)).toBe(text));

test.each([
  ['2026-03-05T08:09:10', '2026-03-05 08:09:10'],
  ['进行中', '进行中'],
  ['', '--'],
])('%s reads %s', (time, text) => expect(timeText(time)).toBe(text));
