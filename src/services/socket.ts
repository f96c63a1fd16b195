import {
  readMessage,
  SocketMethod,
  type RemoteControlResult,
  type SocketTaskMessage,
} from '@/api/vehicleSocket';
import { DataBus, DataBusType } from '@/core/bus';
import { socketUrl } from '@/core/config';
import { createEvent } from '@/core/event';
import { refreshToken } from '@/core/http';
import { logError, logInfo, logWarn } from '@/core/log';
import { phoneSystem } from '@/core/phone';
import { onCloudReturn } from '@/core/reachability';
import { getAxpireTime, getRefreshToken, getToken } from '@/core/session';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { isYounger } from '@/core/time';
import { takeTurns } from '@/core/turns';
import { network } from '@/platform/network';
import { openVehicleSocket } from '@/platform/vehicleSocket';
import { vehicleModel } from '@/store/models/vehicleModel';
import { dealCarStatusData, dealCarStatusQuery } from './cloudStatus';
import { commandedVin, isOfOtherVehicle, onVehicleLeft } from './commandedVehicle';

/** Hears true when the socket has opened, false when it failed or closed. */
type Listener = (isOpen: boolean) => void;

const HEARTBEAT_MS = 60000;
const ACTIVE_MS = 1200000;
const RENEWED_AFTER_MS = 900000;
const RECONNECT_PAUSE_MS = 10000;
const REFRESH_AHEAD_MS = 600000;
/** A command is for now: one that the line doesn't take within this time is dropped. */
const LONGEST_WAIT_MS = 10000;
/** The refusal that the cloud gives for a vehicle out of reach. */
const NO_LINE = 10603;

const HEARTBEAT = JSON.stringify({
  method: SocketMethod.Operate,
  param: { operate: 'open' },
  type: 'heart',
  vin: '',
});

/** One attempt to have a line, from the first look at the token to the socket's end. */
interface Line {
  began: number;
  socket?: WebSocket;
  isOver: boolean;
  /** A vehicle's state was asked for on it. */
  isStatusAsked: boolean;
  listener?: Listener;
  /** Whoever wants to know how this attempt ends, each told once. */
  waiting: Listener[];
}

let line: Line | undefined;
let heartbeatTimer: ReturnType<typeof setInterval> | undefined;
let activityMark = 0;
let lastReconnect = 0;
let storedAddress: string | undefined;
let storedListener: Listener | undefined;
/** Closed for as long as nobody looks. */
let isResting = false;

const isOpen = () => line?.socket?.readyState === 1;
const isOpening = () => !!line && !line.isOver && !isOpen() && isYounger(line.began, RECONNECT_PAUSE_MS);

function tell(opened: Line, outcome: boolean) {
  opened.listener?.(outcome);
  opened.waiting.splice(0).forEach((listener) => listener(outcome));
}

function end(ended: Line) {
  if (ended.isOver) return;
  ended.isOver = true;
  if (line === ended) vehicleModel.changeState({ vehicleStatusLoaded: false });
  lineEnded.emit();
  tell(ended, false);
}

/** An answer that waits for the phone's storage is not overtaken by the next and then wins over it. */
const inTurn = takeTurns();

const announce = (value: { data: unknown }) =>
  DataBus.push({ type: DataBusType.ON_REMOTE_CONTROL_MESSAGE, value });
/** What the cloud has answered, once its status is applied. */
export const cloudAnswered = createEvent<RemoteControlResult>();
export const lineOpened = createEvent();
export const lineEnded = createEvent();
/** The line has opened, or something has come over it. */
export const lineHeard = createEvent();

async function onMessage(message: MessageEvent, isStatusAsked: boolean) {
  try {
    const { live, result } = readMessage(message.data);
    if (live) return await dealCarStatusData(live);
    const method = result?.method ?? result?.data?.method;
    if (!result || !method) return;
    if (method === 'query' && isOfOtherVehicle(result.data?.vin, isStatusAsked)) return;
    announce(message);
    const vin = commandedVin();
    await inTurn(async () => {
      await dealCarStatusQuery(result);
      if (vin === commandedVin()) cloudAnswered.emit(result);
    });
  } catch (error) {
    logError('[SocketController] 消息处理失败:', error);
  }
}

function open(opened: Line, address: string, protocols: string[]) {
  const socket = openVehicleSocket(address, protocols);
  opened.socket = socket;
  socket.onopen = () => {
    tell(opened, true);
    lineOpened.emit();
    lineHeard.emit();
  };
  socket.onmessage = (message) => {
    void onMessage(message, opened.isStatusAsked);
    lineHeard.emit();
  };
  socket.onclose = () => end(opened);
  socket.onerror = (error) => {
    logInfo('websocket error', (error as unknown as { message?: string }).message);
    end(opened);
  };
}

/** Whether the stored session may open a socket; renews it where that is due. One whose time is over is none here. */
async function isSessionGood() {
  const expiry = await getAxpireTime();
  if (!expiry) return false;
  const remaining = Number(expiry) - Date.now();
  if (remaining >= REFRESH_AHEAD_MS || !(await getRefreshToken())) return true;
  if (remaining < 0) return false;
  await refreshToken();
  return true;
}

async function getProtocols() {
  const token = await getToken();
  const registration = await DataStorage.get(DataStorageKeys.OTHER.REGISTER_ID);
  return [token ? `Bearer ${token}` : '', registration ?? '', phoneSystem];
}

function beat() {
  if (Date.now() - activityMark >= ACTIVE_MS) return;
  if (isOpen()) line?.socket?.send(HEARTBEAT);
  else SocketController.checkAndReConnect((opened) => opened && line?.socket?.send(HEARTBEAT));
}

