/*
 * Presses the switch by its labels and checks which calls reach the phone and key, in which order,
 * and which mode the key store ends in. The hook behind the switch and the stores run for real;
 * the key functions are replaced by ones that read mockPhone at the moment of the call, so a test
 * can change an answer between two presses. Fake timers decide when waiting work goes on. The last
 * group starts from the store instead of a press: it marks a connection as waiting for its pairing
 * code.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { PortalHost } from '@/components/dialogs/Portal';
import { DataStorage } from '@/core/storage';
import { toastShown } from '@/core/toast';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { later } from '@/testing/fakeCloud';
import { KeyPrompts } from './KeyPrompts';
import { VehicleConnectGroup } from './VehicleConnectGroup';

const VIN = 'LQC2026TRK00001AB';
const EXPLANATION = '我们将获取蓝牙和附近设备权限';
const CODE = '蓝牙连接配对码';

/** What the phone and its key answer, and what they were told to do. */
const mockPhone = {
  isCodeDue: true,
  pin: '482913' as string | undefined,
  // A function rather than a plain value, so that a test can also hand back a promise that is
  // still open.
  isBluetoothOn: (): boolean | Promise<boolean> => true,
  isPermitted: true,
  hasKey: true,
  done: [] as string[],
};
// Jest lifts this call above the imports, and its factory may refer to outer variables only if
// their names begin with "mock". The functions read mockPhone when called, by which time it has
// been set up.
jest.mock('@/digitalKey', () => {
  const { digitalKeyModel: model } = jest.requireActual('@/store/models/digitalKeyModel');
  return {
    shouldShowPairingCodeTip: async () => mockPhone.isCodeDue,
    getBlePin: async () => mockPhone.pin,
    markPairingCodeTipShown: async (vin: string) => void mockPhone.done.push(`seen ${vin}`),
    isBluetoothEnabled: async () => mockPhone.isBluetoothOn(),
    requestBluetoothPermissions: async () => mockPhone.isPermitted,
    // Switches the mode whatever hasKey says, so a test without a key can check the toast but not
    // that the mode stayed.
    switchToBluetooth: async () => {
      mockPhone.done.push('connect');
      model.updateConnectMode('ble');
      return mockPhone.hasKey;
    },
    switchTo4G: async () => model.updateConnectMode('4g'),
    handlePairingCodeConfirm: async () => void mockPhone.done.push('go on'),
  };
});
const mockOpenSetting = jest.fn();
// The arrow function puts off reading mockOpenSetting until the call; at the time the factory runs
// the constant may not be set yet.
jest.mock('@/core/systemSettings', () => ({ openSetting: () => mockOpenSetting() }));

const toasts: string[] = [];
// Registered once for the whole run, which is why beforeEach empties the array instead of
// replacing it.
toastShown.on((text) => toasts.push(text));
/**
 * Advancing the timers asynchronously lets promise chains settle between them, and act applies the
 * state changes that follow. The usual 300 ms stay well below the 2000 ms that the hook waits
 * before it opens the settings.
 */
const pass = (ms = 300) => act(() => jest.advanceTimersByTimeAsync(ms));
const press = async (name: string) => {
  fireEvent.press(screen.getByText(name));
  await pass();
};
const choose = async (name: string) => {
  fireEvent.press(screen.getByLabelText(name));
  await pass();
};
const mode = () => digitalKeyModel.getState().connectMode;

beforeEach(async () => {
  jest.useFakeTimers();
  // Object.assign keeps the same object, which the mocked functions hold on to, and gives it a
  // fresh list of calls.
  Object.assign(mockPhone, {
    isCodeDue: true,
    pin: '482913',
    isBluetoothOn: () => true,
    isPermitted: true,
    hasKey: true,
    done: [],
  });
  toasts.length = 0;
  // Without this, an explanation confirmed in one test would count as read in the next, and its
  // dialog would not appear.
  await DataStorage.clear();
  vehicleModel.changeState({ currentCar: { vin: VIN }, mock: false });
  digitalKeyModel.resetUser();
});

/**
 * KeyPrompts stands beside the switch for the last group: useConnectMode does not look at
 * showPairingCodeModal, which those tests set.
 */
const show = async () => {
  render(
    <>
      <VehicleConnectGroup />
      <KeyPrompts />
      <PortalHost />
    </>,
  );
  await pass();
};

