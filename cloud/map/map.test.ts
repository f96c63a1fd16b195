/** @jest-environment node */
import { createCloud } from '../server';
import { placeOn, roads } from '../vehicles/roads';
import { onPlane } from './plane';
import { NEAREST_TILES } from './style';
import { groundIn } from './tiles';

/**
 * Must equal the extent that tiles are cut with, or spots and lines would be measured on different
 * scales.
 */
const UNITS = 4096;
type Line = [number, number][];

const linesIn = (zoom: number, column: number, row: number, kinds: string[]) =>
  groundIn(zoom, column, row)
    .filter(({ tags }) => kinds.includes(tags!.kind))
    .flatMap(({ geometry }) => geometry as Line[]);

test('the ground and its tiles answer a page from a file', async () => {
  const cloud = await createCloud();
  // Browsers send this origin for a page opened from a file.
  const headers = { origin: 'null' };
  const style = await cloud.inject({ url: '/map/ground.json', headers });
  const [address] = style.json().sources.ground.tiles;
  const url = new URL(address.replace('{z}', '10').replace('{x}', '807').replace('{y}', '420')).pathname;
  const tile = await cloud.inject({ url, headers });
  expect([style, tile].map((reply) => reply.headers['access-control-allow-origin'])).toEqual(['*', '*']);
  await cloud.close();
});

/**
 * The nearest point is sought on each piece of the line and held between its ends: from (13, 4) to
 * the piece (0, 0) to (10, 0) the share 1.3 becomes 1, and the distance is 5.
 */
function distanceTo(line: Line, [x, y]: number[]) {
  return Math.min(
    ...line.slice(1).map(([x2, y2], index) => {
      const [x1, y1] = line[index];
      // A piece without length would divide by zero; with 1 instead, its share is 0 and its start
      // is measured.
      const share = ((x - x1) * (x2 - x1) + (y - y1) * (y2 - y1)) / ((x2 - x1) ** 2 + (y2 - y1) ** 2 || 1);
      const part = Math.min(Math.max(share, 0), 1);
      return Math.hypot(x1 + part * (x2 - x1) - x, y1 + part * (y2 - y1) - y);
    }),
  );
}

test.each(roads.map((road) => [road.city, road.name, road] as const))(
  'whoever drives in %s on %s is on a road of the map',
  (_city, _name, road) => {
    for (const share of [0, 0.4, 0.7]) {
      const { longitude, latitude } = placeOn(road, share * road.length);
      // The whole part is the tile, the fraction the place in it: 0.8 on the plane is 13107.2 at
      // zoom 14, so tile 13107 and unit 819.2.
      const spot = onPlane([longitude, latitude]).map((place) => place * 2 ** NEAREST_TILES);
      const [column, row] = spot.map(Math.floor);
      const inTile = spot.map((place) => (place % 1) * UNITS);
      const found = linesIn(NEAREST_TILES, column, row, ['road']).map((line) => distanceTo(line, inTile));
      // With no road in the tile the minimum is Infinity, so that fails as well.
      expect(Math.min(...found)).toBeLessThan(2);
    }
  },
);

/** Where lines cross an upright one, from top to bottom. */
const crossed = (lines: Line[], x: number) =>
  lines
    .flatMap((line) =>
      line.slice(1).flatMap(([x2, y2], index) => {
        const [x1, y1] = line[index];
        // Only a piece with one end left of the upright and the other not left of it counts, so a
        // corner right on it is not counted twice.
        return x1 < x === x2 < x ? [] : [y1 + ((x - x1) / (x2 - x1)) * (y2 - y1)];
      }),
    )
    .filter((y) => y > 0 && y < UNITS)
    .sort((a, b) => a - b);

test.each([
  [5, 25, 13],
  [7, 103, 51],
  [9, 417, 207],
  [11, 1670, 829],
  [13, 6464, 3359],
  [14, 12927, 6722],
])('roads and streets go on from tile to tile at zoom %d', (zoom, column, row) => {
  const kinds = ['road', 'main', 'minor', 'way', 'street', 'lane'];
  // Half a unit past this tile's right edge is the same upright as half a unit into the next tile.
  // It can be read here because tiles keep lines a little beyond their edges.
  const ends = crossed(linesIn(zoom, column, row, kinds), UNITS + 0.5);
  const beginnings = crossed(linesIn(zoom, column + 1, row, kinds), 0.5);
  // Otherwise two tiles without any road would pass.
  expect(ends.length).toBeGreaterThan(0);
  expect(beginnings).toHaveLength(ends.length);
  // Both lists are sorted from top to bottom, so equal positions belong to the same road.
  beginnings.forEach((y, index) => expect(Math.abs(y - ends[index])).toBeLessThan(4));
});
