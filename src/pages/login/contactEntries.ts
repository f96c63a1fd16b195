import type { Contact } from '@/platform/contacts/types';

export interface ContactEntry {
  name: string;
  hasThumbnail: boolean;
  number: string;
}

/** One entry for each number of each contact, the numbers as the cloud keeps them. */
export const contactEntries = (contacts: Contact[]): ContactEntry[] =>
  contacts.flatMap(({ name, hasThumbnail, phones }) =>
    phones.map((phone) => ({ name, hasThumbnail, number: phone.replace(/[()\-\s]/g, '') })),
  );
