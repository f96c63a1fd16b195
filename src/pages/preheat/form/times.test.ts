import dayjs from 'dayjs';
import {
  getTimeToStart,
  mayReserve,
  startToSend,
  timesFrom,
  withPeriod,
  withTime,
  type Start,
} from './times';

const at = (time: string) => jest.useFakeTimers({ now: dayjs(`2026-01-10 ${time}`).valueOf() });
afterEach(() => jest.useRealTimers());

const once = (date: string, time: string): Start => ({ period: 'once', date, time });
const daily = (date: string, time: string): Start => ({ period: 'everyDay', date, time });
const sent = (start: Start) => dayjs(startToSend(start) * 1000).format('DD HH:mm');

test.each([
  ['10:00:30', '2026-01-10', '10:05', '5分钟', true],
  ['10:01:00.000', '2026-01-10', '10:05', '5分钟', true],
  ['10:01:00.001', '2026-01-10', '10:05', '4分钟', false],
  ['10:00:30', '2026-01-10', '10:00', '1分钟', false],
  ['10:01:01', '2026-01-10', '10:00', '已过期', false],
  ['10:00:30', '2026-01-10', '11:00', '1小时0分钟', true],
  ['10:00:00', '2026-01-10', '11:30', '1小时31分钟', true],
  ['23:58:00', '2026-01-11', '00:01', '4分钟', false],
  ['10:00:00', '', '11:30', '--', false],
])('at %s a start on "%s" at %s is %s ahead and on offer: %s', (now, date, time, left, may) => {
  at(now);
  expect(getTimeToStart(once(date, time))).toBe(left);
  expect(mayReserve(once(date, time))).toBe(may);
});

test('a daily start that is too near begins tomorrow', () => {
  at('10:00:00');
  const near = withTime(daily('', ''), '10:03');
  expect(near.date).toBe('2026-01-11');
  expect(getTimeToStart(near)).toBe('24小时4分钟');
  expect(sent(near)).toBe('11 10:03');
});

test('a daily start that comes near while the form is open still goes out for today', () => {
  at('10:00:00');
  const start = withTime(daily('', ''), '10:10');
  at('10:07:00');
  expect(getTimeToStart(start)).toBe('24小时4分钟');
  expect(sent(start)).toBe('10 10:10');
  at('10:10:01');
  expect(sent(start)).toBe('11 10:10');
});

test('no past start is sent, however long the form was open', () => {
  at('10:00:00');
  expect(sent(daily('2026-01-07', '09:00'))).toBe('11 09:00');
  expect(sent(daily('2026-01-07', '10:30'))).toBe('10 10:30');
});

test('a change to "每天" keeps the time and takes today or tomorrow', () => {
  at('10:00:00');
  const start = withPeriod(once('2026-01-11', '09:00'), 'everyDay');
  expect(start.date).toBe('2026-01-10');
  expect(getTimeToStart(start)).toBe('23小时1分钟');
  expect(sent(start)).toBe('11 09:00');
  expect(withPeriod(once('2026-01-10', '10:02'), 'everyDay').date).toBe('2026-01-11');
  expect(withPeriod(once('', '10:02'), 'everyDay').date).toBe('');
  expect(withPeriod(start, 'once')).toEqual(once('2026-01-10', '09:00'));
});

test.each([
  ['10:00:30', true, '10', '05'],
  ['23:54:59', true, '23', '59'],
  ['23:55:00', true, '00', '00'],
  ['23:57:00', true, '00', '02'],
  ['14:37:00', false, '00', '00'],
])('at %s the wheels (limited: %s) begin with %s:%s', (now, isToday, hour, minute) => {
  at(now);
  const hours = timesFrom(isToday);
  expect([hours[0].value, hours[0].children[0].value]).toEqual([hour, minute]);
  expect(hours.at(-1)!.value).toBe('23');
  expect(hours.slice(1).every(({ children }) => children.length === 60)).toBe(true);
});
