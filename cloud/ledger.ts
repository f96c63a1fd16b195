import type { PointsRecord } from '@/api/points';
import type { Account } from './context';
import { Denial } from './reply';
import { DAY, textTime } from './time';

/** A change of a user's points: earned above 0, spent below. */
export interface Booking {
  /** What for, as the user reads it. */
  description: string;
  changes: number;
  /** epoch ms */
  time: number;
}

/** The one who has driven many contests, and can order as many gifts. */
export const COLLECTOR = 1007;
const CONTESTS = 26;

/** What users had earned before today, beside what the parts of the cloud add through `past`. */
function earlier({ id, registered: since = Date.now() - 400 * DAY }: Account): Booking[] {
  const registered = { description: '注册有礼', changes: 200, time: since };
  if (id !== COLLECTOR) return [registered];
  const awards = Array.from({ length: CONTESTS }, (_, index) => ({
    description: index % 2 ? '节能挑战赛奖励' : '里程挑战赛奖励',
    changes: 600 + ((index * 70) % 300),
    time: registered.time + (index + 1) * 14 * DAY,
  }));
  return [registered, ...awards];
}

/** Everybody's points: whatever earns or spends them books here, and the balance is always the records' sum. */
export function createLedger() {
  const pasts = [earlier];
  const ledgers = new Map<number, Booking[]>();

  /** Newest first. */
  function bookingsOf(account: Account) {
    let bookings = ledgers.get(account.id);
    if (!bookings) {
      // Whoever has registered since has no other past.
      const own = account.registered ? [earlier] : pasts;
      bookings = own.flatMap((past) => past(account)).sort((a, b) => b.time - a.time);
      ledgers.set(account.id, bookings);
    }
    return bookings;
  }

  const balance = (account: Account) => bookingsOf(account).reduce((sum, { changes }) => sum + changes, 0);

  return {
    balance,

    /** Newest first; type 1 what was earned, 2 what was spent. */
    records: (account: Account, type?: 1 | 2): PointsRecord[] =>
      bookingsOf(account)
        .filter(({ changes }) => !type || changes > 0 === (type === 1))
        .map(({ time, ...booking }) => ({ ...booking, createTime: textTime(time) })),

    /** Refuses to spend more than there is. */
    book(account: Account, description: string, changes: number) {
      const points = balance(account);
      if (changes < 0 && points + changes < 0) throw new Denial(`积分不足，当前可用积分${points}`);
      bookingsOf(account).unshift({ description, changes, time: Date.now() });
    },

    /** What a part knows of a user's days before the cloud started; asked once for each user, at his first look. */
    past: (bookings: (account: Account) => Booking[]) => void pasts.push(bookings),

    clear: () => ledgers.clear(),
  };
}

export type Ledger = ReturnType<typeof createLedger>;
