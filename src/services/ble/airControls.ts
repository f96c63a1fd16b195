import { showToast } from '@/core/toast';
import type { AirRunModel } from '@/store/models/airModel';
import type { BleCommandRecord, BleCommandType } from '@/store/models/bleCommModel';
import type { BusySetter } from '../controlTimer';
import { onCommandEnd, useBluetoothCommandListener, type CommandCallbacks } from './commandEnds';
import { BluetoothControlService } from './controlService';
import { ACCycleModeData, ACTempModeData, ACWorkModeData, ACWorkTimeData } from './protocol';
import { sendOverBluetooth } from './sendCommand';

const RUN_MINUTES = 10;
/** Past this the run time is left as it is: nothing goes out long after the press. */
const LATEST_MS = 15000;

const airCommands: BleCommandType[] = [
  'acControl',
  'acTemperature',
  'acTempMode',
  'acBlowGear',
  'acWorkTime',
  'acCycleMode',
  'acWorkMode',
];

/** Commands that the user did not ask for by themselves: their outcome is not announced. */
const silentCommands = new Set<string>();
let cancelRunTime: (() => void) | undefined;

/**
 * Switching on takes two commands, one after the other: "on", and once the vehicle has confirmed it, a run time.
 * Returns the id of the first.
 */
function switchOn(permissionMask: string) {
  cancelRunTime?.();
  const id = BluetoothControlService.sendACControlCommand({ enable: true, permissionMask });
  if (!id) return undefined;

  let onSince = 0;
  const stop = onCommandEnd((record) => {
    if (record.id === id) {
      if (record.status !== 'success') return stop();
      onSince = Date.now();
    }
    if (!onSince) return;
    if (Date.now() - onSince > LATEST_MS) return stop();
    // Another control's command may have come first; then this one's turn is when that has ended.
    const next = BluetoothControlService.sendACWorkTimeCommand({ time: RUN_MINUTES, permissionMask });
    if (!next) return;
    silentCommands.add(next);
    stop();
  });
  cancelRunTime = stop;
  return id;
}

function switchOff(permissionMask: string) {
  cancelRunTime?.();
  return BluetoothControlService.sendACControlCommand({ enable: false, permissionMask });
}

const sendAir = (timeoutText: string, setBusy: BusySetter, send: (mask: string) => string | undefined) =>
  sendOverBluetooth({ permission: '空调', timeoutText, setBusy, send });

export const sendBluetoothACCommand = (target: 'open' | 'close', setBusy: BusySetter) =>
  target === 'open'
    ? sendAir('空调开启超时', setBusy, switchOn)
    : sendAir('空调关闭超时', setBusy, switchOff);

export const sendBluetoothACTemperatureCommand = (temperature: number, setBusy: BusySetter) =>
  sendAir('调节空调温度超时', setBusy, (permissionMask) =>
    BluetoothControlService.sendACTemperatureCommand({ temperature, permissionMask }),
  );

export const sendBluetoothACBlowGearCommand = (gear: number, setBusy: BusySetter) =>
  sendAir('调节风量超时', setBusy, (permissionMask) =>
    BluetoothControlService.sendACBlowGearCommand({ gear, permissionMask }),
  );

const runModels: Record<AirRunModel, number> = {
  cold: ACTempModeData.CoolingMode,
  hot: ACTempModeData.HeatingMode,
  wind: 0,
};

export const sendBluetoothACTempModeCommand = (runModel: AirRunModel, setBusy: BusySetter) =>
  sendAir('调节温度模式超时', setBusy, (permissionMask) =>
    BluetoothControlService.sendACTempModeCommand({ mode: runModels[runModel], permissionMask }),
  );

export async function sendBluetoothACWorkTimeCommand(minutes: number, setBusy: BusySetter) {
  if (minutes < ACWorkTimeData.Min || minutes > ACWorkTimeData.Max) {
    return showToast('空调运行时长必须在5-20分钟之间');
  }
  return sendAir('设置空调运行时长超时', setBusy, (permissionMask) =>
    BluetoothControlService.sendACWorkTimeCommand({ time: minutes, permissionMask }),
  );
}

export const sendBluetoothACCycleModeCommand = (cycle: 'internal' | 'external', setBusy: BusySetter) =>
  sendAir('调节循环模式超时', setBusy, (permissionMask) =>
    BluetoothControlService.sendACCycleModeCommand({
      mode: cycle === 'internal' ? ACCycleModeData.Recirc : ACCycleModeData.ExternalCirc,
      permissionMask,
    }),
  );

const workModes = {
  manual: ACWorkModeData.Manual,
  auto: ACWorkModeData.Auto,
  defrost: ACWorkModeData.ForcedDefrost,
  refill: ACWorkModeData.RefrigerantFilling,
  eco: ACWorkModeData.Eco,
  fatigue: ACWorkModeData.FatigueDriving,
};

export const sendBluetoothACWorkModeCommand = (mode: keyof typeof workModes, setBusy: BusySetter) =>
  sendAir('调节工作模式超时', setBusy, (permissionMask) =>
    BluetoothControlService.sendACWorkModeCommand({ mode: workModes[mode], permissionMask }),
  );

const unlessSilent = (callback?: (record: BleCommandRecord) => void) => (record: BleCommandRecord) => {
  if (!silentCommands.has(record.id)) callback?.(record);
};

/** Hears of every air-conditioner command but the run time that follows a switch-on. */
export const useACCommandListener = ({ onSuccess, onFailure, onTimeout }: CommandCallbacks) =>
  useBluetoothCommandListener(airCommands, {
    onSuccess: unlessSilent(onSuccess),
    onFailure: unlessSilent(onFailure),
    onTimeout: unlessSilent(onTimeout),
  });
