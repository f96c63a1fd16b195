import { logInfo } from '@/core/log';
import { bleCommModel, type BleCommandRecord, type BleCommandStatus } from '@/store/models/bleCommModel';

const typeTexts: Partial<Record<BleCommandRecord['type'], string>> = {
  doorUnlockLock: '车门锁',
  acControl: '空调',
  carFinding: '寻车',
  windowUpDown: '车窗',
  seatHeating: '座椅加热',
  seatVentilation: '座椅通风',
};

type ExecutingCommand = BleCommandRecord & { status: 'pending' | 'sending' };

export const isExecuting = (record: BleCommandRecord | null | undefined): record is ExecutingCommand =>
  record?.status === 'pending' || record?.status === 'sending';

export const hasExecutingCommand = () => isExecuting(bleCommModel.getState().currentCommand);

/** What executes now, with the text that names it to the user; null when nothing does. */
export function getCurrentExecutingCommand() {
  const { currentCommand } = bleCommModel.getState();
  if (!isExecuting(currentCommand)) return null;
  const { id, type, status, timestamp, sendTime } = currentCommand;
  return { id, type, typeText: typeTexts[type] ?? '车辆控制', status, timestamp, sendTime };
}

/** Every request takes the next number of the one counter: command, heartbeat and status query. */
export function takeSerialNumber() {
  const { serialNumberCounter } = bleCommModel.getState();
  bleCommModel.updateSerialNumberCounter();
  return serialNumberCounter;
}

/** Drops the command that is current now after `delay` ms; one that has become current since stays. */
export function clearCurrentCommandWithDelay({ delay, reason }: { delay: number; reason: string }) {
  const asked = bleCommModel.getState().currentCommand?.id;
  setTimeout(() => {
    if (!asked || bleCommModel.getState().currentCommand?.id !== asked) return;
    logInfo('[bleCommModel] 清除当前指令:', reason);
    bleCommModel.updateCurrentCommand(null);
  }, delay);
}

/** The command that an answer with this serial number belongs to. */
export function findCommand(sn: number) {
  const { currentCommand, commandHistory } = bleCommModel.getState();
  if (currentCommand?.sn === sn) return currentCommand;
  return commandHistory.find((record) => record.sn === sn && isExecuting(record));
}

interface Ending {
  status: Exclude<BleCommandStatus, 'pending' | 'sending'>;
  responseData?: number[];
  errorMessage?: string;
  /** For the log. */
  reason: string;
}

/** An answered command stays current for half a second, one that ran out of time for a whole one. */
const CLEAR_MS = { success: 500, failed: 500, timeout: 1000 };

/** The one way in which a command ends, whoever learned of its outcome. */
export function endCommand(
  record: BleCommandRecord,
  { reason, ...outcome }: Ending,
  delay: number = CLEAR_MS[outcome.status],
) {
  clearTimeout(record.timeoutId);
  bleCommModel.updateCommandStatus({ id: record.id, ...outcome });
  if (bleCommModel.getState().currentCommand?.id === record.id)
    clearCurrentCommandWithDelay({ delay, reason });
}

/** Tells the control that sent the command that no answer will come. */
export function runTimeoutCallback({ timeoutCallback }: BleCommandRecord) {
  try {
    timeoutCallback?.();
  } catch (error) {
    logInfo('[bleCommModel] 超时回调失败:', error);
  }
}

/** `callback` runs when the command times out or its link is cleaned up; only the current command can carry one. */
export function attachTimeoutCallback(id: string, callback: () => void) {
  const { currentCommand } = bleCommModel.getState();
  if (currentCommand?.id === id) {
    bleCommModel.updateCurrentCommand({ ...currentCommand, timeoutCallback: callback });
  }
}
