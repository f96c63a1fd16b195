import { renderHook } from '@testing-library/react-native';
import { clearTokenSession, saveTokenSession } from '@/core/session';
import { toastShown } from '@/core/toast';
import { keyModule } from '@/platform/keyModule';
import { bleCommModel } from '@/store/models/bleCommModel';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { sendBluetoothACCommand, sendBluetoothACWorkTimeCommand, useACCommandListener } from './airControls';
import { destroyComm, initComm } from './channel';
import { sendBluetoothAlarmCommand, sendBluetoothDoorCommand, useDoorCommandListener } from './controls';
import type { FakeVehicle } from './testing/fakeVehicle';

jest.mock('@/platform/keyModule', () => ({
  keyModule: jest.requireActual('./testing/fakeVehicle').createFakeVehicle(),
}));

const vehicle = keyModule as unknown as FakeVehicle;
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const commands = () => vehicle.sent.filter(({ bytes }) => bytes[0] === 0x10 && bytes[3] !== 1);
const subCommands = () => commands().map(({ bytes, mask }) => [bytes[3], bytes[4], mask]);
const toasts: string[] = [];
toastShown.on((text) => toasts.push(text));

let busy: boolean[];
const setBusy = (value: boolean) => void busy.push(value);

beforeEach(async () => {
  jest.useFakeTimers();
  await saveTokenSession('token', 'refresh');
  vehicleModel.changeState({ currentCar: { vin: 'V1' }, mock: false });
  digitalKeyModel.changeState({ connectMode: 'ble', bleConnectStatus: true, bluetoothStatus: 1 });
  await destroyComm();
  bleCommModel.changeState({ commandHistory: [], lastHeartbeatTime: 0, lastStatusQueryTime: 0 });
  await initComm();
  vehicle.sent.length = 0;
  toasts.length = 0;
  busy = [];
});
afterEach(() => {
  // Lets go of a control that a test left waiting.
  digitalKeyModel.changeState({ connectMode: '4g' });
  jest.clearAllTimers();
  jest.restoreAllMocks();
});

test('the door control is busy until the vehicle answers, and hears the outcome once', async () => {
  const onSuccess = jest.fn();
  const { rerender, unmount } = renderHook(() => useDoorCommandListener({ onSuccess }));
  await sendBluetoothDoorCommand('open', setBusy);
  expect(subCommands()).toEqual([[2, 1, '0001']]);
  expect(busy).toEqual([true]);
  rerender({});
  vehicle.reply(1);
  vehicle.reply(1);
  rerender({});
  await pass(60000);
  expect(busy).toEqual([true, false]);
  expect(onSuccess).toHaveBeenCalledTimes(1);
  expect(toasts).toEqual([]);
  unmount();
});

test('an answer that comes after the screen has gone still stops the time-out text', async () => {
  await sendBluetoothAlarmCommand(setBusy);
  expect(subCommands()).toEqual([[4, 3, '0004']]);
  vehicle.reply(1);
  await pass(60000);
  expect(toasts).toEqual([]);
});

test('a second press sends nothing and leaves the first one waiting', async () => {
  await Promise.all([sendBluetoothDoorCommand('open', setBusy), sendBluetoothDoorCommand('open', setBusy)]);
  await sendBluetoothDoorCommand('close', setBusy);
  expect(commands()).toHaveLength(1);
  expect(busy).toEqual([true]);
  expect(toasts).toEqual(['车门锁指令正在执行中，请等待当前操作完成']);
});

test('without an answer the control is free again and says so', async () => {
  await sendBluetoothDoorCommand('close', setBusy);
  await pass(30000);
  expect(busy).toEqual([true, false]);
  expect(toasts).toEqual(['车门闭锁超时']);
});

test.each([
  ['4G', () => digitalKeyModel.changeState({ connectMode: '4g' })],
  [
    'another vehicle',
    async () => {
      vehicleModel.changeState({ currentCar: { vin: 'V2' } });
      await destroyComm();
    },
  ],
])('the change to %s frees the control without a word', async (_, change) => {
  await sendBluetoothDoorCommand('close', setBusy);
  await change();
  expect(busy).toEqual([true, false]);
  await pass(60000);
  expect(toasts).toEqual([]);
});

test.each([
  ['请登录后再操作', () => clearTokenSession()],
  ['请先连接蓝牙', async () => digitalKeyModel.changeState({ bluetoothStatus: 0 })],
  ['车辆信息不完整，请重新选择车辆', async () => vehicleModel.changeState({ currentCar: {} })],
  ['蓝牙控制模块未初始化，请先连接车辆', destroyComm],
])('refuses with "%s" at once', async (text, prepare: () => Promise<unknown>) => {
  await prepare();
  await sendBluetoothDoorCommand('open', setBusy);
  expect(toasts).toEqual([text]);
  expect(commands()).toEqual([]);
  expect(busy[busy.length - 1] ?? false).toBe(false);
});

describe('switching the air conditioner on', () => {
  const listen = () => {
    const heard = { onSuccess: jest.fn(), onFailure: jest.fn(), onTimeout: jest.fn() };
    renderHook(() => useACCommandListener(heard));
    return heard;
  };

  test('sends "on" and then ten minutes; only "on" is announced', async () => {
    const { onSuccess } = listen();
    await sendBluetoothACCommand('open', setBusy);
    expect(subCommands()).toEqual([[0x10, 1, '0003']]);
    vehicle.reply(1);
    expect(subCommands()).toEqual([
      [0x10, 1, '0003'],
      [0x15, 5, '0003'],
    ]);
    vehicle.reply(1);
    await pass(60000);
    expect(onSuccess).toHaveBeenCalledTimes(1);
    expect(busy).toEqual([true, false]);
    expect(commands()).toHaveLength(2);
  });

  test.each([
    ['refused', () => vehicle.reply(2), 'onFailure'],
    ['not answered', () => pass(30000), 'onTimeout'],
  ] as const)('goes no further when "on" is %s', async (_, happen, callback) => {
    const heard = listen();
    await sendBluetoothACCommand('open', setBusy);
    await happen();
    await pass(60000);
    expect(commands()).toHaveLength(1);
    expect(heard[callback]).toHaveBeenCalledTimes(1);
  });
});

test('a run time that the vehicle can’t take is not sent', async () => {
  await sendBluetoothACWorkTimeCommand(4, setBusy);
  await sendBluetoothACWorkTimeCommand(21, setBusy);
  expect(toasts).toEqual(Array(2).fill('空调运行时长必须在5-20分钟之间'));
  expect(commands()).toEqual([]);
});
