import type { Journal, JournalEntry } from './context';

const LIMIT = 20000;

export function createJournal(): Journal & { clear(): void } {
  let entries: JournalEntry[] = [];
  return {
    add(entry) {
      const added = { time: Date.now(), ...entry } as JournalEntry;
      entries.push(added);
      if (entries.length > LIMIT) entries = entries.slice(-LIMIT / 2);
      return added;
    },
    since: (time) => entries.filter((entry) => entry.time >= time),
    clear: () => void (entries = []),
  };
}
