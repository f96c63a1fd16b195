import { saveTokenSession } from '@/core/session';
import { DataStorage } from '@/core/storage';
import { appShell } from '@/platform/appShell';
import type { PhoneLocation } from '@/platform/location/types';
import { locationModel } from '@/store/models/locationModel';
import { shareGeoLocation } from './geolocation';
import { getLocation, saveLocationSession } from './locationCache';

const mockReport = jest.fn(async (_body: { city: string }) => undefined);
jest.mock('@/api/user', () => ({
  ...jest.requireActual('@/api/user'),
  postUserVersion: (body: { city: string }) => mockReport(body),
}));

const mockService = {
  running: false,
  listeners: new Set<(location: PhoneLocation) => void>(),
};
jest.mock('@/platform/location', () => ({
  geolocation: {
    configure() {},
    start: () => void (mockService.running = true),
    stop: () => void (mockService.running = false),
    onLocation(listener: (location: PhoneLocation) => void) {
      mockService.listeners.add(listener);
      return () => mockService.listeners.delete(listener);
    },
  },
}));

jest.mock('@/platform/appShell', () => ({ appShell: { onAppState: jest.fn() } }));
const [[turnTo]] = jest.mocked(appShell.onAppState).mock.calls;

const MINUTE = 60000;
const settle = () => jest.advanceTimersByTimeAsync(0);
async function locate(location: PhoneLocation) {
  mockService.listeners.forEach((listener) => listener(location));
  await settle();
}
const chengdu = { latitude: 30.6, longitude: 104, province: '四川省', city: '成都市' };

const { initGeoLocation, unInitGeoLocation } = shareGeoLocation();

let day = 0;
beforeEach(async () => {
  jest.useFakeTimers();
  // Each test has a day of its own, long after the last one saved a position.
  jest.setSystemTime(Date.now() + ++day * 24 * 60 * MINUTE);
  await DataStorage.clear();
  await saveTokenSession('token');
  mockReport.mockClear();
  unInitGeoLocation();
  locationModel.restore({});
});
afterEach(() => jest.useRealTimers());

test.each([
  { age: 59 * MINUTE, keepListening: false, starts: false },
  { age: 61 * MINUTE, keepListening: false, starts: true },
  { age: 59 * MINUTE, keepListening: true, starts: true },
])('a stored position serves for an hour: %o', async ({ age, keepListening, starts }) => {
  await saveLocationSession(JSON.stringify({ city: `${age}市` }));
  jest.setSystemTime(Date.now() + age);
  await initGeoLocation(keepListening);
  expect(locationModel.getState().city === `${age}市`).toBe(age < 60 * MINUTE);
  expect(mockService.running).toBe(starts);
});

test('asked once, it ends with the first position that has a city', async () => {
  await initGeoLocation();
  await locate({ latitude: 30.5, longitude: 104 });
  expect(mockService.running).toBe(true);
  await locate(chengdu);
  expect(mockService).toMatchObject({ running: false, listeners: new Set() });
  expect(JSON.parse((await getLocation())!)).toEqual(chengdu);
  expect(mockReport).toHaveBeenCalledWith(expect.objectContaining({ city: '四川省成都市' }));
});

test('asked once for a visitor, it ends the same way and keeps nothing of him', async () => {
  await DataStorage.clear();
  await initGeoLocation();
  await locate({ errorCode: 12 });
  expect(mockService.running).toBe(true);
  await locate(chengdu);
  expect(mockService).toMatchObject({ running: false, listeners: new Set() });
  expect(await getLocation()).toBeNull();
  expect(mockReport).not.toHaveBeenCalled();
});

test('while it keeps listening, a position is saved and reported at most every 30 s', async () => {
  await initGeoLocation(true);
  await locate(chengdu);
  await jest.advanceTimersByTimeAsync(20000);
  await locate({ ...chengdu, latitude: 30.7 });
  expect(locationModel.getState().latitude).toBe(30.7);
  expect(mockReport).toHaveBeenCalledTimes(1);
  await jest.advanceTimersByTimeAsync(11000);
  await locate({ ...chengdu, city: '绵阳市' });
  expect(mockReport).toHaveBeenCalledTimes(2);
  expect(mockService.running).toBe(true);
});

test('a failure and a visitor’s position reach the model only', async () => {
  await initGeoLocation(true);
  await locate({ errorCode: 12 });
  await DataStorage.clear();
  await locate({ ...chengdu, errorCode: 0 });
  expect(locationModel.getState()).toMatchObject({ ...chengdu, errorCode: 0 });
  expect(await getLocation()).toBeNull();
  expect(mockReport).not.toHaveBeenCalled();
});

test('an end that comes while the start still reads its storage wins', async () => {
  const starting = initGeoLocation(true);
  unInitGeoLocation();
  await starting;
  expect(mockService).toMatchObject({ running: false, listeners: new Set() });
});

test('a stored position never replaces one that the phone has found since', async () => {
  await initGeoLocation(true);
  await saveLocationSession(JSON.stringify({ ...chengdu, city: '上海市' }));
  await locate(chengdu);
  await shareGeoLocation().initGeoLocation();
  expect(locationModel.getState()).toMatchObject(chengdu);
});

test('each user ends only what he has begun himself', async () => {
  const other = shareGeoLocation();
  await initGeoLocation(true);
  await other.initGeoLocation();
  await locate(chengdu);
  other.unInitGeoLocation();
  expect(mockService.running).toBe(true);
  await other.initGeoLocation(true);
  unInitGeoLocation();
  unInitGeoLocation();
  expect(mockService.running).toBe(true);
  other.unInitGeoLocation();
  expect(mockService).toMatchObject({ running: false, listeners: new Set() });
});

test('under another screen and behind other apps nobody needs to know where the phone is', async () => {
  const { initGeoLocation, unInitGeoLocation, rest } = shareGeoLocation();
  await initGeoLocation(true);
  await locate(chengdu);
  rest(true);
  expect(mockService).toMatchObject({ running: false, listeners: new Set() });
  rest(false);
  expect(mockService.running).toBe(true);
  turnTo('background');
  expect(mockService.running).toBe(false);
  rest(true);
  turnTo('active');
  expect(mockService.running).toBe(false);
  rest(false);
  expect(mockService.running).toBe(true);
  unInitGeoLocation();
  expect(mockService.running).toBe(false);
});
