import { getScaleWidth } from '@/core/scale';
import type { Contact } from '@/platform/contacts/types';

export const letters = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ#'];

export interface ContactEntry {
  displayName: string;
  /** Digits only. */
  phoneNumber: string;
  /** One of the letters. */
  sortKey: string;
  /** What a search looks through. */
  line: string;
}

/** A contact, or the letter over those that are filed under it. */
export type ContactRow = { letter: string; entry?: ContactEntry };

const FEWEST_DIGITS = 11;
const UNNAMED = '未知';

export function getSortKey(name: string, initialOf: (character: string) => string) {
  const first = name.charAt(0).toUpperCase();
  if (/^[A-Z]$/.test(first)) return first;
  return /^[\u4e00-\u9fa5]$/.test(first) ? initialOf(first) : '#';
}

/** Everybody with a first number that may be a mobile one, as a telephone book has them. */
export function entriesOf(contacts: Contact[], initialOf: (character: string) => string): ContactEntry[] {
  const { compare } = new Intl.Collator('zh-CN');
  const place = new Map(letters.map((letter, index) => [letter, index]));
  return contacts
    .map(({ name, phones }) => {
      const displayName = name || UNNAMED;
      const phoneNumber = phones[0]?.replace(/\D/g, '') ?? '';
      const line = `${displayName.toLowerCase()}\n${phoneNumber}`;
      return { displayName, phoneNumber, sortKey: getSortKey(name, initialOf), line };
    })
    .filter(({ phoneNumber }) => phoneNumber.length >= FEWEST_DIGITS)
    .sort((a, b) => place.get(a.sortKey)! - place.get(b.sortKey)! || compare(a.displayName, b.displayName));
}

/** The contacts that match a search, each letter before its own. */
export function rowsOf(entries: ContactEntry[], search = ''): ContactRow[] {
  const wanted = search.trim().toLowerCase();
  const rows: ContactRow[] = [];
  let letter: string | undefined;
  for (const entry of entries) {
    if (!entry.line.includes(wanted)) continue;
    if (entry.sortKey !== letter) rows.push({ letter: (letter = entry.sortKey) });
    rows.push({ letter, entry });
  }
  return rows;
}

export const LETTER_HEIGHT = getScaleWidth(28);
export const ENTRY_HEIGHT = getScaleWidth(64);

/** Where each row begins: a jump then needs to have drawn nothing on its way. */
export function layoutsOf(rows: ContactRow[]) {
  let offset = 0;
  return rows.map(({ entry }, index) => {
    const layout = { index, offset, length: entry ? ENTRY_HEIGHT : LETTER_HEIGHT };
    offset += layout.length;
    return layout;
  });
}

/** The letter at this height of an index bar; beyond its ends the first and the last. */
export const letterAt = (y: number, height: number) =>
  letters[Math.min(Math.max(Math.floor((y / height) * letters.length), 0), letters.length - 1)];
