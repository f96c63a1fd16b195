import type { Contacts } from './types';

export const contacts: Contacts = {
  async getAll() {
    const { Fields, getContactsAsync } = await import('expo-contacts/legacy');
    const { data } = await getContactsAsync({
      fields: [Fields.Name, Fields.PhoneNumbers, Fields.ImageAvailable],
    });
    return data.map(({ name, firstName, phoneNumbers = [], imageAvailable = false }) => ({
      name: name || firstName || '',
      phones: phoneNumbers.flatMap(({ number }) => number ?? []),
      hasThumbnail: imageAvailable,
    }));
  },
};
