import { logError, logInfo } from '@/core/log';
import { getLocalISOString } from '@/core/time';
import { keyModule } from '@/platform/keyModule';
import type { KeyRequest, KeyRequests } from '@/platform/keyModule/types';
import { getVehiclePermissions } from '@/services/ble/permissions';
import { bleKeyModel, type ShareDkEntity } from '@/store/models/bleKeyModel';
import { askKeyModule, NoAnswer, setModuleKey } from './moduleRequests';
import { waitForDigitalKeyInitialization } from './moduleStart';
import { keyDevices, keyRecords, ownerStatus, shareLimitRecord, vehiclePage } from './readKeys';

const TAG = '[bleKeyModel]';
const START_MS = 10000;

type Result = '成功' | '失败';
const resultOf = (answer: unknown): Result => (answer ? '成功' : '失败');

function record(operation: string, result: Result, fields: object) {
  const entry = { id: Date.now(), timestamp: getLocalISOString(), operation, result, ...fields };
  bleKeyModel.addOperationHistory(entry);
}

interface About {
  vin?: string;
  dkId?: string;
  /** Shown nowhere; kept when the module refuses without a reason. */
  failure: string;
}

/** Whether a key operation failed only in that nobody said how it ended. */
export const isUnanswered = (error: unknown) => error instanceof Error && error.cause instanceof NoAnswer;

/** Asks the key service and notes in the model what it was about and what went wrong. */
async function ask<K extends KeyRequest>(
  name: K,
  args: Parameters<KeyRequests[K]>,
  { vin, dkId, failure }: About,
) {
  bleKeyModel.changeState({
    ...(vin !== undefined && { currentVin: vin }),
    ...(dkId !== undefined && { currentDkId: dkId }),
    errorMessage: '',
  });
  try {
    // A start picture may open a screen before the module runs.
    if (keyModule.available) await waitForDigitalKeyInitialization(START_MS);
    return await askKeyModule(name, ...args);
  } catch (error) {
    const errorMessage = (error as Error).message || failure;
    logError(`${TAG} ${name}失败:`, errorMessage);
    bleKeyModel.changeState({ errorMessage });
    throw new Error(errorMessage, { cause: error });
  }
}

async function refreshPermissions(vin: string) {
  try {
    await getVehiclePermissions({ vin, permissionType: 1, forceRefresh: true });
  } catch (error) {
    logError(`${TAG} 自动获取权限失败 (VIN: ${vin}):`, error);
  }
}

interface Page {
  pageNum: number;
  pageSize: number;
}

/** The vehicles that the user holds a key for; pages count from 0. */
export async function getVehicleList({ pageNum, pageSize }: Page) {
  try {
    const answer = await ask('getVehicleList', [pageNum, pageSize], { failure: '获取车辆列表失败' });
    const page = vehiclePage(answer);
    bleKeyModel.changeState({ vehicleListInfo: page });
    const { totalRecords, vehicleList } = page;
    record('getVehicleList', '成功', { pageNum, pageSize, totalRecords, vehicleCount: vehicleList.length });
    return page;
  } catch (error) {
    record('getVehicleList', '失败', { pageNum, pageSize, errorMessage: (error as Error).message });
    throw error;
  }
}

/** Gives the ids of the keys, which are then on this phone too. */
export async function activateKeys(vins: string[]) {
  const dkIds = await ask('activateDigitalKey', [vins, null], { failure: '激活失败' });
  bleKeyModel.changeState({ activatedDkIds: dkIds });
  record('activateDigitalKey', '成功', { vins, dkIds });
  for (const vin of vins) await refreshPermissions(vin);
  return dkIds;
}

/** Gives whether the key is on this phone now. */
export async function downloadKey({ vin, dkId }: { vin: string; dkId: string }) {
  const answer = await ask('downloadDigitalKey', [vin, dkId, null], { vin, dkId, failure: '下载失败' });
  record('downloadDigitalKey', resultOf(answer), { vin, dkId });
  if (answer) await refreshPermissions(vin);
  return !!answer;
}

/** Makes a key the module's current one, or takes the current one away with an empty id. */
export async function setCurrentDigitalKey({ vin, dkId }: { vin: string; dkId: string }) {
  bleKeyModel.changeState({
    currentVin: vin,
    currentDkId: dkId,
    errorMessage: '',
    cachedSetCurrentDkId: undefined,
  });
  const taken = await setModuleKey(dkId);
  logInfo(`${TAG} 设置当前数字钥匙${resultOf(taken)}`);
  record('setCurrentDigitalKey', resultOf(taken), { dkId });
  if (!taken && dkId) bleKeyModel.changeState({ cachedSetCurrentDkId: dkId });
  return taken || !dkId;
}

