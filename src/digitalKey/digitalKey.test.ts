import type { CurrentVehicleRecord } from '@/api/currentVehicle';
import type { createFakeKeyModule } from './testing/fakeKeyModule';

jest.mock('@/platform/keyModule', () => jest.requireActual('./testing/fakeKeyModule').createFakeKeyModule());
jest.mock('@/platform/network', () => ({ network: { isOnline: async () => true, onChange() {} } }));
jest.mock('@/services/currentVehicle', () => ({ reqCurrentVehicle: async () => undefined }));

const VIN = 'LQC2026TRK00001AB';
const OTHER = 'LQC2026TRK00002AB';

type Fake = ReturnType<typeof createFakeKeyModule>;
type DigitalKey = typeof import('.');
const load = <T>(name: string) => jest.requireActual<T & object>(name);

/** A freshly started app: module state begins anew, while `stored` is what the phone remembers. */
async function startApp({
  stored = {},
  user = { id: 7 },
}: { stored?: Record<string, string>; user?: object } = {}) {
  jest.resetModules();
  const storage = jest.requireMock('@react-native-async-storage/async-storage');
  await storage.clear();
  await storage.multiSet(Object.entries(stored));

  const phone = jest.requireMock<Fake>('@/platform/keyModule');
  const key = load<DigitalKey>('.');
  const { digitalKeyModel } = load<typeof import('@/store/models/digitalKeyModel')>(
    '@/store/models/digitalKeyModel',
  );
  const { vehicleModel } = load<typeof import('@/store/models/vehicleModel')>('@/store/models/vehicleModel');
  const { mineModel } = load<typeof import('@/store/models/mineModel')>('@/store/models/mineModel');
  const { toastShown } = load<typeof import('@/core/toast')>('@/core/toast');

  phone.keys.set('DK1', VIN).set('DK2', OTHER);
  phone.answers.getSharedDigitalKeyList = () => [];
  phone.answers.getOwnerDigitalKeyStatus = (asked: string) => ({
    status: 1,
    dkId: [...phone.keys].find(([, owner]) => owner === asked)?.[0] ?? '',
  });
  mineModel.changeState(user);
  const hear = (currentCar: CurrentVehicleRecord) => vehicleModel.changeState({ currentCar });
  const show = (vin: string) => hear({ vin });
  show(VIN);
  const toasts: string[] = [];
  toastShown.on((text) => toasts.push(text));

  return { phone, key, toasts, hear, show, storage, state: digitalKeyModel.getState, model: digitalKeyModel };
}

const seen = {
  [`ble_pairing_code_tip_shown_${VIN}`]: 'true',
  [`ble_pairing_code_tip_shown_${OTHER}`]: 'true',
};
const known = { ...seen, current_ble: `${VIN}-DK1` };
const direct = { ...known, AutoConnectBluetooth: 'false' };
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const pause = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));
const connected = { connectMode: 'ble', bluetoothStatus: 1, bleConnectStatus: true };
const disconnected = { bluetoothStatus: 2, bleConnectStatus: false };

beforeEach(() => {
  jest.useFakeTimers();
});
afterEach(() => {
  jest.clearAllTimers();
  jest.restoreAllMocks();
});

