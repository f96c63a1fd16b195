import { device } from '@/platform/device';
import { permissions } from '@/platform/permissions';
import type { PermissionName } from '@/platform/permissions/types';
import { isAndroid } from './phone';
import { DataStorage, DataStorageKeys } from './storage';

const isGranted = async (name: PermissionName) => (await permissions.check(name)) === 'granted';

async function ask(name: PermissionName, title?: string, message = title) {
  if (await isGranted(name)) return true;
  const reason = title && message ? { title, message, buttonPositive: '确认' } : undefined;
  return (await permissions.request([name], reason))[name] === 'granted';
}

export const checkAndroidCamera = () => isGranted('camera');
export const judgeAndroidCamera = () => ask('camera');

export const checkAndroidStorage = () => isGranted('readPictures');
export const judgeAndroidStorage = () => ask('readPictures');

export const checkAndroidWrite = async () => isAndroid && isGranted('writeFiles');

/** From Android 11 on an app puts pictures and files of its own into the shared folders without asking. */
export const judgeAndroidWrite = async () =>
  !isAndroid || device.apiLevel >= 30 || ask('writeFiles', '请求存储权限');

export async function judgeAndroidGPS() {
  if (!(await isGranted('fineLocation')))
    return ask('fineLocation', '定位权限', '是否同意使用您的基站定位权限');
  return ask('coarseLocation', '定位权限', '是否同意使用定位权限');
}

export enum PermissionType {
  /** The user has refused: the app must not ask again. */
  Refuse,
  Allow,
  /** Not granted, may be asked. */
  Unknown,
}

const { LOCATION_PERMISSIONS_DISABLED } = DataStorageKeys.OTHER;

/** What the system says comes first: a permission given later in its settings counts, whatever was refused before. */
export async function checkLocationPermissions() {
  if (!isAndroid) return PermissionType.Allow;
  if ((await isGranted('fineLocation')) && (await isGranted('coarseLocation'))) return PermissionType.Allow;
  return (await DataStorage.get(LOCATION_PERMISSIONS_DISABLED))
    ? PermissionType.Refuse
    : PermissionType.Unknown;
}

export async function reqLocationPermission() {
  if (!isAndroid) return true;
  const answers = await permissions.request(['fineLocation', 'coarseLocation']);
  const granted = answers.fineLocation === 'granted' && answers.coarseLocation === 'granted';
  if (!granted) await DataStorage.save(LOCATION_PERMISSIONS_DISABLED, 'true');
  return granted;
}
