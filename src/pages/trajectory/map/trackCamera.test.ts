/*
 * Checks when the camera moves the map and how long each move takes. A fake map notes the moves as
 * metres north of latitude 30, and faked timers set the pauses between them.
 */
import type { TrajectoryPoint } from '../track/convert';
import { createTrackCamera, type Playing } from './trackCamera';

jest.useFakeTimers();

function open(playing: Partial<Playing> = {}) {
  const moves: [north: number, ms: number][] = [];
  const camera = createTrackCamera();
  const map = {
    // Turns the latitude back into the metres that the helper below was given.
    moveTo: ({ latitude }: { latitude: number }, ms = 0) =>
      void moves.push([Math.round((latitude - 30) * 111194.9), ms]),
    fit() {},
    followPhone() {},
  };
  const at = (north: number, more: Partial<Playing> = {}) =>
    camera.update(map, {
      point: { latitude: 30 + north / 111194.9, longitude: 104 } as TrajectoryPoint,
      isPlaying: true,
      isDragging: false,
      rate: 1,
      count: 500,
      ...playing,
      ...more,
    });
  return { camera, at, made: () => moves.splice(0) };
}

test.each([
  [500, 1, 50, 800],
  [4000, 2, 120, 1300],
  [12000, 5, 200, 2250],
])('with %i points at rate %i the map follows after %i m and %i ms', (count, rate, metres, ms) => {
  // For 4000 points at rate 2 the limits are 80 × 1.5 = 120 m and 1000 × 1.3 = 1300 ms. Time and
  // distance are each tried alone first, and neither is enough.
  const { at, made } = open({ count, rate });
  at(0);
  expect(made()).toEqual([[0, 100]]);
  jest.advanceTimersByTime(ms - 1);
  at(metres + 1);
  jest.advanceTimersByTime(1);
  at(metres - 1);
  expect(made()).toEqual([]);
  at(metres + 1);
  expect(made()).toEqual([[metres + 1, ms]]);
});

test('the map leaves the finger alone and goes along with the slider', () => {
  const { camera, at, made } = open();
  at(0, { isPlaying: false });
  expect(made()).toEqual([]);
  at(0);
  camera.touched(true);
  jest.advanceTimersByTime(5000);
  at(1000);
  expect(made()).toEqual([[0, 100]]);
  camera.touched(false);
  // The last move was 5000 ms ago, too long for a rhythm, so rate 1 gives its 600 ms.
  at(1100);
  at(5000, { isDragging: true });
  at(5010, { isDragging: true, isPlaying: false });
  expect(made()).toEqual([
    [1100, 600],
    [5000, 100],
    [5010, 100],
  ]);
});
