import { chance } from '../vehicles/chance';
import type { Point } from '../vehicles/roads';
import natural from './naturalEarth.json';

/** The square that web maps lay the world on, from 0 to 1; south is down. All that the map draws is worked out on it. */
export const onPlane = ([longitude, latitude]: number[]): Point => {
  const sine = Math.sin((latitude * Math.PI) / 180);
  return [longitude / 360 + 0.5, 0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)];
};

/** A kilometre on the plane, in the middle of China. */
export const KM = 1 / 33600;

/** Asked some hundred thousand times for a tile: written for speed. */
export const distance = (from: Point, to: Point) =>
  Math.sqrt((to[0] - from[0]) ** 2 + (to[1] - from[1]) ** 2);

/** Chance that belongs to a place. */
export const chanceAt = ([x, y]: Point, index = 0) =>
  chance(Math.floor(x * 2 ** 30) + index * 7919, Math.floor(y * 2 ** 30));

export type Box = [west: number, north: number, east: number, south: number];

export const grown = ([west, north, east, south]: Box, by: number): Box => [
  west - by,
  north - by,
  east + by,
  south + by,
];

export const isIn = ([west, north, east, south]: Box, [x, y]: Point) =>
  x > west && x < east && y > north && y < south;

export const rectangle = ([west, north, east, south]: Box): Point[] => [
  [west, north],
  [east, north],
  [east, south],
  [west, south],
];

/** Where a line of equal height runs inside an edge. */
export function crossings(edge: Point[], height: number) {
  const found: number[] = [];
  let last = edge[edge.length - 1];
  for (const next of edge) {
    if (last[1] < height !== next[1] < height)
      found.push(last[0] + ((height - last[1]) / (next[1] - last[1])) * (next[0] - last[0]));
    last = next;
  }
  return found.sort((a, b) => a - b);
}

const shores = [...natural.land.flat(), ...natural.lakes].map((shore) => shore.map(onPlane));
/** Shores are told by the row, so high. */
const ROW = 2 * KM;
const rows = new Map<number, number[]>();

/** Whether a place is neither in the sea nor in a lake: both lie behind an even number of shores. */
export function isDry([x, y]: Point) {
  const row = Math.floor(y / ROW);
  let found = rows.get(row);
  if (!found) {
    found = shores.flatMap((shore) => crossings(shore, (row + 0.5) * ROW)).sort((a, b) => a - b);
    rows.set(row, found);
  }
  const ahead = found.findIndex((shore) => shore > x);
  return ahead % 2 === 1;
}
