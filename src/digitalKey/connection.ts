import { wait } from '@/core/wait';
import { logError, logInfo } from '@/core/log';
import { newestOnly } from '@/core/newest';
import { isAndroid, isIos } from '@/core/phone';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { isYounger } from '@/core/time';
import { showNotice, showToast } from '@/core/toast';
import { takeTurns } from '@/core/turns';
import { within } from '@/core/within';
import { keyModule } from '@/platform/keyModule';
import { BleStateCode, type KeyEvents } from '@/platform/keyModule/types';
import { cleanupBluetoothMechanisms, destroyComm, initComm } from '@/services/ble/channel';
import { digitalKeyModel, DigitalKeyStatus, type DigitalKeyState } from '@/store/models/digitalKeyModel';
import { heldKey, openableVin } from './heldKey';

const TAG = '[digitalKeyModel]';
const { AUTO_CONNECT_BLUETOOTH, VEHICLE_CONNECT_MODE } = DataStorageKeys.BLE;

const CONNECT_MS = 35000;
const KEEP_ALIVE_MS = 60000;
/** A failure so soon after the wish to connect leaves the mode: the module may still succeed. */
const PATIENCE_MS = 60000;
/** A vehicle that has just been let go needs a moment before it can be found again. */
const SETTLE_MS = 2000;
const CALL_MS = 5000;
const LOOK_MS = 100;

type Link = 'down' | 'connecting' | 'waiting' | 'up';

/** "waiting": the module connects by itself as soon as the vehicle is near. */
const shownAs: Record<Link, Pick<DigitalKeyState, 'bluetoothStatus' | 'bleConnectStatus'>> = {
  down: { bluetoothStatus: 2, bleConnectStatus: false },
  connecting: { bluetoothStatus: 0, bleConnectStatus: false },
  waiting: { bluetoothStatus: 0, bleConnectStatus: true },
  up: { bluetoothStatus: 1, bleConnectStatus: true },
};

/** Whoever begins a connection, or gives one up, ends the steps of everything begun before. */
export const connectionSteps = newestOnly();
/** A connection that the user has asked for, from the press on: key checks and downloads may come before its steps. */
export const connectionWishes = newestOnly();
const inTurn = takeTurns();
let deadline: ReturnType<typeof setTimeout> | undefined;
/** The link was given up: one that still comes up late is dropped again. */
let isUnwanted = false;
/** The module has been told to connect: only then can a failure be about this connection. */
let isTrying = false;
let lettingGo: Promise<boolean> | undefined;
let lastLetGo = 0;

const state = digitalKeyModel.getState;
const isUp = () => state().bluetoothStatus === 1;
/** The module holds a usable key of the vehicle that the phone may open. */
const hasKey = () => state().digitalKeyStatus === DigitalKeyStatus.NORMAL && heldKey.vin === openableVin();

/** A module that doesn't answer holds up nothing. */
const soon = <T>(work: Promise<T>) =>
  within(CALL_MS, work).catch((error) => {
    logError(`${TAG} 蓝牙模块:`, error);
    return undefined;
  });

/** The one place that changes the link; the command channel goes with it. */
function enter(link: Link) {
  const wasUp = isUp();
  digitalKeyModel.changeState(shownAs[link]);
  if (link === 'up' || !wasUp) return;
  cleanupBluetoothMechanisms();
  void destroyComm();
}

async function openChannel() {
  if (await initComm()) return;
  enter('down');
  showToast('蓝牙连接初始化失败，请重试');
}

function endSteps() {
  connectionSteps.cancel();
  clearTimeout(deadline);
  isTrying = false;
}

/** Commands go through the cloud from now on; the user's stored choice stays, so Bluetooth is tried again. */
function fallBack(text: string) {
  enter('down');
  if (state().connectMode === '4g') return;
  digitalKeyModel.updateConnectMode('4g');
  showNotice(text);
}

const readBleState = () => soon(keyModule.getBleState());
const isModuleConnected = async () => (await readBleState()) === BleStateCode.Connected;
/** A module that doesn't answer may still hold the vehicle. */
const mayHoldVehicle = async () => [BleStateCode.Connected, undefined].includes(await readBleState());

/** Automatic connection is on unless the user has switched it off. */
export const connectsByItself = async () => (await DataStorage.get(AUTO_CONNECT_BLUETOOTH)) !== 'false';

