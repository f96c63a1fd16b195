export interface Contact {
  name: string;
  phones: string[];
  hasThumbnail: boolean;
}

export interface Contacts {
  /** Everyone in the phone's contacts; rejects when they can't be read. The caller asks for the permission. */
  getAll(): Promise<Contact[]>;
}