describe('start', () => {
  test.each([
    ['by itself', known],
    ['directly', direct],
  ])('a stored key connects %s at once while the key service is silent', async (_name, stored) => {
    const { phone, key, state } = await startApp({ stored });
    delete phone.answers.getOwnerDigitalKeyStatus;
    void key.initDigitalKey({ userId: '7' });
    await pass(500);
    expect(state()).toMatchObject({ ...connected, digitalKeyStatus: 'normal' });

    await pass(60000);
    expect(state()).toMatchObject({ ...connected, digitalKeyStatus: 'normal' });
  });

  test('the key service takes a stored key away that no longer exists', async () => {
    const { phone, key, state, storage } = await startApp({ stored: known });
    phone.answers.getOwnerDigitalKeyStatus = () => ({ status: 0, dkId: '' });
    void key.initDigitalKey({ userId: '7' });
    await pass(1000);
    expect(state()).toMatchObject({ ...disconnected, digitalKeyStatus: 'no_key' });
    expect(phone.air).toMatchObject({ connectedTo: '', current: '' });
    expect(await storage.getItem('current_ble')).toBeFalsy();
  });

  test('a module that has opened a lost vehicle by itself stops when the app starts', async () => {
    const { phone, key, hear } = await startApp({ stored: known });
    Object.assign(phone.air, { current: 'DK1', connectedTo: VIN, keepAlive: true });
    const { vehicleModel } = load<typeof import('@/store/models/vehicleModel')>(
      '@/store/models/vehicleModel',
    );
    vehicleModel.changeState({ isSettled: true });
    hear({});
    void key.initDigitalKey({ userId: '7' });
    await pass(1000);
    expect(phone.air).toMatchObject({ connectedTo: '', current: '', keepAlive: false });
  });

  test('that Bluetooth is off is said once a start, not with each return of the network', async () => {
    const { phone, key, state, model, toasts } = await startApp({ stored: known });
    phone.air.bluetooth = false;
    // Whoever comes to the tab at that moment doesn't silence it.
    const stop = model.subscribe(({ bleInitStatus }) => {
      if (!bleInitStatus) return;
      stop();
      void key.refreshVehicleKey();
    });
    for (let starts = 0; starts < 3; starts++) {
      void key.initDigitalKey({ userId: '7' });
      await pass(5000);
    }
    expect(toasts).toEqual(['蓝牙未开启，已切换到4G连接']);
    expect(state().connectMode).toBe('4g');
  });

  test('the first question waits for the network where nobody could tell of the key before', async () => {
    const { phone, key, state, hear } = await startApp();
    const answer = phone.answers.getOwnerDigitalKeyStatus;
    delete phone.answers.getOwnerDigitalKeyStatus;
    void key.initDigitalKey({ userId: '7' });
    await pass(70000);
    phone.answers.getOwnerDigitalKeyStatus = answer;
    void key.initDigitalKey({ userId: '7' });
    await pass(1000);
    expect(state().showPairingCodeModal).toBe(true);
    // It goes with its vehicle.
    hear({});
    await pass(10);
    expect(state()).toMatchObject({ showPairingCodeModal: false, pendingPairingCodeContext: null });
  });

  test('the pairing code is shown once before the first connection', async () => {
    const { phone, key, state } = await startApp();
    void key.initDigitalKey({ userId: '7' });
    await pass(1000);
    expect(state()).toMatchObject({ showPairingCodeModal: true, pendingPairingCodeContext: { vin: VIN } });
    expect(phone.air.connectedTo).toBe('');

    await key.markPairingCodeTipShown(VIN);
    void key.handlePairingCodeConfirm();
    await pass(500);
    expect(state()).toMatchObject({ ...connected, showPairingCodeModal: false });
  });

  test('the stored choice of the cloud is kept', async () => {
    const { phone, key, state } = await startApp({ stored: { ...known, vehicle_connect_mode: '4g' } });
    void key.initDigitalKey({ userId: '7' });
    await pass(1000);
    void key.refreshVehicleKey();
    await pass(1000);
    expect(state()).toMatchObject({ connectMode: '4g', digitalKeyStatus: 'normal', ...disconnected });
    expect(phone.air.connectedTo).toBe('');
  });

  test('a slow answer of the key service counts, whoever has asked again meanwhile', async () => {
    const { phone, key, state } = await startApp({ stored: seen });
    delete phone.answers.getOwnerDigitalKeyStatus;
    void key.initDigitalKey({ userId: '7' });
    await pass(1000);
    void key.switchToBluetooth();
    await pass(10000);
    phone.emit('onGetOwnerDigitalKeyStatusSuccess', { status: 1, dkId: 'DK1' });
    await pass(5000);
    expect(state()).toMatchObject({ ...connected, digitalKeyStatus: 'normal' });
  });

  test('a key that nobody could tell about is asked for again when the vehicle loads', async () => {
    const { phone, key, state, show } = await startApp({ stored: seen });
    const answer = phone.answers.getOwnerDigitalKeyStatus;
    delete phone.answers.getOwnerDigitalKeyStatus;
    void key.initDigitalKey({ userId: '7' });
    await pass(31000);
    expect(state().digitalKeyStatus).toBe('no_key');
    phone.answers.getOwnerDigitalKeyStatus = answer;
    show(VIN);
    await pass(31000);
    expect(state()).toMatchObject({ ...connected, digitalKeyStatus: 'normal' });

    phone.calls.length = 0;
    show(VIN);
    await pass(1000);
    expect(phone.calls).toEqual([]);
  });

  test('a sign-in that loads for long leaves the key that Home has stored meanwhile', async () => {
    const { key, storage } = await startApp({ stored: { ...seen, current_ble: `${OTHER}-DK2` } });
    const vehicle = jest.requireMock('@/services/currentVehicle');
    jest.spyOn(vehicle, 'reqCurrentVehicle').mockReturnValue(pause(8000));
    void key.reinitDigitalKeyOnLogin('7');
    await pass(3000);
    void key.initDigitalKey({ userId: '7' });
    await pass(10000);
    expect(await storage.getItem('current_ble')).toBe(`${VIN}-DK1`);
  });

  test('a start that the module never answers ends after 10 s', async () => {
    const { phone, key, state } = await startApp({ stored: known });
    phone.air.starts = false;
    const started = key.initDigitalKey({ userId: '7' });
    await pass(10000);
    expect(await started).toBe(false);
    expect(state().bleInitStatus).toBe(false);

    phone.air.starts = true;
    phone.emit('onInitStatusChange', true);
    await pass(500);
    expect(state()).toMatchObject(connected);
  });

  test('a start that has failed is tried again when the car tab comes to the front', async () => {
    const { phone, key, state } = await startApp({ stored: known });
    await load<typeof import('@/core/session')>('@/core/session').saveTokenSession('access', 'refresh');
    jest.spyOn(phone.keyModule, 'init').mockRejectedValueOnce(new Error('SDK错误'));
    expect(await key.initDigitalKey({ userId: '7' })).toBe(false);
    void key.refreshVehicleKey();
    await pass(500);
    expect(state()).toMatchObject(connected);
  });

  test('starts for two users leave one module, for the later one', async () => {
    const { phone, key, state } = await startApp({ stored: known });
    const started = Promise.all(['7', '8', '8'].map((userId) => key.initDigitalKey({ userId })));
    await pass(1000);
    expect(await started).toEqual([false, true, true]);
    expect(phone.calls.filter((call) => call.startsWith('init'))).toEqual(['init 8']);
    expect(state()).toMatchObject({ currentUserId: '8', bleInitStatus: true });
  });
});

