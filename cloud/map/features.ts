import { roads, smooth, type Point, type Road } from '../vehicles/roads';
import { cities, hills, lakes, rivers } from './geography';
import land from './land.json';

export interface Feature {
  type: 'Feature';
  properties: { kind: string; name?: string; width?: number };
  geometry: { type: string; coordinates: unknown };
}

const KM_PER_DEGREE = 111.32;
const BLOCK_KM = 0.35;
/** Every so many lanes there is a street. */
const STREET_EVERY = 4;
/** How far a city reaches beyond its ring road. */
const SUBURBS = 1.22;

const short = (points: Point[]) => points.map(([x, y]) => [Number(x.toFixed(5)), Number(y.toFixed(5))]);
const feature = (properties: Feature['properties'], type: string, coordinates: unknown): Feature => ({
  type: 'Feature',
  properties,
  geometry: { type, coordinates },
});
const line = (properties: Feature['properties'], points: Point[]) =>
  feature(properties, 'LineString', short(points));
const area = (properties: Feature['properties'], edge: Point[]) =>
  feature(properties, 'Polygon', [short(edge)]);

/** A plane in kilometres around a point, turned by an angle: cities aren't all built to the north. */
function planeAt([x0, y0]: Point, angle: number) {
  const [sin, cos] = [Math.sin(angle), Math.cos(angle)];
  const east = KM_PER_DEGREE * Math.cos((y0 * Math.PI) / 180);
  return {
    to([x, y]: Point): Point {
      const [u, v] = [(x - x0) * east, (y - y0) * KM_PER_DEGREE];
      return [u * cos + v * sin, v * cos - u * sin];
    },
    from([u, v]: Point): Point {
      return [x0 + (u * cos - v * sin) / east, y0 + (u * sin + v * cos) / KM_PER_DEGREE];
    },
  };
}

/** Where a line of equal height runs inside an edge. */
function crossings(edge: Point[], height: number) {
  const found: number[] = [];
  edge.forEach(([x, y], index) => {
    const [nextX, nextY] = edge[(index + 1) % edge.length];
    if (y < height !== nextY < height) found.push(x + ((height - y) / (nextY - y)) * (nextX - x));
  });
  return found.sort((a, b) => a - b);
}

const swap = ([x, y]: Point): Point => [y, x];

/** A city inside and around its ring road: its ground, a net of streets, and parks between them. */
function cityOf({ points }: Road, angle: number): Feature[] {
  const centre: Point = [0, 1].map(
    (axis) => points.reduce((sum, point) => sum + point[axis], 0) / points.length,
  ) as Point;
  const plane = planeAt(centre, angle);
  const edge = points.map((point) => plane.to(point).map((distance) => distance * SUBURBS) as Point);
  const reach = Math.max(...edge.flat().map(Math.abs));
  const features = [area({ kind: 'city' }, edge.map(plane.from))];

  for (const turn of [(point: Point) => point, swap]) {
    const turned = edge.map(turn);
    for (let lane = Math.ceil(-reach / BLOCK_KM); lane * BLOCK_KM < reach; lane++) {
      const height = lane * BLOCK_KM;
      const ends = crossings(turned, height);
      const kind = lane % STREET_EVERY ? 'lane' : 'street';
      for (let index = 0; index + 1 < ends.length; index += 2) {
        const pair: Point[] = [
          [ends[index], height],
          [ends[index + 1], height],
        ];
        features.push(line({ kind }, pair.map(turn).map(plane.from)));
      }
    }
  }

  const side = BLOCK_KM * STREET_EVERY;
  for (let column = Math.ceil(-reach / side); column * side < reach; column++) {
    for (let row = Math.ceil(-reach / side); row * side < reach; row++) {
      const [x, y] = [column * side, row * side];
      const [from = 0, to = 0] = crossings(edge, y + side / 2);
      // Some blocks, the same ones each time.
      if ((column * 7 + row * 13 + column * row * 3) % 11 || x < from || x + side > to) continue;
      const wide = BLOCK_KM * (1 + (Math.abs(column + row) % 3));
      const corners: Point[] = [
        [x, y],
        [x + wide, y],
        [x + wide, y + 2 * BLOCK_KM],
        [x, y + 2 * BLOCK_KM],
        [x, y],
      ];
      features.push(area({ kind: 'park' }, corners.map(plane.from)));
    }
  }
  return features;
}

/** What lies along a road in the open: lanes that cross it, and some beside it. */
function countryAlong({ points }: Road): Feature[] {
  const beside = [-0.9, -0.45, 0.45, 0.9].map((offset) =>
    line(
      { kind: 'lane' },
      points.map((_, index) => aside(points, index, offset)),
    ),
  );
  const across = points.flatMap((_, index) =>
    index % 2 ? [] : [line({ kind: 'lane' }, [aside(points, index, -1.5), aside(points, index, 1.5)])],
  );
  return [...beside, ...across];
}

/** A place so many kilometres to the right of a road's point. */
function aside(points: Point[], index: number, offset: number): Point {
  const at = points[index];
  const [before, after] = [points[Math.max(index - 1, 0)], points[Math.min(index + 1, points.length - 1)]];
  const plane = planeAt(at, 0);
  const [east, north] = plane.to([at[0] + after[0] - before[0], at[1] + after[1] - before[1]]);
  const length = Math.hypot(east, north) || 1;
  return plane.from([(north / length) * offset, (-east / length) * offset]);
}

const world: Point[] = [
  [-180, -85],
  [180, -85],
  [180, 85],
  [-180, 85],
  [-180, -85],
];
const rings = roads.filter(({ isRing }) => isRing);

/** Everything that the map's ground shows, in the coordinates of Chinese maps as all positions are. */
export const features: Feature[] = [
  // Both come with the same tile: before it, the map looks like land and not like an ocean.
  area({ kind: 'sea' }, world),
  feature({ kind: 'land' }, 'MultiPolygon', land),
  ...hills.map(({ name, foot }) => area({ kind: 'hill', name }, smooth(foot, true))),
  ...rings.flatMap((ring, index) => cityOf(ring, index * 0.3)),
  ...roads.filter(({ isRing }) => !isRing).flatMap(countryAlong),
  ...lakes.map(({ name, shore }) => area({ kind: 'lake', name }, smooth(shore, true))),
  ...rivers.map(({ name, width, points }) => line({ kind: 'river', name, width }, smooth(points))),
  ...roads.map(({ name, points }) => line({ kind: 'road', name }, points)),
  ...cities.map(([name, longitude, latitude]) =>
    feature({ kind: 'town', name }, 'Point', [longitude, latitude]),
  ),
];
