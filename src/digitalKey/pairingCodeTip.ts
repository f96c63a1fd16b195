import { logInfo } from '@/core/log';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { device } from '@/platform/device';

const { PAIRING_CODE_TIP_SHOWN, PAIRING_CODE_TIP_VERSION } = DataStorageKeys.BLE;
const TAG = '[pairingCodeTipUtils]';

const markOf = (vin: string) => `${PAIRING_CODE_TIP_SHOWN}_${vin}`;

/** Whether the vehicle's pairing code is still to be shown before the phone first connects to it. */
export async function shouldShowPairingCodeTip(vin: string | undefined) {
  if (!vin) {
    logInfo(`${TAG} VIN为空，跳过配对码弹窗检查`);
    return false;
  }
  const version = await DataStorage.get(PAIRING_CODE_TIP_VERSION);
  if (version && version !== device.version) await DataStorage.remove(PAIRING_CODE_TIP_VERSION);
  return (await DataStorage.get(markOf(vin))) !== 'true';
}

export async function markPairingCodeTipShown(vin: string | undefined) {
  if (!vin) return logInfo(`${TAG} VIN为空，无法保存配对码弹窗状态`);
  await DataStorage.save(markOf(vin), 'true');
  await DataStorage.save(PAIRING_CODE_TIP_VERSION, device.version);
}

/** The app's version at the first start: a later one can tell whose marks it finds. */
export async function initPairingCodeTipVersion() {
  if (await DataStorage.get(PAIRING_CODE_TIP_VERSION)) return;
  await DataStorage.save(PAIRING_CODE_TIP_VERSION, device.version);
  logInfo(`${TAG} 初始化版本号:`, device.version);
}

/** Part of clearing the app's cache. The vehicles' own marks stay: who knows a code needs no second showing. */
export async function clearAllPairingCodeTipStatus() {
  await DataStorage.remove(PAIRING_CODE_TIP_VERSION);
  await DataStorage.remove(PAIRING_CODE_TIP_SHOWN);
}