// --- what the module reports ---------------------------------------------------------------------------------

async function linkIsUp() {
  const isOfOther = !!heldKey.vin && heldKey.vin !== openableVin();
  if (isUnwanted || isOfOther) {
    logInfo(`${TAG} 连接已不需要，断开`);
    await soon(keyModule.disconnectVehicle());
    return;
  }
  // Right after the start the module may have a link already; it counts once its key is known.
  if (!heldKey.vin) return;
  clearTimeout(deadline);
  if (isUp()) return;
  const isFallenBack = state().connectMode === '4g';
  enter('up');
  // The Bluetooth road is open again, unless the user has chosen the other one.
  if (isFallenBack && (await DataStorage.get(VEHICLE_CONNECT_MODE)) !== '4g') {
    digitalKeyModel.updateConnectMode('ble');
  }
  if (isUp()) await openChannel();
}

function connectFailed(reason: unknown) {
  if (!isTrying) return;
  // The module's own connecting goes on, and so does the time that it is given.
  if (!state().keepAliveStatus) clearTimeout(deadline);
  if (isYounger(state().lastConnectTime, PATIENCE_MS)) return enter('down');
  fallBack(typeof reason === 'string' && reason ? reason : '蓝牙连接失败，已自动切换4G连接');
}

function pairingFailed() {
  if (!isTrying) return;
  endSteps();
  enter('down');
  const vin = openableVin();
  if (vin) digitalKeyModel.changeState({ currentVehicleVin: vin, showBleReconnectGuide: true });
}

const linkIsGone = () => {
  if (isUp()) enter('down');
};

function bluetoothIsOff() {
  endSteps();
  fallBack('蓝牙未开启，已切换到4G连接');
}

/**
 * An event names no vehicle and may come late or twice, so it only says that something has happened: what the
 * module answers now decides. `otherwise` is what the event means while no vehicle is connected.
 */
async function linkHasChanged(event: keyof KeyEvents, otherwise: () => void) {
  const bleState = await readBleState();
  logInfo(`${TAG} ${event}:`, bleState);
  if (bleState === BleStateCode.Connected) await linkIsUp();
  else if (bleState === BleStateCode.Off) bluetoothIsOff();
  else if (bleState === undefined && event === 'onConnectVehicleSuccess') await linkIsUp();
  else otherwise();
}

/** Follows the module's link for the rest of the run. */
export function watchLink(bluetoothIsBack: () => void) {
  const follow = (event: keyof KeyEvents, otherwise: (payload: unknown) => void) =>
    keyModule.on(event, (payload) => {
      inTurn(() => linkHasChanged(event, () => otherwise(payload))).catch((error) =>
        logError(`${TAG} ${event}:`, error),
      );
    });

  follow('onConnectVehicleSuccess', linkIsGone);
  follow('onConnectVehicleFailure', connectFailed);
  follow('onConnectVehiclePairingError', pairingFailed);
  follow('onDisconnectVehicleSuccess', linkIsGone);
  follow('onDisconnectVehicleFailure', linkIsGone);
  follow('onBleStateChange', (bleState) => {
    linkIsGone();
    // iOS reports a state of its own when the app starts.
    if (bleState === BleStateCode.SwitchedOn && isAndroid) bluetoothIsBack();
  });
}

// --- what the app wants --------------------------------------------------------------------------------------

/** The time that a connection has to come up; then commands take the other road. */
function limit(ms: number, isCurrent: () => boolean) {
  clearTimeout(deadline);
  deadline = setTimeout(async () => {
    const isConnected = await isModuleConnected();
    if (!isCurrent()) return;
    if (isConnected) await linkIsUp();
    else fallBack('蓝牙连接超时，已自动切换4G连接');
  }, ms);
}

function startKeepAlive() {
  digitalKeyModel.changeState({ keepAliveStatus: true });
  return keyModule.startKeepAlive();
}

async function stopKeepAlive() {
  await soon(keyModule.stopKeepAlive());
  digitalKeyModel.changeState({ keepAliveStatus: false });
}

