import { settings } from '@/platform/settings';
import { systemSettings } from '@/platform/systemSettings';
import { logError, logWarn } from './log';
import { isAndroid } from './phone';
import { DataStorage, DataStorageKeys } from './storage';
import { showToast } from './toast';

/** Remembered while the user is in the system's settings: a change there may end the app, which then returns to its own. */
export const noteLeaving = () => DataStorage.save(DataStorageKeys.APP.FROM, 'setting');

/** He is back or has gone elsewhere: the next start has nothing to return to. */
export const forgetLeaving = () => DataStorage.remove(DataStorageKeys.APP.FROM);

export const openSetting = () => systemSettings.openAppDetails();
export const openNotificationSetting = () => systemSettings.openNotificationSettings();
export const openBluetoothSetting = () => systemSettings.openBluetoothSettings();

export async function callPhone(number?: string) {
  const url = `${isAndroid ? 'tel' : 'telprompt'}:${number}`;
  try {
    if (number && (await systemSettings.canOpenUrl(url))) return await systemSettings.openUrl(url);
  } catch (error) {
    logError('[拨打电话]', error);
  }
  showToast('手机号码不存在');
}

/** Dials the after-sales hotline. */
export const callService = () => callPhone(settings.serviceHotline.replaceAll('-', ''));

/** Opens a web page outside the app. */
export async function openLink(address: string) {
  try {
    if (address && (await systemSettings.canOpenUrl(address))) return await systemSettings.openUrl(address);
  } catch (error) {
    logError('[外部链接]', error);
  }
  logWarn('无法打开链接');
}
