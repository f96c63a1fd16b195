import { regionTree } from '../regions';
import { roads, type Point } from '../vehicles/roads';
import { cities as capitals } from './geography';
import natural from './naturalEarth.json';
import { chanceAt, distance, grown, isDry, isIn, KM, onPlane, type Box } from './plane';

export interface Place {
  at: Point;
  /** How far its houses reach; 0 where only roads meet. */
  reach: number;
  /** 0 for cities, 1 for the first kind of places between them, and so on. */
  rank: number;
  name?: string;
  isCapital?: boolean;
}

const CAPITAL = 16 * KM;

const candidates: Omit<Place, 'rank'>[] = [
  ...capitals.map(([name, ...at]) => ({ at: onPlane(at), reach: CAPITAL, name, isCapital: true })),
  ...regionTree
    .flatMap(({ children = [] }) => children)
    .map(({ name, longitude, latitude }) => ({
      at: onPlane([longitude!, latitude!]),
      name: name.replace(/市$/, ''),
    }))
    .filter(({ name }) => !name.endsWith('郊县') && !capitals.some(([capital]) => capital === name))
    .map((city) => ({ ...city, reach: (4 + 3 * chanceAt(city.at)) * KM })),
  ...natural.towns.map(([longitude, latitude, km]) => ({
    at: onPlane([longitude, latitude]),
    reach: km * KM,
  })),
];

/** The larger ones first: a place within another's reach is a part of it. */
export const cities = candidates.reduce<Place[]>((kept, place) => {
  const isPart = kept.some(({ at, reach }) => distance(at, place.at) < reach + place.reach);
  return isPart ? kept : [...kept, { ...place, rank: 0 }];
}, []);

const JUNCTION_EVERY = 12;
/** Where other roads meet those that trucks drive on; their rank is above the cities'. */
const junctions: Place[] = roads.flatMap(({ points }) =>
  points
    .filter((_, index) => index % JUNCTION_EVERY === 0)
    .map((point) => ({ at: onPlane(point), reach: 0, rank: -1 })),
);

/** What the roads across the country lead to. */
export const crossroads = [...junctions, ...cities];

/** So far from a city the land is empty. */
const EMPTY = 170 * KM;

/** What lies between the cities: towns, villages, hamlets and farms, at most one in each field of a grid. */
const kinds = [
  { side: 42 * KM, reach: [1.5 * KM, 1.5 * KM] },
  { side: 15 * KM, reach: [0.5 * KM, 0.8 * KM] },
  { side: 3.6 * KM, reach: [0.15 * KM, 0.35 * KM] },
  { side: 0.9 * KM, reach: [0, 0] },
];

/** Roads that lead to places of a rank are no longer. */
export const longest = [700 * KM, ...kinds.map(({ side }) => 2 * side)];

/** The point of one field of a grid, always the same. */
function pointIn(column: number, row: number, side: number): Point {
  const [x, y] = [(column + 0.5) * side, (row + 0.5) * side];
  return [x + (chanceAt([x, y], 1) - 0.5) * 0.7 * side, y + (chanceAt([x, y], 2) - 0.5) * 0.7 * side];
}

function inGrid<T>(box: Box, side: number, make: (column: number, row: number) => T) {
  const [west, north, east, south] = box.map((edge) => Math.floor(edge / side));
  const made: T[] = [];
  for (let column = west; column <= east; column++)
    for (let row = north; row <= south; row++) made.push(make(column, row));
  return made;
}

/** One point in each field of a grid over a box. */
export const scattered = (box: Box, side: number) =>
  inGrid(box, side, (column, row) => pointIn(column, row, side));

/** Land that lies plot by plot, its corners the points of a grid. */
export const plots = (box: Box, side: number) =>
  inGrid(box, side, (column, row) => [
    pointIn(column, row, side),
    pointIn(column + 1, row, side),
    pointIn(column + 1, row + 1, side),
    pointIn(column, row + 1, side),
  ]);

/** The places of the first kinds in a box and around it, so far that all their roads into the box can be told. */
export function placesAround(box: Box, kindsOfPlaces: number) {
  const isNear = ({ at }: Place) => isIn(grown(box, 2 * EMPTY), at);
  const near = cities.filter(isNear);
  const found = [...near];
  for (const [index, { side, reach }] of kinds.slice(0, kindsOfPlaces).entries()) {
    const own = scattered(grown(box, 4 * side), side).filter(
      (at) =>
        near.some((city) => distance(city.at, at) < EMPTY * (1.2 - chanceAt(at, 3))) &&
        found.every((other) => distance(other.at, at) > other.reach + side * 0.35) &&
        isDry(at),
    );
    found.push(...own.map((at) => ({ at, reach: reach[0] + reach[1] * chanceAt(at, 4), rank: index + 1 })));
  }
  return [...junctions.filter(isNear), ...found];
}
