/*
 * Pins down which starts are offered at a given moment and where the wheels come to rest. The
 * first table opens the wheels at times around the rounding steps and midnight; the second hands
 * settle a turned choice, whole or cut short, and checks what it becomes.
 */
import dayjs from 'dayjs';
import { openWheels, settle, slotsFrom } from './slots';

/**
 * The day is fixed, so the results don't depend on when the tests run.
 */
const at = (time: string) => dayjs(`2025-03-10 ${time}`);
const TODAY = '2025-03-10';
const TOMORROW = '2025-03-11';

/** "09[10-50] 10[00-50] …": each hour with its first and last slot. */
const written = (hours: ReturnType<typeof slotsFrom> = []) =>
  hours.map(({ value, children = [] }) =>
    children.length ? `${value}[${children[0].value}-${children.at(-1)?.value}]` : `${value}[]`,
  );

// Seconds are dropped: 14:37:25 counts as 14:37, whose earliest 14:47 rounds up to 14:50. At 09:41
// the earliest is 09:51, so hour 09 stays in the list without slots and the choice is 10:00. At
// 23:41 it is 23:51, today has no slot left and loses its hours, and the choice moves to tomorrow.
test.each([
  // opened     first choice            today's first hours      hours   tomorrow's last hour  hours
  ['09:00:30', [TODAY, '09', '10'], ['09[10-50]', '10[00-50]'], 15, '09[00-00]', 10],
  ['14:37:25', [TODAY, '14', '50'], ['14[50-50]', '15[00-50]'], 10, '14[00-30]', 15],
  ['09:41:00', [TODAY, '10', '00'], ['09[]', '10[00-50]'], 15, '09[00-40]', 10],
  ['00:00:00', [TODAY, '00', '10'], ['00[10-50]', '01[00-50]'], 24, '00[00-00]', 1],
  ['00:05:00', [TODAY, '00', '20'], ['00[20-50]', '01[00-50]'], 24, '00[00-00]', 1],
  ['23:40:59', [TODAY, '23', '50'], ['23[50-50]'], 1, '23[00-40]', 24],
  ['23:41:00', [TOMORROW, '00', '00'], [], 0, '23[00-40]', 24],
  ['23:55:00', [TOMORROW, '00', '10'], [], 0, '23[00-50]', 24],
])('opened at %s', (time, choice, first, todaysHours, last, tomorrowsHours) => {
  const wheels = openWheels(at(time));
  expect(wheels.choice).toEqual(choice);
  const [today, tomorrow] = wheels.days;
  // Today stays in the wheel even when it has no hours.
  expect([today.label, tomorrow.label]).toEqual(['今天', '明天']);
  expect(written(today.children).slice(0, 2)).toEqual(first);
  expect(today.children).toHaveLength(todaysHours);
  expect(written(tomorrow.children).at(-1)).toBe(last);
  // Tomorrow runs up to the same time of day: opened at 09:00, it has the hours 00 to 09, which
  // makes 10.
  expect(tomorrow.children).toHaveLength(tomorrowsHours);
});

// A turned day comes alone, without hour and minute. At 23:50 the earliest start is already
// tomorrow's 00:00, so today settles to the day only.
test.each([
  ['14:37', 'another hour keeps the minute', [TODAY, '15', '50'], [TODAY, '15', '50']],
  ['14:37', 'which the first hour may not have', [TODAY, '14', '20'], [TODAY, '14', '50']],
  ['09:41', 'an hour without slots gives way to the next', [TODAY, '09', '30'], [TODAY, '10', '00']],
  ['14:37', 'another day begins with its first slot', [TOMORROW], [TOMORROW, '00', '00']],
  ['23:50', 'a day without hours gives no choice', [TODAY], [TODAY]],
])('at %s %s', (time, _, turned, expected) => {
  expect(settle(slotsFrom(at(time)), turned)).toEqual(expected);
});
