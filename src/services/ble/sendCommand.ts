import { logError } from '@/core/log';
import { getToken } from '@/core/session';
import { showToast } from '@/core/toast';
import { bleCommModel } from '@/store/models/bleCommModel';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { bleCommandUtils } from '../bleCommandUtils';
import { commandedVin } from '../commandedVehicle';
import { wakeVehicle } from './channel';
import { isBluetoothRoadOpen } from './link';
import { getPermissionMask } from './permissions';

export const isBluetoothMode = () =>
  bleCommModel.getState().debugMode || digitalKeyModel.getState().connectMode === 'ble';

/** A control takes the Bluetooth road when this holds, else the cloud's. */
export const isBluetoothConnected = () => bleCommModel.getState().debugMode || isBluetoothRoadOpen();

let isPreparing = false;

/**
 * The checks of the Bluetooth road; what they refuse is told at once. `permission` is the key permission that the
 * command needs, by its name; `send` gives the command's id, or nothing when it was refused.
 */
export async function sendOverBluetooth(
  permission: string,
  send: (permissionMask: string) => string | undefined,
) {
  // A second press while the first still looks up its permission is the same press.
  if (isPreparing) return;
  isPreparing = true;
  try {
    if (!(await getToken())) return showToast('请登录后再操作');
    if (!isBluetoothMode()) return;
    if (!isBluetoothConnected()) return showToast('请先连接蓝牙');
    if (bleCommandUtils.checkExecutingCommand()) return;
    const vin = commandedVin();
    const permissionMask = await getPermissionMask(permission);
    // The press was meant for the vehicle and the link of that moment.
    if (vin !== commandedVin()) return;
    if (!isBluetoothConnected()) return showToast('请先连接蓝牙');
    wakeVehicle();
    if (!send(permissionMask)) throw new Error(bleCommModel.getState().errorMessage);
  } catch (error) {
    logError('[useBleControl] 发送蓝牙指令失败:', error);
    showToast((error instanceof Error && error.message) || '操作失败，请重试');
  } finally {
    isPreparing = false;
  }
}
