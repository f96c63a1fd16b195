import type { TrajectoryPoint } from './convert';
import { drawnTrack } from './drawnTrack';

const line = (...points: [north: number, speed: number][]) =>
  points.map(([north, speed]) => ({
    latitude: 30 + north / 111194.9,
    longitude: 104,
    speed,
  })) as TrajectoryPoint[];

test('a piece for each speed band, joined to the one before, and none across a gap', () => {
  const points = line(
    [0, 20],
    [100, 20],
    [200, 20.1],
    [300, 89],
    [2200, 89.1],
    [4300, 90],
    [4400, 90],
    [9000, 5],
  );
  expect(
    drawnTrack(points).map(({ band, points: own }) => [
      band,
      own.map((point) => points.indexOf(point as TrajectoryPoint)),
    ]),
  ).toEqual([
    [0, [0, 1]],
    [1, [1, 2]],
    [3, [2, 3]],
    [4, [3, 4]],
    [4, [5, 6]],
  ]);
});

test.each([
  [8000, 8000],
  [8001, 8000],
  [15001, 12000],
  [30001, 15000],
])('%i points are drawn as %i', (count, drawn) => {
  const points = line(...Array.from({ length: count }, (_, index): [number, number] => [index, 50]));
  expect(drawnTrack(points)[0].points).toHaveLength(drawn);
});
