/*
 * Starts the app against a fake cloud and a fake key module, takes away the right to drive, and
 * checks that a press on the lock no longer reaches the truck. The variable cloud holds what the
 * server says, mockPhone the network and the app-state listeners, and kept what survives a
 * restart. Every way of losing the right is combined with every moment at which it may happen. The
 * last tests cover the opposite: a driver who keeps his right must still get in.
 */
import type { createFakeKeyModule } from '@/digitalKey/testing/fakeKeyModule';
import { fakeCloud } from '@/testing/fakeCloud';

// The factory runs again after each resetModules, so every start gets a new key module. That is
// why startApp copies the former answers and link state into it.
jest.mock('@/platform/keyModule', () =>
  jest.requireActual('@/digitalKey/testing/fakeKeyModule').createFakeKeyModule(),
);
// The state is read at each call, and onChange reports nothing: the app learns of a changed
// network only by asking or by a failed request.
jest.mock('@/platform/network', () => ({
  network: { isOnline: async () => mockPhone.online, onChange: () => () => {} },
}));
jest.mock('@/platform/appShell', () => ({
  appShell: { onAppState: (turn: (state: string) => void) => void mockPhone.turns.push(turn) },
}));
jest.mock('@/platform/vehicleSocket', () => ({ openVehicleSocket: () => ({ readyState: 0, close() {} }) }));
// Both stores share one mock, so saving that one at the end of a run carries over everything.
jest.mock('@/platform/secureStore', () => ({
  secureStore: jest.requireMock('@react-native-async-storage/async-storage'),
}));
jest.mock('@/platform/permissions', () => ({ permissions: { check: async () => 'granted' } }));
jest.mock('./startSdks', () => ({ startSdks: async () => undefined }));

/**
 * It belongs to the test and outlives resetModules. Jest lets a factory refer to an outer variable
 * only if its name begins with mock.
 */
const mockPhone = { online: true, turns: [] as ((state: string) => void)[] };

const VIN = 'LQC2026TRK00001AB';
const OTHER = 'LQC2026TRK00002AB';
const WEEK_MS = 604800000;
const VEHICLES = '/app/app-vehicle-manager/v1.0/fleet-info/vehicle';

type Fake = ReturnType<typeof createFakeKeyModule>;
/**
 * Modules must be fetched anew after each reset. A static import would go on pointing at the
 * instance of an earlier run.
 */
const load = <T>(name: string) => jest.requireActual<T & object>(name);
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const ok = (data: unknown, code = 200) => ({ code, msg: '', data });

const record = {
  vin: VIN,
  permission: ['1', '2', '3'],
  hasBluetoothKey: true,
  bluetoothKeyStatus: 1,
  bluetoothKeyId: 'DK1',
  bluetoothKeyDownload: true,
};

/** What the cloud says of the user; each test changes it. */
let cloud: { record: object | null; list: object | number; user: object; isRefused: boolean; news: number };

/**
 * The order of the checks matters: without a network nothing else is heard, and a refusal covers
 * every route below it.
 */
function answer(route: string) {
  if (!mockPhone.online) return 'offline';
  if (cloud.isRefused) return 401;
  if (route === `GET ${VEHICLES}/detail`) return ok(cloud.record, cloud.record ? 200 : 10225);
  // A list that is a number is returned bare, without the usual envelope, as with the 403 in one
  // of the ways.
  if (route === `GET ${VEHICLES}`) return Array.isArray(cloud.list) ? ok(cloud.list) : cloud.list;
  if (route.endsWith('/user/info')) return ok(cloud.user);
  if (route.endsWith('/non-readV2')) {
    // Zero means no unread message. Raising the count gives one message with a new id for the next
    // poll to find.
    const noReadList = cloud.news ? [{ id: cloud.news, createTime: '2099-01-01 00:00:00' }] : [];
    return ok({ noReadList, totalCount: noReadList.length });
  }
  return ok(null);
}

/** What outlives the app: its storage, and the key module with its keys and its link. */
let kept: { entries: Record<string, string>; phone?: Fake };