describe('link', () => {
  async function connect(stored: Record<string, string> = known) {
    const app = await startApp({ stored });
    void app.key.initDigitalKey({ userId: '7' });
    await pass(1000);
    expect(app.state()).toMatchObject(connected);
    return app;
  }

  test('out of reach the cloud takes over with a message, and the vehicle is found again', async () => {
    const { phone, state, toasts, key } = await connect();
    phone.move(false);
    await pass(10);
    expect(state()).toMatchObject({ connectMode: 'ble', ...disconnected });

    void key.refreshVehicleKey();
    await pass(65000);
    expect(state()).toMatchObject({ connectMode: '4g', ...disconnected });
    expect(toasts).toEqual(['蓝牙连接超时，已自动切换4G连接']);

    phone.move(true);
    await pass(10);
    expect(state()).toMatchObject(connected);
  });

  test('a connection that nobody hears of gives way to the cloud after 35 s', async () => {
    const { phone, key, state, toasts } = await startApp({ stored: direct });
    phone.air.near = false;
    void key.initDigitalKey({ userId: '7' });
    await pass(34000);
    expect(state()).toMatchObject({ connectMode: 'ble', bluetoothStatus: 0 });
    await pass(2000);
    expect(state()).toMatchObject({ connectMode: '4g', ...disconnected });
    expect(toasts).toEqual(['蓝牙连接超时，已自动切换4G连接']);
  });

  test.each([
    ['soon after the wish to connect leaves the mode', 1000, 'ble', []],
    ['later gives way to the cloud with its reason', 61000, '4g', ['信号弱']],
  ])('a failure %s', async (_name, after, connectMode, texts) => {
    const { phone, state, toasts } = await connect();
    await pass(after);
    phone.move(false);
    phone.emit('onConnectVehicleFailure', '信号弱');
    await pass(10);
    expect(state()).toMatchObject({ connectMode, ...disconnected });
    expect(toasts).toEqual(texts);
  });

  test('late and repeated events change nothing about a working link', async () => {
    const { phone, state } = await connect();
    phone.emit('onDisconnectVehicleSuccess', undefined);
    phone.emit('onConnectVehicleFailure', '旧的失败');
    phone.emit('onConnectVehiclePairingError', undefined);
    phone.emit('onConnectVehicleSuccess', undefined);
    await pass(10);
    expect(state()).toMatchObject({ ...connected, showBleReconnectGuide: false });
  });

  test('a success that the module knows nothing of connects nothing', async () => {
    const { phone, state } = await connect();
    phone.move(false);
    phone.emit('onConnectVehicleSuccess', undefined);
    await pass(10);
    expect(state()).toMatchObject(disconnected);
  });

  test('a pairing error opens the guide for the vehicle', async () => {
    const { phone, state } = await connect();
    phone.move(false);
    phone.emit('onConnectVehiclePairingError', undefined);
    await pass(10);
    expect(state()).toMatchObject({ ...disconnected, showBleReconnectGuide: true, currentVehicleVin: VIN });
  });

  test('Bluetooth off and on again', async () => {
    const { phone, state, toasts } = await connect();
    Object.assign(phone.air, { bluetooth: false, connectedTo: '' });
    phone.emit('onBleStateChange', 3);
    await pass(10);
    expect(state()).toMatchObject({ connectMode: '4g', ...disconnected });
    expect(toasts).toEqual(['蓝牙未开启，已切换到4G连接']);

    phone.air.bluetooth = true;
    phone.emit('onBleStateChange', 4);
    await pass(3000);
    expect(state()).toMatchObject(connected);
  });

  test('an answer that Bluetooth’s end has cost is missed aloud, and nothing covers that', async () => {
    const { phone, toasts } = await connect();
    const { doors } = load<typeof import('@/services/commands/truck')>('@/services/commands/truck');
    const { awaitAnswer } = load<typeof import('@/services/commands/waits')>('@/services/commands/waits');
    load('@/services/commands/answers');
    awaitAnswer({
      command: doors,
      value: 'open',
      recordId: doors.bluetooth?.send('open', '0001'),
      onEnd() {},
    });
    Object.assign(phone.air, { bluetooth: false, connectedTo: '' });
    phone.emit('onDisconnectVehicleSuccess', undefined);
    phone.emit('onBleStateChange', 3);
    await pass(10);
    expect(toasts).toEqual(['车门解锁超时', '车门解锁超时\n蓝牙未开启，已切换到4G连接']);
  });

  test.each([
    ['automatic connection on', known],
    ['automatic connection off', direct],
  ])(
    'another vehicle on screen: the old link goes first, then the new key connects (%s)',
    async (_name, stored) => {
      const { phone, state, show } = await connect(stored);
      phone.calls.length = 0;
      show(OTHER);
      // Nothing may be sent from this moment on.
      expect(state()).toMatchObject(disconnected);
      await pass(5000);
      expect(state()).toMatchObject(connected);
      expect(phone.air.connectedTo).toBe(OTHER);
      expect(phone.calls.indexOf('disconnect')).toBeLessThan(phone.calls.indexOf('setKey DK2'));
    },
  );

  test('back and forth between two vehicles ends connected to the one on screen', async () => {
    const { phone, state, show } = await connect();
    show(OTHER);
    for (let ms = 0; ms < 60; ms += 5) {
      await pass(5);
      show(ms % 10 ? OTHER : VIN);
    }
    show(VIN);
    await pass(10000);
    expect(state()).toMatchObject(connected);
    expect(phone.air).toMatchObject({ current: 'DK1', connectedTo: VIN });
  });

  test('signing out ends link and key, and a late connection is dropped', async () => {
    const { phone, key, state, storage } = await connect();
    void key.cleanupOnLogout();
    expect(state()).toMatchObject({ ...disconnected, bleInitStatus: false, currentUserId: '' });
    await pass(1000);
    expect(phone.air).toMatchObject({ connectedTo: '', current: '', keepAlive: false });
    expect(await storage.getItem('current_ble')).toBeFalsy();

    phone.air.connectedTo = VIN;
    phone.emit('onConnectVehicleSuccess', undefined);
    await pass(10);
    expect(phone.air.connectedTo).toBe('');
    expect(state()).toMatchObject(disconnected);
  });

  test('signing out and in again while the module is slow', async () => {
    const { phone, key, state } = await startApp({ stored: seen });
    const set = phone.keyModule.setCurrentDigitalKey;
    jest.spyOn(phone.keyModule, 'setCurrentDigitalKey').mockImplementation(async (dkId) => {
      await pause(2000);
      return set(dkId);
    });
    void key.initDigitalKey({ userId: '7' });
    await pass(1000);
    void key.cleanupOnLogout();
    await pass(500);
    void key.initDigitalKey({ userId: '7' });
    await pass(20000);
    expect(state()).toMatchObject(connected);
    expect(phone.air).toMatchObject({ current: 'DK1', connectedTo: VIN });
  });

  test("another vehicle's key is never used for the one on screen", async () => {
    const { phone, key, show } = await connect();
    phone.answers.getOwnerDigitalKeyStatus = () => ({ status: 0, dkId: '' });
    phone.answers.getSharedDigitalKeyList = () => new Promise(() => {});
    show(OTHER);
    await pass(100);
    const { dkId } = await key.getCurrentKey();
    void key.setCurrentKeyAndSave({ vin: OTHER, dkId });
    await pass(100);
    expect(phone.calls.filter((call) => call.startsWith('setKey'))).toEqual(['setKey DK1']);
  });

  test.each([
    ['the cloud button', (key: DigitalKey) => key.switchTo4G()],
    ['disconnecting', (key: DigitalKey) => key.disconnectVehicle()],
    ['signing out', (key: DigitalKey) => key.cleanupOnLogout()],
  ])('%s cancels a connection under way', async (_name, giveUp) => {
    const { phone, key, state, toasts } = await startApp({ stored: direct });
    phone.air.near = false;
    void key.initDigitalKey({ userId: '7' });
    await pass(1000);
    expect(state().bluetoothStatus).toBe(0);
    void giveUp(key);
    await pass(70000);
    expect(state()).toMatchObject(disconnected);
    expect(toasts).toEqual([]);
    expect(phone.calls.filter((call) => call === 'connect')).toHaveLength(1);
  });

  test('whoever joins a check waits at most 5 s and learns that nobody has answered', async () => {
    const { phone, key } = await connect();
    delete phone.answers.getOwnerDigitalKeyStatus;
    void key.checkAndProcessKeyStatus({ vin: VIN });
    const joined = key.checkAndProcessKeyStatus({ vin: VIN });
    await pass(5000);
    expect(await joined).toEqual({ status: 'normal', isUnanswered: true });
  });

  test('automatic connection takes the link over when it is switched on, and leaves it when switched off', async () => {
    const { phone, key, state } = await connect(direct);
    expect(phone.air.keepAlive).toBe(false);
    void key.toggleKeepAliveService(true);
    await pass(3000);
    expect(phone.air.keepAlive).toBe(true);
    expect(state()).toMatchObject(connected);
    await key.toggleKeepAliveService(false);
    expect(phone.air.keepAlive).toBe(false);
    expect(state()).toMatchObject(connected);
  });

  test('automatic connection also follows a link that breaks slowly', async () => {
    const { phone, key, state } = await connect(direct);
    jest.spyOn(phone.keyModule, 'disconnectVehicle').mockResolvedValue(undefined);
    void key.setAutoConnect(true);
    await pass(10000);
    phone.move(false);
    await pass(1000);
    phone.move(true);
    await pass(1000);
    expect(state()).toMatchObject(connected);
  });

  test('the switch for automatic connection ends with the time of the connection, whatever the module says', async () => {
    const { phone, key } = await connect(direct);
    phone.air.near = false;
    jest.spyOn(phone.keyModule, 'startKeepAlive').mockReturnValue(new Promise(() => {}));
    const ended = jest.fn();
    void key.setAutoConnect(true).then(ended);
    await pass(30000);
    expect(ended).not.toHaveBeenCalled();
    await pass(35000);
    expect(ended).toHaveBeenCalled();
  });

  test('a failed check costs no working key', async () => {
    const { phone, key, state } = await connect();
    phone.answers.getOwnerDigitalKeyStatus = () => {
      throw new Error('网络连接失败');
    };
    void key.refreshVehicleKey();
    await pass(1000);
    expect(state()).toMatchObject({ ...connected, digitalKeyStatus: 'normal' });
  });
});