/** A command keeps the heartbeat going, unless it has stopped already. */
function renewActivity() {
  const age = Date.now() - activityMark;
  if (age > RENEWED_AFTER_MS && age < ACTIVE_MS) activityMark = Date.now();
}

function noteSent(frame: string) {
  const { method } = JSON.parse(frame) as SocketTaskMessage;
  if (method === SocketMethod.Operate) renewActivity();
  if (method === SocketMethod.Query && line) line.isStatusAsked = true;
}

/** While it waited for the line, the user has turned to another vehicle. */
function isOutOfPlace(frame: string) {
  const message = JSON.parse(frame) as SocketTaskMessage;
  return 'vin' in message && isOfOtherVehicle(message.vin);
}

/** A command that can't go out is answered at once, in the cloud's own words, so that its control waits for nothing. */
function refuse(frame: string) {
  logWarn('[SocketController] 连接未及时建立，指令未发送');
  const message = JSON.parse(frame) as SocketTaskMessage;
  if (message.method !== SocketMethod.Operate) return;
  const { vin, type, param } = message;
  const result: RemoteControlResult = {
    code: NO_LINE,
    msg: '车辆连接失败，请稍后再试',
    method: 'operate',
    data: { vin, type, param },
    unsent: true,
  };
  announce({ data: JSON.stringify(result) });
  cloudAnswered.emit(result);
}

/** Sends a frame once this attempt has opened; one that is not gone in time never goes. */
const sendWhenOpen = (frame: string): Listener => {
  const asked = Date.now();
  let isSettled = false;
  const settle = (opened: boolean) => {
    if (isSettled) return;
    isSettled = true;
    clearTimeout(timer);
    if (isOutOfPlace(frame)) return;
    if (opened && isYounger(asked, LONGEST_WAIT_MS)) SocketController.sendTaskMessage(frame);
    else refuse(frame);
  };
  const timer = setTimeout(() => settle(false), LONGEST_WAIT_MS);
  return settle;
};

/** An opening that began this long before the cloud answered again began without it. */
const FRESH_MS = 2000;

/** The line opens at once: neither a hopeless opening nor the pause after a failed one holds up the next press. */
function reopen(freshMs = 0) {
  if (!line || isOpen() || (isOpening() && isYounger(line.began, freshMs))) return;
  lastReconnect = 0;
  line.began = 0;
  SocketController.checkAndReConnect();
}
network.onChange((isOnline) => isOnline && reopen());
onCloudReturn(() => reopen(FRESH_MS));
// What the former vehicle still says need not name it, so it is left behind with its line.
onVehicleLeft((former) => void (former && isOpen() && SocketController.reConnect()));

/** The app's one line to the cloud for commands, their results and live data. */
export const SocketController = {
  get getWebsocket() {
    return line?.socket;
  },

  /** Opens the line unless it is open or just being opened; without a sign-in it stays closed. */
  async init(address: string, listener?: Listener) {
    if (isOpen()) return;
    if (line && isOpening()) {
      line.listener = storedListener = listener;
      return;
    }
    await connect(address, listener, []);
  },

  sendTaskMessage(frame: string) {
    if (isOpen()) {
      try {
        line?.socket?.send(frame);
        noteSent(frame);
        return;
      } catch (error) {
        logError('[SocketController] 发送失败:', error);
      }
    }
    if (line && isOpening()) line.waiting.push(sendWhenOpen(frame));
    else SocketController.checkAndReConnect(sendWhenOpen(frame));
  },

  /** Opens a closed line again, at most every ten seconds; in between it counts as failed. */
  checkAndReConnect(continuation?: Listener) {
    if (isOpen() || isOpening()) return;
    if (isYounger(lastReconnect, RECONNECT_PAUSE_MS)) {
      continuation?.(false);
      return;
    }
    lastReconnect = Date.now();
    SocketController.reConnect(continuation);
  },

  reConnect(continuation?: Listener) {
    // Whoever still waits for an opening that takes too long may go out on the next one.
    const waiting = line?.waiting.splice(0) ?? [];
    if (continuation) waiting.push(continuation);
    connect(storedAddress ?? socketUrl, storedListener, waiting).catch((error) =>
      logError('[SocketController] 重连失败:', error),
    );
  },

  /** Closes the line until `wake`. What it has told of the truck stays on screen. */
  rest() {
    if (!line) return;
    close();
    isResting = true;
  },

  /** Opens it again at once, whenever the last attempt was. */
  wake() {
    if (!isResting) return reopen();
    isResting = false;
    lastReconnect = 0;
    SocketController.checkAndReConnect();
  },

  uninit() {
    isResting = false;
    if (line) end(line);
    close();
  },
};

function close() {
  clearInterval(heartbeatTimer);
  const closed = line;
  line = undefined;
  if (!closed) return;
  end(closed);
  const { socket } = closed;
  if (!socket) return;
  socket.onopen = socket.onmessage = socket.onclose = socket.onerror = null;
  socket.close();
}

async function connect(address: string, listener: Listener | undefined, waiting: Listener[]) {
  SocketController.uninit();
  const own: Line = { began: Date.now(), isOver: false, isStatusAsked: false, listener, waiting };
  line = own;
  storedAddress = address;
  storedListener = listener;
  try {
    if (!(await isSessionGood())) {
      own.listener = undefined;
      return end(own);
    }
    const protocols = await getProtocols();
    // Closed or replaced while it waited for the storage or a new token.
    if (own.isOver) return;
    open(own, address, protocols);
    activityMark = Date.now();
    heartbeatTimer = setInterval(beat, HEARTBEAT_MS);
  } catch (error) {
    end(own);
    throw error;
  }
}
