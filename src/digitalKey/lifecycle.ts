import { onForegroundChange } from '@/core/foreground';
import { logError, logInfo } from '@/core/log';
import { getToken } from '@/core/session';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { takeTurns } from '@/core/turns';
import { within } from '@/core/within';
import { keyModule } from '@/platform/keyModule';
import { reqCurrentVehicle } from '@/services/currentVehicle';
import { newsArrived } from '@/services/newsTask';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { getUserInfo, mineModel } from '@/store/models/mineModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { disconnectVehicle, forgetLink, watchLink } from './connection';
import { connectWhenAllowed, dropPendingConnections } from './connectionPrompts';
import { beginWithoutKey, clearCurrentBleKeyCache, isKeyUnknown, takeKeyAway } from './currentKey';
import { openableVin } from './heldKey';
import { getCurrentKey } from './keyStatus';
import { bringKeyIn, checkKey, watchVehicle } from './vehicleKey';

const TAG = '[digitalKeyModel]';
const { BLE_REINIT_ON_LOGIN, VEHICLE_CONNECT_MODE } = DataStorageKeys.BLE;
const START_MS = 10000;
const CALL_MS = 5000;

const state = digitalKeyModel.getState;

/** Starts and ends of the module run one after another: its answers don't say which of them they belong to. */
const inTurn = takeTurns();

async function configBleService() {
  try {
    const bleConfigStatus = !!(await within(CALL_MS, keyModule.setConfig(state().bleConfig)));
    digitalKeyModel.changeState({ bleConfigStatus });
  } catch (error) {
    logError(`${TAG} 配置蓝牙服务失败:`, error);
    digitalKeyModel.changeState({ bleConfigStatus: false });
  }
}

/** The module runs for the current user: the road chosen last is taken again, and the vehicle's key comes in. */
async function moduleHasStarted() {
  beginWithoutKey();
  digitalKeyModel.changeState({ bleInitStatus: true });
  const mode = await DataStorage.get(VEHICLE_CONNECT_MODE);
  if (mode === 'ble' || mode === '4g') digitalKeyModel.updateConnectMode(mode);
  await configBleService();
  keyModule.watchBleState().catch((error) => logError(`${TAG} 监听蓝牙状态失败:`, error));
  // On its own the module goes on opening a vehicle that was lost while the app was closed, or as it was ended: then the
  // phone remembers no key.
  const isLost = openableVin() ? !(await getCurrentKey()).dkId : vehicleModel.getState().isSettled;
  if (isLost) void takeKeyAway();
  void bringKeyIn();
}

let isWatching = false;
function watchModule() {
  if (isWatching) return;
  isWatching = true;
  watchLink(() => void connectWhenAllowed());
  watchVehicle();
  newsArrived.on(checkKey);
  onForegroundChange((isBack) => isBack && checkKey());
  keyModule.on('onSDKException', (exception) => logError(`${TAG} SDK异常:`, exception));
  // A module that starts or stops later than it was asked to is followed; the event itself may be an old one.
  keyModule.on('onInitStatusChange', () =>
    inTurn(async () => {
      const isStarted = await within(CALL_MS, keyModule.isSDKInitialized());
      if (isStarted === undefined || isStarted === state().bleInitStatus) return;
      if (!isStarted) digitalKeyModel.changeState({ bleInitStatus: false });
      else if (state().currentUserId) await moduleHasStarted();
    }).catch((error) => logError(`${TAG} 更新SDK状态失败:`, error)),
  );
}

/** What the module did while the app was not running. Without it the start goes on. */
async function replayEvents() {
  try {
    await within(CALL_MS, keyModule.sendCachedEvents());
  } catch (error) {
    logError(`${TAG} 发送缓存事件失败:`, error);
  }
}

async function startModule(userId: string) {
  if (userId !== state().currentUserId) return false;
  if (state().bleInitStatus && state().initConfig.userId === userId) {
    // What is missing was said at the start, unless nobody knew of the key then.
    void bringKeyIn({ isQuiet: !isKeyUnknown(openableVin()) });
    return true;
  }
  const initConfig = { ...state().initConfig, userId };
  digitalKeyModel.changeState({ initConfig, bleInitStatus: false });
  try {
    watchModule();
    await replayEvents();
    const isStarted = !!(await within(START_MS, keyModule.init(initConfig)));
    if (isStarted && userId === state().currentUserId) await moduleHasStarted();
    return isStarted;
  } catch (error) {
    logError(`${TAG} 初始化蓝牙钥匙失败:`, error);
    return false;
  }
}

/** Starts the phone as a key for this user; gives whether it runs. Only the user named last gets a module. */
export function initDigitalKey({ userId }: { userId: string }) {
  digitalKeyModel.changeState({ currentUserId: userId });
  return inTurn(() => startModule(userId));
}

/**
 * The car tab has come to the front: what has changed meanwhile is made good, without a word when it can't be. So is
 * a start that failed, or that a weak network kept from learning who has signed in.
 */
export async function refreshVehicleKey() {
  if (state().bleInitStatus) return bringKeyIn({ isQuiet: true });
  const { id } = mineModel.getState().userInfo;
  if (id !== undefined && (await getToken())) await initDigitalKey({ userId: String(id) });
}

/** Starts the key after a sign-in. It never fails: without a key the user is signed in all the same. */
export async function reinitDigitalKeyOnLogin(userId?: string) {
  try {
    // Before anything that takes long: Home may start the key meanwhile, and what it stores has to stay.
    await clearCurrentBleKeyCache();
    const id = userId ?? (await getUserInfo())?.data?.id;
    if (!id) {
      logInfo(`${TAG} 无法获取用户ID，跳过蓝牙初始化`);
      return false;
    }
    await reqCurrentVehicle(true);
    const isStarted = await initDigitalKey({ userId: String(id) });
    if (isStarted) await DataStorage.save(BLE_REINIT_ON_LOGIN, 'true');
    else await DataStorage.remove(BLE_REINIT_ON_LOGIN);
    return isStarted;
  } catch (error) {
    logError(`${TAG} 登录后初始化蓝牙钥匙失败:`, error);
    await DataStorage.remove(BLE_REINIT_ON_LOGIN);
    return false;
  }
}

export function destroyBleController() {
  forgetLink();
  digitalKeyModel.changeState({ bleInitStatus: false, bleConfigStatus: false, currentUserId: '' });
  return inTurn(async () => {
    // A user who has signed in meanwhile keeps the module.
    if (state().currentUserId) return;
    await within(CALL_MS, keyModule.destroy());
  }).catch((error) => logError(`${TAG} 销毁蓝牙控制器失败:`, error));
}

/** The user is gone: the phone no longer opens the vehicle, and the next user starts afresh. */
export async function cleanupOnLogout() {
  dropPendingConnections();
  digitalKeyModel.changeState({ bleInitStatus: false, bleConfigStatus: false, currentUserId: '' });
  void takeKeyAway();
  await disconnectVehicle();
}