export async function getShareDigitalKeyLimit(vin: string) {
  if (!vin?.trim()) throw new Error('获取分享数字钥匙限制失败: 参数为空或为null');
  const shareLimit = shareLimitRecord(
    await ask('getShareDigitalKeyLimit', [vin], { vin, failure: '获取失败' }),
  );
  bleKeyModel.changeState({ shareLimit });
  return shareLimit;
}

/** Gives a record also when the module answers without one: not to fail is to have shared. */
export async function shareDigitalKey(shareDkEntity: ShareDkEntity) {
  const answer = await ask('shareDigitalKey', [shareDkEntity], { failure: '分享失败' });
  record('shareDigitalKey', '成功', { shareDkEntity });
  return { ...(answer as object) };
}

export async function repealShareDigitalKey({ vin, dkId }: { vin: string; dkId: string }) {
  const answer = await ask('repealShareDigitalKey', [vin, dkId], { vin, dkId, failure: '撤销失败' });
  record('repealShareDigitalKey', resultOf(answer), { vin, dkId });
  return answer;
}

/** The keys that others share with the user: type 1 those in force, type 0 all. */
export async function getSharedDigitalKeyList(request: Page & { vin: string; type: number }) {
  const { vin, type, pageNum, pageSize } = request;
  const args: Parameters<KeyRequests['getSharedDigitalKeyList']> = [vin, type, pageNum, pageSize];
  const list = keyRecords(await ask('getSharedDigitalKeyList', args, { vin, failure: '获取失败' }));
  bleKeyModel.changeState({ sharedDigitalKeyList: list });
  return list;
}

export async function getOwnerDigitalKeyStatus(vin: string) {
  const answer = await ask('getOwnerDigitalKeyStatus', [vin], { vin, failure: '获取失败' });
  const ownerDigitalKeyStatus = ownerStatus(answer);
  bleKeyModel.changeState({ ownerDigitalKeyStatus });
  return ownerDigitalKeyStatus;
}

/** The keys that the owner has given to others: `dkStatus` 1 those in force, 0 the former ones. */
export async function getOwnerAuthorizationDigitalKeyList(request: Page & { vin: string; dkStatus: number }) {
  const { vin, dkStatus, pageNum, pageSize } = request;
  const args: Parameters<KeyRequests['getOwnerAuthorizationDigitalKeyList']> = [
    vin,
    dkStatus,
    pageNum,
    pageSize,
  ];
  const about = { vin, failure: '获取失败' };
  const list = keyRecords(await ask('getOwnerAuthorizationDigitalKeyList', args, about));
  bleKeyModel.changeState({ ownerAuthorizationDigitalKeyList: list });
  return list;
}

export async function deleteOwnerAuthorizationDigitalKey({ vin, dkIds }: { vin: string; dkIds: string[] }) {
  const about = { vin, failure: '删除失败' };
  const answer = await ask('deleteOwnerAuthorizationDigitalKey', [vin, dkIds], about);
  record('deleteOwnerAuthorizationDigitalKey', resultOf(answer), { vin, dkIds });
  return answer;
}

/** The phones that hold the user's key of this vehicle. */
export async function getDeviceList(vin: string) {
  const deviceList = keyDevices(await ask('getDeviceList', [vin], { vin, failure: '获取失败' }));
  bleKeyModel.changeState({ deviceList });
  return deviceList;
}

export async function cancelDevice({ deviceId, vin }: { deviceId: string; vin: string }) {
  const answer = await ask('cancelDevice', [deviceId, vin], { vin, failure: '取消失败' });
  record('cancelDevice', resultOf(answer), { deviceId, vin });
  return answer;
}

export async function giveBackDigitalKey({ vin, dkId }: { vin: string; dkId: string }) {
  const answer = await ask('giveBackDigitalKey', [vin, dkId], { vin, dkId, failure: '归还失败' });
  record('giveBackDigitalKey', resultOf(answer), { vin, dkId });
  return answer;
}

/** Hands a message of the key service, received by push, to the module. */
export async function pushDigitalKeyMessage(sdkMessage: unknown) {
  try {
    const answer = await keyModule.pushDigitalKeyMessage(sdkMessage);
    record('pushDigitalKeyMessage', resultOf(answer), { sdkMessage });
    return answer;
  } catch (error) {
    logError(`${TAG} 推送数字钥匙消息异常:`, error);
    bleKeyModel.changeState({ errorMessage: (error as Error).message || '推送异常' });
    return undefined;
  }
}
