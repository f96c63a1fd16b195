import { endFor, getEndMaxDate, isTooLong, rangeOf } from './periods';

beforeEach(() => void jest.useFakeTimers({ now: new Date('2024-05-10T14:03:07') }));

test.each([
  ['今天', '2024-05-10', '2024-05-10'],
  ['昨天', '2024-05-09', '2024-05-09'],
  ['近3天', '2024-05-08', '2024-05-10'],
  ['近7天', '2024-05-04', '2024-05-10'],
  ['自定义', '2024-05-04', '2024-05-10'],
] as const)('%s', (period, first, last) =>
  expect(rangeOf(period)).toEqual([`${first} 00:00:00`, `${last} 23:59:59`]),
);

test('seven whole days are allowed, a second more is not', () => {
  expect(isTooLong(['2024-05-01 00:00:00', '2024-05-07 23:59:59'])).toBe(false);
  expect(isTooLong(['2024-05-01 00:00:00', '2024-05-08 00:00:00'])).toBe(true);
  expect(getEndMaxDate('2024-05-01 00:00:00')).toBe('2024-05-07 23:59:59');
  expect(getEndMaxDate('2024-05-08 00:00:00')).toBe('2024-05-10 14:03:07');
});

test.each([
  ['an end that fits stays', '2024-05-04 00:00:00', '2024-05-05 00:00:00', '2024-05-05 00:00:00'],
  ['one ahead of now', '2024-05-04 00:00:00', '2024-05-10 23:59:59', '2024-05-04 01:00:00'],
  ['one before the start', '2024-05-09 00:00:00', '2024-05-05 00:00:00', '2024-05-09 01:00:00'],
  ['no hour left', '2024-05-10 13:30:00', '2024-05-05 00:00:00', '2024-05-10 14:03:07'],
])('%s', (_, start, end, expected) => expect(endFor([start, end])).toBe(expected));
