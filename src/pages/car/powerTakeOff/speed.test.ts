/*
 * Runs each text through typedSpeed, with 12 as the speed before, and its result through
 * possibleSpeed.
 */
import { possibleSpeed, typedSpeed } from './speed';

test.each([
  ['2345', 2345, 2000],
  ['1234', 1234, 1230],
  ['12a', 12, 10],
  ['-5', 12, 10],
  ['', 0, 0],
])('typing %p shows %s and ends as %s', (text, shown, ended) => {
  expect(typedSpeed(text, 12)).toBe(shown);
  expect(possibleSpeed(shown)).toBe(ended);
});
