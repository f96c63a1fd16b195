import { logError } from '@/core/log';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { clearAllPairingCodeTipStatus } from '@/digitalKey';
import { appCache } from '@/platform/appCache';

const { APP, VEHICLE } = DataStorageKeys;

/**
 * Copies of what the cloud knows, and marks that a new start sets again. The session, the user and his key stay, and so
 * does the current vehicle: without it a phone in a dead spot opens no truck.
 */
const copies = [
  APP.TYPE,
  APP.AUTHENTICATION,
  APP.ADD_CAR,
  VEHICLE.CAR_STATUS,
  VEHICLE.CURRENT_CAR,
  APP.UPDATE_APP,
  VEHICLE.CAR_STATUS_LOCATION,
  VEHICLE.CAR_DATA,
  VEHICLE.QUERY_CAR_STATUS,
];

/** Rejects when the app's files are still there. */
export async function clearCache() {
  try {
    await Promise.all([...copies.map(DataStorage.remove), clearAllPairingCodeTipStatus()]);
  } catch (error) {
    logError('[清除缓存]', error);
  }
  await appCache.clearAppCache();
}

/** Two figures are added up; anything else stands side by side. */
export async function cacheSizeText() {
  const [amount, unit] = await appCache.getAppCacheSize();
  return typeof amount === 'number' && typeof unit === 'number' ? String(amount + unit) : `${amount}${unit}`;
}
