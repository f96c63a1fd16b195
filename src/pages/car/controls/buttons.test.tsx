import { fireEvent, screen } from '@testing-library/react-native';
import { act } from 'react';
import { Vibration } from 'react-native';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { keyModule } from '@/platform/keyModule';
import { cleanupBluetoothMechanisms } from '@/services/ble/channel';
import type { FakeVehicle } from '@/services/ble/testing/fakeVehicle';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { doorModel } from '@/store/models/doorModel';
import { mineModel } from '@/store/models/mineModel';
import { powerModel } from '@/store/models/powerModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { isBusy, pass, press, show, toasts } from '@/testing/screen';
import { BtnAlarm } from './BtnAlarm';
import { BtnDoorLock } from './BtnDoorLock';
import { BtnHot } from './BtnHot';
import { answer, connectBluetooth, frames, prepareTruck } from './testing/truck';

const mockNavigate = jest.fn();
let mockIsFocused = true;
jest.mock('@react-navigation/native', () => ({
  useNavigation: () => ({ navigate: mockNavigate, isFocused: () => mockIsFocused }),
}));
jest.mock('@/platform/keyModule', () => ({
  keyModule: jest.requireActual('@/services/ble/testing/fakeVehicle').createFakeVehicle(),
}));

const vehicle = keyModule as unknown as FakeVehicle;
const { SAVE_TIME } = DataStorageKeys.VEHICLE;
const doors = (all: string, fields: object = {}) => ({
  type: 'door',
  param: { all },
  result: 3,
  tip: true,
  ...fields,
});
const changeCar = (fields: object) =>
  act(() => vehicleModel.changeState({ currentCar: { ...vehicleModel.getState().currentCar, ...fields } }));

let vibrate: jest.SpyInstance;
beforeEach(async () => {
  await prepareTruck();
  mockNavigate.mockClear();
  doorModel.changeState({ carDoor: 'close' });
  vibrate = jest.spyOn(Vibration, 'vibrate').mockClear();
});
afterEach(() => {
  jest.clearAllTimers();
  jest.restoreAllMocks();
});

