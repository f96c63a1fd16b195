import { BleStateCode, type KeyModule } from './types';

const missing = () =>
  new Error('BleModule is not available. Make sure the native module is properly linked.');
const fail = async () => {
  throw missing();
};
const failAtOnce = () => {
  throw missing();
};

/** Stands where a build has no key module: the app starts, and only what needs a key fails. */
export const unavailableKeyModule: KeyModule = {
  available: false,
  init: fail,
  setConfig: fail,
  isSDKInitialized: async () => false,
  destroy: fail,
  sendCachedEvents: async () => {},
  connectVehicle: fail,
  disconnectVehicle: fail,
  getBleState: async () => BleStateCode.Off,
  watchBleState: async () => {},
  isBluetoothEnabled: async () => false,
  getBlePin: fail,
  startKeepAlive: fail,
  stopKeepAlive: fail,
  ask: fail,
  setCurrentDigitalKey: fail,
  pushDigitalKeyMessage: fail,
  commandResponseListener: failAtOnce,
  sendCommand: failAtOnce,
  on: () => () => {},
};
