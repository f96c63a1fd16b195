import { logError, logInfo } from '@/core/log';
import { keyModule } from '@/platform/keyModule';
import { reqCurrentVehicle } from '@/services/currentVehicle';
import { saveVehicleSession } from '@/services/vehicleSession';
import { bleKeyModel } from '@/store/models/bleKeyModel';
import { digitalKeyModel, DigitalKeyStatus, type ConnectTrigger } from '@/store/models/digitalKeyModel';
import { isFleetMember, mineModel } from '@/store/models/mineModel';
import { vehicleModel, type CurrentVehicleRecord } from '@/store/models/vehicleModel';
import { connectionWishes } from './connection';
import { switchToBleAndConnect } from './connectionPrompts';
import { setCurrentKeyAndSave } from './currentKey';
import { openableVin } from './heldKey';
import { activateKeys, downloadKey } from './keyOperations';
import { checkAndProcessKeyStatus, fleetKeyStatus, outdateChecks } from './keyStatus';

const TAG = '[digitalKeyModel]';

/** A record that can't be had anew would go on saying that the key is not on the phone, also at the next start. */
function noteDownload(record: CurrentVehicleRecord, dkId: string) {
  if (record.bluetoothKeyId !== dkId || record.bluetoothKeyDownload) return;
  const currentCar = { ...record, bluetoothKeyDownload: true };
  vehicleModel.changeState({ currentCar });
  void saveVehicleSession(currentCar);
}

/** Makes a key that has just come onto the phone the current one and connects with it. */
async function takeNewKey(vin: string, dkId: string, trigger: ConnectTrigger, isWanted: () => boolean) {
  outdateChecks();
  const inFleet = isFleetMember(mineModel.getState());
  // A fleet member's key stands in the vehicle's record, which says only now that the phone has it.
  if (inFleet) await reqCurrentVehicle(true);
  const { currentCar } = vehicleModel.getState();
  // Another vehicle has come on screen meanwhile: this one's key is there when it comes back.
  if (openableVin() !== vin) return true;
  if (inFleet) {
    if (fleetKeyStatus(currentCar)?.status === DigitalKeyStatus.NO_KEY) return false;
    noteDownload(currentCar, dkId);
  }
  if (!(await setCurrentKeyAndSave({ vin, dkId }))) return false;
  if (isWanted()) {
    switchToBleAndConnect({ vin, trigger }).catch((error) => logError(`${TAG} 连接失败:`, error));
  }
  return true;
}

/** The key to fetch for a vehicle: one that is not on the phone yet, or that the module has refused. */
async function getDownloadableKeyId(vin: string) {
  const { status, dkId } = await checkAndProcessKeyStatus({ vin });
  const isMissing =
    status !== DigitalKeyStatus.NORMAL || dkId === bleKeyModel.getState().cachedSetCurrentDkId;
  return isMissing ? dkId : undefined;
}

/** Gives whether the vehicle's key is active now, on this phone, and current. */
export async function activateDigitalKey(vin: string) {
  const isWanted = connectionWishes();
  try {
    const [dkId] = await activateKeys([vin]);
    return !!dkId && (await takeNewKey(vin, dkId, 'activate_connect', isWanted));
  } catch (error) {
    logError(`${TAG} 激活数字钥匙失败:`, error);
    return false;
  }
}

/** Gives whether the vehicle's key is on this phone now, and current. */
export async function downloadDigitalKey(vin: string) {
  const isWanted = connectionWishes();
  try {
    const dkId = await getDownloadableKeyId(vin);
    if (!dkId) {
      logInfo(`${TAG} 未找到可下载的钥匙`);
      return false;
    }
    return (await downloadKey({ vin, dkId })) && (await takeNewKey(vin, dkId, 'download_connect', isWanted));
  } catch (error) {
    logError(`${TAG} 下载数字钥匙失败:`, error);
    return false;
  }
}

/** The vehicle's Bluetooth pairing code, or nothing when it can't be read. */
export async function getBlePin(vin: string) {
  try {
    const blePin = await keyModule.getBlePin(vin);
    digitalKeyModel.changeState({ blePin, blePinVin: vin });
    return blePin;
  } catch (error) {
    logError(`${TAG} 获取蓝牙PIN码失败:`, error);
    return undefined;
  }
}
