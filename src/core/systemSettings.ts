import { settings } from '@/platform/settings';
import { systemSettings } from '@/platform/systemSettings';
import { logError, logWarn } from './log';
import { isAndroid } from './phone';
import { DataStorage, DataStorageKeys } from './storage';
import { showToast } from './toast';

async function openIosPage(url: string, onFailure: (error: unknown) => void) {
  try {
    await systemSettings.openUrl(url);
  } catch (error) {
    onFailure(error);
  }
}

/** Remembered while the user is in the system's settings: a change there may end the app, which then returns to its own. */
export const noteLeaving = () => DataStorage.save(DataStorageKeys.APP.FROM, 'setting');

/** He is back or has gone elsewhere: the next start has nothing to return to. */
export const forgetLeaving = () => DataStorage.remove(DataStorageKeys.APP.FROM);

export function openSetting() {
  if (isAndroid) systemSettings.openAppDetails();
  else void openIosPage('app-settings:', (error) => logError('[系统设置]', error));
}

export function openNotificationSetting() {
  if (isAndroid) systemSettings.openNotificationSettings();
  else void openIosPage('app-settings:', (error) => logError('[通知设置]', error));
}

export function openBluetoothSetting() {
  if (isAndroid) systemSettings.openBluetoothSettings();
  else void openIosPage('App-Prefs:', () => showToast('请手动打开系统设置'));
}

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
