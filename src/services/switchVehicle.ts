import { wait } from '@/core/wait';
import { reqVehicleChange, type FleetVehicleRecord } from '@/api/vehicle';
import { isInForeground } from '@/core/foreground';
import { sessionIsOver } from '@/core/http';
import { newestOnly } from '@/core/newest';
import { currentSession } from '@/core/session';
import { showToast } from '@/core/toast';
import { needReloadDigitalCarList } from '@/core/vehicleEvents';
import { currentVin, vehicleModel } from '@/store/models/vehicleModel';
import { askVehicleStatus } from './ble/channel';
import { SWITCHING } from './commandedVehicle';
import { clearLiveState, reqCurrentVehicle } from './currentVehicle';

/** Asks for the change; gives why it was refused, and nothing when the answer is missing. */
async function requestChange(id: FleetVehicleRecord['id']) {
  try {
    const { code, msg } = await reqVehicleChange(id);
    return { isDone: code === 200, refusal: msg || '切换车辆失败！' };
  } catch (error) {
    return sessionIsOver(error) ? { isDone: false, refusal: '' } : undefined;
  }
}

const RETRY_MS = 3000;
const FAILED = '切换车辆失败，请稍候重试';

/** Asks for the record until the cloud gives one, behind other apps not; the load itself then ends the switch. */
async function bringLateRecord(vin: string | undefined, isWanted: () => boolean) {
  const isLate = () => isWanted() && vehicleModel.getState().isRecordLate;
  for (await wait(RETRY_MS); isLate(); await wait(RETRY_MS)) {
    if (isInForeground()) await reqCurrentVehicle(true);
  }
  if (isWanted() && currentVin() !== vin) showToast(FAILED);
}

/** Once the choice is settled, a vehicle that has remained is as known as before, and says what has changed since. */
function keepKnown(vin: string | undefined) {
  const bringBack = clearLiveState();
  const stop = vehicleModel.subscribe(({ switchingTo, currentCar }) => {
    if (switchingTo) return;
    stop();
    if (!vin || currentCar.vin !== vin) return;
    bringBack();
    askVehicleStatus();
  });
}

const begin = newestOnly();

/**
 * Makes a vehicle the current one and resolves with whether the cloud has taken the choice. The old vehicle's figures
 * go before anything is asked, and no vehicle takes commands until the record of the new one is there or the choice
 * has failed. The digital key follows the vehicle that the load brings. While one switch runs no other begins, from
 * whichever screen, unless only the record is late.
 */
export async function switchVehicle({ id, vin }: Pick<FleetVehicleRecord, 'id' | 'vin'>, settleMs = 0) {
  const { switchingTo, isRecordLate } = vehicleModel.getState();
  if (switchingTo && !isRecordLate) {
    showToast(SWITCHING);
    return false;
  }
  const session = currentSession();
  const isNewest = begin();
  const isWanted = () => isNewest() && session === currentSession();
  const end = () => vehicleModel.changeState({ switchingTo: undefined });
  // What was last said was about the old vehicle.
  showToast('');
  vehicleModel.changeState({ switchingTo: vin, isRecordLate: false });
  keepKnown(currentVin());

  const answer = await requestChange(id);
  if (!isWanted()) return false;
  if (answer && !answer.isDone) {
    end();
    if (answer.refusal) showToast(answer.refusal);
    void reqCurrentVehicle();
    return false;
  }
  if (answer && settleMs) await wait(settleMs);
  if (!isWanted()) return false;
  await reqCurrentVehicle();
  if (!isWanted()) return false;

  const isHere = currentVin() === vin;
  if (!answer && !isHere) {
    end();
    showToast(FAILED);
    return false;
  }
  if (isHere) end();
  else {
    vehicleModel.changeState({ isRecordLate: true });
    void bringLateRecord(vin, isWanted);
  }
  needReloadDigitalCarList.emit();
  return true;
}
