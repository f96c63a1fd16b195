import { keyModule } from '@/platform/keyModule';
import { airModel } from '@/store/models/airModel';
import { bleCommModel } from '@/store/models/bleCommModel';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { doorModel } from '@/store/models/doorModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import '../commands/answers';
import { cleanupBluetoothMechanisms, destroyComm, initComm, startHeartbeatAndStatusQuery } from './channel';
import { sendControlCommand } from './commands';
import { BluetoothControlService } from './controlService';
import { onCommandEnd } from './currentCommand';
import type { FakeVehicle } from './testing/fakeVehicle';

jest.mock('@/platform/keyModule', () => ({
  keyModule: jest.requireActual('./testing/fakeVehicle').createFakeVehicle(),
}));

const vehicle = keyModule as unknown as FakeVehicle;
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const model = bleCommModel.getState;
const last = () => model().commandHistory[0];
const unlock = () =>
  BluetoothControlService.sendDoorUnlockLockCommand({ unlock: true, permissionMask: '0001' });
const lock = () =>
  BluetoothControlService.sendDoorUnlockLockCommand({ unlock: false, permissionMask: '0001' });
const link = { connectMode: 'ble', bleConnectStatus: true, bluetoothStatus: 1 } as const;

beforeEach(async () => {
  jest.useFakeTimers();
  digitalKeyModel.changeState(link);
  doorModel.changeState({ carDoor: 'close' });
  await destroyComm();
  bleCommModel.changeState({
    commandHistory: [],
    serialNumberCounter: 1,
    lastHeartbeatTime: 0,
    lastStatusQueryTime: 0,
    debugMode: false,
  });
  vehicle.failure = undefined;
  await initComm();
  vehicle.sent.length = 0;
});
afterEach(() => {
  jest.clearAllTimers();
  jest.restoreAllMocks();
});

test('an unlock goes out with its mask and ends when the vehicle confirms it', async () => {
  const id = unlock();
  expect(vehicle.sent).toEqual([{ bytes: [0x10, 0, 1, 2, 1, 0x75, 0x30], mask: '0001', type: 1 }]);
  expect(model().currentCommand).toMatchObject({ id, status: 'sending' });
  expect(doorModel.getState().carDoor).toBe('close');

  vehicle.reply(1);
  expect(doorModel.getState().carDoor).toBe('open');
  expect(last()).toMatchObject({ id, status: 'success', responseData: [1] });
  await pass(500);
  expect(model().currentCommand).toBeNull();
});

test.each([
  [0, 'failed', '请求未识别'],
  [2, 'failed', '指令执行失败'],
  [3, 'timeout', '指令执行超时'],
  [7, 'failed', '无效指令'],
  [9, 'failed', '未知状态: 0x09'],
])('answer %i ends the command as %s and changes nothing', (answer, status, errorMessage) => {
  unlock();
  vehicle.reply(answer);
  expect(last()).toMatchObject({ status, errorMessage });
  expect(doorModel.getState().carDoor).toBe('close');
});

test('one command at a time; the next may go as soon as the first has ended', async () => {
  unlock();
  expect(lock()).toBeUndefined();
  expect(model().errorMessage).toBe('车门锁指令正在执行中，请等待当前操作完成');
  expect(vehicle.sent).toHaveLength(1);

  vehicle.reply(1);
  await pass(300);
  const second = lock();
  await pass(300);
  expect(model().currentCommand?.id).toBe(second);
});

test.each([
  [{ permissionMask: '' }, '权限掩码不能为空'],
  [{ commandType: 3 }, '无效的指令类型'],
  [{ data: 256 }, '数据值超出范围(0-255)'],
])('refuses %o and leaves no record', (wrong, text) => {
  const command = {
    type: 'carFinding',
    subCommand: 4,
    data: 3,
    permissionMask: '0004',
    commandType: 1,
  } as const;
  expect(sendControlCommand({ ...command, ...wrong })).toBeUndefined();
  expect(model()).toMatchObject({ errorMessage: text, commandHistory: [] });
});

test('without an answer the command times out once, tells its control and frees the channel', async () => {
  const ends: unknown[] = [];
  const stop = onCommandEnd(({ status, isUnanswered }) => ends.push(status, isUnanswered));
  unlock();
  await pass(29999);
  expect(ends).toEqual([]);
  await pass(1);
  expect(last()).toMatchObject({ status: 'timeout', errorMessage: '指令发送超时' });
  await pass(1000);
  expect(model().currentCommand).toBeNull();
  expect(ends).toEqual(['timeout', true]);
  stop();
});

test('an answer stops the timer, and events that come after it change nothing', async () => {
  unlock();
  vehicle.reply(1);
  vehicle.emit('onCommandResponseTimeout', 1);
  vehicle.emit('onCommandResponseNoPermission', undefined);
  vehicle.emit('onCommandResponseFailure', '蓝牙断开');
  await pass(40000);
  expect(last()).toMatchObject({ status: 'success' });
});

