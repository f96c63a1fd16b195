import type { BusySetter } from '../controlTimer';
import { useBluetoothCommandListener, type CommandCallbacks } from './commandEnds';
import { BluetoothControlService } from './controlService';
import { CarFindingData } from './protocol';
import { sendOverBluetooth } from './sendCommand';

/** "open" unlocks the doors, "close" locks them. */
export function sendBluetoothDoorCommand(target: 'open' | 'close', setBusy: BusySetter) {
  const unlock = target === 'open';
  return sendOverBluetooth({
    permission: '解闭锁',
    timeoutText: `车门${unlock ? '解锁' : '闭锁'}超时`,
    setBusy,
    send: (permissionMask) => BluetoothControlService.sendDoorUnlockLockCommand({ unlock, permissionMask }),
  });
}

/** Horn and lights, unless `mode` names one of them. */
export function sendBluetoothAlarmCommand(
  setBusy: BusySetter,
  mode: number = CarFindingData.WhistleAndBeaconLight,
) {
  return sendOverBluetooth({
    permission: '寻车',
    timeoutText: '寻车超时',
    setBusy,
    send: (permissionMask) => BluetoothControlService.sendCarFindingCommand({ mode, permissionMask }),
  });
}

/** The record's `data` is 1 after an unlock, else the doors were locked. */
export const useDoorCommandListener = (callbacks: CommandCallbacks) =>
  useBluetoothCommandListener(['doorUnlockLock'], callbacks);

export const useAlarmCommandListener = (callbacks: CommandCallbacks) =>
  useBluetoothCommandListener(['carFinding'], callbacks);
