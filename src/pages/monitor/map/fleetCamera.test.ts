import type { OnlineVehicleInfo } from '@/api/fleet';
import { createFleetCamera } from './fleetCamera';

// The camera uses both setTimeout and Date.now; the fake clock advances the two together, so the
// three seconds can be tested exactly.
jest.useFakeTimers();

const truck = (vin: string, longitude: number | undefined, latitude = 30) =>
  ({ vin, longitude, latitude }) as OnlineVehicleInfo;
const [a, b, c] = [truck('a', 104), truck('b', 105), truck('c', 106)];

/**
 * A move with a zoom reads 'to 104 at 16', a steady one without it 'to 104.2'. Switching
 * followPhone off leaves no entry.
 */
function open() {
  const moves: string[] = [];
  const camera = createFleetCamera(() => ({
    fit: (points) => void moves.push(`fit ${(points as OnlineVehicleInfo[]).map(({ vin }) => vin)}`),
    moveTo: ({ longitude, zoom }) => void moves.push(`to ${longitude}${zoom ? ` at ${zoom}` : ''}`),
    followPhone: (on) => void (on && moves.push('phone')),
  }));
  // One object for all calls of show, since another one would count as a new filter. The choice
  // defaults to the vin, so a newer record of the same truck continues the following.
  const filter = {};
  const show = (
    vehicles: OnlineVehicleInfo[],
    selected?: OnlineVehicleInfo,
    by: object = filter,
    choice: unknown = selected?.vin,
  ) => camera.show({ vehicles, selected, choice, filter: by });
  /** The moves since the last look. */
  const made = () => moves.splice(0);
  return { camera, show, made };
}

test('the fleet is framed once it has positions, and again only for other vehicles', () => {
  const { camera, show, made } = open();
  show([]);
  // He drags an empty map, and asks for vehicles that nobody knows yet.
  camera.moved(true);
  // Neither this nor the drag claims the camera, because nothing has been framed yet; otherwise
  // the first real positions would not be framed below.
  camera.frame([]);
  show([truck('a', undefined), truck('b', 999)]);
  expect(made()).toEqual([]);
  show([a, b]);
  show([truck('a', 104.1), b]);
  expect(made()).toEqual(['fit a,b']);
  show([a, b, c]);
  expect(made()).toEqual(['fit a,b,c']);
});

test.each([
  ['a finger', (open: ReturnType<typeof createFleetCamera>) => open.moved(true)],
  ['a button', (open: ReturnType<typeof createFleetCamera>) => open.frame([a])],
])('after %s no vehicle moves the map, but a filter does', (_, take) => {
  const { camera, show, made } = open();
  show([a, b]);
  take(camera);
  // Drops the moves so far, among them the 'fit a' that the button itself causes.
  made();
  show([a, b, c]);
  show([a]);
  expect(made()).toEqual([]);
  show([b, c], undefined, {});
  expect(made()).toEqual(['fit b,c']);
});

test('the map goes to the selected vehicle and stays with it, at the zoom that the user likes', () => {
  const { show, made } = open();
  show([a, b]);
  made();
  show([a, b], a);
  show([a, b], truck('a', 104));
  show([b], truck('a', 104.2));
  show([b], truck('a', 0));
  // Four calls, two moves: the second has the same position, and the last has none, as longitude 0
  // is no place.
  expect(made()).toEqual(['to 104 at 16', 'to 104.2']);
  // Selected once more, it is looked for.
  show([b], truck('a', 104.2), undefined, 'again');
  expect(made()).toEqual(['to 104.2 at 16']);
});

test('it waits until three seconds after the last touch', () => {
  const { camera, show, made } = open();
  show([a], a);
  made();
  camera.touched(true);
  jest.advanceTimersByTime(10000);
  show([a], truck('a', 104.1));
  camera.touched(false);
  jest.advanceTimersByTime(2000);
  // Replaces the waiting timer by one for the remaining 1000 ms. When it fires it reads the latest
  // record, so the map goes straight to 104.2 and skips 104.1.
  show([a], truck('a', 104.2));
  expect(made()).toEqual([]);
  jest.advanceTimersByTime(1000);
  expect(made()).toEqual(['to 104.2']);
  // A new choice goes to its vehicle at once; the rest after a touch holds back just the
  // following.
  show([b], b);
  expect(made()).toEqual(['to 105 at 16']);
});

test.each([
  [3, 5, 16],
  [4, 5, 12],
  [10, 5, 10],
  [31, 5, 8],
  [31, 9.4, 11.4],
  [3, 17, 19],
])('a group of %i at zoom %f opens at %f', (count, zoom, expected) => {
  const { camera, made } = open();
  // openGroup measures against the zoom last reported. At 9.4 the 8 for 31 vehicles would lead
  // away, so it takes 9.4 + 2 = 11.4; at 17 the same step ends at the limit of 19.
  camera.rested({ zoom });
  camera.openGroup({ longitude: 104, latitude: 30, count });
  expect(made()).toEqual([`to 104 at ${expected}`]);
});

test('where the phone is may not be known yet', () => {
  const { camera, made } = open();
  expect(camera.goToPhone({})).toBe(false);
  expect(camera.goToPhone({ longitude: 104, latitude: 30 })).toBe(true);
  expect(made()).toEqual(['phone', 'to 104 at 13', 'phone']);
});