describe("a fleet member's key", () => {
  const record = {
    vin: VIN,
    permission: ['1', '2', '3'],
    hasBluetoothKey: true,
    bluetoothKeyStatus: 1,
    bluetoothKeyId: 'DK1',
    bluetoothKeyDownload: true,
  };
  const withdrawn = { ...record, permission: ['1', '2'], hasBluetoothKey: false };

  async function startInFleet(currentCar: CurrentVehicleRecord, stored: Record<string, string> = known) {
    const app = await startApp({ stored, user: { id: 7, deptType: 'team' } });
    app.hear(currentCar);
    void app.key.initDigitalKey({ userId: '7' });
    await pass(1000);
    return app;
  }

  test.each([
    ['says that he has none', withdrawn],
    ['only lacks the right to drive', { vin: VIN, permission: ['1'] }],
  ])(
    'is taken away by the next record that %s, though the truck would still take it',
    async (_name, next) => {
      const { phone, state, hear, storage } = await startInFleet(record);
      expect(state()).toMatchObject(connected);
      hear(next);
      // At once: a press may follow.
      await pass(0);
      expect(state()).toMatchObject({ ...disconnected, digitalKeyStatus: 'no_key' });
      await pass(1000);
      expect(phone.air).toMatchObject({ connectedTo: '', current: '', keepAlive: false });
      expect(await storage.getItem('current_ble')).toBeFalsy();

      phone.move(true);
      await pass(70000);
      expect(state()).toMatchObject({ ...disconnected, digitalKeyStatus: 'no_key' });
    },
  );

  test('is not brought in by a record that has just been overtaken', async () => {
    const { phone, state, hear } = await startInFleet(withdrawn);
    const set = phone.keyModule.setCurrentDigitalKey;
    jest.spyOn(phone.keyModule, 'setCurrentDigitalKey').mockImplementation(async (dkId) => {
      await pause(2000);
      return set(dkId);
    });
    hear(record);
    await pass(1000);
    hear(withdrawn);
    await pass(10000);
    expect(state()).toMatchObject({ ...disconnected, digitalKeyStatus: 'no_key' });
    expect(phone.air).toMatchObject({ connectedTo: '', current: '' });

    hear(record);
    await pass(10000);
    expect(state()).toMatchObject({ ...connected, digitalKeyStatus: 'normal' });
  });

  test('stays, also after a restart, while the records say nothing of it', async () => {
    const { state, hear } = await startInFleet({ vin: VIN });
    expect(state()).toMatchObject(connected);
    hear({ vin: VIN, permission: ['1', '3'] });
    await pass(1000);
    expect(state()).toMatchObject({ ...connected, digitalKeyStatus: 'normal' });
  });

  test('stays when its record can’t be loaded anew after the download', async () => {
    const { key, phone, state, storage } = await startInFleet(
      { ...record, bluetoothKeyDownload: false },
      seen,
    );
    expect(state().digitalKeyStatus).toBe('can_download');
    phone.answers.downloadDigitalKey = () => true;
    const done = key.downloadDigitalKey(VIN);
    await pass(5000);
    expect(await done).toBe(true);
    void key.refreshVehicleKey();
    await pass(5000);
    expect(state()).toMatchObject({ ...connected, digitalKeyStatus: 'normal' });
    expect(JSON.parse(await storage.getItem('CurrentVehicle'))).toMatchObject(record);
  });
});

