import { smooth, type Point } from '../vehicles/roads';
import type { Place } from './places';
import { chanceAt, crossings, KM, rectangle } from './plane';

const CORNERS = 10;
/** Between the main streets of a large city. */
const WIDEST = 1.6 * KM;
const NARROWEST = 0.1 * KM;
/** How much of a town has its main streets, the ones between them, and so on: it thickens towards the centre. */
const shares = [1, 0.94, 0.8, 0.65, 0.5];
const MAIN = 0.8 * KM;

const swap = ([x, y]: Point): Point => [y, x];

/** An uneven round shape about a centre. */
function patch(centre: Point, reach: number): Point[] {
  const corners = Array.from({ length: CORNERS }, (_, corner): Point => {
    const angle = (corner / CORNERS) * 2 * Math.PI;
    const far = reach * (0.75 + 0.4 * chanceAt(centre, 10 + corner));
    return [far * Math.cos(angle), far * Math.sin(angle)];
  });
  return smooth(corners, true);
}

export const patchAt = (at: Point, reach: number) =>
  patch(at, reach).map(([x, y]): Point => [at[0] + x, at[1] + y]);

/** From a town's own plan to the map: turned, since not all are built to the north, and never quite straight. */
export function planOf({ at }: Place) {
  const angle = (chanceAt(at, 1) * Math.PI) / 2;
  const [sin, cos] = [Math.sin(angle), Math.cos(angle)];
  return ([u, v]: Point): Point => {
    const [x, y] = [u + 0.1 * KM * Math.sin(v / KM / 0.9), v + 0.1 * KM * Math.sin(u / KM / 1.1)];
    return [at[0] + x * cos - y * sin, at[1] + x * sin + y * cos];
  };
}

/** How far a town's plan goes. */
export const edgeOf = ({ at, reach }: Place) => patch(at, reach);

const PARK = 0.8 * KM;
/** Whether a point of a town's plan lies in a park: only large towns have some. */
export const isPark = ({ at, reach }: Place, [x, y]: Point) =>
  reach > 2 * WIDEST && chanceAt(at, 1000 + Math.floor(x / PARK) * 100 + Math.floor(y / PARK)) < 0.07;

interface Town {
  ground: Point[];
  streets: Point[][];
  lanes: Point[][];
  parks: Point[][];
}

/** A town as it is built, with the streets that lie no closer than this. */
export function townAt(place: Place, closest: number): Town {
  const toMap = planOf(place);
  const edge = edgeOf(place);
  const town: Town = { ground: edge.map(toMap), streets: [], lanes: [], parks: [] };

  let side = WIDEST;
  while (side > place.reach / 2) side /= 2;
  for (const share of shares) {
    if (side < Math.max(closest, NARROWEST)) break;
    const isFirst = share === 1;
    // They end where they meet a wider one.
    const step = isFirst ? side : 2 * side;
    for (const turn of [(point: Point) => point, swap]) {
      const built = edge.map(([x, y]) => turn([x * share, y * share]));
      const last = Math.ceil((place.reach * 1.2) / side);
      for (let lane = -last; lane <= last; lane++) {
        if (!isFirst && lane % 2 === 0) continue;
        const ends = crossings(built, lane * side);
        if (ends.length < 2) continue;
        const [from, to] = [Math.ceil(ends[0] / step), Math.floor(ends.at(-1)! / step)];
        const kind = side < MAIN ? 'lanes' : 'streets';
        let line: Point[] = [];
        for (let mark = from; mark <= to; mark++) {
          line.push(toMap(turn([mark * step, lane * side])));
          // Some blocks are larger than others.
          const goesOn = mark < to && (side / 2 >= NARROWEST || chanceAt(line.at(-1)!) > 0.4);
          if (goesOn) continue;
          if (line.length > 1) town[kind].push(line);
          line = [];
        }
      }
    }
    side /= 2;
  }

  const last = Math.floor((place.reach * 0.7) / PARK);
  for (let column = -last; column < last; column++)
    for (let row = -last; row < last; row++) {
      const [x, y] = [column * PARK, row * PARK];
      if (!isPark(place, [x + PARK / 2, y + PARK / 2])) continue;
      town.parks.push(rectangle([x, y, x + PARK, y + PARK]).map(toMap));
    }
  return town;
}
