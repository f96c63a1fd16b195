import { logError, logInfo } from '@/core/log';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { takeTurns } from '@/core/turns';
import { digitalKeyModel, DigitalKeyStatus } from '@/store/models/digitalKeyModel';
import { isFleetMember, mineModel } from '@/store/models/mineModel';
import { dropLink, isLinkWanted } from './connection';
import { connectWhenAllowed } from './connectionPrompts';
import { heldKey, holdKey, openableVin } from './heldKey';
import { setCurrentDigitalKey } from './keyOperations';
import {
  checkAndProcessKeyStatus,
  checkLocalKeyStatus,
  getCurrentKey,
  type DigitalKeyCheckResult,
} from './keyStatus';
import { setModuleKey } from './moduleRequests';

const TAG = '[digitalKeyModel]';
const { CURRENT_BLE } = DataStorageKeys.BLE;
const { NO_KEY, CAN_ACTIVATE, CAN_DOWNLOAD, NORMAL } = DigitalKeyStatus;

const show = digitalKeyModel.updateDigitalKeyStatus;

/** Each change starts from the key that the one before has left in the module. */
const inTurn = takeTurns();
/** Counts the times that the phone has begun without a key: for another user, or since the last one lost his. */
let beginnings = 0;

/** What was found out for one user and vehicle counts only while both are there, and the key is not taken away. */
export function wantedFor(vin: string) {
  const beginning = beginnings;
  return () => beginning === beginnings && openableVin() === vin;
}

/** No key is in use, and none that is on its way here comes into use. */
export function beginWithoutKey() {
  beginnings++;
  holdKey();
}

/** Forgets which key was current; the module keeps it until another one takes its place. */
export const clearCurrentBleKeyCache = () => DataStorage.remove(CURRENT_BLE);

/** The right to the key is over: neither the link, nor the module, nor the phone's memory keeps anything of it. */
export async function takeKeyAway() {
  beginWithoutKey();
  // At once, for the module may take its time and the app end meanwhile: the next start has to know of no key.
  const isForgotten = clearCurrentBleKeyCache();
  const isGone = dropLink();
  try {
    await inTurn(async () => {
      await Promise.all([isGone, isForgotten]);
      await setModuleKey('');
    });
  } catch (error) {
    logError(`${TAG} 清除当前钥匙失败:`, error);
  }
}

interface VehicleKey {
  vin: string;
  dkId: string;
}

/** Tells whether the module has the key now. */
async function giveToModule({ vin, dkId }: VehicleKey, isWanted: () => boolean) {
  const stored = await getCurrentKey();
  const isStored = stored.dkId === dkId;
  // A key opens one vehicle: under another one's name it would send that one's commands astray.
  if (isStored && stored.vin !== vin) return false;
  // The module stays connected to the vehicle of the former key until it is told otherwise. That link may break slowly,
  // and the driver stands at this vehicle already: its key waits for as long as it takes.
  const isOwnLink = isStored && isLinkWanted();
  while (!isOwnLink && !(await dropLink())) if (!isWanted()) return false;
  if (!isWanted()) return false;
  // Until the module has answered nobody knows which vehicle it would connect to.
  holdKey();
  const isTaken = await setCurrentDigitalKey({ vin, dkId });
  if (!isWanted()) return false;
  if (isTaken) holdKey(vin, dkId);
  else {
    logError(`${TAG} 设置当前钥匙失败，请重新下载钥匙！`);
    show(CAN_DOWNLOAD);
  }
  return isTaken;
}

/**
 * Makes a key of the vehicle on screen the one that the phone opens it with, and remembers it for starts without a
 * network.
 */
export function setCurrentKeyAndSave(key: VehicleKey) {
  const { vin, dkId } = key;
  const isWanted = wantedFor(vin);
  return inTurn(async () => {
    if (!dkId || !isWanted()) return false;
    const isHeld = heldKey.vin === vin && heldKey.dkId === dkId;
    if (!isHeld && !(await giveToModule(key, isWanted))) return false;
    await DataStorage.save(CURRENT_BLE, `${vin}-${dkId}`);
    if (isWanted()) show(NORMAL);
    return true;
  });
}

let unansweredVin: string | undefined;
/** Nobody could say so far whether there is a key for this vehicle, and the phone has none by itself. */
export const isKeyUnknown = (vin?: string) => !!vin && unansweredVin === vin && heldKey.vin !== vin;

async function apply(vin: string, { status, dkId, isUnanswered }: DigitalKeyCheckResult) {
  if (openableVin() !== vin) return;
  unansweredVin = isUnanswered ? vin : undefined;
  if (isUnanswered) return;
  if (status === NORMAL && dkId) return void (await setCurrentKeyAndSave({ vin, dkId }));
  show(status);
  // One that can be activated has ended: revoked and expired keys are among them.
  if (status === NO_KEY || status === CAN_ACTIVATE) return takeKeyAway();
  // Also a key that is to be fetched again is a new one to the module.
  beginWithoutKey();
  await dropLink();
}

/** Corrects what the phone has known so far; a key that turns out to be another one connects anew. */
export async function correctKey(vin: string) {
  if (!digitalKeyModel.getState().bleInitStatus) return;
  const { dkId } = heldKey;
  try {
    await apply(vin, await checkAndProcessKeyStatus({ vin }));
    if (heldKey.vin === vin && heldKey.dkId !== dkId) await connectWhenAllowed({ isQuiet: true });
  } catch (error) {
    logError(`${TAG} 更新钥匙状态失败:`, error);
  }
}

/**
 * Makes the key of this vehicle current. A key that the phone remembers serves at once, whatever the network does;
 * the key service's answer comes later.
 */
export async function changeBleKey(vin: string) {
  if (!digitalKeyModel.getState().bleInitStatus) return logInfo(`${TAG} 数字钥匙未初始化`);
  try {
    const inFleet = isFleetMember(mineModel.getState());
    const local = await checkLocalKeyStatus(vin);
    if (local.status !== NORMAL || inFleet) {
      return await apply(vin, await checkAndProcessKeyStatus({ vin }));
    }
    await apply(vin, local);
    void correctKey(vin);
  } catch (error) {
    logError(`${TAG} 切换钥匙失败:`, error);
  }
}