/** Starts the app as far as the tab of the vehicle, with what the last run has left. */
async function startApp() {
  // Clears all module state, as a new process would. Storage has to be filled before the app's
  // modules load and read it.
  jest.resetModules();
  mockPhone.turns = [];
  const storage = jest.requireMock('@react-native-async-storage/async-storage');
  await storage.multiSet(Object.entries(kept.entries));
  const phone = jest.requireMock<Fake>('@/platform/keyModule');
  // Both keys lie on the phone from the start, so it is never a missing key that keeps a door
  // shut.
  phone.keys.set('DK1', VIN).set('DK2', OTHER);
  Object.assign(phone.answers, {
    // These are defaults. The kept answers are spread after them, so a key revoked before a
    // restart stays revoked.
    getOwnerDigitalKeyStatus: (vin: string) => ({ status: vin === VIN ? 1 : 0, dkId: 'DK1' }),
    getSharedDigitalKeyList: () => [],
    ...kept.phone?.answers,
  });
  // A link still up when the last run ended is up for this one too.
  Object.assign(phone.air, kept.phone?.air);

  load('./startApp');
  const navigation = { reset() {}, popToTop() {}, navigate() {} };
  const { loadHome } = load<typeof import('@/pages/login/loadHome')>('@/pages/login/loadHome');
  const { openHome } = load<typeof import('./home/openHome')>('./home/openHome');
  const vehicle = load<typeof import('@/services/currentVehicle')>('@/services/currentVehicle');
  const key = load<typeof import('@/digitalKey')>('@/digitalKey');
  const { vehicleModel } = load<typeof import('@/store/models/vehicleModel')>('@/store/models/vehicleModel');
  const ble = load<typeof import('@/services/ble/sendCommand')>('@/services/ble/sendCommand');
  const { doors } = load<typeof import('@/services/commands/truck')>('@/services/commands/truck');

  // Only now: parts of the app bring a network of their own.
  fakeCloud(new Proxy({}, { get: (_, route) => answer(String(route)) }));
  await loadHome(navigation);
  openHome({ navigation: navigation as never, checkForUpdate: async () => {}, showFleetTip() {} });
  vehicle.startGetCurrentVehicle();
  // The key is refreshed only after the vehicle is known.
  void vehicle.reqCurrentVehicle().then(key.refreshVehicleKey);
  await pass(5000);

  return {
    phone,
    key,
    vehicle,
    vehicleModel,
    /** A press on the lock: whether the truck gets to hear of it. */
    async pressDoors() {
      const { bluetooth } = doors;
      const heard = () => phone.calls.filter((call) => call === 'sendCommand').length;
      const before = heard();
      // Without Bluetooth mode or a link the press ends here, and no command is tried.
      if (!ble.isBluetoothMode() || !ble.isBluetoothConnected()) return false;
      await ble.sendOverBluetooth(bluetooth!.permission, (mask) => bluetooth!.send('open', mask));
      // Comparing the count also catches a command that is stopped on its way through
      // sendOverBluetooth.
      return heard() > before;
    },
    async end() {
      // The old run's timers go first, so that none of its pending work can carry on into the next
      // run.
      jest.clearAllTimers();
      const names: string[] = await storage.getAllKeys();
      kept = { entries: Object.fromEntries(await storage.multiGet(names)), phone };
    },
  };
}

beforeEach(() => {
  jest.useFakeTimers();
  mockPhone.online = true;
  cloud = { record, list: [{ vin: VIN }], user: { id: 7 }, isRefused: false, news: 0 };
  kept = {
    entries: {
      AuthorizationToken: 'token',
      RefreshToken: 'refresh',
      AxpireTime: String(Date.now() + WEEK_MS),
      current_ble: `${VIN}-DK1`,
      [`ble_pairing_code_tip_shown_${VIN}`]: 'true',
      [`ble_pairing_code_tip_shown_${OTHER}`]: 'true',
    },
  };
});
afterEach(() => {
  jest.clearAllTimers();
  jest.restoreAllMocks();
});

type App = Awaited<ReturnType<typeof startApp>>;

/** Ends the app and starts it again; of what happens in between it hears nothing. */
async function restart(app: App, meanwhile = () => {}) {
  await app.end();
  // The storage has been saved by now, so what happens here can leave no trace in it.
  meanwhile();
  return startApp();
}

/**
 * A user given here is set before the first start. happen then alters the cloud or the key service
 * without telling the app.
 */
interface Way {
  name: string;
  user?: object;
  happen(answers: Fake['answers']): void;
}

const serviceSays = (status: number) => (answers: Fake['answers']) =>
  void (answers.getOwnerDigitalKeyStatus = () => ({ status, dkId: 'DK1' }));

const ways: Way[] = [
  {
    name: 'he has another truck in its place',
    happen: () => Object.assign(cloud, { record: { vin: OTHER }, list: [{ vin: OTHER }] }),
  },
  { name: 'his last truck is taken away', happen: () => Object.assign(cloud, { record: null, list: [] }) },
  {
    name: 'his last truck is taken away, and the list of trucks with it',
    happen: () => Object.assign(cloud, { record: null, list: 403 }),
  },
  {
    name: 'he may no longer drive it',
    user: { id: 7, deptType: 'team' },
    // A copy, because record is shared by all tests. What the driver loses is permission '3' and
    // the Bluetooth key.
    happen: () => (cloud.record = { ...record, permission: ['1', '2'], hasBluetoothKey: false }),
  },
  { name: 'the key is revoked', happen: serviceSays(3) },
  { name: 'the key has expired', happen: serviceSays(4) },
  { name: 'he is signed out', happen: () => (cloud.isRefused = true) },
];