async function connect(isAutomatic: boolean) {
  const isCurrent = connectionSteps();
  clearTimeout(deadline);
  isTrying = false;
  isUnwanted = false;
  if (!isUp()) enter(isAutomatic ? 'waiting' : 'connecting');
  await lettingGo;
  // A link that is there already is kept: after a start it may be the one that has just opened the door.
  const isConnected = await isModuleConnected();
  if (!isCurrent()) return;
  if (isConnected) {
    isTrying = true;
    if (isAutomatic && !state().keepAliveStatus) void soon(startKeepAlive());
    return isUp() ? openChannel() : linkIsUp();
  }

  enter(isAutomatic ? 'waiting' : 'connecting');
  if (state().keepAliveStatus) {
    await stopKeepAlive();
    lastLetGo = Date.now();
  }
  if (isYounger(lastLetGo, SETTLE_MS)) await wait(lastLetGo + SETTLE_MS - Date.now());
  if (!isCurrent()) return;

  isTrying = true;
  const ms = isAutomatic ? KEEP_ALIVE_MS : CONNECT_MS;
  limit(ms, isCurrent);
  try {
    // The module may say nothing before the link has come and gone.
    await within(ms, isAutomatic ? startKeepAlive() : keyModule.connectVehicle());
  } catch (error) {
    logError(`${TAG} 连接车辆异常:`, error);
    if (!isCurrent()) return;
    clearTimeout(deadline);
    digitalKeyModel.changeState({ keepAliveStatus: false });
    fallBack('蓝牙连接超时，已自动切换4G连接');
  }
}

/** Chooses the Bluetooth road and connects with the current key; nothing without a usable one. */
export async function reConnectVehicle() {
  if (!hasKey()) return;
  digitalKeyModel.changeState({ connectMode: 'ble', lastConnectTime: Date.now() });
  const isCurrent = connectionSteps();
  await DataStorage.save(VEHICLE_CONNECT_MODE, 'ble');
  const isAutomatic = await connectsByItself();
  if (isCurrent()) await connect(isAutomatic);
}

async function letGo() {
  if (!keyModule.available) return true;
  await stopKeepAlive();
  const hadVehicle = await mayHoldVehicle();
  await soon(keyModule.disconnectVehicle());
  if (!hadVehicle) return true;
  for (const begun = Date.now(); await mayHoldVehicle(); await wait(LOOK_MS)) {
    if (!isYounger(begun, CALL_MS)) return false;
  }
  lastLetGo = Date.now();
  return true;
}

/**
 * Gives up the link and every step towards one. The screens see it gone at once; the answer tells whether the
 * module has really let go of the vehicle.
 */
export function dropLink() {
  endSteps();
  isUnwanted = true;
  enter('down');
  lettingGo ??= letGo().finally(() => (lettingGo = undefined));
  return lettingGo;
}

/** Whether a link that the module has is one to keep: nobody has given it up. */
export const isLinkWanted = () => !isUnwanted;

/** Gives up the link too, and nothing that was asked for before connects any more. */
export async function disconnectVehicle() {
  connectionWishes.cancel();
  await dropLink();
}

/** The link ends with the module itself: nothing is left to tell it. */
export function forgetLink() {
  endSteps();
  enter('down');
  digitalKeyModel.changeState({ keepAliveStatus: false });
}

/**
 * The user's own choice of the cloud. On Android the module goes on opening the truck for whoever carries the
 * phone; only the commands take the other road.
 */
export async function switchTo4G() {
  connectionWishes.cancel();
  endSteps();
  digitalKeyModel.updateConnectMode('4g');
  await DataStorage.save(VEHICLE_CONNECT_MODE, '4g');
  if (isIos || !(await connectsByItself())) return disconnectVehicle();
  if (isUp()) cleanupBluetoothMechanisms();
  else enter('down');
}

/** The key module's own connecting, as the setting for automatic connection has it. */
export async function toggleKeepAliveService(isOn: boolean) {
  if (!isOn) {
    if (!isUp()) forgetLink();
    return stopKeepAlive();
  }
  if (!hasKey()) return;
  // The module keeps up only a link that it has made by itself. One that breaks slowly it replaces then.
  await dropLink();
  await connect(true);
}

/** The user's switch for automatic connection. It is stored first: connecting reads it. */
export async function setAutoConnect(isOn: boolean) {
  await DataStorage.save(AUTO_CONNECT_BLUETOOTH, String(isOn));
  await toggleKeepAliveService(isOn).catch((error) => logError(`${TAG} 切换保活服务状态失败:`, error));
}
