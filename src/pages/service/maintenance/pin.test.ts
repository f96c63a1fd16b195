/*
 * Takes createPin through the map's onMove and onIdle and reads the outcome from settled, with
 * address lookups that answer at once, late or not at all. The table at the end checks
 * distanceText around its borders.
 */
import { later } from '@/testing/fakeCloud';
import { createPin, distanceText } from './pin';

const here = { longitude: 104, latitude: 30 };
/**
 * At latitude 30, 0.01° of longitude is close to a kilometre, far over the 1 m below which the pin
 * counts as unmoved.
 */
const there = { longitude: 104.01, latitude: 30 };
const beyond = { longitude: 104.02, latitude: 30 };

test('the address that came along holds until the pin moves', async () => {
  const ask = jest.fn(async () => ['绕城高速']);
  const pin = createPin({ ...here, address: ['服务区东侧'] }, ask);
  await pin.onIdle(here);
  expect(await pin.settled()).toEqual({ ...here, address: ['服务区东侧'] });
  expect(ask).not.toHaveBeenCalled();
  pin.onMove();
  await pin.onIdle(there);
  expect(await pin.settled()).toEqual({ ...there, address: ['绕城高速'] });
});

test('the chosen point waits for the map to rest and for its own address; a late one of another counts for nothing', async () => {
  const answers = [later<string[]>(), later<string[]>()];
  let asked = 0;
  const pin = createPin(here, () => answers[asked++].promise);
  void pin.onIdle(there);
  pin.onMove();
  const chosen = pin.settled();
  // Takes the place of `there` as the point being asked for, so answers[0] no longer matches and
  // is dropped.
  void pin.onIdle(beyond);
  answers[0].answer(['别处']);
  answers[1].answer(['成温邛高速']);
  expect(await chosen).toEqual({ ...beyond, address: ['成温邛高速'] });
});

test('a point whose address never comes is handed over without one; asked again, it may come', async () => {
  let ask = () => Promise.reject<string[]>(new Error('offline'));
  // The wrapper reads `ask` at each call, so the later assignment takes effect.
  const pin = createPin(here, () => ask());
  expect(await pin.settled()).toEqual({ ...here, address: [] });
  await pin.onIdle(there);
  expect(await pin.settled()).toEqual({ ...there, address: [] });
  ask = async () => ['成温邛高速'];
  // Asks although the pin stands still, because the spot has no address and no question is open.
  pin.askAgain();
  expect(await pin.settled()).toEqual({ ...there, address: ['成温邛高速'] });
});

// 1000 itself stays in metres: only more than that turns into kilometres.
test.each([
  [0, '--m'],
  [12.34, '12.3m'],
  [1000, '1000m'],
  [1250, '1.25km'],
])('%s metres are %s', (metres, text) => expect(distanceText(metres)).toBe(text));
