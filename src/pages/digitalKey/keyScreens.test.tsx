import { fireEvent, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { DataStorage } from '@/core/storage';
import { needReloadDigitalCarList } from '@/core/vehicleEvents';
import type { createFakeKeyModule } from '@/digitalKey/testing/fakeKeyModule';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { leaveDeadSpot, pass, press, show, toasts } from '@/testing/screen';
import AutoBleConnect from './AutoBleConnect';
import BleKeyManagement from './BleKeyManagement';
import BleKeyShareList from './BleKeyShareList';
import DigitalKeyManagement from './DigitalKeyManagement';
import DigitalSetting from './DigitalSetting';
import DigitalShare from './DigitalShare';
import { contactSelected, innerShareDigitalKeySuccess } from './keyEvents';

jest.mock('@/platform/keyModule', () =>
  jest.requireActual('@/digitalKey/testing/fakeKeyModule').createFakeKeyModule(),
);
jest.mock('@shopify/flash-list', () => ({ FlashList: jest.requireActual('react-native').FlatList }));
const mockNavigation = {
  navigate: jest.fn(),
  goBack: jest.fn(),
  canGoBack: () => true,
  isFocused: () => true,
};
jest.mock('@react-navigation/native', () => ({ useNavigation: () => mockNavigation }));

const { answers, calls, emit, keys } =
  jest.requireMock<ReturnType<typeof createFakeKeyModule>>('@/platform/keyModule');

const VIN = 'LQC2026TRK00001AB';
const open = (Screen: ComponentType<any>, params?: object) =>
  show(<Screen navigation={mockNavigation} route={{ params }} />);

const share = (number: number) => ({
  dkId: `DK${number}`,
  vin: VIN,
  status: 1,
  isDownLoaded: 1,
  startTime: '2026-01-01 00:00:00',
  endTime: '2106-01-01 00:00:00',
  phoneNumber: '13800000005',
  remark: `司机${number}`,
  permissionList: [],
});
let shares: ReturnType<typeof share>[];
const limit = () => ({ maxAmount: 20, useAmount: shares.length, available: 20 - shares.length });

beforeEach(async () => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  await DataStorage.clear();
  for (const name of Object.keys(answers)) delete answers[name as keyof typeof answers];
  calls.length = 0;
  toasts.length = 0;
  shares = Array.from({ length: 12 }, (_, index) => share(index + 1));
  answers.getOwnerAuthorizationDigitalKeyList = (_vin, _status, page: number, size: number) =>
    shares.slice(page * size, (page + 1) * size);
  answers.getShareDigitalKeyLimit = limit;
  answers.getOwnerDigitalKeyStatus = () => ({ status: 1, dkId: 'DK0' });
  answers.getDeviceList = () => [];
  vehicleModel.changeState({ currentCar: { vin: VIN, plateNumber: '川A1' }, mock: false });
  digitalKeyModel.resetUser();
  digitalKeyModel.changeState({ bleInitStatus: true });
});
afterEach(async () => {
  // Lets every queue of the key module run empty.
  await pass(120000);
  jest.useRealTimers();
});

describe('the keys that an owner has shared', () => {
  const holders = () => screen.queryAllByText(/^司机\d+$/).map(({ props }) => props.children);

  test('keys taken back go one by one, while a pull and a share load the list anew', async () => {
    open(BleKeyShareList, { vin: VIN });
    await pass(100);
    expect(holders()).toHaveLength(10);

    fireEvent.press(screen.getByLabelText('撤销司机1的钥匙'));
    fireEvent.press(screen.getByLabelText('撤销司机2的钥匙'));
    await pass(100);
    expect(screen.getAllByText('撤销中...')).toHaveLength(2);

    shares = [share(13), ...shares.slice(1)];
    innerShareDigitalKeySuccess.emit('digital');
    emit('onRepealShareDigitalKeySuccess', true);
    await pass(10);
    expect(holders()).not.toContain('司机1');
    await pass(100);
    expect(screen.getAllByText('撤销中...')).toHaveLength(1);

    shares = shares.filter(({ dkId }) => dkId !== 'DK2');
    emit('onRepealShareDigitalKeySuccess', true);
    await pass(300);
    expect(holders().slice(0, 2)).toEqual(['司机13', '司机3']);
    expect(new Set(holders()).size).toBe(holders().length);
    expect(screen.queryByText('撤销中...')).toBeNull();
    expect(screen.queryByText('刷新中')).toBeNull();
    expect(calls.filter((call) => call === 'repealShareDigitalKey')).toHaveLength(2);
  });

  test('whoever has left hears which key was not taken back', async () => {
    open(BleKeyShareList, { vin: VIN });
    await pass(100);
    for (const number of [1, 2, 3]) fireEvent.press(screen.getByLabelText(`撤销司机${number}的钥匙`));
    await pass(100);
    screen.unmount();
    emit('onRepealShareDigitalKeySuccess', true);
    await pass(100);
    emit('onRepealShareDigitalKeyFailure', { message: '钥匙使用中' } as never);
    await pass(31000);
    expect(toasts).toEqual([
      '撤销司机2的数字钥匙失败：钥匙使用中',
      '撤销司机3的数字钥匙可能没有成功，请查看',
    ]);
  });

  test('a failure leaves what is on screen, and none but an empty answer says that there is nothing', async () => {
    const fail = () => {
      throw new Error('网络连接失败');
    };
    const answer = answers.getOwnerAuthorizationDigitalKeyList;
    answers.getOwnerAuthorizationDigitalKeyList = fail;
    open(BleKeyShareList, { vin: VIN });
    await pass(100);
    expect(screen.queryByText('暂无分享数字钥匙')).toBeNull();

    answers.getOwnerAuthorizationDigitalKeyList = answer;
    fireEvent.press(screen.getByText('重新加载'));
    await pass(100);
    answers.getOwnerAuthorizationDigitalKeyList = fail;
    answers.getShareDigitalKeyLimit = fail;
    answers.repealShareDigitalKey = fail;
    innerShareDigitalKeySuccess.emit('digital');
    await pass(100);
    await press('撤销司机1的钥匙');
    await pass(100);
    expect(holders()).toHaveLength(10);
    expect(toasts).toEqual(['获取分享钥匙列表失败', '撤销分享失败，请重试']);
    expect(screen.getByText('新增分享')).toBeTruthy();
  });
});

