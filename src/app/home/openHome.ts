import { userInfo } from '@/api/user';
import { postNotificationStatus } from '@/core/analytics';
import { DataBus, DataBusType } from '@/core/bus';
import { socketUrl } from '@/core/config';
import { LOCATION_DISABLE } from '@/core/flags';
import { logError, logInfo } from '@/core/log';
import { setNavigation, type AppNavigation } from '@/core/navigation';
import { onCloudReturn } from '@/core/reachability';
import { needReLogin } from '@/core/session';
import { DataStorage, DataStorageKeys, getStoredJson } from '@/core/storage';
import { within } from '@/core/within';
import { destroyBleController } from '@/digitalKey';
import { permissions } from '@/platform/permissions';
import { reqCurrentVehicle } from '@/services/currentVehicle';
import { shareGeoLocation } from '@/services/geolocation';
import { newsArrived, NewsTask } from '@/services/newsTask';
import { SocketController } from '@/services/socket';
import { reqPostUserVersion } from '@/services/userVersion';
import { getUserInfo, recentUserInfo } from '@/store/models/mineModel';
import { startSdks } from '../startSdks';
import { startUserKey } from './startUserKey';

const SETTLE_MS = 1000;
const TIP_AFTER_MS = 500;
const RECORD_WAIT_MS = 2000;

export interface Home {
  navigation: AppNavigation;
  checkForUpdate(): Promise<unknown>;
  showFleetTip(): void;
}

let current: Home | undefined;
const { initGeoLocation, unInitGeoLocation } = shareGeoLocation();

function endLinks() {
  unInitGeoLocation();
  setNavigation(undefined);
  NewsTask.stopNewsTask();
  SocketController.uninit();
  DataBus.forget(DataBusType.ON_REMOTE_CONTROL_MESSAGE);
}

/** The key belongs to the user, not to one Home: it ends only when no other Home has followed. */
function endKeyWithoutHome() {
  setTimeout(() => {
    if (!current) void destroyBleController();
  }, SETTLE_MS);
}

/**
 * Starts what runs for as long as Home is open, and gives the function that ends it. A stack reset may
 * draw the next Home before the last one has gone: whatever the order, only one Home's links run, and
 * an earlier Home that closes late touches none of them.
 */
export function openHome(home: Home) {
  if (current) endLinks();
  current = home;
  setNavigation(home.navigation);

  const timers: ReturnType<typeof setTimeout>[] = [];
  const later = (ms: number, work: () => void) => {
    if (current === home) timers.push(setTimeout(work, ms));
  };
  runChain(home, later).catch((error) => logError('[Home]', error));
  const endWaiting = onCloudReturn(() => {
    reloadUser(home).catch((error) => logError('[Home]', error));
  });
  const endHearing = newsArrived.on(() => {
    void getUserInfo();
    void reqCurrentVehicle(true);
  });

  return () => {
    timers.forEach(clearTimeout);
    endWaiting();
    endHearing();
    if (current !== home) return;
    current = undefined;
    endLinks();
    endKeyWithoutHome();
  };
}

type Later = (ms: number, work: () => void) => void;

/** Each step waits for the one before, and a failed one ends the chain: the next Home tries again. */
async function runChain(home: Home, later: Later) {
  await startSdks();
  if (current !== home) return;
  NewsTask.runNewsTask();
  await returnToPrivacySettings(home.navigation);
  later(SETTLE_MS, () => {
    connect(home).catch((error) => logError('[Home]', error));
    // Beside the chain, not in it: on a weak network the truck's key must not wait for the cloud.
    startUser(home, later).catch((error) => logError('[Home]', error));
  });
}

/** Changing a permission in the system's settings may end the app: it then goes on where the user was. */
async function returnToPrivacySettings(navigation: AppNavigation) {
  if ((await DataStorage.get(DataStorageKeys.APP.FROM)) !== 'setting') return;
  navigation.navigate('Home', { screen: 'mine' });
  navigation.navigate('Settings');
  navigation.navigate('PrivacySetting');
}

async function connect(home: Home) {
  await SocketController.init(socketUrl, (open: boolean) => logInfo('连接websocket', open));
  if (current !== home) return;
  await home.checkForUpdate();
  if (current !== home) return;
  if (LOCATION_DISABLE) await reqPostUserVersion();
  else await initGeoLocation();
  const answer = await permissions.check('notifications');
  await postNotificationStatus(answer === 'granted');
}

async function startUser(home: Home, later: Later) {
  const showTip = () => later(TIP_AFTER_MS, home.showFleetTip);
  if (await needReLogin()) return showTip();

  const loading = recentUserInfo();
  void loading.then((reply) => {
    if (reply?.code === 200 && !(reply.data?.deptId && reply.data.deptName)) showTip();
  });
  const inTime = await within(RECORD_WAIT_MS, loading);
  // A session that has ended meanwhile has taken the stored record with it.
  const stored = inTime ? undefined : await getStoredJson(DataStorageKeys.USER.USE_INFO, userInfo);
  // Where the phone remembers nobody, a late answer is the only one.
  const reply = stored ? undefined : await loading;
  const user = stored ?? reply?.data;
  if (current !== home || (reply && reply.code !== 200) || !user) return;
  await startUserKey(String(user.id ?? ''));
}

/** Without his record a driver who started in a dead spot would go on being taken for a visitor. */
async function reloadUser(home: Home) {
  const reply = await getUserInfo();
  if (current !== home || reply?.code !== 200 || !reply.data) return;
  await startUserKey(String(reply.data.id ?? ''));
}