describe('getting a key', () => {
  test('a key that arrives after another vehicle has come on screen leaves that one its own', async () => {
    const { phone, key, state, show } = await startApp({ stored: seen });
    phone.answers.getOwnerDigitalKeyStatus = (vin: string) =>
      vin === VIN ? { status: 3, dkId: 'DK1' } : { status: 1, dkId: 'DK2' };
    void key.initDigitalKey({ userId: '7' });
    await pass(1000);
    const done = key.activateDigitalKey(VIN);
    show(OTHER);
    await pass(5000);
    phone.emit('onActivateDigitalKeySuccess', ['DK1']);
    await pass(5000);
    expect(await done).toBe(true);
    expect(state()).toMatchObject({ ...connected, digitalKeyStatus: 'normal' });
    expect(phone.air).toMatchObject({ current: 'DK2', connectedTo: OTHER });
  });

  test.each([
    ['activated', 3, 'activateDigitalKey', ['DK9']],
    ['downloaded', 5, 'downloadDigitalKey', true],
  ] as const)('a key is %s, made current and connects', async (_name, status, request, answer) => {
    const { phone, key, state } = await startApp({ stored: seen });
    phone.answers.getOwnerDigitalKeyStatus = () => ({ status, dkId: 'DK9' });
    phone.answers[request] = () => {
      phone.keys.set('DK9', VIN);
      return answer;
    };
    void key.initDigitalKey({ userId: '7' });
    await pass(1000);
    expect(state().digitalKeyStatus).toBe(status === 3 ? 'can_activate' : 'can_download');

    const done = key[request](VIN);
    await pass(3000);
    expect(await done).toBe(true);
    expect(state()).toMatchObject({ ...connected, digitalKeyStatus: 'normal' });
    expect(phone.air.current).toBe('DK9');
  });

  test('a key that arrives after the user has chosen the cloud connects nothing', async () => {
    const { phone, key, state } = await startApp({ stored: seen });
    phone.answers.getOwnerDigitalKeyStatus = () => ({ status: 3, dkId: 'DK1' });
    void key.initDigitalKey({ userId: '7' });
    await pass(1000);
    const done = key.activateDigitalKey(VIN);
    await pass(1000);
    void key.switchTo4G();
    phone.emit('onActivateDigitalKeySuccess', ['DK1']);
    await pass(5000);
    expect(await done).toBe(true);
    expect(state()).toMatchObject({ connectMode: '4g', digitalKeyStatus: 'normal', ...disconnected });
  });

  test('a first key hears at once that Bluetooth is off, and connects when it is on', async () => {
    const { phone, key, state, toasts } = await startApp({ stored: {} });
    phone.air.bluetooth = false;
    phone.answers.getOwnerDigitalKeyStatus = () => ({ status: 3, dkId: 'DK1' });
    void key.initDigitalKey({ userId: '7' });
    await pass(1000);
    phone.answers.activateDigitalKey = () => ['DK1'];
    void key.activateDigitalKey(VIN);
    await pass(1000);
    expect(toasts).toEqual(['蓝牙未开启，已切换到4G连接']);
    expect(state()).toMatchObject({ connectMode: '4g', showPairingCodeModal: false, ...disconnected });

    phone.air.bluetooth = true;
    phone.emit('onBleStateChange', 4);
    await pass(100);
    expect(state().showPairingCodeModal).toBe(true);
    void key.handlePairingCodeConfirm();
    await pass(3000);
    expect(state()).toMatchObject(connected);
  });

  test('a refused download is a failure', async () => {
    const { phone, key, state } = await startApp({ stored: seen });
    phone.answers.getOwnerDigitalKeyStatus = () => ({ status: 5, dkId: 'DK9' });
    phone.answers.downloadDigitalKey = () => false;
    void key.initDigitalKey({ userId: '7' });
    const done = key.downloadDigitalKey(VIN);
    await pass(3000);
    expect(await done).toBe(false);
    expect(state().digitalKeyStatus).toBe('can_download');
  });
});
