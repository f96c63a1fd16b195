import { logInfo } from '@/core/log';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { initDigitalKey } from '@/digitalKey';

/** Starts the phone's key for the signed-in user; one that the sign-in has just started goes on. */
export async function startUserKey(userId: string) {
  if (!userId) return logInfo('用户未登录，跳过数字钥匙初始化');
  await DataStorage.remove(DataStorageKeys.BLE.BLE_REINIT_ON_LOGIN);
  const isStarted = await initDigitalKey({ userId });
  logInfo(isStarted ? '数字钥匙初始化成功' : '数字钥匙初始化失败');
}
