import { BLE_CONTROL_TIMEOUT } from '@/core/flags';
import { logError, logInfo } from '@/core/log';
import { isYounger } from '@/core/time';
import { bleCommModel } from '@/store/models/bleCommModel';
import { currentVin } from '@/store/models/vehicleModel';
import { BleCommController, CommandType } from './commController';
import { buildSimpleCommand, type SimpleCommand } from './commands';
import { dropCommand, takeSerialNumber } from './currentCommand';
import { isBluetoothRoadOpen, isLinkInUse } from './link';
import { SubCommand, VehicleWakeUpData } from './protocol';
import { startResponseListener } from './responses';

const TAG = '[bleCommModel]';
const PERIOD_MS = 60000;
const FIRST_MS = 3000;
/** A request younger than this is not repeated: a reconnection to the same vehicle must not send twice. */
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
  repeating?: ReturnType<typeof setInterval>;
  first?: ReturnType<typeof setTimeout>;
  lastTime: 'lastHeartbeatTime' | 'lastStatusQueryTime';
  /** Returns whether something was sent. */
  run(now: number): boolean;
}

const heartbeat: Mechanism = {
  name: '心跳',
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
  lastTime: 'lastStatusQueryTime',
  run(now) {
    send({ subCommand: 0, data: 1, isStatusQuery: true });
    bleCommModel.updateLastOperationTime(now);
    return true;
  },
};

function stop(mechanism: Mechanism) {
  clearInterval(mechanism.repeating);
  clearTimeout(mechanism.first);
}

function ask(mechanism: Mechanism) {
  const { name, lastTime, run } = mechanism;
  if (!isLinkInUse()) {
    stop(mechanism);
    logInfo(`${TAG} 蓝牙连接状态改变，停止${name}机制`);
    return;
  }
  const now = Date.now();
  try {
    if (run(now)) bleCommModel.changeState({ [lastTime]: now });
  } catch (error) {
    logError(`${TAG} 发送${name}失败:`, error);
  }
}

function tick(mechanism: Mechanism) {
  const last = bleCommModel.getState()[mechanism.lastTime];
  if (!isYounger(last, SKIP_MS)) ask(mechanism);
}

/** The vehicle that the last requests went to. */
let askedVin: string | undefined;

function start(mechanism: Mechanism) {
  if (!isLinkInUse()) {
    logInfo(`${TAG} 蓝牙未连接或非蓝牙模式，跳过${mechanism.name}启动`);
    return;
  }
  // Another one may be asleep, and nothing is known of it yet.
  if (askedVin !== currentVin()) bleCommModel.changeState({ lastHeartbeatTime: 0, lastStatusQueryTime: 0 });
  askedVin = currentVin();
  stop(mechanism);
  mechanism.repeating = setInterval(() => tick(mechanism), PERIOD_MS);
  mechanism.first = setTimeout(() => tick(mechanism), FIRST_MS);
  logInfo(`${TAG} 蓝牙${mechanism.name}机制启动成功`);
}

export function startHeartbeat() {
  if (isLinkInUse()) bleCommModel.updateLastOperationTime(Date.now());
  start(heartbeat);
}
export const stopHeartbeat = () => stop(heartbeat);
export function startStatusQuery() {
  start(statusQuery);
  if (isStatusOwed) askVehicleStatus();
}
export const stopStatusQuery = () => stop(statusQuery);

/** Before a command: a vehicle that sleeps would not carry it out. */
export function wakeVehicle() {
  bleCommModel.updateLastOperationTime(Date.now());
  tick(heartbeat);
}

let isStatusOwed = false;
/** What the vehicle knows of itself is wanted now, or as soon as it is connected. */
export function askVehicleStatus() {
  isStatusOwed = !isBluetoothRoadOpen();
  if (!isStatusOwed) ask(statusQuery);
}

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
  // Before the next link somebody may open the vehicle.
  bleCommModel.changeState({ lastStatusQueryTime: 0 });
  dropCommand();
}

/** The link is gone: every send is refused until the next `initComm`. */
export async function destroyComm() {
  cleanupBluetoothMechanisms();
  bleCommModel.changeState({ commInitStatus: false, responseListenerActive: false });
  logInfo(`${TAG} 销毁控制模块成功`);
  return true;
}