test.each([
  ['a torn reply', () => vehicle.say([0, 0, 0x50, 0, 1])],
  ['a data transfer', () => vehicle.say([1, 2, 3, 4, 5, 6, 7], 2)],
  ['an answer to an older command', () => vehicle.reply(1, 77)],
  ['a heartbeat answer with the same number', () => vehicle.say([0, 0, 0x50, 0, 1, 1, 1])],
  ['a report that can’t tell the locks', () => vehicle.report(3, 3)],
  [
    'an answer after the change to 4G',
    () => {
      digitalKeyModel.changeState({ connectMode: '4g' });
      vehicle.reply(1);
    },
  ],
])('%s does not end a running unlock', (_, happen) => {
  unlock();
  happen();
  expect(last().status).toBe('sending');
});

test.each([
  ['unlock', unlock, 0, 1, 'success'],
  ['unlock', unlock, 1, 1, 'sending'],
  ['lock', lock, 1, 1, 'success'],
  ['lock', lock, 0, 1, 'sending'],
])('a running %s meets the vehicle’s report: case %#', (_, send, driver, passenger, status) => {
  send();
  vehicle.report(driver, passenger);
  expect(last().status).toBe(status);
  expect(doorModel.getState().carDoor).toBe(driver && passenger ? 'close' : 'open');
});

test('the vehicle’s own report sets the air conditioner', () => {
  vehicle.report(1, 1, { 4: 1, 5: 1, 6: 1, 7: 1, 9: 8, 10: 40, 12: 63 });
  expect(airModel.getState().airStatus).toMatchObject({
    airStatus: 'open',
    runModel: 'hot',
    cycleMode: 'external',
    gear: 8,
    airCount: 31,
    roomTemp: 23,
  });
  vehicle.report(1, 1, { 7: 3, 10: 10 });
  expect(airModel.getState().airStatus).toMatchObject({
    cycleMode: 'external',
    gear: 8,
    airCount: 16,
    runModel: 'wind',
  });
});

test('a command that the module can’t take fails at once with its text', () => {
  vehicle.failure = new Error('BleModule is not available.');
  expect(unlock()).toBeUndefined();
  expect(model().errorMessage).toBe('BleModule is not available.');
  vehicle.failure = undefined;
  expect(unlock()).toBeDefined();
});

test.each([
  [BluetoothControlService.sendACTemperatureCommand, { temperature: 31 }, 15],
  [BluetoothControlService.sendACTemperatureCommand, { temperature: 40 }, 0],
  [BluetoothControlService.sendACWorkTimeCommand, { time: 10 }, 5],
  [BluetoothControlService.sendACWorkTimeCommand, { time: 3 }, 0],
  [BluetoothControlService.sendSeatHeatingGearCommand, { gear: 9 }, 7],
  [BluetoothControlService.sendSeatVentilationGearCommand, { gear: 9 }, 0],
  [BluetoothControlService.sendBTReserve6Command, { enable: false }, 2],
])('settings become data bytes: case %#', (send, setting, data) => {
  (send as (setting: object) => void)({ ...setting, permissionMask: '0003' });
  expect(vehicle.sent[0].bytes[4]).toBe(data);
});

describe('heartbeat and status query', () => {
  const kinds = () => vehicle.sent.map(({ bytes }) => (bytes[0] === 0x11 ? 'query' : 'beat'));

  test('go out 3 s after the link and then every minute, once each, however often they are started', async () => {
    startHeartbeatAndStatusQuery();
    await pass(3000);
    expect(kinds()).toEqual(['beat', 'query']);
    expect(vehicle.sent.map(({ mask }) => mask)).toEqual(['0000', '0000']);
    await pass(57000);
    expect(kinds()).toHaveLength(4);
    expect(model().commandHistory).toEqual([]);
  });

  test('a reconnection asks for the status anew: somebody may have opened the vehicle; both stop without a link', async () => {
    await pass(3000);
    await destroyComm();
    await initComm();
    await pass(3000);
    expect(kinds()).toEqual(['beat', 'query', 'query']);
    digitalKeyModel.changeState({ bleConnectStatus: false });
    await pass(120000);
    expect(kinds()).toHaveLength(3);
  });

  test('go out anew to another vehicle: it may be asleep', async () => {
    await pass(3000);
    await destroyComm();
    vehicleModel.changeState({ currentCar: { vin: 'V2' } });
    await initComm();
    await pass(3000);
    expect(kinds()).toEqual(['beat', 'query', 'beat', 'query']);
  });

  test('shorten the wait for a command once both have gone out', async () => {
    await pass(3000);
    unlock();
    expect(vehicle.sent[2].bytes.slice(5)).toEqual([0x46, 0x50]);
  });

  test('share the one serial number, which runs from 1 to 65535', async () => {
    bleCommModel.changeState({ serialNumberCounter: 65535 });
    unlock();
    vehicle.reply(1);
    await pass(3000);
    expect(vehicle.sent.map(({ bytes }) => bytes[1] * 256 + bytes[2])).toEqual([65535, 1, 2]);
  });
});

test('when the link is given up, the waiting control is let go and nothing more is accepted after its end', async () => {
  const told = jest.fn();
  const stop = onCommandEnd(told);
  unlock();
  cleanupBluetoothMechanisms();
  expect(told).toHaveBeenCalledTimes(1);
  stop();
  expect(model().currentCommand).toBeNull();
  await destroyComm();
  expect(unlock()).toBeUndefined();
  expect(model().errorMessage).toBe('蓝牙控制模块未初始化，请先连接车辆');
});
