import { logError, logInfo } from '@/core/log';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { getLocalTimeString, isYounger } from '@/core/time';
import { showToast } from '@/core/toast';
import { bleCommModel } from '@/store/models/bleCommModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { isBluetoothRoadOpen } from './ble/link';

type ControlTimer = ReturnType<typeof setTimeout>;

/** Turns a control busy or idle; `info` is the control's own, with the wait in ms when the wait has run out. */
type BusySetter<Info extends object = any> = (busy: boolean, info?: Info & { time?: number }) => void;

const FRESH_MS = 120000;
const CODE_REUSE_MS = 300000;
const OVERDUE_MS = 10000;

const isFresh = (time: number) => isYounger(time, FRESH_MS);

function linkState() {
  const { lastHeartbeatTime, lastStatusQueryTime } = bleCommModel.getState();
  return {
    heartbeat: isFresh(lastHeartbeatTime),
    statusQuery: isFresh(lastStatusQueryTime),
  };
}

/** No control waits longer for its result. */
export const LONGEST_MINUTES = 2;

/** The cloud may have to wake the vehicle first, also when the phone is connected to it. */
const cloudMinutes = () => (vehicleModel.getState().vehicleStatusLoaded ? 1 : LONGEST_MINUTES);

/** How long a control waits for its result on the road that is open, in minutes. */
export function getDynamicTimeoutMinutes() {
  if (!isBluetoothRoadOpen()) return cloudMinutes();
  const { heartbeat, statusQuery } = linkState();
  const minutes = heartbeat && statusQuery ? 0.3 : 0.5;
  logBluetoothWait(minutes);
  return minutes;
}

function reasonOf(heartbeat: boolean, statusQuery: boolean) {
  if (heartbeat && statusQuery) return '蓝牙连接正常，心跳和状态查询有效';
  if (heartbeat) return '状态查询超时，使用标准超时';
  if (statusQuery) return '心跳响应超时，使用标准超时';
  return '心跳和状态查询均超时，使用标准超时';
}

function logBluetoothWait(minutes: number) {
  const { heartbeat, statusQuery } = linkState();
  const { lastHeartbeatTime, lastStatusQueryTime } = bleCommModel.getState();
  const clock = (time: number) => (time ? getLocalTimeString(new Date(time)).slice(11) : '无');
  logInfo('[Timer] 蓝牙模式超时设置:', {
    minutes,
    mode: heartbeat && statusQuery ? '快速模式' : '标准模式',
    reason: reasonOf(heartbeat, statusQuery),
    heartbeat,
    statusQuery,
    lastHeartbeat: clock(lastHeartbeatTime),
    lastStatusQuery: clock(lastStatusQueryTime),
  });
}

/**
 * Turns a control busy and bounds its wait for the vehicle's answer through the cloud. The control keeps the timer: it
 * clears it when the answer comes, and hands it back when it is armed again.
 */
export function resetTimer<Info extends object>(
  oldTimer: ControlTimer | null | undefined,
  setBusy: BusySetter<Info> | null | undefined,
  timeoutText: string,
  info?: Info,
): ControlTimer {
  setBusy?.(true, info);
  if (oldTimer) clearTimeout(oldTimer);
  const time = cloudMinutes() * 60000;
  const due = Date.now() + time;
  return setTimeout(() => {
    setBusy?.(false, { ...info, time } as Info & { time: number });
    // A locked phone runs its timers when it wakes: by then the vehicle's state says more than this text.
    if (Date.now() - due < OVERDUE_MS) showToast(timeoutText, { isFirm: true });
  }, time);
}

/** May a cloud command go without the control code? If not, the caller's code dialog opens. */
export async function judgeModal(openCodeDialog: (open: true) => void): Promise<boolean | undefined> {
  try {
    const verified = await DataStorage.get(DataStorageKeys.VEHICLE.SAVE_TIME);
    if (isYounger(Number(verified), CODE_REUSE_MS + 1)) return true;
    openCodeDialog(true);
    return false;
  } catch (error) {
    logError('[judgeModal]', error);
    return undefined;
  }
}
