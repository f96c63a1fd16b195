import { loginOut } from '@/api/signIn';
import { logError } from '@/core/log';
import { getNavigation, resetToHome, type AppNavigation } from '@/core/navigation';
import { clearTokenSession, holdNextSession, sessionEnded, type SessionEnd } from '@/core/session';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { within } from '@/core/within';
import { cleanupOnLogout, disconnectVehicle } from '@/digitalKey';
import { clearLocationSession } from '@/services/locationCache';
import { NewsTask } from '@/services/newsTask';
import { SocketController } from '@/services/socket';
import { clearVehicleSession } from '@/services/vehicleSession';
import { store } from '@/store';
import { loginTipModel } from '@/store/models/loginTipModel';

const { BLE, USER, VEHICLE, APP, OTHER } = DataStorageKeys;

/** What the app remembers of a user, beside what the vehicle and the key keep themselves. */
const userKeys = [
  USER.USE_INFO,
  VEHICLE.SAVE_TIME,
  APP.TYPE,
  APP.AUTHENTICATION,
  APP.ADD_CAR,
  VEHICLE.CAR_STATUS_LOCATION,
  VEHICLE.QUERY_CAR_STATUS,
  OTHER.MOCK_SAVE_TIME,
  VEHICLE.VEHICLE_LIST,
  VEHICLE.CAR_STATUS,
  VEHICLE.CURRENT_CAR,
  VEHICLE.CAR_DATA,
  VEHICLE.HAVC_TIME,
  BLE.VEHICLE_CONNECT_MODE,
  BLE.VEHICLE_PERMISSIONS_CACHE,
  BLE.CURRENT_BLE,
];

/**
 * What is remembered of a single vehicle lies under a name with its identification number. That its pairing code was
 * shown stays: so does the phone's pairing.
 */
const ofVehicle = new RegExp(`^(?!${BLE.PAIRING_CODE_TIP_SHOWN}).*[A-HJ-NPR-Z0-9]{17}`);

/** A key module that doesn't answer must not leave the last user's data on the phone. */
const STEP_MS = 3000;

async function attempt(step: () => unknown) {
  try {
    await within(STEP_MS, Promise.resolve(step()));
  } catch (error) {
    logError('[signOut]', error);
  }
}

async function cleanUp() {
  await Promise.all([
    // The stored copies go first: a start-up under way would fall back on them.
    ...userKeys.map(DataStorage.remove),
    DataStorage.removeMatching(ofVehicle),
    clearLocationSession(),
    attempt(clearVehicleSession),
    attempt(() => SocketController.uninit()),
    attempt(cleanupOnLogout),
    attempt(disconnectVehicle),
  ]);
  await attempt(store.resetUser);
  // Signed out, this asks nobody and empties the summary.
  await attempt(NewsTask.getMessageTypes);
}

let running: Promise<void> | undefined;

/** Leaves nothing of the user whose session has ended: the same for every way that it can end. */
function cleanUpUser() {
  if (!running) {
    running = cleanUp().finally(() => (running = undefined));
    holdNextSession(running);
  }
  return running;
}

/**
 * After a session that ended by itself: the user finds himself on Home, with the demo vehicle. What stood open above it
 * was about him.
 */
export function naviToLogin(reason: SessionEnd) {
  const home = getNavigation();
  if (home) logError('navi to login', reason);
  if (loginTipModel.getState().pages[0] !== 'Home') home?.popToTop();
  return cleanUpUser();
}

sessionEnded.on((reason) => void naviToLogin(reason));

/** Signs out on this phone and starts Home afresh. */
export async function toLoginPage(navigation: Pick<AppNavigation, 'reset'>) {
  await clearTokenSession();
  await cleanUpUser();
  resetToHome(navigation);
}

/** Ends the sign-in at its user's wish. The cloud hears of it while the token still says whose it is, or not at all. */
export async function signOut(navigation: Pick<AppNavigation, 'reset'>) {
  await attempt(loginOut);
  await toLoginPage(navigation);
}
