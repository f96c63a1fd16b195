import { useMemo, useSyncExternalStore } from 'react';
import { createEvent } from '@/core/event';
import { Refusal } from '@/core/reply';
import { sessionCleared } from '@/core/session';
import { takeUserTurns } from '@/core/userTurns';

const GONE = '该用户已移除';

type Change<T> = ((before: T) => T) | 'removed';

interface Sent<T> {
  key: string;
  change: Change<T>;
  /** Missing until the cloud has accepted it. */
  savedAt?: number;
}

interface Known<T> {
  /** As the newest list has them. */
  listed: ReadonlyMap<string, T>;
  /** In the order in which they were made. */
  sent: readonly Sent<T>[];
}

/**
 * What the user changes of people counts wherever they are shown: at once, until it fails or a list comes that was asked
 * for after it had been saved. A request carries more than its change, so changes of one person take turns, and each goes
 * out on top of what those before it have saved.
 */
export function sentChanges<T>(keyOf: (record: T) => string) {
  const inTurn = takeUserTurns();
  const updated = createEvent();
  let known: Known<T> = { listed: new Map(), sent: [] };
  let moment = 0;

  const setKnown = (next: Partial<Known<T>>) => {
    known = { ...known, ...next };
    updated.emit();
  };
  sessionCleared.on(() => setKnown({ listed: new Map(), sent: [] }));

  const withChanges = (record: T, { listed, sent }: Known<T>) => {
    const key = keyOf(record);
    return sent.reduce(
      (now, one) => (one.key === key && one.change !== 'removed' ? one.change(now) : now),
      listed.get(key) ?? record,
    );
  };

  return {
    useChanges() {
      const now = useSyncExternalStore(updated.on, () => known);
      return useMemo(
        () => ({
          changed: (record: T) => withChanges(record, now),
          isRemoved: (record: T) =>
            now.sent.some(({ key, change }) => change === 'removed' && key === keyOf(record)),
        }),
        [now],
      );
    },

    /** Asks for a list; what it gives is handed to `take` if it is the newest. */
    async ask(load: () => Promise<T[]>) {
      const askedAt = ++moment;
      return { askedAt, people: await load() };
    },
    take({ askedAt, people }: { askedAt: number; people: T[] }) {
      const answered = new Map(people.map((one) => [keyOf(one), one]));
      setKnown({
        listed: new Map([...known.listed, ...answered]),
        sent: known.sent.filter(({ key, savedAt = Infinity }) => savedAt > askedAt || !answered.has(key)),
      });
    },

    /** `request` gets the whole record to save. */
    async send(record: T, change: Change<T>, request: (whole: T) => Promise<unknown>) {
      const own: Sent<T> = { key: keyOf(record), change };
      setKnown({ sent: [...known.sent, own] });
      try {
        await inTurn(async () => {
          const sent = known.sent.filter((one) => one.savedAt || one === own);
          // What was pressed while a removal was on its way would bring the person back.
          if (sent.some(({ key, change: made }) => key === own.key && made === 'removed' && change !== made))
            throw new Refusal(GONE, GONE);
          await request(withChanges(record, { ...known, sent }));
        }, own.key);
        const savedAt = ++moment;
        setKnown({ sent: known.sent.map((one) => (one === own ? { ...own, savedAt } : one)) });
      } catch (error) {
        setKnown({ sent: known.sent.filter((one) => one !== own) });
        throw error;
      }
    },
  };
}
export type SentChanges<T> = ReturnType<typeof sentChanges<T>>;
