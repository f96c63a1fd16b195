import type { DigitalKeyRecord } from '@/store/models/bleKeyModel';
import { badgeOf, dayOf, maskPhone } from './keyRules';

const now = Date.parse('2026-06-01T12:00:00');
const PAST = '2026-06-01 11:59:59';
const AHEAD = '2026-06-01 12:00:01';

test.each<[number, 0 | 1, string, string | undefined]>([
  [1, 1, AHEAD, '正常'],
  [1, 0, AHEAD, '未激活'],
  [1, 0, PAST, '已过期'],
  [1, 1, PAST, '已过期'],
  [1, 1, '', '正常'],
  [2, 1, AHEAD, '冻结'],
  [3, 1, PAST, '已撤销'],
  [4, 1, AHEAD, '已过期'],
  [5, 1, PAST, '未激活'],
  [0, 1, AHEAD, undefined],
  [9, 1, AHEAD, undefined],
])('status %i, on a phone %i, until "%s" reads %s', (status, isDownLoaded, endTime, text) => {
  expect(badgeOf({ status, isDownLoaded, endTime } as DigitalKeyRecord, now)?.text).toBe(text);
});

test.each([
  ['13800001234', '138****1234'],
  ['138 0000-1234', '138****1234'],
  ['+8613800001234', '+8613800001234'],
  ['', ''],
])('the number "%s" shows as "%s"', (phone, shown) => expect(maskPhone(phone)).toBe(shown));

test.each([
  ['2106-01-01 00:00:00', '2106-01-01'],
  ['', '--'],
  ['soon', '--'],
])('the end "%s" shows as %s', (time, shown) => expect(dayOf(time)).toBe(shown));
