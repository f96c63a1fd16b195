import { BLE_CONTROL_TIMEOUT } from '@/core/flags';
import { logError, logInfo } from '@/core/log';
import { bleCommModel } from '@/store/models/bleCommModel';
import { BleCommController, CommandType } from './commController';
import { buildSimpleCommand, type SimpleCommand } from './commands';
import { runTimeoutCallback, takeSerialNumber } from './currentCommand';
import { isLinkInUse } from './link';
import { SubCommand, VehicleWakeUpData } from './protocol';
import { startResponseListener } from './responses';

const TAG = '[bleCommModel]';
const PERIOD_MS = 60000;
const FIRST_MS = 3000;
/** A request younger than this is not repeated: a reconnection must not send twice. */
const SKIP_MS = 55000;
const IDLE_MS = 1200000;

function send(request: Omit<SimpleCommand, 'serialNumber'>) {
  const instruction = buildSimpleCommand({ ...request, serialNumber: takeSerialNumber() });
  if (bleCommModel.getState().debugMode) {
    logInfo(`${TAG} 调试模式，不发送:`, instruction);
    return;
  }
  BleCommController.sendCmd({ instruction, permissionMask: '0000', type: CommandType.Control });
}

interface Mechanism {
  name: string;
  repeating: 'heartbeatTimerId' | 'statusQueryTimerId';
  first: 'heartbeatTimer' | 'statusQueryTimer';
  lastTime: 'lastHeartbeatTime' | 'lastStatusQueryTime';
  /** Returns whether something was sent. */
  run(now: number): boolean;
}

const heartbeat: Mechanism = {
  name: '心跳',
  repeating: 'heartbeatTimerId',
  first: 'heartbeatTimer',
  lastTime: 'lastHeartbeatTime',
  run(now) {
    if (now - bleCommModel.getState().lastOperationTime >= IDLE_MS) {
      logInfo(`${TAG} 蓝牙心跳已停止，距离上次操作超过20分钟`);
      return false;
    }
    send({
      subCommand: SubCommand.VehicleWakeUp,
      data: VehicleWakeUpData.Enable,
      timeout: BLE_CONTROL_TIMEOUT.VEHICLE_WAKE_UP,
    });
    return true;
  },
};

const statusQuery: Mechanism = {
  name: '状态查询',
  repeating: 'statusQueryTimerId',
  first: 'statusQueryTimer',
  lastTime: 'lastStatusQueryTime',
  run(now) {
    send({ subCommand: 0, data: 1, isStatusQuery: true });
    bleCommModel.updateLastOperationTime(now);
    return true;
  },
};

function tick({ name, repeating, lastTime, run }: Mechanism) {
  const now = Date.now();
  const state = bleCommModel.getState();
  if (state[lastTime] && now - state[lastTime] < SKIP_MS) return;
  if (!isLinkInUse()) {
    clearInterval(state[repeating] ?? undefined);
    bleCommModel.changeState({ [repeating]: null });
    logInfo(`${TAG} 蓝牙连接状态改变，停止${name}机制`);
    return;
  }
  try {
    if (run(now)) bleCommModel.changeState({ [lastTime]: now });
  } catch (error) {
    logError(`${TAG} 发送${name}失败:`, error);
  }
}

function stop({ repeating, first }: Mechanism) {
  const state = bleCommModel.getState();
  clearInterval(state[repeating] ?? undefined);
  clearTimeout(state[first] ?? undefined);
  bleCommModel.changeState({ [repeating]: null, [first]: null });
}

function start(mechanism: Mechanism) {
  if (!isLinkInUse()) {
    logInfo(`${TAG} 蓝牙未连接或非蓝牙模式，跳过${mechanism.name}启动`);
    return;
  }
  stop(mechanism);
  bleCommModel.changeState({
    [mechanism.repeating]: setInterval(() => tick(mechanism), PERIOD_MS),
    [mechanism.first]: setTimeout(() => tick(mechanism), FIRST_MS),
  });
  logInfo(`${TAG} 蓝牙${mechanism.name}机制启动成功`);
}

export function startHeartbeat() {
  if (isLinkInUse()) bleCommModel.updateLastOperationTime(Date.now());
  start(heartbeat);
}
export const stopHeartbeat = () => stop(heartbeat);
export const startStatusQuery = () => start(statusQuery);
export const stopStatusQuery = () => stop(statusQuery);

export function startHeartbeatAndStatusQuery() {
  startHeartbeat();
  startStatusQuery();
}

/** Starts the channel when a link has come up. Returns nothing when the vehicle's answers can't reach it. */
export async function initComm() {
  const isListening = startResponseListener();
  bleCommModel.updateCommInitStatus(!!isListening);
  if (!isListening) return undefined;
  startHeartbeatAndStatusQuery();
  return true;
}

/** The link is going: nothing periodic is sent any more, and a control that waits for an answer is let go. */
export function cleanupBluetoothMechanisms() {
  stopHeartbeat();
  stopStatusQuery();
  const { currentCommand } = bleCommModel.getState();
  if (!currentCommand) return;
  clearTimeout(currentCommand.timeoutId);
  bleCommModel.updateCurrentCommand(null);
  runTimeoutCallback(currentCommand);
}

/** The link is gone: every send is refused until the next `initComm`. */
export async function destroyComm() {
  stopHeartbeat();
  stopStatusQuery();
  clearTimeout(bleCommModel.getState().currentCommand?.timeoutId);
  bleCommModel.changeState({ commInitStatus: false, currentCommand: null, responseListenerActive: false });
  logInfo(`${TAG} 销毁控制模块成功`);
  return true;
}
