import { createFollower } from './follower';

const here = { longitude: 104.1, latitude: 30.6 };
const there = { longitude: 104.2, latitude: 30.7 };
const map = { moveTo: jest.fn(), followPhone: jest.fn() };
const moves = () => map.moveTo.mock.calls.map(([{ longitude, zoom }, ms]) => [longitude, zoom, ms]);

let follower: ReturnType<typeof createFollower>;
beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  follower = createFollower();
  follower.attach(map);
});
afterEach(() => jest.useRealTimers());

const wait = (ms: number) => jest.advanceTimersByTime(ms);
const rest = (zoom = 17) => follower.onIdle({ zoom });
const pan = () => {
  follower.onTouch(true);
  follower.onMove(true);
};
const letGo = (zoom?: number) => {
  follower.onTouch(false);
  rest(zoom);
};

test('the first position brings the camera, also long after the map; later ones only after a quiet while', () => {
  rest();
  wait(60000);
  follower.truckAt(here);
  follower.onMove(false);
  wait(1000);
  rest();
  wait(2000);
  follower.truckAt(there);
  wait(1500);
  follower.truckAt(here);
  expect(moves()).toEqual([
    [104.1, 17, 1000],
    [104.1, 17, 100],
  ]);
});

test('the user keeps the camera under his finger, and his zoom afterwards', () => {
  follower.truckAt(here);
  wait(5000);
  pan();
  wait(10000);
  follower.truckAt(there);
  letGo(14.5);
  wait(2900);
  follower.truckAt(here);
  expect(moves()).toHaveLength(1);
  wait(200);
  follower.truckAt(there);
  expect(moves()[1]).toEqual([104.2, 14.5, 100]);
  follower.showTruck();
  expect(moves()[2]).toEqual([104.2, 17, 1000]);
});

test('whoever has moved the map before is not fetched by the first position', () => {
  pan();
  letGo();
  wait(10000);
  follower.truckAt(here);
  expect(moves()).toEqual([]);
});

test('at the phone the truck no longer moves the camera', () => {
  follower.truckAt(here);
  wait(5000);
  follower.showPhone(there);
  wait(5000);
  follower.truckAt(here);
  expect(moves().at(-1)).toEqual([104.2, 17, 1000]);
  expect(map.followPhone).toHaveBeenLastCalledWith(true);
});
