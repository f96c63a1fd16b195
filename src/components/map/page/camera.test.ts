/*
 * Checks how the camera turns the app's moves into calls on the library's map, using a stub that
 * records `easeTo` and `fitBounds` and lets a test fire the map's events by hand. Sizes matter
 * throughout: the camera reads them from the container at each move, so `resize` changes them
 * before it fires the event.
 */
import { createCamera, paddingFor } from './camera';
import type { FromPage } from './messages';

/** As much of the library's map as the camera uses. */
function open() {
  const container = { clientWidth: 375, clientHeight: 800 };
  const listeners: Record<string, (event: object) => void> = {};
  const calls: [string, object][] = [];
  const told: FromPage[] = [];
  const map = {
    getContainer: () => container,
    on: (name: string, listener: (event: object) => void) => void (listeners[name] = listener),
    easeTo: (options: object) => void calls.push(['ease', options]),
    fitBounds: (box: unknown, options: object) => void calls.push(['fit', { box, ...options }]),
  };
  const camera = createCamera(map as unknown as Parameters<typeof createCamera>[0], 1, (message) =>
    told.push(message),
  );
  const resize = (clientWidth: number, clientHeight: number) => {
    Object.assign(container, { clientWidth, clientHeight });
    listeners.resize({});
  };
  // An original event is what marks a movement as the user's.
  return { camera, calls, told, resize, drag: () => listeners.movestart({ originalEvent: {} }) };
}

const here = { longitude: 104.1, latitude: 30.6, zoom: 17, ms: 1000 };
const there = { ...here, longitude: 108.9 };

test('of the moves that a covered map is asked for the last is made when it is seen again', () => {
  const { camera, calls, resize } = open();
  resize(0, 0);
  camera.move(here);
  camera.move(there);
  expect(calls).toEqual([]);
  // Without a size the moves were only remembered, each replacing the one before. The resize makes
  // the last, with zoom 17 counted as the library's 16.
  resize(375, 800);
  expect(calls).toMatchObject([['ease', { center: [108.9, 30.6], zoom: 16, bearing: 0, pitch: 0 }]]);
});

test('a move that a new size interrupts is brought to its end, unless the user has moved on', () => {
  const { camera, calls, told, resize, drag } = open();
  camera.move(here);
  resize(375, 500);
  expect(calls.at(-1)).toMatchObject(['ease', { center: [104.1, 30.6], duration: 0 }]);
  drag();
  expect(told).toEqual([{ kind: 'moving', byUser: true }]);
  resize(375, 800);
  // The two calls are the first move and its repetition at 500 high; the drag cleared the move, so
  // the last resize repeats nothing.
  expect(calls).toHaveLength(2);
});

test('a fit is made again for new margins', () => {
  const { camera, calls } = open();
  camera.move({ box: [104, 30, 105, 31], ms: 0 });
  camera.setMargins({ bottom: 300 });
  expect(calls).toMatchObject([
    ['fit', { padding: { bottom: 62 } }],
    ['fit', { box: [104, 30, 105, 31], padding: { top: 62, bottom: 362 } }],
  ]);
});

// The margins leave 364 - 68 - 249 = 47, of which each edge may take a quarter, 11.75. Edge 10
// therefore stays whole, while 62 shrinks to 11.75.
test.each([10, 62])('a fit stays between the margins, however little that leaves (edge %s)', (edge) => {
  const { top, bottom } = paddingFor({ width: 320, height: 364 }, { top: 68, bottom: 249 }, edge);
  expect(top).toBeGreaterThan(68);
  expect(bottom).toBeGreaterThan(249);
  expect(top + bottom).toBeLessThan(364);
  expect(top - bottom).toBeCloseTo(68 - 249);
});

// In the first case an eighth of the height, 100, is kept free. The margins shrink to 700 / 1000
// of their size, 350 each, and with edges of 25 the sum is 750 of 800.
test.each([
  [
    { width: 375, height: 800 },
    { top: 500, bottom: 500 },
  ],
  [{ width: 60, height: 40 }, { top: 100 }],
  [{ width: 375, height: 90 }, {}],
])('margins that leave no room in %o give way', (size, margins) => {
  const { left, right, top, bottom } = paddingFor(size, margins, 48);
  expect(left + right).toBeLessThan(size.width);
  expect(top + bottom).toBeLessThan(size.height);
});
