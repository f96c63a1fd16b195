import { REMOTE_CONTROL } from '@/api/currentVehicle';
import { logError, logInfo } from '@/core/log';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { within } from '@/core/within';
import { KeyStatusCode } from '@/platform/keyModule/types';
import { network } from '@/platform/network';
import type { DigitalKeyRecord, OwnerDigitalKeyStatus } from '@/store/models/bleKeyModel';
import { digitalKeyModel, DigitalKeyStatus, type KeyStatus } from '@/store/models/digitalKeyModel';
import { isFleetMember, mineModel } from '@/store/models/mineModel';
import { vehicleModel, type CurrentVehicleRecord } from '@/store/models/vehicleModel';
import { getOwnerDigitalKeyStatus, getSharedDigitalKeyList } from './keyOperations';
import { waitForDigitalKeyInitialization } from './moduleStart';

const TAG = '[digitalKeyModel]';
const { NO_KEY, CAN_ACTIVATE, CAN_DOWNLOAD, NORMAL } = DigitalKeyStatus;

export interface DigitalKeyCheckResult {
  status: KeyStatus;
  dkId?: string;
  isOwner?: boolean;
  ownerKeyInfo?: OwnerDigitalKeyStatus;
  sharedKeyInfo?: DigitalKeyRecord;
  /** Nobody could say: the status is the one known so far, and nothing is to change because of it. */
  isUnanswered?: boolean;
}

const START_MS = 1500;
const JOIN_MS = 5000;
const ALL_KEYS = { type: 1, pageNum: 0, pageSize: 1000 };

const unanswered = (): DigitalKeyCheckResult => ({
  status: digitalKeyModel.getState().digitalKeyStatus,
  isUnanswered: true,
});

/** The key that was current last is remembered as the VIN, "-" and the key's id, which may have more of them. */
export async function getCurrentKey() {
  const [vin = '', ...dkId] = ((await getCurrentBleKey()) ?? '').split('-');
  return { vin, dkId: dkId.join('-') };
}

export const getCurrentBleKey = () => DataStorage.get(DataStorageKeys.BLE.CURRENT_BLE);

/** What the phone knows by itself: enough to open the vehicle without a network. */
export async function checkLocalKeyStatus(vin: string): Promise<DigitalKeyCheckResult> {
  const { vin: storedVin, dkId } = await getCurrentKey();
  return storedVin === vin && dkId ? { status: NORMAL, dkId } : { status: NO_KEY };
}

/**
 * A fleet member's key stands in the vehicle's record. One that says nothing of a key is no answer, unless its user may
 * not drive the vehicle at all.
 */
export function fleetKeyStatus(vehicle: CurrentVehicleRecord): DigitalKeyCheckResult | undefined {
  const { hasBluetoothKey, bluetoothKeyStatus, bluetoothKeyId: dkId, permission } = vehicle;
  const mayDrive = permission?.includes(REMOTE_CONTROL) ?? true;
  if (!(hasBluetoothKey ?? mayDrive)) return { status: NO_KEY };
  if (!hasBluetoothKey || bluetoothKeyStatus === undefined || dkId === undefined) return undefined;
  if (bluetoothKeyStatus !== 1 || !dkId) return { status: NO_KEY };
  return { status: vehicle.bluetoothKeyDownload ? NORMAL : CAN_DOWNLOAD, dkId };
}

/** What the record leaves open, the phone's memory tells. */
async function checkFleetKey(vehicle: CurrentVehicleRecord) {
  const told = fleetKeyStatus(vehicle);
  const isOpen = !told || (told.status === CAN_DOWNLOAD && vehicle.bluetoothKeyDownload === undefined);
  return isOpen ? checkRememberedKey(vehicle.vin!, told) : told;
}

async function checkRememberedKey(vin: string, otherwise = unanswered()) {
  const local = await checkLocalKeyStatus(vin);
  return local.status === NORMAL ? local : otherwise;
}

