/*
 * Lays hand-drawn shapes and Natural Earth data on the plane and turns them into features once,
 * when the module loads. The roads are gathered first in `motorways`, because they are drawn here
 * and also read by the neighbourhood, which keeps houses off them. The sea is the whole square
 * with the coasts cut out as holes, so land is simply what stays uncovered.
 */
import { roads } from '../vehicles/roads';
import { areas, curved, feature, flat, lines } from './features';
import { hills, lakes, rivers } from './geography';
import natural from './naturalEarth.json';
import { cities, crossroads } from './places';
import { distance, isDry, KM, onPlane, rectangle, type Box } from './plane';
import { roadsTo } from './roadNet';
import { patchAt } from './town';

const WORLD: Box = [0, 0, 1, 1];
const world = rectangle(WORLD);
/**
 * In each part the first ring is the outer coast, a hole in the sea; the rings after it are water
 * inside the land.
 */
const coasts = natural.land.map((part) => part.map(flat));
/** Metres; rivers drawn by hand say theirs. */
const RIVER = 700;

/**
 * One point stands for a whole ring road, enough to tell within 25 km which city has one already.
 */
const rings = roads.filter(({ isRing }) => isRing).map(({ points }) => onPlane(points[0]));
/** Around each large city leads a road: where trucks drive, it is theirs. */
const ringRoads = cities
  .filter(({ at, isCapital }) => isCapital && !rings.some((ring) => distance(ring, at) < 25 * KM))
  .map(({ at, reach }) => patchAt(at, reach * 0.8))
  .filter((ring) => ring.every(isDry))
  .map((ring) => [...ring, ring[0]]);

export const motorways = [
  ...ringRoads,
  ...roadsTo(0, crossroads, WORLD, 4 * KM),
  ...roads.map(({ points }) => flat(points)),
];

/** What is there at every zoom. */
export const country = [
  feature('sea', { type: 'Polygon', coordinates: [[...world, world[0]], ...coasts.map(([coast]) => coast)] }),
  ...areas({ sea: coasts.flatMap(([, ...inland]) => inland), lake: natural.lakes.map(flat) }),
  ...hills.flatMap(({ name, foot }) => areas({ hill: [curved(foot, true)] }, { name })),
  ...lakes.flatMap(({ name, shore }) => areas({ lake: [curved(shore, true)] }, { name })),
  ...rivers.flatMap(({ name, width, points }) => lines({ river: [curved(points)] }, { name, width })),
  ...lines({ river: natural.rivers.map((points) => curved(points)) }, { width: RIVER }),
  ...lines({ road: motorways }),
  ...roads.flatMap(({ name, points }) => lines({ 'road-name': [flat(points)] }, { name })),
  ...cities.flatMap(({ at, name, isCapital }) =>
    name ? [feature(isCapital ? 'capital' : 'town', { type: 'Point', coordinates: at }, { name })] : [],
  ),
];
