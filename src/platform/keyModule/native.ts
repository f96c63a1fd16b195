/*
 * Turns the loosely typed calls of the native module into the KeyModule interface. Most methods
 * pass straight through; init, the Bluetooth state and keep-alive branch on isIos, which is fixed
 * at binding. What the phone reports later comes through one event emitter that on() subscribes
 * to.
 */
import { NativeEventEmitter, type NativeModule } from 'react-native';
import type { BleStateCode, KeyModule } from './types';

type Call = (...args: unknown[]) => Promise<any>;

/** The key SDK's module as the phone's shell offers it. */
export type NativeBleModule = NativeModule & Record<string, Call>;
export type NativeKeepAliveEvents = { sendCachedEvents?: () => Promise<unknown> };

/**
 * False and empty objects count as present, so isLog: false still reaches the phone.
 */
const isPresent = ([, value]: [string, unknown]) => value !== '' && value !== undefined;

/** Binds the phone's key module: the two systems start keep-alive and report the Bluetooth state differently. */
export function bindKeyModule(
  native: NativeBleModule,
  keepAliveEvents: NativeKeepAliveEvents | undefined,
  isIos: boolean,
): KeyModule {
  const emitter = new NativeEventEmitter(native);
  // Android takes a flag here: false for a plain reading, true in watchBleState. iOS gets no
  // argument.
  const getBleState = (): Promise<BleStateCode> => (isIos ? native.getBleState() : native.getBleState(false));

  return {
    available: true,
    // The policy is taken out before the filter runs, so Android never receives it and iOS
    // receives it whole, with none of its fields dropped.
    init({ securityPolicy, ...start }) {
      const given = Object.fromEntries(Object.entries(start).filter(isPresent));
      return native.init(isIos ? { ...given, securityPolicy } : given);
    },
    setConfig: (config) => native.setConfig(config),
    isSDKInitialized: () => native.isSDKInitialized(),
    destroy: () => native.destroy(),
    // Resolves without doing anything when the keep-alive module or its method is absent.
    sendCachedEvents: async () => void (await keepAliveEvents?.sendCachedEvents?.()),

    connectVehicle: () => native.connectVehicle(),
    disconnectVehicle: () => native.disconnectVehicle(),
    getBleState,
    // iOS reports every change without being asked.
    watchBleState: async () => void (isIos || (await native.getBleState(true))),
    isBluetoothEnabled: () => native.isBluetoothEnabled(),
    getBlePin: (vin) => native.getBlePin(vin),

    // On iOS up to three native calls run in turn. A rejection skips the rest, so keep-alive may
    // already be configured although this rejects.
    async startKeepAlive() {
      if (!isIos) return native.openKeepAlive();
      await native.configKeepAliveService({ keepAlive: true });
      // There it only keeps up a link that has been made once.
      if ((await getBleState()) !== 1) await native.connectVehicle();
    },
    stopKeepAlive: () =>
      isIos ? native.configKeepAliveService({ keepAlive: false }) : native.stopKeepAlive(),

    // The request name selects the native method. Its result is dropped because the answer comes
    // as an event, but a rejection still reaches the caller.
    ask: async (name, ...args) => void (await native[name](...args)),
    setCurrentDigitalKey: async (dkId) => void (await native.setCurrentDigitalKey(dkId)),
    pushDigitalKeyMessage: (message) => native.pushDigitalKeyMessage(message),
    commandResponseListener: () => void native.commandResponseListener(),
    sendCommand: (instruction, permissionMask, type) =>
      void native.sendCommand(instruction, permissionMask, type),

    on(event, listener) {
      const subscription = emitter.addListener(event, listener as (payload: unknown) => void);
      return () => subscription.remove();
    },
  };
}
