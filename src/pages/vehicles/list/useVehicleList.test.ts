import { act, renderHook } from '@testing-library/react-native';
import { DataStorage } from '@/core/storage';
import { showToast } from '@/core/toast';
import { vehicleListSizeChange } from '@/core/vehicleEvents';
import { fleetModel } from '@/store/models/fleetModel';
import { fakeCloud, later, settle } from '@/testing/fakeCloud';
import { useVehicleList } from './useVehicleList';

let mockIsFocused = true;
jest.mock('@react-navigation/native', () => ({ useIsFocused: () => mockIsFocused }));
jest.mock('@/core/toast', () => ({ showToast: jest.fn() }));

const LIST = 'GET /app/app-vehicle-manager/v1.0/fleet-info/vehicle';
const ok = (data: unknown) => ({ code: 200, msg: '', data });
let answer: object | number | 'offline' | Promise<object>;
const onEmpty = jest.fn();

async function open() {
  const cloud = fakeCloud({ [LIST]: () => answer });
  const { result, rerender, unmount } = renderHook(() => useVehicleList(onEmpty));
  await act(settle);
  const vins = () => result.current.list?.map(({ vin }) => vin);
  const loads = () => cloud.routes().filter((route) => route === LIST).length;
  const focus = async (isFocused: boolean) => {
    mockIsFocused = isFocused;
    await act(async () => rerender(undefined));
  };
  return { result, unmount, vins, loads, focus };
}

beforeEach(async () => {
  jest.clearAllMocks();
  await DataStorage.clear();
  fleetModel.resetUser();
});
afterEach(() => jest.restoreAllMocks());

test('under review comes first, and a failed reload leaves the list and its drivers usable', async () => {
  answer = ok([
    { vin: 'A', isAudit: 1 },
    { vin: 'B', isAudit: 0 },
    { vin: 'C', isAudit: 1 },
  ]);
  const { result, vins, unmount } = await open();
  expect(vins()).toEqual(['B', 'A', 'C']);

  answer = { code: 500, msg: '系统繁忙', data: null };
  await act(() => result.current.load('pull'));
  expect(showToast).toHaveBeenCalledWith('系统繁忙');
  expect(vins()).toEqual(['B', 'A', 'C']);
  unmount();
});

test('drivers just bound show, also when the list can’t be loaded again', async () => {
  answer = ok([{ vin: 'A', isAudit: 1, userList: [{ userId: 1 }] }]);
  const { result, unmount } = await open();
  answer = 500;
  await act(async () => {
    result.current.showDrivers('A', [{ userId: 1 }, { userId: 2 }]);
    await result.current.load('silent');
  });
  expect(result.current.list?.[0].userList).toEqual([{ userId: 1 }, { userId: 2 }]);
  expect(showToast).not.toHaveBeenCalled();
  unmount();
});

test('without the cloud the stored list serves; with nothing stored there is none', async () => {
  answer = 'offline';
  const first = await open();
  expect(first.result.current).toMatchObject({ list: undefined, hasFailed: true, running: undefined });
  first.unmount();

  await DataStorage.save('vehicleList', JSON.stringify([{ vin: 'A' }]));
  const second = await open();
  expect(second.vins()).toEqual(['A']);
  second.unmount();
});

test('the stored list shows while the cloud is still thinking', async () => {
  await DataStorage.save('vehicleList', JSON.stringify([{ vin: 'A' }]));
  const slow = later<object>();
  answer = slow.promise;
  const { vins, result, unmount } = await open();
  expect(vins()).toEqual(['A']);
  expect(result.current.running).toBe('page');

  slow.answer(ok([{ vin: 'B' }]));
  await act(settle);
  expect(vins()).toEqual(['B']);
  unmount();
});

test('a change elsewhere loads again: at once, or when the user is back', async () => {
  answer = ok([]);
  const { loads, focus, unmount } = await open();
  expect(onEmpty).toHaveBeenCalledTimes(1);
  await focus(false);
  await focus(true);
  expect(loads()).toBe(1);
  // An unbinding is answered after its screen was left.
  await act(async () => vehicleListSizeChange.emit());
  expect(loads()).toBe(2);
  await focus(false);
  await act(async () => vehicleListSizeChange.emit());
  expect(loads()).toBe(2);
  await focus(true);
  expect(loads()).toBe(3);
  unmount();
});
