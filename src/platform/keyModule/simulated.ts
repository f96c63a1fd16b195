/*
 * Plays the key module in memory: requests go to the local cloud over HTTP, received keys are kept
 * in AsyncStorage, and links and commands go through the simulator. Outcomes are mostly raised as
 * events, and raise is the one place where a disturbance can delay, repeat, drop or alter them. A
 * link needs Bluetooth, a current key, and either keep-alive or a running scan. So init comes
 * first, then a download, setCurrentDigitalKey, and connectVehicle or startKeepAlive.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { device } from '../device';
import { simulator } from '../simulator';
import { createKeyEvents } from './events';
import { BleStateCode, type KeyEvents, type KeyModule, type KeyModuleStart, type KeyRequest } from './types';

/** What the key service hands to the phone with a key: enough to open the vehicle without any network. */
interface StoredKey {
  dkId: string;
  vin: string;
  pin: string;
  /** Proves to the vehicle that the key service issued this key. */
  ticket: string;
  userId: string;
}

/** How the next event of a name comes: late, several times or never, or with another content. */
interface Disturbance {
  delayMs?: number;
  /**
   * 0 swallows the event.
   */
  copies?: number;
  payload?: unknown;
}

/** What the local cloud tells the simulated phone about its Bluetooth. */
interface RadioEvent {
  /** Raises this event of the module. */
  event?: keyof KeyEvents;
  payload?: unknown;
  /** Disturbs the next event of this name. */
  next?: string;
  /** Only the phone that is connected with this key is meant. */
  dkId?: string;
  /** The vehicle came near or went away. */
  vin?: string;
  near?: boolean;
}

/**
 * One entry holds the keys of all users; readers pick theirs by userId.
 */
const STORE_KEY = 'simulated-key-module';
const DEFAULT_SCAN_MS = 25000;
const DEFAULT_SEND_MS = 15000;
const RECONNECT_MS = 1000;

/**
 * For example, 'getDeviceList' with 'Success' gives 'onGetDeviceListSuccess'.
 */
const eventOf = (name: string, outcome: 'Success' | 'Failure') =>
  `on${name[0].toUpperCase()}${name.slice(1)}${outcome}` as keyof KeyEvents;

/**
 * Plays the native key module against the local cloud: keys come from its key service over the network, while its
 * Bluetooth reaches the simulated trucks with or without one.
 */