describe('through the cloud', () => {
  const enterCode = async (code: string) => {
    [...code].forEach((digit, index) =>
      fireEvent.changeText(screen.getByLabelText(`控车码第${index + 1}位`), digit),
    );
    await pass(300);
  };

  test('a press sends one command and waits for its result', async () => {
    show(<BtnDoorLock />);
    fireEvent.press(screen.getByLabelText(/门锁/));
    await press(/门锁/);
    await press(/门锁/);
    expect(frames).toEqual([
      {
        method: 'vehicleSocketService.operate',
        vin: 'V1',
        type: 'door',
        param: { all: 'open' },
        now: expect.any(Number),
      },
    ]);
    expect(isBusy(/门锁/)).toBe(true);
    answer({ data: doors('open') });
    expect(isBusy(/门锁/)).toBe(false);
    expect(vibrate).toHaveBeenCalledTimes(1);
    await pass(200000);
    expect(toasts).toEqual(['车门已解锁']);
  });

  test.each([
    ['the vehicle has no such control', { operateTypeList: [] }, '当前车辆配置不支持远程控车！'],
    ['the user has no right', { permission: ['1', '2'] }, '暂无控车权限，请联系车主或车队长'],
  ])('nothing goes out when %s', async (_, fields, text) => {
    changeCar(fields);
    show(<BtnDoorLock />);
    await press(/门锁/);
    expect(toasts).toEqual([text]);
    expect(frames).toEqual([]);
    expect(isBusy(/门锁/)).toBe(false);
  });

  test('an unverified user is led to the real-name check', async () => {
    mineModel.changeState({ authStatus: 0 });
    show(<BtnAlarm />);
    await press(/寻车/);
    fireEvent.press(screen.getByText('确定'));
    expect(mockNavigate).toHaveBeenCalledWith('Authentication');
    expect(frames).toEqual([]);
  });

  test('a vehicle without a control code gets one first', async () => {
    changeCar({ hasPwd: false });
    show(<BtnDoorLock />);
    await press(/门锁/);
    expect(screen.getByText('请设置控车密码')).toBeTruthy();
    expect(frames).toEqual([]);
  });

  test('the code sheet remembers which way the doors were to turn', async () => {
    await DataStorage.remove(SAVE_TIME);
    doorModel.changeState({ carDoor: 'open' });
    show(<BtnDoorLock />);
    await press(/门锁/);
    expect(frames).toEqual([]);
    act(() => doorModel.changeState({ carDoor: 'close' }));
    await enterCode('246810');
    expect(frames).toMatchObject([{ param: { all: 'close' }, password: '246810' }]);
    expect(screen.queryByText('请输入控车码')).toBeNull();
  });

  test('a code that was meant for another vehicle is not asked for any more', async () => {
    await DataStorage.remove(SAVE_TIME);
    show(<BtnDoorLock />);
    await press(/门锁/);
    changeCar({ vin: 'V2' });
    await pass(300);
    expect(screen.queryByText('请输入控车码')).toBeNull();
  });

  test('an answer that the cloud sends twice is told once; the same on the next press is news', async () => {
    show(<BtnDoorLock />);
    for (const count of [1, 2]) {
      act(() => doorModel.changeState({ carDoor: 'close' }));
      await press(/门锁/);
      act(() => doorModel.changeState({ carDoor: 'open' }));
      answer({ data: doors('open') });
      answer({ data: doors('open') }, 0);
      expect(toasts).toHaveLength(count);
      expect(vibrate).toHaveBeenCalledTimes(count);
    }
  });

  const codeFault = { code: 10601, msg: '请输入控车密码', data: { type: 'door' } };

  test('a code that the cloud still wants is asked for at once, a wrong one at the next press', async () => {
    show(<BtnDoorLock />);
    await press(/门锁/);
    answer(codeFault);
    expect(toasts).toEqual(['请输入控车密码']);
    await enterCode('246810');
    expect(frames).toMatchObject([
      { param: { all: 'open' } },
      { param: { all: 'open' }, password: '246810' },
    ]);

    answer({ ...codeFault, msg: '控车密码错误' });
    await pass(300);
    expect(isBusy(/门锁/)).toBe(false);
    expect(screen.queryByText('请输入控车码')).toBeNull();
  });

  test('no code sheet opens over another tab', async () => {
    show(<BtnDoorLock />);
    await press(/门锁/);
    mockIsFocused = false;
    answer(codeFault);
    mockIsFocused = true;
    expect(screen.queryByText('请输入控车码')).toBeNull();
    expect(isBusy(/门锁/)).toBe(false);
  });

  test('a refusal tells the reason and frees the button, one for another control does not', async () => {
    show(<BtnDoorLock />);
    await press(/门锁/);
    answer({ code: 10603, msg: '车辆离线', data: { type: 'alarm' } });
    expect(isBusy(/门锁/)).toBe(true);
    answer({ code: 10603, msg: '', errMsg: '车辆离线', data: { type: 'door' } });
    expect(isBusy(/门锁/)).toBe(false);
    expect(toasts).toEqual(['车辆离线', '车辆离线']);
    await press(/门锁/);
    expect(frames).toHaveLength(2);
  });

  test('without an answer it says so after a minute', async () => {
    doorModel.changeState({ carDoor: 'open' });
    show(<BtnDoorLock />);
    await press(/门锁/);
    await pass(60000);
    expect(isBusy(/门锁/)).toBe(false);
    expect(toasts).toEqual(['车门上锁超时']);
  });

  test('an answer that got lost is not missed once the doors have turned', async () => {
    show(<BtnDoorLock />);
    await press(/门锁/);
    act(() => doorModel.changeState({ carDoor: 'open' }));
    expect(isBusy(/门锁/)).toBe(false);
    await pass(200000);
    expect(toasts).toEqual([]);
  });

  test('a phone that was locked for ten minutes wakes to an idle button and no old news', async () => {
    show(<BtnDoorLock />);
    await press(/门锁/);
    jest.setSystemTime(Date.now() + 600000);
    await pass(60000);
    expect(isBusy(/门锁/)).toBe(false);
    expect(toasts).toEqual([]);
  });

  test('another vehicle on screen ends the wait, and the late answer is not told', async () => {
    show(<BtnDoorLock />);
    await press(/门锁/);
    changeCar({ vin: 'V2' });
    expect(isBusy(/门锁/)).toBe(false);
    answer({ data: doors('open', { vin: 'V1' }) });
    await pass(200000);
    expect(toasts).toEqual([]);
  });

  test('from the choice of another vehicle until it is there no press goes out, and nothing is told', async () => {
    show(<BtnDoorLock />);
    await press(/门锁/);
    act(() => vehicleModel.changeState({ switchingTo: 'V2' }));
    expect(isBusy(/门锁/)).toBe(false);
    answer({ data: doors('open') });
    await press(/门锁/);
    expect(toasts).toEqual(['正在切换车辆，请稍候']);
    expect(frames).toHaveLength(1);
    act(() => vehicleModel.changeState({ switchingTo: undefined }));
    await press(/门锁/);
    expect(frames).toHaveLength(2);
  });

  test('what was answered before the button was there is not told again', async () => {
    answer({ data: doors('open') });
    toasts.length = 0;
    vibrate.mockClear();
    show(<BtnDoorLock />);
    await pass(10);
    expect(toasts).toEqual([]);
    expect(vibrate).not.toHaveBeenCalled();
  });

  const alarm = (fields: object) => ({
    type: 'alarm',
    param: { operate: 'whistleLight' },
    result: 3,
    ...fields,
  });
  const heating = (operate: string, fields: object) => ({ type: 'preheat', param: { operate }, ...fields });
  test.each([
    [/门锁/, 'unlocked without a tip', { data: doors('open', { tip: false }) }, false, []],
    [
      /门锁/,
      'unlocked with a tip in words',
      { data: doors('open', { tip: '已解锁' }) },
      false,
      ['车门已解锁'],
    ],
    [/门锁/, 'failed', { data: doors('open', { result: 4 }) }, false, ['车门解锁失败']],
    [/门锁/, 'failed without a tip', { data: doors('open', { result: 4, tip: false }) }, true, []],
    [
      /门锁/,
      'method only inside',
      { method: undefined, data: doors('open', { method: 'operate' }) },
      false,
      ['车门已解锁'],
    ],
    [/寻车/, 'found', { data: alarm({ tip: true }) }, false, ['寻车已开启，请注意鸣笛和闪灯']],
    [/寻车/, 'found without a tip', { data: alarm({}) }, true, []],
    [/寻车/, 'failed', { data: alarm({ result: 4, tip: true }) }, false, ['寻车开启失败']],
    [/电池预热/, 'started', { data: heating('open', { result: 3 }) }, false, ['电池预热启动成功']],
    [
      /电池预热/,
      'not started',
      { data: heating('open', { result: 4, tip: true }) },
      false,
      ['电池预热启动失败'],
    ],
    [/电池预热/, 'stopped', { data: heating('close', { result: 3 }) }, false, ['电池预热已停止']],
    [/电池预热/, 'refused', { code: 10700, msg: '电量过低', data: { operate: 'open' } }, false, ['电量过低']],
  ])('%s: %s', async (label, outcome, result, staysBusy, texts) => {
    powerModel.changeState({ carPower: outcome === 'stopped' ? 'open' : 'close' });
    show(
      <>
        <BtnDoorLock />
        <BtnAlarm />
        <BtnHot />
      </>,
    );
    await press(label);
    answer(result as Parameters<typeof answer>[0]);
    expect(isBusy(label)).toBe(staysBusy);
    expect(toasts).toEqual(texts);
  });

  test('the battery counts as cold when the cloud says so about any command', () => {
    powerModel.changeState({ carPower: 'open' });
    show(<BtnHot />);
    answer({ code: 10609, errCode: 14, msg: '已停止', data: { type: 'door' } });
    expect(powerModel.getState().carPower).toBe('close');
  });
});

