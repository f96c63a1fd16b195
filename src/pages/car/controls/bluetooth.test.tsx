import { act } from '@testing-library/react-native';
import { clearTokenSession } from '@/core/session';
import { keyModule } from '@/platform/keyModule';
import { cleanupBluetoothMechanisms, destroyComm } from '@/services/ble/channel';
import type { FakeVehicle } from '@/services/ble/testing/fakeVehicle';
import { airModel } from '@/store/models/airModel';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { doorModel } from '@/store/models/doorModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { isBusy, pass, press, show, toasts } from '@/testing/screen';
import { BtnDoorLock } from './BtnDoorLock';
import { PanelAirConditioner } from './PanelAirConditioner';
import { answer, connectBluetooth, frames, prepareTruck } from './testing/truck';

jest.mock('@react-navigation/native', () => ({ useNavigation: () => ({ navigate: jest.fn() }) }));
jest.mock('@/platform/keyModule', () => ({
  keyModule: jest.requireActual('@/services/ble/testing/fakeVehicle').createFakeVehicle(),
}));

const vehicle = keyModule as unknown as FakeVehicle;
const commands = () =>
  vehicle.sent
    .filter(({ bytes }) => bytes[0] === 0x10 && bytes[3] !== 1)
    .map(({ bytes, mask }) => [bytes[3], bytes[4], mask]);
const UNLOCK = [2, 1, '0001'];
const AIR_ON = [0x10, 1, '0003'];
const TEN_MINUTES = [0x15, 5, '0003'];
const power = /^(打开|关闭)空调$/;
const choose = (fields: object) => act(() => vehicleModel.changeState(fields));

beforeEach(async () => {
  await prepareTruck();
  await connectBluetooth(vehicle);
  doorModel.changeState({ carDoor: 'close' });
  airModel.clearInfo();
});
afterEach(() => {
  jest.clearAllTimers();
  jest.restoreAllMocks();
});

test.each([
  ['门锁', <BtnDoorLock key="door" />, /门锁/, UNLOCK, ['车门已解锁']],
  ['空调', <PanelAirConditioner key="air" />, power, AIR_ON, ['空调开启成功']],
])(
  'a double tap on "%s" is one press, however fast the truck answers',
  async (_, control, label, sent, texts) => {
    show(control);
    await press(label);
    act(() => vehicle.reply(1));
    await pass(300);
    await press(label);
    expect(commands().filter(([code]) => code === sent[0])).toEqual([sent]);
    expect(toasts).toEqual(texts);
  },
);

test('a truck that may sleep is woken before it is asked for anything', async () => {
  show(<BtnDoorLock />);
  await press(/门锁/);
  act(() => vehicle.reply(1));
  await pass(2000);
  await press(/门锁/);
  const [WAKE, DOOR] = [1, 2];
  expect(vehicle.sent.map(({ bytes }) => bytes[3])).toEqual([WAKE, DOOR, DOOR]);
});

test('an answer that comes after the screen has gone is told, and stops the time-out text', async () => {
  const { unmount } = show(<BtnDoorLock />);
  await press(/门锁/);
  unmount();
  act(() => vehicle.reply(1));
  await pass(60000);
  expect(toasts).toEqual(['车门已解锁']);
});

test('an answer that comes after the time-out text still counts', async () => {
  show(<BtnDoorLock />);
  await press(/门锁/);
  const { bytes } = vehicle.sent.at(-1)!;
  await pass(32000);
  act(() => vehicle.say([0, 0, 0x50, ...bytes.slice(1, 4), 1]));
  expect(doorModel.getState().carDoor).toBe('open');
  expect(toasts).toEqual(['车门解锁超时', '车门已解锁']);
});

