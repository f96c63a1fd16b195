/*
 * Runs the hook under fake timers, with focus, the vehicle service and the key refresh mocked; the
 * mocks and the recharge stub write into one shared list, so a test can compare the order of calls
 * across them. Shown toasts are gathered in a second list. A test changes tab by setting
 * mockIsFocused and rerendering, and lets the cloud speak by emitting on cloudAnswered. Store,
 * storage and toasts are the app's own modules, so they are put back before each test.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { RemoteControlResult } from '@/api/vehicleSocket';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { removeToast, toastChanged, toastShown } from '@/core/toast';
import { cloudAnswered } from '@/services/socket';
import { vehicleModel } from '@/store/models/vehicleModel';
import { useCurrentVehicle } from './useCurrentVehicle';

/**
 * Jest lifts the mock factories above the imports and lets them refer only to outer variables
 * whose names begin with "mock". The factories read these inside functions, so the values are set
 * by the time they are needed.
 */
const mockCalls: string[] = [];
let mockIsFocused = true;
jest.mock('@react-navigation/native', () => ({ useIsFocused: () => mockIsFocused }));
jest.mock('@/digitalKey', () => ({ refreshVehicleKey: async () => void mockCalls.push('key') }));
jest.mock('@/services/currentVehicle', () => ({
  reqCurrentVehicle: async () => void mockCalls.push('load'),
  startGetCurrentVehicle: () => void mockCalls.push('poll'),
  cancelGetCurrentVehicle: () => void mockCalls.push('poll ends'),
}));

const { SAVE_TIME } = DataStorageKeys.VEHICLE;
const { VEHICLE_CONNECT_MODE } = DataStorageKeys.BLE;
const WARNING = '车辆连接失败，请稍后再试';

const recharge = {
  check: async (vin: string) => void mockCalls.push(`12 V ${vin}`),
  cancel: () => void mockCalls.push('12 V ends'),
};
const toasts: string[] = [];
toastShown.on((text) => text && toasts.push(text));
/**
 * The async form also lets promises settle between timers; the hook awaits the load before it
 * starts its own timer.
 */
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
const open = () => renderHook(() => useCurrentVehicle(recharge));
const hear = (result: object) => act(async () => cloudAnswered.emit(result as RemoteControlResult));
const isLoaded = () => vehicleModel.getState().vehicleStatusLoaded;

beforeEach(async () => {
  jest.useFakeTimers();
  mockIsFocused = true;
  removeToast();
  // Emptied in place, because the mocks and the toast listener keep pushing into these same
  // arrays.
  mockCalls.length = toasts.length = 0;
  await DataStorage.clear();
  vehicleModel.changeState({ currentCar: { vin: 'V1' }, mock: false, vehicleStatusLoaded: false });
});

test('each time the tab opens, vehicle, key and 12 V battery are looked at again; the poll goes on', async () => {
  const page = open();
  await pass(10);
  expect(mockCalls).toEqual(['poll', 'load', 'key', '12 V V1']);
  mockCalls.length = 0;
  mockIsFocused = false;
  page.rerender({});
  expect(mockCalls).toEqual(['12 V ends']);
  mockIsFocused = true;
  page.rerender({});
  await pass(10);
  // The first entry is still "12 V ends" from leaving the tab, so the comparison starts after it.
  expect(mockCalls.slice(1)).toEqual(['poll', 'load', 'key', '12 V V1']);

  // The next Home's page is there before this one has gone.
  const next = open();
  // The poll is shared between the pages: the first to go leaves it running, and it ends with the
  // last.
  page.unmount();
  expect(mockCalls).not.toContain('poll ends');
  next.unmount();
  expect(mockCalls).toContain('poll ends');
});

test('under the screen that a launch has opened the vehicle loads all the same, without a word', async () => {
  mockIsFocused = false;
  open();
  await pass(10);
  expect(mockCalls).toEqual(['poll', 'load', 'key']);
});

test('a toast goes with the page when it is left; one that is removed may have said why', async () => {
  const cleared = jest.fn();
  const stop = toastChanged.on((toast) => !toast && cleared());
  const page = open();
  await pass(10);
  // Unmounting doesn't pass through a render without focus, so the toast stays; the rerender below
  // does, and clears it.
  page.unmount();
  expect(cleared).not.toHaveBeenCalled();
  const next = open();
  mockIsFocused = false;
  next.rerender({});
  expect(cleared).toHaveBeenCalledTimes(1);
  stop();
});

test.each([
  { name: 'says so after two minutes without an answer', mode: '4g', warns: true },
  { name: 'not when Bluetooth is what was chosen', mode: 'ble', warns: false },
  { name: 'not when the vehicle has answered', mode: '4g', answers: true, warns: false },
  { name: 'not on another tab', mode: '4g', leaves: true, warns: false },
])('a vehicle that stays silent: $name', async ({ mode, answers, leaves, warns }) => {
  await DataStorage.save(VEHICLE_CONNECT_MODE, mode);
  const page = open();
  await pass(10);
  if (answers) await hear({ code: 200, method: 'query', data: { method: 'query', params: [] } });
  if (leaves) {
    mockIsFocused = false;
    page.rerender({});
  }
  // The hook waits 120000 ms from the end of the load, which the earlier 10 ms let through; the
  // extra 10 go past the limit.
  await pass(120010);
  expect(toasts).toEqual(warns ? [WARNING] : []);
});

test('a status answer counts as the link, and its refusal ends it', async () => {
  open();
  // The current car is V1, so an answer for V2 changes nothing, while one without a vin counts for
  // the current car.
  await hear({ code: 200, data: { method: 'query', vin: 'V2' } });
  expect(isLoaded()).toBe(false);
  await hear({ code: 200, data: { method: 'query' } });
  expect(isLoaded()).toBe(true);
  await hear({ code: 10606, msg: '车辆离线' });
  expect(isLoaded()).toBe(false);
  expect(toasts).toEqual([]);
});

test.each([
  { code: 10601, focused: true, errMsg: '控车码错误', asksAgain: true },
  { code: 10605, focused: true, errMsg: '控车码错误', asksAgain: false },
  // The same words so soon would be a copy.
  { code: 10601, focused: false, errMsg: '控车码已失效', asksAgain: true },
])('refusal $code, tab open: $focused', async ({ code, focused, errMsg, asksAgain }) => {
  mockIsFocused = focused;
  await DataStorage.save(SAVE_TIME, '1');
  open();
  await hear({ code, msg: '', errMsg });
  await pass(10);
  expect(toasts).toEqual([errMsg]);
  // Null means that the saved time has been removed: 10601 removes it, 10605 leaves the '1' in
  // place.
  expect((await DataStorage.get(SAVE_TIME)) === null).toBe(asksAgain);
});
