import type { Account, Cloud } from '../context';
import { DAY, type Day } from '../time';
import { chance } from '../vehicles/chance';
import type { Counters } from '../vehicles/history';
import type { Span } from '../vehicles/journey';
import { trucksAt } from './tenure';

const HOUR = 3600000;
/** A driver's longest day; his truck goes on with others. */
const SHIFT_MS = 9 * HOUR;
const WEEK = 7;

/** Who drives which truck: one man a truck, one truck a man. Where they share, they take turns by the week. */
export function dutiesAt(accounts: Account[], time: number): Map<string, Account> {
  const week = Math.floor(time / DAY / WEEK);
  const duties = new Map<string, Account>();
  for (const driver of week % 2 ? [...accounts].reverse() : accounts) {
    const own = trucksAt(driver, time, true);
    const first = week % Math.max(1, own.length);
    const vin = [...own.slice(first), ...own.slice(0, first)].find((truck) => !duties.has(truck));
    if (vin) duties.set(vin, driver);
  }
  return duties;
}

/** Whose hands a truck was in: those of the one whose turn it was, else of another who had it. */
export const driverAt = (accounts: Account[], vin: string, time: number) =>
  dutiesAt(accounts, time).get(vin) ?? accounts.findLast((account) => trucksAt(account, time).includes(vin));

interface Shift {
  date: string;
  /** Counts days from one to the next. */
  day: number;
  vin: string;
  drives: Span[];
  did: Counters;
}

/** A driver's working days: he begins in the morning, and has one day a week and his holidays off. */
export function shiftsOf({ company, trucks }: Cloud, driver: Account, days: Day[]): Shift[] {
  const { id } = driver;
  return days.flatMap(({ date, from }) => {
    const day = Math.round(from / DAY);
    const isHoliday = (day + id * 31) % 365 < 12;
    if (isHoliday || day % WEEK === id % WEEK) return [];
    const [vin] = [...dutiesAt(company.accounts, from)].find(([, one]) => one === driver) ?? [];
    if (!vin) return [];
    const start = from + (5 + 2.5 * chance(id, day)) * HOUR;
    const drives = trucks.history.drives(vin, start, start + SHIFT_MS);
    const did = trucks.history.between(vin, start, start + SHIFT_MS);
    return drives.length ? [{ date, day, vin, drives, did }] : [];
  });
}
