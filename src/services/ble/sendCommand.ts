import { useEffect, useEffectEvent } from 'react';
import { logError } from '@/core/log';
import { getToken } from '@/core/session';
import { showToast } from '@/core/toast';
import { bleCommModel, type BleCommandRecord } from '@/store/models/bleCommModel';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { bleCommandUtils } from '../bleCommandUtils';
import { commandedVin, onVehicleLeft } from '../commandedVehicle';
import { resetTimer, type BusySetter } from '../controlTimer';
import { onCommandEnd } from './commandEnds';
import { attachTimeoutCallback } from './currentCommand';
import { isBluetoothRoadOpen } from './link';
import { getPermissionMask } from './permissions';

export const isBluetoothMode = () =>
  bleCommModel.getState().debugMode || digitalKeyModel.getState().connectMode === 'ble';

/** A control takes the Bluetooth road when this holds, else the cloud's. */
export const isBluetoothConnected = () => bleCommModel.getState().debugMode || isBluetoothRoadOpen();

/** Calls back when the app changes from Bluetooth to the cloud. */
function onBluetoothLeft(listener: () => void) {
  return digitalKeyModel.subscribe(({ connectMode }, before) => {
    if (before.connectMode === 'ble' && connectMode === '4g') listener();
  });
}

/** Ends a control's wait, whatever it waits for, when the app changes from Bluetooth to the cloud. */
export function useBleLoadingCleanup(isLoading: boolean, cleanUp: () => void) {
  const onLeft = useEffectEvent(() => {
    if (isLoading) cleanUp();
  });
  useEffect(() => onBluetoothLeft(() => onLeft()), []);
}

interface ControlSend {
  /** The key permission that the command needs, by its name. */
  permission: string;
  /** Shown when no answer comes. */
  timeoutText: string;
  setBusy: BusySetter;
  /** Hands the command over; returns its id, or nothing when it was refused. */
  send(permissionMask: string): string | undefined;
}

let toldId: string | undefined;
/** The user has read that this command ran out of time; the command's own end says it no second time. */
export const isTimeoutTold = ({ id }: BleCommandRecord) => id === toldId;

/** The wait belongs to the command, not to the screen: an answer ends it also when the control has gone. */
function waitForEnd({ timeoutText, setBusy, send }: ControlSend, permissionMask: string) {
  const stops: (() => void)[] = [];
  let id: string | undefined;
  const leave: BusySetter = (busy, info) => {
    if (!busy) stops.splice(0).forEach((stop) => stop());
    if (info?.time) toldId = id;
    setBusy(busy, info);
  };
  const leaveOnce = (info?: object) => stops.length && leave(false, info);
  const timer = resetTimer(undefined, leave, timeoutText, { timeout: true });
  stops.push(() => clearTimeout(timer));

  id = send(permissionMask);
  if (!id) {
    leave(false);
    throw new Error(bleCommModel.getState().errorMessage);
  }
  stops.push(
    onCommandEnd((record) => {
      if (record.id === id) leaveOnce(record.status === 'timeout' ? { timeout: true } : undefined);
    }),
    onBluetoothLeft(() => leaveOnce()),
    // A time-out text would seem to be about the vehicle that is chosen now.
    onVehicleLeft(() => leaveOnce()),
  );
  attachTimeoutCallback(id, () => leaveOnce({ timeout: true }));
}

let isPreparing = false;

/**
 * The Bluetooth road of a control: checks, busy state with its timer, and the command. A refusal is told at once.
 * How the command ended is heard through the control's listener.
 */
export async function sendOverBluetooth(control: ControlSend) {
  // A second press while the first still looks up its permission is the same press.
  if (isPreparing) return;
  isPreparing = true;
  try {
    if (!(await getToken())) return showToast('请登录后再操作');
    if (!isBluetoothMode()) return;
    if (!isBluetoothConnected()) return showToast('请先连接蓝牙');
    if (bleCommandUtils.checkExecutingCommand()) return;
    const vin = commandedVin();
    const permissionMask = await getPermissionMask(control.permission);
    // The press was meant for the vehicle and the link of that moment.
    if (vin !== commandedVin()) return;
    if (!isBluetoothConnected()) return showToast('请先连接蓝牙');
    waitForEnd(control, permissionMask);
  } catch (error) {
    logError('[useBleControl] 发送蓝牙指令失败:', error);
    showToast((error instanceof Error && error.message) || '操作失败，请重试');
  } finally {
    isPreparing = false;
  }
}
