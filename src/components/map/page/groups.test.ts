/*
 * Checks which vehicles are drawn singly and which as a group, for a given box and zoom level, on
 * a tight row of twelve and one vehicle far away.
 */
import { groupVehicles } from './groups';
import type { VehicleRow } from './messages';

const world: [number, number, number, number] = [-180, -90, 180, 90];
const row = (vin: string, longitude: number, latitude: number): VehicleRow => [
  vin,
  longitude,
  latitude,
  0,
  'online',
];
const yard = Array.from({ length: 12 }, (_, index) => row(`yard${index}`, 104.06 + index * 0.00005, 30.66));
const far = row('far', 121.5, 31.2);
const layer = { rows: [...yard, far], grouped: true, pressable: true, glideMs: 0 };
/**
 * Sorted, because the selected vehicle is added after the others.
 */
const vins = (rows: VehicleRow[]) => rows.map(([vin]) => vin).sort();

test('neighbours become one group, whose count leaves out the selected vehicle', () => {
  const { single, groups } = groupVehicles({ ...layer, selected: 'yard3' }, 1)(world, 12);
  expect(vins(single)).toEqual(['far', 'yard3']);
  expect(groups).toMatchObject([{ count: 11 }]);
  // A group stands on one of its vehicles, not at their average.
  expect(yard.map(([, longitude]) => longitude)).toContain(groups[0].longitude);
});

test('a yard opens up as the user goes nearer: from zoom 18 on every vehicle stands alone', () => {
  const lookUp = groupVehicles(layer, 1);
  // Neighbours are about 4.7 units apart here, so the first gathers those up to 46.6 away, within
  // the radius of 50.
  expect(lookUp(world, 17).groups).not.toEqual([]);
  expect(lookUp(world, 18)).toEqual({ single: expect.objectContaining({ length: 13 }), groups: [] });
});

test('only what stands in the box is drawn, grouped or not', () => {
  const around: typeof world = [120, 30, 122, 32];
  expect(vins(groupVehicles(layer, 1)(around, 10).single)).toEqual(['far']);
  expect(vins(groupVehicles({ ...layer, grouped: false }, 1)(around, 10).single)).toEqual(['far']);
});