describe('over Bluetooth', () => {
  const commands = () => vehicle.sent.filter(({ bytes }) => bytes[0] === 0x10 && bytes[3] !== 1);
  beforeEach(() => connectBluetooth(vehicle));

  test('the doors turn, and the phone tells it once', async () => {
    show(<BtnDoorLock />);
    await press(/门锁/);
    await press(/门锁/);
    expect(commands()).toMatchObject([{ bytes: expect.objectContaining({ 3: 2, 4: 1 }), mask: '0001' }]);
    expect(isBusy(/门锁/)).toBe(true);
    act(() => vehicle.reply(1));
    expect(isBusy(/门锁/)).toBe(false);
    expect(doorModel.getState().carDoor).toBe('open');
    await pass(60000);
    expect(toasts).toEqual(['车门已解锁']);
    expect(vibrate).toHaveBeenCalledTimes(1);
    expect(frames).toEqual([]);
  });

  test('one command at a time: the other button says which one still runs', async () => {
    show(
      <>
        <BtnDoorLock />
        <BtnAlarm />
      </>,
    );
    await press(/门锁/);
    await press(/寻车/);
    expect(toasts).toEqual(['车门锁指令正在执行中，请等待当前操作完成']);
    expect(isBusy(/寻车/)).toBe(false);
    expect(commands()).toHaveLength(1);
  });

  test('without an answer it ends with the time-out text', async () => {
    show(<BtnAlarm />);
    await press(/寻车/);
    await pass(31000);
    expect(isBusy(/寻车/)).toBe(false);
    expect(toasts).toEqual(['寻车超时']);
  });

  test('what the former vehicle answers late is not told', async () => {
    show(<BtnDoorLock />);
    await press(/门锁/);
    changeCar({ vin: 'V2' });
    expect(isBusy(/门锁/)).toBe(false);
    act(() => vehicle.reply(1));
    await pass(60000);
    expect(toasts).toEqual([]);
  });

  test('Bluetooth switched off in between frees the button, and the missing answer is told at once', async () => {
    show(<BtnDoorLock />);
    await press(/门锁/);
    act(() => {
      digitalKeyModel.changeState({ bleConnectStatus: false, bluetoothStatus: 2 });
      cleanupBluetoothMechanisms();
    });
    expect(isBusy(/门锁/)).toBe(false);
    expect(toasts).toEqual(['车门解锁超时']);
    await pass(60000);
    expect(toasts).toHaveLength(1);
  });
});
