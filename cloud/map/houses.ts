/*
 * Fills towns with the outlines of houses. `fieldsAlong` first notes which small grid fields lie
 * by the roads; `housesOf` then goes through a town block by block and leaves out houses with a
 * corner in one of them. Both rely on `fieldOf` for the same keys. Chance hangs on position, so a
 * house comes out alike for neighbouring tiles.
 */
import type { Point } from '../vehicles/roads';
import type { Place } from './places';
import { chanceAt, crossings, distance, isIn, KM, rectangle, type Box } from './plane';
import { edgeOf, isPark, planOf } from './town';

const BLOCK = 0.1 * KM;
/** From the middle of a street to the houses along it. */
const FRONT = 0.012 * KM;
const GAP = 0.006 * KM;
const FIELD = 0.035 * KM;

const fieldOf = (x: number, y: number) => `${Math.floor(x / FIELD)} ${Math.floor(y / FIELD)}`;

/** The fields along these roads in a box: no house stands there. */
export function fieldsAlong(courses: Point[][], box: Box) {
  const fields = new Set<string>();
  for (const course of courses)
    for (let index = 1; index < course.length; index++) {
      const [from, to] = [course[index - 1], course[index]];
      if (Math.max(from[0], to[0]) < box[0] || Math.min(from[0], to[0]) > box[2]) continue;
      if (Math.max(from[1], to[1]) < box[1] || Math.min(from[1], to[1]) > box[3]) continue;
      // Steps are at most half a field long: 70 m of road gives 4 steps of 17.5 m.
      const steps = Math.ceil((2 * distance(from, to)) / FIELD);
      for (let step = 0; step <= steps; step++) {
        const [x, y] = [0, 1].map((axis) => from[axis] + ((to[axis] - from[axis]) * step) / steps);
        for (const east of [-0.6, 0.6])
          for (const south of [-0.6, 0.6]) fields.add(fieldOf(x + east * FIELD, y + south * FIELD));
      }
    }
  return fields;
}

/** A town's houses in a box, two rows a block, ever fewer towards its edge. */
export function housesOf(place: Place, box: Box, taken: Set<string>): Point[][] {
  const toMap = planOf(place);
  const edge = edgeOf(place);
  const houses: Point[][] = [];
  const last = Math.ceil((1.2 * place.reach) / BLOCK);
  for (let row = -last; row < last; row++) {
    // A row that misses the edge gets 0 and 0, and the loop below then makes no block.
    const [from = 0, to = 0] = crossings(edge, (row + 0.5) * BLOCK);
    // Only whole blocks count: from -250 m to 250 m the columns run from -2 to 1.
    for (let column = Math.ceil(from / BLOCK); (column + 1) * BLOCK < to; column++) {
      const [x, y] = [column * BLOCK, row * BLOCK];
      const at = toMap([x, y]);
      if (!isIn(box, at) || isPark(place, [x, y])) continue;
      // At the full reach 0.1 is left on the right, so a chance above 0.2 empties the block;
      // within 0.6 of the reach even a chance of 1 does not.
      if (chanceAt(at, 1) * 0.5 > 1.1 - Math.hypot(x, y) / place.reach) continue;
      // The block is split 35 to 65 m from its west side. Split at 50 m, its houses run from 12 to
      // 44 m and from 56 to 88 m.
      const middle = BLOCK * (0.35 + 0.3 * chanceAt(at, 2));
      for (const [west, east] of [
        [FRONT, middle - GAP],
        [middle + GAP, BLOCK - FRONT],
      ])
        for (const [north, south] of [
          [FRONT, BLOCK * (0.3 + 0.15 * chanceAt(at, 3))],
          [BLOCK * (0.55 + 0.15 * chanceAt(at, 4)), BLOCK - FRONT],
        ]) {
          // Corners are worked out in the town's own grid and mapped last, so houses turn with its
          // streets.
          const house = rectangle([x + west, y + north, x + east, y + south]).map(toMap);
          if (chanceAt(house[0]) < 0.85 && !house.some((corner) => taken.has(fieldOf(...corner))))
            houses.push(house);
        }
    }
  }
  return houses;
}
