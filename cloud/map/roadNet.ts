import { smooth, type Point } from '../vehicles/roads';
import { longest as longestOf, type Place } from './places';
import { chanceAt, distance, grown, isDry, isIn, type Box } from './plane';

/** Half of a road, and half of that, each a little to the side: pieces too short to bend end it. */
function winding(from: Point, to: Point, piece: number): Point[] {
  if (distance(from, to) < piece) return [from];
  const [x, y] = [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2];
  const aside = (chanceAt([x, y]) - 0.5) * 0.28;
  const middle: Point = [x + (to[1] - from[1]) * aside, y - (to[0] - from[0]) * aside];
  return [...winding(from, middle, piece), ...winding(middle, to, piece)];
}

const touches = ([west, north, east, south]: Box, [x1, y1]: Point, [x2, y2]: Point) =>
  x2 > west && x1 < east && Math.max(y1, y2) > north && Math.min(y1, y2) < south;

/**
 * The roads in a box that lead to places of a rank. Two places have one when no third, of this rank or above, is nearer
 * to both; none leads through water. Bends shorter than `piece` are left out.
 */
export function roadsTo(rank: number, all: Place[], box: Box, piece: number): Point[][] {
  const longest = longestOf[rank];
  const places = all.filter((place) => place.rank <= rank);
  const found: Point[][] = [];
  const around = grown(box, longest);
  for (const { at: from, rank: fromRank } of places) {
    if (!isIn(around, from)) continue;
    const others: { at: Point; far: number; rank: number }[] = [];
    for (const { at, rank } of places) {
      const far = distance(from, at);
      if (far > 0 && far < longest) others.push({ at, far, rank });
    }
    others.sort((one, other) => one.far - other.far);
    others.forEach(({ at: to, far, rank: toRank }, index) => {
      // Each road once, and always from the same end: it must not bend otherwise on the next tile.
      if (to[0] < from[0] || !touches(grown(box, far / 4), from, to)) return;
      if (Math.max(fromRank, toRank) < rank) return;
      for (let nearer = 0; nearer < index; nearer++) if (distance(others[nearer].at, to) < far) return;
      const course = [...winding(from, to, Math.max(far / 6, piece)), to];
      const wet = course.filter((point) => !isDry(point)).length;
      if (wet <= course.length / 8) found.push(smooth(course));
    });
  }
  return found;
}
