import { act, renderHook } from '@testing-library/react-native';
import { createElement, type ReactNode } from 'react';
import { InFront } from '@/core/inFront';
import { DataStorage } from '@/core/storage';
import { showToast } from '@/core/toast';
import { changeMissed } from '@/core/useAction';
import { vehicleListSizeChange } from '@/core/vehicleEvents';
import { appShell } from '@/platform/appShell';
import { newsArrived } from '@/services/newsTask';
import { fleetModel } from '@/store/models/fleetModel';
import { fakeCloud, later, settle } from '@/testing/fakeCloud';
import { useVehicleList } from './useVehicleList';

let isInFront = true;
jest.mock('@/core/toast', () => ({ showToast: jest.fn() }));
jest.mock('@/platform/appShell', () => ({ appShell: { onAppState: jest.fn() } }));
const turnPhoneTo = (state: 'active' | 'background') =>
  jest.mocked(appShell.onAppState).mock.calls.forEach(([hear]) => hear(state));

const LIST = 'GET /app/app-vehicle-manager/v1.0/fleet-info/vehicle';
const ok = (data: unknown) => ({ code: 200, msg: '', data });
let answer: object | number | 'offline' | Promise<object>;
const onEmpty = jest.fn();

async function open(wait: () => Promise<unknown> = settle) {
  const cloud = fakeCloud({ [LIST]: () => answer });
  const wrapper = ({ children }: { children: ReactNode }) =>
    createElement(InFront.Provider, { value: isInFront }, children);
  const { result, rerender, unmount } = renderHook(() => useVehicleList(onEmpty), { wrapper });
  await act(async () => void (await wait()));
  const vins = () => result.current.list?.map(({ vin }) => vin);
  const loads = () => cloud.routes().filter((route) => route === LIST).length;
  const turnTo = async (isBack: boolean) => {
    isInFront = isBack;
    await act(async () => rerender(undefined));
  };
  return { result, unmount, vins, loads, turnTo };
}

beforeEach(async () => {
  jest.mocked(showToast).mockClear();
  onEmpty.mockClear();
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

test('what happens elsewhere loads the list again: at once, or when the user is back', async () => {
  answer = ok([]);
  const { loads, turnTo, result, unmount } = await open();
  expect(onEmpty).toHaveBeenCalledTimes(1);
  await turnTo(false);
  await turnTo(true);
  expect(loads()).toBe(1);
  // An unbinding, a truck that was approved or taken away, a change that nobody has seen the end of.
  for (const event of [vehicleListSizeChange, newsArrived, changeMissed]) {
    const before = loads();
    await act(async () => event.emit());
    expect(loads()).toBe(before + 1);
    await turnTo(false);
    await act(async () => event.emit());
    expect(loads()).toBe(before + 1);
    await turnTo(true);
    expect(loads()).toBe(before + 2);
  }

  const slow = later<object>();
  answer = slow.promise;
  await act(async () => void result.current.load('pull'));
  await act(async () => newsArrived.emit());
  expect(result.current.running).toBe('pull');
  slow.answer(ok([]));
  unmount();
});

test('left open, the list loads again every five minutes, and at once on return from other apps', async () => {
  answer = ok([{ vin: 'A' }]);
  jest.useFakeTimers();
  const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  const { loads, turnTo, unmount } = await open(() => jest.advanceTimersByTimeAsync(100));
  expect(loads()).toBe(1);
  await pass(300000);
  expect(loads()).toBe(2);

  turnPhoneTo('background');
  await pass(3600000);
  expect(loads()).toBe(2);
  turnPhoneTo('active');
  await pass(100);
  expect(loads()).toBe(3);

  await turnTo(false);
  await pass(3600000);
  expect(loads()).toBe(3);
  await turnTo(true);
  expect(loads()).toBe(4);
  unmount();
  jest.useRealTimers();
});
