import { createEvent } from '@/core/event';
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

/** A late answer counts too, but none comes twice. */
const isOpen = (record: BleCommandRecord) =>
  isExecuting(record) || (record.status === 'timeout' && !record.responseData);

/** The command that an answer with this serial number belongs to. */
export function findCommand(sn: number) {
  const { currentCommand, commandHistory } = bleCommModel.getState();
  if (currentCommand?.sn === sn) return currentCommand;
  return commandHistory.find((record) => record.sn === sn && isOpen(record));
}

interface Outcome {
  status: Exclude<BleCommandStatus, 'pending' | 'sending'>;
  responseData?: number[];
  errorMessage?: string;
  /** The vehicle has said nothing. */
  isUnanswered?: boolean;
  /** For the log. */
  reason: string;
}

export type CommandEnd = BleCommandRecord & Pick<Outcome, 'isUnanswered'>;
const ended = createEvent<CommandEnd>();
/** Reports each command once when it ends, and again only if a late answer changes its outcome. */
export const onCommandEnd = ended.on;

/** An answered command stays current for half a second, one that ran out of time for a whole one. */
const CLEAR_MS = { success: 500, failed: 500, timeout: 1000 };

/** The one way in which a command ends, whoever learned of its outcome. */
export function endCommand(
  record: BleCommandRecord,
  { reason, isUnanswered, ...outcome }: Outcome,
  delay: number = CLEAR_MS[outcome.status],
) {
  bleCommModel.updateCommandStatus({ id: record.id, ...outcome });
  if (bleCommModel.getState().currentCommand?.id === record.id) {
    clearTimeout(timer);
    clearCurrentCommandWithDelay({ delay, reason });
  }
  if (record.status !== outcome.status) ended.emit({ ...record, ...outcome, isUnanswered });
}

/** One command executes at a time: it has the one timer. */
let timer: ReturnType<typeof setTimeout> | undefined;

export function limitCommand(id: string, ms: number) {
  clearTimeout(timer);
  timer = setTimeout(() => {
    const { currentCommand } = bleCommModel.getState();
    if (currentCommand?.id !== id || !isExecuting(currentCommand)) return;
    const errorMessage = '指令发送超时';
    endCommand(currentCommand, { status: 'timeout', errorMessage, reason: errorMessage, isUnanswered: true });
  }, ms);
}

/** The link is going, and no answer comes over it any more; one over the next link still counts. */
export function dropCommand() {
  const { currentCommand } = bleCommModel.getState();
  clearTimeout(timer);
  bleCommModel.updateCurrentCommand(null);
  if (isExecuting(currentCommand)) ended.emit({ ...currentCommand, isUnanswered: true });
}
