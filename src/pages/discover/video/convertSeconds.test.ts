import { convertSeconds } from './convertSeconds';

it.each([
  [0, '00:00'],
  [59.9, '00:59'],
  [75.6, '01:15'],
  [3599, '59:59'],
  [3600, '1:00:00'],
  [36000, '10:00:00'],
  [36001, '10:00:01'],
  [86399, '23:59:59'],
])('%d seconds read %s', (seconds, text) => {
  expect(convertSeconds(seconds)).toBe(text);
});
