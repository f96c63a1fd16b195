import { record, text } from '@/core/read';

/** The rows of a version: its JSON text's names and values, in their order. One that can't be read has none. */
export function equipmentOf(detail = '{}') {
  try {
    return Object.entries(record({})(JSON.parse(detail)) ?? {}).map(([title, value]) => ({
      title,
      value: text(value) ?? '',
    }));
  } catch {
    return [];
  }
}
