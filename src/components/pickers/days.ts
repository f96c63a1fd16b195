import dayjs from 'dayjs';
import type { MomentRange } from './moments';

/** A day as the pickers hand it on: "M月D日" and "YYYY-MM-DD". */
export interface DayChoice {
  label: string;
  value: string;
}

const FORM = 'YYYY-MM-DD';
const LAST_DAYS = 90;

export const shiftDay = (day: string, by: number) => dayjs(day).add(by, 'day').format(FORM);
export const today = () => dayjs().format(FORM);

export const dayChoiceOf = (day: string): DayChoice => ({ label: dayjs(day).format('M月D日'), value: day });

/** The last 90 days, today among them or left out. */
export const recentDays = (type?: string): MomentRange => ({
  first: shiftDay(today(), 1 - LAST_DAYS),
  last: type === 'yesterday' ? shiftDay(today(), -1) : today(),
});