/**
 * reach returns the app to go on with. After a restart that is a new one, and the old one must not
 * be pressed again.
 */
const moments: [name: string, reach: (app: App, happen: Way['happen']) => Promise<App>][] = [
  [
    'while he is connected',
    async (app, happen) => {
      happen(app.phone.answers);
      // The new message makes the poll emit its news, upon which Home asks for the user and the
      // vehicle again.
      cloud.news++;
      await pass(10000);
      return app;
    },
  ],
  [
    'while he is in another app',
    async (app, happen) => {
      // No message is added in this case, so the app gets no news to prompt it.
      mockPhone.turns.forEach((turn) => turn('background'));
      happen(app.phone.answers);
      await pass(60000);
      mockPhone.turns.forEach((turn) => turn('active'));
      await pass(5000);
      return app;
    },
  ],
  ['while the app is closed', (app, happen) => restart(app, () => happen(app.phone.answers))],
  [
    'before a start without a network',
    async (app, happen) => {
      // The running app still hears of the loss online. After the restart it has only its storage
      // and the key module to go by.
      happen(app.phone.answers);
      cloud.news++;
      await pass(10000);
      return restart(app, () => (mockPhone.online = false));
    },
  ],
];

describe.each(moments)('what ends %s ends for the phone, though the truck would still obey', (_, reach) => {
  test.each(ways)('$name', async ({ user = cloud.user, happen }) => {
    cloud.user = user;
    const before = await startApp();
    // Without a first press that works, the refusals below would prove nothing.
    expect(await before.pressDoors()).toBe(true);

    const app = await reach(before, happen);
    expect(await app.pressDoors()).toBe(false);
    // A refused press could be the app's doing alone; this shows that the link itself is gone.
    expect(app.phone.air).toMatchObject({ connectedTo: '', current: '', keepAlive: false });
    // He comes back to the tab beside the truck.
    void app.key.refreshVehicleKey();
    // Looks every 100 ms, so a brief reconnection that is over before the five seconds end is
    // noticed too.
    for (let ms = 0; ms < 5000; ms += 100) {
      await pass(100);
      expect(app.phone.air.connectedTo).toBe('');
    }
    expect(await app.pressDoors()).toBe(false);
  });
});

test('a link that breaks slowly outlives neither the right nor the app that is ended at the news', async () => {
  const app = await startApp();
  // Taken before the spy is set, or the delayed call would reach the mock again.
  const letGo = app.phone.keyModule.disconnectVehicle;
  jest
    .spyOn(app.phone.keyModule, 'disconnectVehicle')
    .mockImplementation(async () => void setTimeout(letGo, 4000));
  Object.assign(cloud, { record: { vin: OTHER }, list: [{ vin: OTHER }] });
  await app.vehicle.reqCurrentVehicle();
  // Ending the app clears the 4000 ms timer before it fires. The link is therefore still up when
  // the next run starts, which has to break it without a network.
  const next = await restart(app, () => (mockPhone.online = false));
  expect(next.phone.air).toMatchObject({ connectedTo: '', current: '', keepAlive: false });
});

describe('the door opens for whoever may drive', () => {
  test('a week after the sign-in, until the cloud answers again', async () => {
    // Starting takes 5 of these 8 seconds, so the sign-in lapses during the 20 seconds offline.
    kept.entries.AxpireTime = String(Date.now() + 8000);
    const app = await startApp();
    mockPhone.online = false;
    await pass(20000);
    expect(await app.pressDoors()).toBe(true);

    const next = await restart(app);
    expect(await next.pressDoors()).toBe(true);
    mockPhone.online = true;
    await pass(10000);
    expect(await next.pressDoors()).toBe(false);
  });

  test('when he has walked to another truck, and the former link breaks slowly', async () => {
    const { phone, vehicle, vehicleModel, pressDoors } = await startApp();
    phone.answers.getOwnerDigitalKeyStatus = (vin) => ({ status: 1, dkId: vin === VIN ? 'DK1' : 'DK2' });
    const letGo = phone.keyModule.disconnectVehicle;
    let breaking: unknown;
    jest.spyOn(phone.keyModule, 'disconnectVehicle').mockImplementation(async () => {
      // Repeated calls share the first timer. A second one could fire later and cut the link to
      // the other truck.
      breaking ??= setTimeout(letGo, 20000);
    });
    // Set before the request and cleared only after its answer, so the change of vehicle arrives
    // while the switch is under way.
    vehicleModel.changeState({ switchingTo: OTHER });
    cloud.record = { vin: OTHER };
    await vehicle.reqCurrentVehicle();
    vehicleModel.changeState({ switchingTo: undefined });
    // The former link breaks after 20 seconds, which leaves ten to connect to the other truck.
    await pass(30000);
    expect(phone.air.connectedTo).toBe(OTHER);
    expect(await pressDoors()).toBe(true);
  });
});
