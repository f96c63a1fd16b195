/*
 * Checks that untilNow cuts an end later today back to the given moment and leaves earlier ends
 * alone.
 */
import { untilNow } from './locus';

test.each([
  ['today', '2024-05-10 23:59:59', '2024-05-10 14:03:07'],
  ['earlier today', '2024-05-10 08:00:00', '2024-05-10 08:00:00'],
  ['yesterday', '2024-05-09 23:59:59', '2024-05-09 23:59:59'],
])('a period that ends %s', (_, endTime, sent) =>
  expect(untilNow({ vin: 'A', startTime: '', endTime }, '2024-05-10 14:03:07').endTime).toBe(sent),
);
