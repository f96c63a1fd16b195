import type { Point } from '../vehicles/roads';
import { motorways } from './country';
import { areas, lines } from './features';
import { fieldsAlong, housesOf } from './houses';
import { placesAround, plots, scattered, type Place } from './places';
import { chanceAt, grown, KM, type Box } from './plane';
import { roadsTo } from './roadNet';
import { patchAt, townAt } from './town';

/** From these zooms on towns, villages, hamlets and farms are drawn, with the roads between them. */
const beginnings = [5, 7, 10, 13];
const WOODS_FROM = 8;
const FIELDS_FROM = 12;
const HOUSES_FROM = 14;

const WOOD = 5 * KM;
const REGION = 5 * WOOD;
const FIELD = 0.4 * KM;

/** Some regions have many woods, others few. */
function woodsIn(box: Box) {
  const regionOf = (at: Point) => at.map((place) => Math.floor(place / REGION) * REGION) as Point;
  return scattered(grown(box, WOOD), WOOD)
    .filter((at) => chanceAt(at, 5) < 0.7 * chanceAt(regionOf(at)) ** 2)
    .map((at) => patchAt(at, (0.35 + 0.35 * chanceAt(at, 6)) * WOOD));
}

const reaches = ([west, north, east, south]: Box, { at: [x, y], reach }: Place) =>
  x + 1.3 * reach > west && x - 1.3 * reach < east && y + 1.3 * reach > north && y - 1.3 * reach < south;

/** What a nearer look shows besides. None of it is stored: a place looks the same each time, from every tile. */
export function neighbourhood(box: Box, zoom: number) {
  const ranks = beginnings.filter((beginning) => zoom >= beginning).length;
  if (!ranks) return [];
  const side = box[2] - box[0];
  const view = grown(box, side / 16);
  const places = placesAround(box, ranks);
  const settled = places.filter((place) => place.reach && reaches(view, place));
  // Streets lie a finger's breadth apart, not a hair's.
  const closest = zoom >= HOUSES_FROM ? 0.1 * KM : 0.2 * KM * 2 ** Math.max(12 - zoom, 0);
  const towns = settled.map((place) => townAt(place, closest));
  const [main, minor = [], ...ways] = beginnings
    .slice(0, ranks)
    .map((_, index) => roadsTo(index + 1, places, box, side / 50));
  const way = ways.flat();
  const taken =
    zoom >= HOUSES_FROM ? fieldsAlong([...motorways, ...main, ...minor, ...way], view) : undefined;
  return [
    ...areas({
      field: zoom >= FIELDS_FROM ? plots(view, FIELD).filter(([corner]) => chanceAt(corner, 7) < 0.4) : [],
      wood: zoom >= WOODS_FROM ? woodsIn(view) : [],
      city: towns.map(({ ground }) => ground),
      park: towns.flatMap(({ parks }) => parks),
      house: taken ? settled.flatMap((place) => housesOf(place, view, taken)) : [],
    }),
    ...lines({
      street: towns.flatMap(({ streets }) => streets),
      lane: towns.flatMap(({ lanes }) => lanes),
      main,
      minor,
      way,
    }),
  ];
}
