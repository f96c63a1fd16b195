/*
 * Turns a kind of period into the first and last day that its tab opens with, counted from today.
 */
import { getEndDate, getStartDate } from '../periods/months';
import { monthBefore, shifted, todayLess, type DayRange } from '../periods/rangeRules';
import type { PeriodType } from './figures';

export const periodTypes: PeriodType[] = ['day', 'month', 'year', 'custom'];

/** What a period's tab begins with. */
export function rangeOf(type: PeriodType): DayRange {
  const today = todayLess(0, 'day');
  const month = today.slice(0, 7);
  if (type === 'month') return [getStartDate(month), getEndDate(month)];
  if (type === 'year') return [`${today.slice(0, 4)}-01-01`, today];
  // On 2024-03-15 a custom period runs from 2024-02-16 through 2024-03-15.
  return [type === 'day' ? today : shifted(monthBefore(today), 1), today];
}