export function createSimulatedKeyModule(cloud: string): KeyModule {
  const { on, emit } = createKeyEvents();
  const disturbances = new Map<string, Disturbance>();
  let started: KeyModuleStart | undefined;
  let limits = { scanTimeOut: DEFAULT_SCAN_MS, sendTimeOut: DEFAULT_SEND_MS };
  let bluetooth = true;
  let current: StoredKey | undefined;
  let linked: StoredKey | undefined;
  let keepAlive = false;
  let scan: ReturnType<typeof setTimeout> | undefined;

  // Emits from a timer even without a delay, so listeners run after the calling code has gone on.
  // A disturbance is used up by one raise: with copies 3 and delayMs 500 the event comes three
  // times after half a second, and the next one is normal again.
  function raise(event: keyof KeyEvents, payload?: unknown) {
    const { delayMs = 0, copies = 1, payload: other = payload } = disturbances.get(event) ?? {};
    disturbances.delete(event);
    for (let copy = 0; copy < copies; copy++) setTimeout(() => emit(event, other as never), delayMs);
  }

  const readKeys = async (): Promise<StoredKey[]> =>
    JSON.parse((await AsyncStorage.getItem(STORE_KEY)) ?? '[]');

  // A received key replaces the stored one with the same dkId; all others stay, also those of
  // other users.
  async function keep(received: StoredKey[]) {
    const others = (await readKeys()).filter(({ dkId }) => !received.some((key) => key.dkId === dkId));
    await AsyncStorage.setItem(STORE_KEY, JSON.stringify([...others, ...received]));
  }

  // Posts the arguments as a JSON array to a path named after the request. What it throws becomes
  // the failure event in answer.
  async function callService(name: string, args: unknown[]) {
    if (!started) throw new Error('SDK未初始化');
    const { baseUrl, accessKey, secretKey, userId } = started;
    // Header values can't carry arbitrary Unicode, so the device description is percent-encoded.
    const reply = await fetch(`${baseUrl}/${name}`, {
      method: 'POST',
      headers: {
        'Content-Type': 'application/json',
        'X-Access-Key': accessKey,
        'X-Secret-Key': secretKey,
        'X-User-Id': userId,
        'X-Device': encodeURIComponent(JSON.stringify([await device.getId(), device.brand, device.model])),
      },
      body: JSON.stringify(args),
    });
    // The body is read before the status is checked, because a refusal carries its text in msg.
    const { data, msg } = await reply.json();
    if (!reply.ok) throw new Error(msg);
    return data;
  }

  async function answer(name: KeyRequest, args: unknown[]) {
    try {
      const data = await callService(name, args);
      const bringsKeys = name === 'activateDigitalKey' || name === 'downloadDigitalKey';
      // Keys are stamped with the user, since getBlePin and setCurrentDigitalKey match on it. They
      // are stored before success is raised, so a listener can select a new key at once.
      if (bringsKeys) await keep(data.map((key: object) => ({ ...key, userId: started?.userId })));
      if (name === 'activateDigitalKey')
        raise(
          eventOf(name, 'Success'),
          data.map(({ dkId }: StoredKey) => dkId),
        );
      else raise(eventOf(name, 'Success'), name === 'downloadDigitalKey' ? true : data);
    } catch (error) {
      // fetch rejects with a TypeError when no connection comes about; that gets a fixed text,
      // while other errors keep their own.
      const message = error instanceof TypeError ? '网络连接失败' : (error as Error).message;
      raise(eventOf(name, 'Failure'), { message });
    }
  }

  const radio = <T>(path: string, body: object) => simulator.ask<T>(`/sim/key/${path}`, body);

  // The variable is cleared along with the timer, because tryToLink takes a set scan to mean that
  // a search is running.
  function stopScan() {
    clearTimeout(scan);
    scan = undefined;
  }

  /** Links up when the vehicle is near; a search goes on until it comes or the scan's time is over. */
  async function tryToLink() {
    const key = current;
    if (!bluetooth || !key || linked || !(keepAlive || scan)) return;
    const reply = await radio<{ linked: boolean; refused?: string }>('link', key);
    // Things may have changed while the simulator was asked: another attempt has linked, the key
    // was switched, or the scan ran out. Then this reply no longer counts.
    if (linked || key !== current || !(keepAlive || scan) || !reply) return;
    if (reply.refused) {
      stopScan();
      raise('onConnectVehicleFailure', reply.refused);
    }
    // A vehicle out of reach leaves the scan running; the next "near" message tries again until
    // the timer ends it.
    if (!reply.linked) return;
    // Ended before success is raised, or the scan's timer would still report a failure later.
    stopScan();
    linked = key;
    if (keepAlive) raise('onKeepAliveConnectSuccess');
    raise('onConnectVehicleSuccess');
  }

  // Without a link nothing is raised. With keep-alive on, a new attempt follows after a second.
  function loseLink() {
    if (!linked) return;
    linked = undefined;
    raise('onDisconnectVehicleSuccess');
    if (keepAlive) setTimeout(tryToLink, RECONNECT_MS);
  }

  /** A vehicle that has cancelled the pairing keeps no link. */
  function unpair() {
    // The simulator is told first, while the key is still at hand. Unlike loseLink, this raises no
    // disconnect event and plans no new attempt.
    if (linked) void radio('unlink', linked);
    linked = undefined;
  }

  simulator.on('state', (state) => {
    if (state.bluetooth === bluetooth) return;
    bluetooth = !!state.bluetooth;
    raise('onBleStateChange', bluetooth ? BleStateCode.SwitchedOn : BleStateCode.Off);
    // Switching on links only if keep-alive or a scan wants it. Switching off clears the link with
    // no disconnect event.
    if (bluetooth) void tryToLink();
    else linked = undefined;
  });

  simulator.on('key', (message) => {
    // The fields are tested in this order: next, event, near. What remains counts as the vehicle
    // going away.
    const { event, payload, next, dkId, vin, near } = message as RadioEvent;
    // The message itself is kept as the disturbance; a second one for the same name replaces the
    // first.
    if (next) disturbances.set(next, message as Disturbance);
    else if (event) {
      // An event meant for one key is dropped unless that key holds the link; without a dkId it
      // always passes.
      if (dkId && dkId !== linked?.dkId) return;
      if (event === 'onConnectVehiclePairingError') unpair();
      raise(event, payload);
    } else if (near) void tryToLink();
    else if (linked && (vin === linked.vin || dkId === linked.dkId)) loseLink();
  });

  const getBleState = async () => {
    // Bluetooth being off outranks a link. SwitchedOn comes only with the change event, never from
    // here.
    if (!bluetooth) return BleStateCode.Off;
    return linked ? BleStateCode.Connected : BleStateCode.NotConnected;
  };

  return {
    available: true,
    on,

    async init(start) {
      if (!start.userId) throw new Error('userId is required');
      started = start;
      raise('onInitStatusChange', true);
      return true;
    },
    async setConfig(config) {
      // Replaces both limits; the other settings have no effect here.
      limits = config;
      return true;
    },
    isSDKInitialized: async () => !!started,
    async destroy() {
      started = undefined;
      raise('onInitStatusChange', false);
    },
    sendCachedEvents: async () => {},

    async connectVehicle() {
      if (!bluetooth) return raise('onConnectVehicleFailure', '蓝牙未开启');
      if (!current) return raise('onConnectVehicleFailure', '没有可用的数字钥匙');
      if (linked) return raise('onConnectVehicleSuccess');
      // A repeated call restarts the search, so only one timer can report that no vehicle was
      // found.
      stopScan();
      // Must be set before tryToLink, which returns at once when there is neither a scan nor
      // keep-alive.
      scan = setTimeout(() => {
        stopScan();
        raise('onConnectVehicleFailure', '未搜索到车辆，请靠近车辆后重试');
      }, limits.scanTimeOut);
      await tryToLink();
    },
    async disconnectVehicle() {
      stopScan();
      // Reports success without a link too, so the caller gets its event either way.
      if (!linked) return raise('onDisconnectVehicleSuccess');
      await radio('unlink', linked);
      // Raises the disconnect event; with keep-alive on, the link is tried again a second later.
      loseLink();
    },
    getBleState,
    watchBleState: async () => {},
    isBluetoothEnabled: async () => bluetooth,
    async getBlePin(vin) {
      const key = (await readKeys()).find((known) => known.vin === vin && known.userId === started?.userId);
      if (!key) throw new Error('钥匙未下载');
      return key.pin;
    },

    async startKeepAlive() {
      // Set before the attempt, which would otherwise give up at once.
      keepAlive = true;
      void tryToLink();
    },
    async stopKeepAlive() {
      keepAlive = false;
      raise('onStopKeepAliveSuccess');
    },

    // Not awaited, so this resolves immediately; answer turns errors into failure events itself.
    ask: async (name, ...args) => void answer(name, args),
    async setCurrentDigitalKey(dkId) {
      // An id that the started user has no stored key for leaves no current key. A link that
      // exists already is not touched.
      current = (await readKeys()).find((key) => key.dkId === dkId && key.userId === started?.userId);
      raise('onSetCurrentDigitalKey', !!current || dkId === '');
    },
    pushDigitalKeyMessage: async () => true,

    commandResponseListener() {},
    sendCommand(instruction, permissionMask, type) {
      if (!linked) return raise('onCommandResponseFailure', '蓝牙未连接');
      // Taken now, because the link may be gone when the reply comes.
      const { vin, dkId } = linked;
      let isOver = false;
      const timer = setTimeout(() => {
        isOver = true;
        raise('onCommandResponseTimeout', type);
      }, limits.sendTimeOut);
      const command = { vin, dkId, instruction, permissionMask, type };
      void radio<{ permitted: boolean; answered?: false }>('command', command).then((reply) => {
        // A reply after the timeout is ignored. No reply, or answered false, leaves the timer
        // running, so the timeout event follows.
        if (isOver || !reply || reply.answered === false) return;
        clearTimeout(timer);
        // A permitted command raises nothing here.
        if (!reply.permitted) raise('onCommandResponseNoPermission');
      });
    },
  };
}
