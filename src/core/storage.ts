import AsyncStorage from '@react-native-async-storage/async-storage';
import { secureStore } from '@/platform/secureStore';
import { logInfo } from './log';
import type { Reader } from './read';

/** Keys that more than one place uses; a feature's own keys stand with the feature. */
export const DataStorageKeys = {
  BLE: {
    CURRENT_BLE: 'current_ble',
    AUTO_CONNECT_BLUETOOTH: 'AutoConnectBluetooth',
    BLE_REINIT_ON_LOGIN: 'ble_reinit_on_login',
    VEHICLE_CONNECT_MODE: 'vehicle_connect_mode',
    VEHICLE_PERMISSIONS_CACHE: 'vehicle_permissions_cache',
    PAIRING_CODE_TIP_SHOWN: 'ble_pairing_code_tip_shown',
    PAIRING_CODE_TIP_VERSION: 'ble_pairing_code_tip_version',
  },
  USER: {
    USE_INFO: 'useInfo',
    LAST_LOGIN: 'lastLogin',
    LAST_LOGIN_TYPE: 'lastLoginType',
    REMEMBER_PASSWORD: 'remeberPassword',
    AGREE: 'agree',
  },
  VEHICLE: {
    VEHICLE_LIST: 'vehicleList',
    CURRENT_CAR: 'currentCar',
    CAR_STATUS: 'carStatus',
    CAR_DATA: 'carData',
    CAR_STATUS_LOCATION: 'carStatusLocation',
    QUERY_CAR_STATUS: 'queryCarStatus',
    SAVE_TIME: 'saveTime',
    NO_TIP_CHARGE_TIME: 'noTipChargeTime',
    NO_TIP_MOCK: 'noTipMock',
    NO_TIP_MOCK_TIME: 'noTipMockTime',
    HAVC_TIME: 'havcTime',
  },
  APP: {
    UPDATE_APP: 'updateApp',
    UPDATE_APP_ID: 'updateAppId',
    FROM: 'from',
    TYPE: 'type',
    AUTHENTICATION: 'Authentication',
    ADD_CAR: 'AddCar',
    LOCATION_PERMISSION: 'locationPermission',
  },
  SERVICE: {
    STATION_CITY: 'station_city',
    TIP_SAVE_PDF: 'TipSavePDF',
    SECURITY_TIP: 'SecurityTip',
  },
  OTHER: {
    MOCK_SAVE_TIME: 'mockSaveTime',
    LOCATION_PERMISSIONS_DISABLED: 'LocationPermissionsDisabled',
    REGISTER_ID: 'registerID',
  },
} as const;

/** The token session's keys. */
export const Access = {
  Token: 'AuthorizationToken',
  RefreshToken: 'RefreshToken',
  AxpireTime: 'AxpireTime',
} as const;

/** Android reads back no record over 2 MB, and keeps 6 MB in all; a Chinese character takes three bytes. */
const PIECE = 500000;
const PIECES = 12;
const piecesOf = (key: string) =>
  Array.from({ length: PIECES }, (_, place) => (place ? `${key}/${place}` : key));

/** What is as long as a piece goes on in others: the vehicles of a large company, for one. */
const plainStore = {
  async setItem(key: string, value: string) {
    if (value.length < PIECE) return AsyncStorage.setItem(key, value);
    const pieces = piecesOf(key).map((name, place): [string, string] => [
      name,
      value.slice(place * PIECE, (place + 1) * PIECE),
    ]);
    await AsyncStorage.multiSet(pieces);
  },
  async getItem(key: string) {
    const value = await AsyncStorage.getItem(key);
    if (value?.length !== PIECE) return value;
    return (await AsyncStorage.multiGet(piecesOf(key))).map(([, piece]) => piece).join('');
  },
  removeItem: (key: string) => AsyncStorage.multiRemove(piecesOf(key)),
};

const secretKeys: readonly string[] = [Access.Token, Access.RefreshToken];
const storeOf = (key: string) => (secretKeys.includes(key) ? secureStore : plainStore);

async function guarded<T>(work: () => Promise<T>) {
  try {
    return await work();
  } catch (error) {
    logInfo('error', error);
    return null;
  }
}

/** The phone's store of text values. It never fails: a failed read counts as nothing stored. */
export const DataStorage = {
  save: async (key: string, value: string) => void (await guarded(() => storeOf(key).setItem(key, value))),
  get: (key: string): Promise<string | null> => guarded(() => storeOf(key).getItem(key)),
  remove: async (key: string) => void (await guarded(() => storeOf(key).removeItem(key))),
  /** Removes every key whose name matches. */
  removeMatching: async (name: RegExp) => {
    const keys = (await guarded(() => AsyncStorage.getAllKeys())) ?? [];
    await Promise.all(keys.filter((key) => name.test(key)).map(DataStorage.remove));
  },
  clear: async () => {
    await guarded(() => AsyncStorage.clear());
    for (const key of secretKeys) await guarded(() => secureStore.removeItem(key));
  },
};

/** A stored JSON record as its reader gives it, or nothing when it is missing or can't be read. */
export async function getStoredJson<T>(key: string, reader: Reader<T>): Promise<T | undefined> {
  const text = await DataStorage.get(key);
  if (!text) return undefined;
  try {
    return reader(JSON.parse(text));
  } catch {
    return undefined;
  }
}