test('the first way to Bluetooth: why, the pairing code, the connection; afterwards straight on', async () => {
  await show();
  await choose('蓝牙控车');
  expect(screen.getByText(EXPLANATION)).toBeTruthy();
  await press('好的');
  expect(screen.getByText('482913')).toBeTruthy();
  expect(mode()).toBe('4g');
  await press('我知道了');
  expect(mockPhone.done).toEqual([`seen ${VIN}`, 'connect']);

  // The mocked markPairingCodeTipShown only notes its call, so the test itself has to say that the
  // code is no longer due. The explanation, in contrast, was really stored by the first
  // confirmation.
  mockPhone.isCodeDue = false;
  await choose('4G控车');
  await choose('蓝牙控车');
  expect(mockPhone.done).toEqual([`seen ${VIN}`, 'connect', 'connect']);
});

// Cancelling the explanation stores nothing, so the second press shows it again. Confirming it
// does store it, so the third press goes straight to the pairing code, which was closed without
// being marked as seen.
test('a closed dialog has changed nothing, and the next press shows it again', async () => {
  await show();
  await choose('蓝牙控车');
  await press('取消');
  await choose('蓝牙控车');
  await press('好的');
  fireEvent.press(screen.getByLabelText('关闭弹窗'));
  await pass();
  await choose('蓝牙控车');
  expect(screen.getByText(CODE)).toBeTruthy();
  expect(mockPhone.done).toEqual([]);
  expect(mode()).toBe('4g');
});

describe('with everything explained', () => {
  // Runs after the outer beforeEach, so the stored confirmation survives the clearing there.
  beforeEach(async () => {
    await DataStorage.save('TipSaveBlePermission', 'true');
    mockPhone.isCodeDue = false;
  });

  test('a pairing code that can not be read does not stand in the way', async () => {
    mockPhone.isCodeDue = true;
    mockPhone.pin = undefined;
    await show();
    await choose('蓝牙控车');
    expect(mockPhone.done).toEqual(['connect']);
  });

  test('Bluetooth that is off', async () => {
    mockPhone.isBluetoothOn = () => false;
    await show();
    await choose('蓝牙控车');
    expect(screen.getByText('蓝牙未开启')).toBeTruthy();
    expect(mode()).toBe('4g');
  });

  test('a refused permission leads to the settings, once it has been read', async () => {
    mockPhone.isPermitted = false;
    await show();
    await choose('蓝牙控车');
    expect(toasts).toEqual(['蓝牙权限未授权']);
    expect(mockOpenSetting).not.toHaveBeenCalled();
    // Some of the 300 ms after the press have already counted, so another 2000 ms surely pass the
    // hook's delay.
    await pass(2000);
    expect(mockOpenSetting).toHaveBeenCalledTimes(1);
    expect(mode()).toBe('4g');
  });

  test('a vehicle without a key', async () => {
    mockPhone.hasKey = false;
    await show();
    await choose('蓝牙控车');
    expect(toasts).toEqual(['当前车辆没有可用的数字钥匙，无法连接车辆']);
  });

  test('a press on the chosen Bluetooth connects again, unless it is connected', async () => {
    // Status 2 is what the hook takes as disconnected; with 1 the same press returns before it
    // does anything.
    digitalKeyModel.changeState({ connectMode: 'ble', bluetoothStatus: 2 });
    await show();
    await choose('蓝牙控车');
    expect(mockPhone.done).toEqual(['connect']);
    act(() => digitalKeyModel.changeState({ bluetoothStatus: 1 }));
    await choose('蓝牙控车');
    expect(mockPhone.done).toEqual(['connect']);
  });

  // The mode is 4G already, so the second press does nothing but cancel the first. When the phone
  // then answers, the Bluetooth press finds itself outdated and stops before it asks for
  // permissions.
  test('the last press wins over one that still waits for the phone', async () => {
    const phone = later<boolean>();
    mockPhone.isBluetoothOn = () => phone.promise;
    await show();
    await choose('蓝牙控车');
    await choose('4G控车');
    phone.answer(true);
    await pass();
    expect(mockPhone.done).toEqual([]);
    expect(mode()).toBe('4g');
  });
});

describe('a connection that waits for the pairing code to be read', () => {
  const ask = async () => {
    const pendingPairingCodeContext = { vin: VIN, trigger: 'download_connect' as const };
    act(() => digitalKeyModel.changeState({ showPairingCodeModal: true, pendingPairingCodeContext }));
    await pass();
  };

  // Closing the sheet still marks the code as seen here but does not go on, unlike the sheet
  // behind the switch, where closing records nothing. The middle row has no answer to give,
  // because without a code the connection goes on by itself.
  test.each([
    ['goes on when it was', '482913', () => press('我知道了'), [`seen ${VIN}`, 'go on']],
    ['goes on without a code to read', undefined, undefined, ['go on']],
    ['ends with the sheet', '482913', () => choose('关闭弹窗'), [`seen ${VIN}`]],
  ])('%s', async (_, pin, answer, done) => {
    mockPhone.pin = pin;
    await show();
    await ask();
    await answer?.();
    expect(mockPhone.done).toEqual(done);
  });
});