describe('sharing a key', () => {
  const fill = async () => {
    open(DigitalShare, { vin: VIN });
    await pass(100);
    contactSelected.emit({ name: '小雨', phone: '8613800000005' });
    await press('空调');
    fireEvent.press(screen.getByText('确认分享'));
    await pass(100);
  };
  let reloads = 0;
  const stop = innerShareDigitalKeySuccess.on(() => void reloads++);
  beforeEach(() => void (reloads = 0));
  afterAll(stop);

  test('a key that is shared leads back by itself, once', async () => {
    answers.shareDigitalKey = jest.fn(() => ({}));
    await fill();
    expect(answers.shareDigitalKey).toHaveBeenCalledWith(
      expect.objectContaining({ vin: VIN, sharePhoneNumber: '13800000005', shareUserName: '小雨' }),
    );
    expect(screen.getByText('分享成功')).toBeTruthy();
    expect(reloads).toBe(1);
    await pass(2000);
    expect(mockNavigation.goBack).toHaveBeenCalledTimes(1);
  });

  test('without an answer the form says that nobody knows, and the lists load again', async () => {
    await fill();
    await pass(30000);
    expect(screen.getByText(/未收到分享结果/)).toBeTruthy();
    expect(screen.getByLabelText('空调').props.accessibilityState.checked).toBe(false);
    expect(reloads).toBe(1);
    expect(toasts).toEqual([]);
  });

  test('without an answer a user who has left reads whose key it was', async () => {
    await fill();
    screen.unmount();
    await pass(30000);
    expect(toasts).toEqual(['给小雨分享数字钥匙可能没有成功，请查看']);
    expect(reloads).toBe(1);
  });

  test('an answer that comes after the form was left closes nothing', async () => {
    await fill();
    screen.unmount();
    emit('onShareDigitalKeySuccess', {});
    await pass(5000);
    expect(reloads).toBe(1);
    expect(mockNavigation.goBack).not.toHaveBeenCalled();
  });

  test('a refusal says its reason, and the form stays', async () => {
    answers.shareDigitalKey = () => {
      throw new Error('分享数量已达上限');
    };
    await fill();
    expect(toasts).toEqual(['分享数量已达上限']);
    expect(screen.getByLabelText('姓名').props.value).toBe('小雨');
  });

  test('without a vehicle nothing is sent', async () => {
    open(DigitalShare);
    await pass(100);
    contactSelected.emit({ name: '小雨', phone: '13800000005' });
    await pass(10);
    fireEvent.press(screen.getByText('确认分享'));
    await pass(100);
    expect(toasts).toEqual(['车辆信息获取失败，请重试', '车辆信息获取失败，请重试']);
    expect(calls).toEqual([]);
  });
});

describe('the key of the current vehicle', () => {
  test('neither code nor key of another vehicle show', async () => {
    await DataStorage.save('current_ble', 'LQC2026TRK00002AB-DK9');
    digitalKeyModel.changeState({ blePin: '999999', blePinVin: 'LQC2026TRK00002AB' });
    open(BleKeyManagement);
    expect(screen.queryByText('999999')).toBeNull();
    await pass(100);
    expect(screen.getByText('123456')).toBeTruthy();
    fireEvent.press(screen.getByText('分享数字钥匙'));
    expect(mockNavigation.navigate).toHaveBeenCalledWith('BleKeyShareList', {
      vin: VIN,
      plateNumber: '川A1',
      dkId: '',
    });
    expect(calls).not.toContain('setKey DK9');
  });

  test('who was given the key reads when it ends', async () => {
    keys.set('DK1', VIN);
    await DataStorage.save('current_ble', `${VIN}-DK1`);
    answers.getOwnerDigitalKeyStatus = () => ({ status: 0, dkId: '' });
    answers.getSharedDigitalKeyList = () => [{ ...share(1), endTime: '2027-03-01 08:00:00' }];
    open(BleKeyManagement);
    await pass(3000);
    expect(screen.getByText('2027-03-01 08:00:00')).toBeTruthy();
    expect(screen.queryByText('分享数字钥匙')).toBeNull();
  });
});

