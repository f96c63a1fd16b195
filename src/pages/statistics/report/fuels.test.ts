import { fuelsAfter, sumOf, type Fuels } from './fuels';

const before: Fuels = { has: 'both', shown: 'hydrogen' };
const rows = (value?: number, valueH?: number) => [{ value, valueH }, { value: undefined }];

test.each([
  ['electric alone', rows(5), { has: 'electric', shown: 'electric' }],
  ['hydrogen alone', rows(0, 5), { has: 'hydrogen', shown: 'hydrogen' }],
  ['both begin with electric', rows(5, 5), { has: 'both', shown: 'electric' }],
  ['a period without driving says nothing', rows(0, 0), before],
  ['nor does one without rows', [], before],
])('%s', (_, found, expected) => expect(fuelsAfter(before, found)).toEqual(expected));

test('a missing figure adds nothing', () => expect(sumOf(rows(5), 'electric')).toBe(5));
