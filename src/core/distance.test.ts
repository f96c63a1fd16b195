import { GetDistance, resetStrongMileage } from './distance';

test('metres with one decimal', () => {
  expect(GetDistance(34, 108.9, 34.0001, 108.9)).toBe(11.1);
});

test.each([
  ['12.34', '12.3'],
  [73205, '73205.0'],
  ['--', 'NaN'],
  [undefined, undefined],
])('the mileage %p reads %p', (value, text) => expect(resetStrongMileage(value)).toBe(text));