test('an answer that comes when the next press is done no longer says how the doors are', async () => {
  doorModel.changeState({ carDoor: 'open' });
  show(<BtnDoorLock />);
  await press(/门锁/);
  const { bytes } = vehicle.sent.at(-1)!;
  await pass(32000);
  act(() => vehicle.report(1, 1));
  await press(/门锁/);
  act(() => vehicle.reply(1));
  act(() => vehicle.say([0, 0, 0x50, ...bytes.slice(1, 4), 1]));
  expect(doorModel.getState().carDoor).toBe('open');
  expect(toasts).toEqual(['车门闭锁超时', '车门已解锁']);
});

test.each([
  ['4G', () => act(() => digitalKeyModel.changeState({ connectMode: '4g' }))],
  ['another truck', () => choose({ switchingTo: 'V2' })],
])('the driver’s change to %s frees the control without a word', async (_, change) => {
  show(<BtnDoorLock />);
  await press(/门锁/);
  change();
  expect(isBusy(/门锁/)).toBe(false);
  act(() => cleanupBluetoothMechanisms());
  await pass(60000);
  expect(toasts).toEqual([]);
  choose({ switchingTo: undefined });
});

test('a press that waits for the cloud goes on waiting, but is not in the way once the truck is connected', async () => {
  digitalKeyModel.changeState({ bluetoothStatus: 0 });
  show(<BtnDoorLock />);
  await press(/门锁/);
  expect(frames).toMatchObject([{ type: 'door' }]);
  await pass(1000);
  act(() => digitalKeyModel.changeState({ bluetoothStatus: 1 }));
  expect(isBusy(/门锁/)).toBe(true);
  await press(/门锁/);
  expect(commands()).toEqual([UNLOCK]);
  act(() => vehicle.reply(1));
  answer({ code: 10603, msg: '车辆离线，请稍后重试', data: { type: 'door', param: { all: 'open' } } });
  await pass(200000);
  expect(toasts).toEqual(['车门已解锁']);
});

test.each([
  ['请登录后再操作', () => clearTokenSession()],
  ['车辆信息不完整，请重新选择车辆', async () => choose({ currentCar: {} })],
  ['蓝牙控制模块未初始化，请先连接车辆', destroyComm],
])('refuses with "%s" at once', async (text, prepare: () => Promise<unknown>) => {
  await prepare();
  show(<BtnDoorLock />);
  await press(/门锁/);
  expect(toasts).toEqual([text]);
  expect(commands()).toEqual([]);
  expect(isBusy(/门锁/)).toBe(false);
});

describe('switching the air conditioner on', () => {
  test('sends "on" and then ten minutes; only "on" is announced', async () => {
    show(<PanelAirConditioner />);
    await press(power);
    expect(commands()).toEqual([AIR_ON]);
    act(() => vehicle.reply(1));
    expect(isBusy(power)).toBe(false);
    expect(commands()).toEqual([AIR_ON, TEN_MINUTES]);
    act(() => vehicle.reply(1));
    await pass(60000);
    expect(commands()).toHaveLength(2);
    expect(toasts).toEqual(['空调开启成功']);
  });

  test.each([
    ['refused', async () => act(() => vehicle.reply(2)), '指令执行失败'],
    ['not answered', () => pass(30000), '空调开启超时'],
  ])('goes no further when "on" is %s', async (_, happen, text) => {
    show(<PanelAirConditioner />);
    await press(power);
    await happen();
    await pass(60000);
    expect(commands()).toEqual([AIR_ON]);
    expect(toasts).toEqual([text]);
  });

  test('ends with its truck: the next one gets no run time', async () => {
    show(
      <>
        <PanelAirConditioner />
        <BtnDoorLock />
      </>,
    );
    await press(power);
    choose({ switchingTo: 'V2' });
    act(() => vehicle.reply(1));
    choose({ switchingTo: undefined, currentCar: { ...vehicleModel.getState().currentCar, vin: 'V2' } });
    await press(/门锁/);
    act(() => vehicle.reply(1));
    await pass(60000);
    expect(commands()).toEqual([AIR_ON, UNLOCK]);
    expect(toasts).toEqual(['车门已解锁']);
  });
});
