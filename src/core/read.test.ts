import {
  asSent,
  flag,
  list,
  number,
  oneOf,
  optional,
  or,
  page,
  record,
  text,
  time,
  type Reader,
} from './read';

const truck = record({
  id: asSent,
  vin: or(text, ''),
  speed: number,
  isCharging: flag,
  door: oneOf('open', 'close'),
  drivers: list(record({ name: text })),
});

it('leaves a healthy record as it came, with the fields that it does not know', () => {
  const sent = {
    id: '7',
    vin: 'V1',
    speed: 0,
    isCharging: false,
    door: 'open',
    drivers: [{ name: '' }],
    sn: 1,
  };
  expect(truck(sent)).toBe(sent);
});

it('gives every odd field its type, or leaves it out', () => {
  const odd = {
    id: {},
    vin: null,
    speed: '52.5',
    isCharging: 'true',
    door: 'ajar',
    drivers: { name: '王' },
    sn: 1,
  };
  expect(truck(odd)).toStrictEqual({
    id: undefined,
    vin: '',
    speed: 52.5,
    isCharging: true,
    door: undefined,
    drivers: [],
    sn: 1,
  });
  // Laid over what is known, a field that did not come must not wipe it.
  expect(Object.keys(truck({}) ?? {})).toEqual(['vin', 'drivers']);
});

const morning = new Date(2026, 2, 1, 5, 9, 7);
it.each<[string, Reader<unknown>, unknown, unknown]>([
  ['a phone number that came as number', text, 13800000001, '13800000001'],
  ['an object in place of a text', text, { url: 'x' }, undefined],
  ['an empty figure', number, '', undefined],
  ['a figure that is none', number, 'NaN', undefined],
  ['a list in place of a figure', number, [5], undefined],
  ['an id as text', asSent, '0', '0'],
  ['a time in milliseconds', time, morning.getTime(), '2026-03-01 05:09:07'],
  ['a time in milliseconds as text', time, String(morning.getTime()), '2026-03-01 05:09:07'],
  ['a time that is written out', time, '2026-03-01T05:09:07Z', '2026-03-01T05:09:07Z'],
  ['a time that never was', time, 0, undefined],
  ['an empty time', time, '', ''],
  ['a list that came as record', record({}), [], undefined],
  ['unreadable entries', list(record({ id: asSent })), [null, { id: 1 }, 'x'], [{ id: 1 }]],
  ['a missing list that counts as missing', optional(list(text)), null, undefined],
  ['a page without its data', page(text), null, { records: [], total: 0 }],
  ['a page that counts in texts', page(text), { records: ['a'], total: '1' }, { records: ['a'], total: 1 }],
])('reads %s', (_, reader, sent, expected) => expect(reader(sent)).toEqual(expected));
