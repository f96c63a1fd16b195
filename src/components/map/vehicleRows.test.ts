/*
 * Checks that a vehicle without a usable position is left out of rows and boxes, and how speeds
 * are written on the card.
 */
import { boxAround, placeOr } from './places';
import { toRows } from './vehicleRows';

const truck = { vin: 'A', longitude: 104.0612345678, latitude: 30.66, icon: 'online' as const };

test.each([
  { longitude: 0 },
  { latitude: 0 },
  { longitude: 200 },
  { latitude: -91 },
  { longitude: NaN },
  { latitude: Infinity },
  { longitude: undefined },
  { latitude: null as unknown as number },
])('a truck at %o harms no other', (position) => {
  const vehicles = [
    { ...truck, ...position },
    { ...truck, vin: 'B' },
  ];
  expect(toRows(vehicles)).toEqual([['B', 104.061235, 30.66, 0, 'online']]);
  expect(boxAround(vehicles)).toEqual([truck.longitude, 30.66, truck.longitude, 30.66]);
  // Each position has one unusable coordinate and lacks the other, so both come from the second
  // place.
  expect(placeOr(position, { longitude: 1, latitude: 2 })).toEqual({ longitude: 1, latitude: 2 });
});

// The limit of 150 applies before rounding: 149.5 still passes and reads '150', but 150 itself
// '-'.
test.each([
  [149.4, '149'],
  [149.5, '150'],
  [150, '-'],
  [undefined, '-'],
  [null, '0'],
])('a speed of %s is written as %s', (speed, text) => {
  expect(toRows([{ ...truck, label: { speed, number: '川A12345', status: 1 } }])[0][5]).toEqual([
    text,
    '川A12345',
    1,
  ]);
});
