import { createKeyEvents } from '@/platform/keyModule/events';
import { BleStateCode, type KeyEvents, type KeyModule, type KeyRequest } from '@/platform/keyModule/types';

type Reply = (...args: any[]) => unknown;

/**
 * A key module in a test's hand: `answers` says what the key service replies (nothing: it stays silent), and
 * `vehicle` what is in the air.
 */
export function createFakeKeyModule() {
  const { on, emit } = createKeyEvents();
  const calls: string[] = [];
  const answers: Partial<Record<KeyRequest, Reply>> = {};
  /** Keys that are on the phone, by id, with their vehicle. */
  const keys = new Map<string, string>();
  const air = { bluetooth: true, near: true, connectedTo: '', current: '', keepAlive: false, starts: true };

  const called = (name: string, ...args: unknown[]) => void calls.push([name, ...args].join(' '));
  const raise = <E extends keyof KeyEvents>(event: E, payload: KeyEvents[E]) =>
    void Promise.resolve().then(() => emit(event, payload));

  function link() {
    const vin = keys.get(air.current);
    if (!air.near || !air.bluetooth || !vin || air.connectedTo) return;
    air.connectedTo = vin;
    raise('onConnectVehicleSuccess', undefined);
  }

  const keyModule: KeyModule = {
    available: true,
    on,
    async init({ userId }) {
      called('init', userId);
      return air.starts ? true : new Promise<never>(() => {});
    },
    setConfig: async () => true,
    isSDKInitialized: async () => air.starts,
    destroy: async () => called('destroy'),
    sendCachedEvents: async () => {},
    async connectVehicle() {
      called('connect');
      link();
    },
    async disconnectVehicle() {
      called('disconnect');
      if (!air.connectedTo) return;
      air.connectedTo = '';
      raise('onDisconnectVehicleSuccess', undefined);
    },
    async getBleState() {
      if (!air.bluetooth) return BleStateCode.Off;
      return air.connectedTo ? BleStateCode.Connected : BleStateCode.NotConnected;
    },
    watchBleState: async () => {},
    isBluetoothEnabled: async () => air.bluetooth,
    getBlePin: async () => '123456',
    async startKeepAlive() {
      called('startKeepAlive');
      air.keepAlive = true;
      link();
    },
    async stopKeepAlive() {
      air.keepAlive = false;
    },
    async ask(name, ...args) {
      called(name);
      const reply = answers[name];
      if (!reply) return;
      const event = `on${name[0].toUpperCase()}${name.slice(1)}`;
      try {
        raise(`${event}Success` as keyof KeyEvents, reply(...args) as never);
      } catch (error) {
        raise(`${event}Failure` as keyof KeyEvents, { message: (error as Error).message } as never);
      }
    },
    async setCurrentDigitalKey(dkId) {
      called('setKey', dkId);
      const isTaken = !dkId || keys.has(dkId);
      if (isTaken) air.current = dkId;
      raise('onSetCurrentDigitalKey', isTaken);
    },
    pushDigitalKeyMessage: async () => true,
    commandResponseListener() {},
    sendCommand: () => called('sendCommand'),
  };

  return {
    keyModule,
    emit,
    calls,
    answers,
    keys,
    air,
    /** The vehicle comes near or goes away. */
    move(near: boolean) {
      air.near = near;
      if (near && air.keepAlive) link();
      if (!near && air.connectedTo) {
        air.connectedTo = '';
        raise('onDisconnectVehicleSuccess', undefined);
      }
    },
  };
}