export function ownerKeyStatus(ownerKeyInfo: OwnerDigitalKeyStatus | undefined): DigitalKeyCheckResult {
  const { status: code = 0, dkId } = ownerKeyInfo ?? {};
  const found = (status: KeyStatus) => ({ status, dkId, isOwner: true, ownerKeyInfo });
  if (code === 1) return found(NORMAL);
  if (code === 3 || code === 4) return found(CAN_ACTIVATE);
  if (code === 5 || code === 6) return found(CAN_DOWNLOAD);
  return { status: NO_KEY };
}

/** A usable key wins over one to be downloaded, wherever it stands in the list. */
export function sharedKeyStatus(vin: string, list: DigitalKeyRecord[] = []): DigitalKeyCheckResult {
  const keys = list.filter((key) => key.vin === vin);
  const usable = keys.find(
    ({ isDownLoaded, status }) => isDownLoaded === 1 && status === KeyStatusCode.Usable,
  );
  const sharedKeyInfo =
    usable ??
    keys.find(
      ({ isDownLoaded, status }) =>
        status === (isDownLoaded ? KeyStatusCode.ToDownload : KeyStatusCode.Usable),
    );
  if (!sharedKeyInfo) return { status: NO_KEY };
  const status = usable ? NORMAL : CAN_DOWNLOAD;
  return { status, dkId: sharedKeyInfo.dkId, isOwner: false, sharedKeyInfo };
}

/** An owner's key decides before any shared one. */
async function askKeyService(vin: string): Promise<DigitalKeyCheckResult> {
  const [owner] = await Promise.allSettled([getOwnerDigitalKeyStatus(vin)]);
  if (owner.status === 'fulfilled') {
    const result = ownerKeyStatus(owner.value);
    if (result.status !== NO_KEY) return result;
  }
  const result = sharedKeyStatus(vin, await getSharedDigitalKeyList({ vin, ...ALL_KEYS }));
  // Without the owner's answer "no shared key" doesn't say that there is none.
  return result.status === NO_KEY && owner.status === 'rejected' ? unanswered() : result;
}

async function check(vin: string): Promise<DigitalKeyCheckResult> {
  if (!(await waitForDigitalKeyInitialization(START_MS))) return unanswered();
  const user = mineModel.getState();
  // Where the key stands depends on who asks.
  if (user.userInfo.id === undefined) return unanswered();
  if (isFleetMember(user)) {
    const { currentCar } = vehicleModel.getState();
    return currentCar?.vin === vin ? checkFleetKey(currentCar) : unanswered();
  }
  return (await network.isOnline()) ? askKeyService(vin) : checkRememberedKey(vin);
}

/** Counts what has become known of keys by other ways than a check. */
let news = 0;
/** Something has changed: what is being asked about keys at this moment is asked again. */
export const outdateChecks = () => void news++;

async function checkUntilCurrent(vin: string): Promise<DigitalKeyCheckResult> {
  const known = news;
  const result = await check(vin);
  return known === news ? result : checkUntilCurrent(vin);
}

/** By user and vehicle: an answer for the last user says nothing about the next one's key. */
const running = new Map<string, Promise<DigitalKeyCheckResult>>();
const nameOf = (vin: string) => `${digitalKeyModel.getState().currentUserId} ${vin}`;

function begin(vin: string) {
  const name = nameOf(vin);
  digitalKeyModel.changeState({ isCheckingKeyStatus: true });
  const work = checkUntilCurrent(vin)
    .then((result) => (name === nameOf(vin) ? result : unanswered()))
    .catch((error) => {
      logError(`${TAG} 统一处理钥匙状态异常:`, error);
      return unanswered();
    })
    .finally(() => {
      running.delete(name);
      digitalKeyModel.changeState({ isCheckingKeyStatus: running.size > 0 });
    });
  running.set(name, work);
  return work;
}

/**
 * Works out which key the user holds for a vehicle. It changes nothing by itself, never fails, and joins a check
 * of the same vehicle that is under way, for at most 5 s.
 */
export async function checkAndProcessKeyStatus({ vin }: { vin?: string }): Promise<DigitalKeyCheckResult> {
  if (!vin?.trim()) {
    logInfo(`${TAG} checkAndProcessKeyStatus: VIN 参数无效`);
    return { status: NO_KEY };
  }
  const joined = running.get(nameOf(vin));
  if (!joined) return begin(vin);
  return (await within(JOIN_MS, joined)) ?? unanswered();
}
