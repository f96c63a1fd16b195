import { number, or, record, text } from '@/core/read';

const params = record({
  vin: or(text, ''),
  plateNumber: or(text, ''),
  dkId: or(text, ''),
  keyType: or(number, 0),
  status: or(number, 0),
});

/** What a key's screen was opened with: a route that the cloud names brings anything, or nothing. */
export const keyParams = or(params, params({})!);