describe('one key among the user’s', () => {
  const entry = { status: 0, keyType: 0, vin: VIN, plateNumber: '川A1', dkId: 'DK0' };

  test('activated, it shows the pairing code and sets off the list', async () => {
    const changed = jest.fn();
    const stop = needReloadDigitalCarList.on(changed);
    answers.getOwnerDigitalKeyStatus = () => ({ status: 3, dkId: 'DK0' });
    open(DigitalKeyManagement, entry);
    await pass(200);
    answers.activateDigitalKey = () => [];
    fireEvent.press(screen.getByText('激活'));
    await pass(400);
    expect(toasts).toEqual(['激活失败，请重试']);
    expect(changed).not.toHaveBeenCalled();

    answers.activateDigitalKey = () => ['DK7'];
    answers.getOwnerDigitalKeyStatus = () => ({ status: 1, dkId: 'DK7' });
    fireEvent.press(screen.getByText('激活'));
    await pass(200);
    expect(screen.getByText('123456')).toBeTruthy();
    fireEvent.press(screen.getByText('我知道了'));
    fireEvent.press(screen.getByText('校准解闭锁距离'));
    expect(mockNavigation.navigate).toHaveBeenCalledWith(
      'DigitalCalibration',
      expect.objectContaining({ dkId: 'DK7' }),
    );
    expect(changed).toHaveBeenCalledTimes(1);
    stop();
  });

  test('only an answer says that there is no key', async () => {
    answers.getOwnerDigitalKeyStatus = () => {
      throw new Error('网络连接失败');
    };
    open(DigitalKeyManagement, entry);
    await pass(200);
    expect(screen.getByText(/未能读取钥匙状态/)).toBeTruthy();

    answers.getOwnerDigitalKeyStatus = () => ({ status: 0, dkId: '' });
    innerShareDigitalKeySuccess.emit('digital');
    await pass(200);
    expect(screen.getByText('暂无数字钥匙')).toBeTruthy();
  });

  test('a key taken back stays away, though an answer on its way still holds it', async () => {
    open(DigitalKeyManagement, entry);
    await pass(200);
    const before = [...shares];
    delete answers.getOwnerAuthorizationDigitalKeyList;
    innerShareDigitalKeySuccess.emit('digital');
    await pass(200);
    answers.repealShareDigitalKey = () => true;
    await press('撤销司机1的钥匙');
    await pass(100);
    emit('onGetOwnerAuthorizationDigitalKeyListSuccess', before.slice(0, 10) as never);
    await pass(10);
    expect(screen.queryByText('司机1')).toBeNull();
    expect(screen.getByText('司机2')).toBeTruthy();
  });
});

test.each<[string, ComponentType<any>, object, string[]]>([
  [
    'an owner’s key',
    DigitalKeyManagement,
    { status: 1, keyType: 0, vin: VIN },
    ['下载', '分享钥匙', '司机1'],
  ],
  ['the current key', BleKeyManagement, {}, ['分享数字钥匙']],
  ['the shared keys', BleKeyShareList, { vin: VIN }, ['新增分享', '司机1']],
])('%s, opened in a dead spot, is there after it', async (_, Screen, params, texts) => {
  const good = { ...answers, getOwnerDigitalKeyStatus: () => ({ status: 5, dkId: 'DK0' }) };
  for (const name of Object.keys(answers) as (keyof typeof answers)[]) {
    answers[name] = () => {
      throw new Error('网络连接失败');
    };
  }
  open(Screen, params);
  await pass(200);
  texts.forEach((text) => expect(screen.queryByText(text)).toBeNull());
  Object.assign(answers, good);
  await leaveDeadSpot();
  texts.forEach((text) => expect(screen.getByText(text)).toBeTruthy());
});

test('the switch for automatic connection stands where it was left', async () => {
  const stored = () => DataStorage.get('AutoConnectBluetooth');
  open(AutoBleConnect);
  await pass(10);
  await press('自动连接车辆蓝牙');
  expect(await stored()).toBe('false');
  const isOn = (label: string) => screen.getByLabelText(label).props.accessibilityState.checked;
  expect(isOn('自动连接车辆蓝牙')).toBe(false);

  screen.unmount();
  open(DigitalSetting);
  await pass(10);
  expect(isOn('自动连接附近车辆')).toBe(false);
  await press('自动连接附近车辆');
  expect(await stored()).toBe('true');
});
