/*
 * Checks the rules for months and day ranges: which days a month's name stands for, how late a
 * range may end, what taps do to a choice and how a month falls into weeks. Tests that depend on
 * today freeze the clock through at, and the real one returns after each test.
 */
import { getEndDate, getStartDate, monthsOfYear, parseDefaultValue } from './months';
import { begunWith, lastDayFrom, lastSelectable, tapped, weeksOf, type RangeLimits } from './rangeRules';

/**
 * The time has no zone and so is local. Where local time is behind UTC, the UTC date can already
 * be the next day at 23:30, so a date taken from UTC would show up here.
 */
const at = (day: string) => jest.useFakeTimers({ now: new Date(`${day}T23:30:00`) });
afterEach(() => jest.useRealTimers());

test.each([
  ['2024-03-15', '3月', '2024-03-01', '2024-03-31'],
  ['2024-03-15', '2月', '2024-02-01', '2024-02-29'],
  ['2024-03-15', '12月', '2023-12-01', '2023-12-31'],
  ['2024-03-15', '2023-11', '2023-11-01', '2023-11-30'],
  ['2024-01-31', '2月', '2023-02-01', '2023-02-28'],
  ['2024-05-31', '4月', '2024-04-01', '2024-04-30'],
])('on %s, %s is %s to %s', (today, month, first, last) => {
  at(today);
  expect([getStartDate(month), getEndDate(month)]).toEqual([first, last]);
});

test('a month sheet begins with the month that its text names, else with the present one', () => {
  at('2024-03-31');
  expect(['2月', '2024-01', '', 'x'].map(parseDefaultValue)).toEqual([
    '2024-02',
    '2024-01',
    '2024-03',
    '2024-03',
  ]);
  expect(monthsOfYear()).toEqual(['3月', '2月', '1月']);
});

// Seven days from 2024-03-12 would reach the 18th, but today cuts them to the 15th. A month from
// 2023-01-31 is 2023-02-28, less one day the 27th.
test.each<[string, RangeLimits, string]>([
  ['2024-03-12', {}, '2024-03-15'],
  ['2024-02-15', {}, '2024-02-21'],
  ['2023-01-31', { max1Month: true }, '2023-02-27'],
  ['2023-03-15', { max3Month: true }, '2023-06-14'],
  ['2024-03-01', { max1Month: true, max3Month: true, notIncludingToday: true }, '2024-03-14'],
])('a range from %s with %j ends on %s at the latest', (first, limits, last) => {
  at('2024-03-15');
  expect(lastDayFrom(first, limits)).toBe(last);
});

test('an unfinished range is never handed back, and an earlier tap moves its beginning', () => {
  at('2024-03-15');
  let choice = begunWith(['2024-03-09', '2024-03-15']);
  // The default range has an end, so this tap begins a new one.
  choice = tapped(choice, '2024-03-05');
  expect(lastSelectable(choice, {})).toBe('2024-03-11');
  // Earlier than the 5th, so it moves the beginning and the range stays open.
  choice = tapped(choice, '2024-03-03');
  expect(choice.complete).toEqual(['2024-03-09', '2024-03-15']);
  // The same day again closes a range of one day.
  choice = tapped(choice, '2024-03-03');
  expect(choice.complete).toEqual(['2024-03-03', '2024-03-03']);
  expect(lastSelectable(choice, {})).toBe('2024-03-15');
});

// October 2023 begins on a Sunday: 6 blanks and 31 days make 37 cells, hence 6 rows.
test.each([
  ['2021-02', 4, 0],
  ['2023-10', 6, 6],
  ['2024-02', 5, 3],
])('%s takes %d weeks after %d blanks', (month, weeks, blanks) => {
  const rows = weeksOf(month);
  expect(rows).toHaveLength(weeks);
  expect(rows[0].indexOf(`${month}-01`)).toBe(blanks);
  expect(rows.every((row) => row.length === 7)).toBe(true);
});
