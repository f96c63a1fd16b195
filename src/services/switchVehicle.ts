import { wait } from '@/core/wait';
import { reqVehicleChange, type FleetVehicleRecord } from '@/api/vehicle';
import { sessionIsOver } from '@/core/http';
import { currentSession } from '@/core/session';
import { showToast } from '@/core/toast';
import { needReloadDigitalCarList } from '@/core/vehicleEvents';
import { vehicleModel } from '@/store/models/vehicleModel';
import { clearLiveState, reqCurrentVehicle } from './currentVehicle';

/** Asks for the change; gives why it was refused. */
async function requestChange(id: FleetVehicleRecord['id']) {
  try {
    const { code, msg } = await reqVehicleChange(id);
    return code === 200 ? undefined : msg || '切换车辆失败！';
  } catch (error) {
    return sessionIsOver(error) ? '' : '切换车辆失败，请稍候重试';
  }
}

/**
 * Makes a vehicle the current one and resolves with whether it worked, once the current vehicle is loaded. The old
 * vehicle's figures go before anything is asked, and the digital key follows the vehicle that the load brings. While
 * one switch runs no other begins, from whichever screen.
 */
export async function switchVehicle({ id, vin }: Pick<FleetVehicleRecord, 'id' | 'vin'>, settleMs = 0) {
  if (vehicleModel.getState().switchingTo) return false;
  const session = currentSession();
  clearLiveState();
  vehicleModel.changeState({ switchingTo: vin });

  const refusal = await requestChange(id);
  if (session !== currentSession()) return false;
  if (refusal !== undefined) {
    vehicleModel.changeState({ switchingTo: undefined });
    if (refusal) showToast(refusal);
    void reqCurrentVehicle();
    return false;
  }
  if (settleMs) await wait(settleMs);
  if (session !== currentSession()) return false;
  await reqCurrentVehicle();
  if (session !== currentSession()) return false;
  vehicleModel.changeState({ switchingTo: undefined });
  // The old vehicle is still on screen: nobody should take it for the one he has chosen.
  if (vehicleModel.getState().currentCar.vin !== vin) showToast('车辆已切换，信息稍后更新');
  needReloadDigitalCarList.emit();
  return true;
}
