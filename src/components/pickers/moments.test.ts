import { placesOf, turnWheel, wheelsOf } from './moments';

const range = { first: '2026-11-28', last: '2027-02-25' };

test.each([
  // A month without the day takes its last one.
  ['2027-01-31', 1, 2, '2027-02-25'],
  ['2026-12-10', 0, 2027, '2027-02-25'],
  ['2027-01-10', 0, 2026, '2026-11-28'],
  ['2026-12-10', 1, 11, '2026-11-28'],
  ['2026-12-10', 2, 31, '2026-12-31'],
])('%s with wheel %i on %i is %s', (day, wheel, value, expected) => {
  expect(turnWheel(day, wheel, value, range)).toBe(expected);
});

test('the 31st becomes the last day of a shorter month', () => {
  expect(turnWheel('2026-10-31', 1, 11, { first: '2026-10-01', last: '2026-12-29' })).toBe('2026-11-30');
});

test('every day of the range, and no other, can be reached', () => {
  const wheels = wheelsOf('2027-02-03', range);
  expect(wheels).toEqual([[2026, 2027], [1, 2], Array.from({ length: 25 }, (_, index) => index + 1)]);
  expect(placesOf('2027-02-03', wheels)).toEqual([1, 1, 2]);
  expect(wheelsOf('2026-11-29', range)).toEqual([
    [2026, 2027],
    [11, 12],
    [28, 29, 30],
  ]);
});
