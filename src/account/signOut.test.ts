/*
 * Checks that a session's end, by sign-out, refusal or expiry, wipes the user's data, keeps the
 * phone's own and leads back to Home. The store, storage and HTTP client are the real ones over a
 * fake cloud; the digital key is mocked, so that a test can make it fail or hang. Before each test
 * the app is filled with a user's data, and afterwards the store is compared with a snapshot taken
 * before any of it was written.
 */
import { httpClient } from '@/core/http';
import { setNavigation, type AppNavigation } from '@/core/navigation';
import { clearTokenSession, getToken, saveTokenSession } from '@/core/session';
import { Access, DataStorage, DataStorageKeys } from '@/core/storage';
import { toastShown } from '@/core/toast';
import * as digitalKey from '@/digitalKey';
import { Access as VehicleAccess } from '@/services/vehicleSession';
import { store } from '@/store';
import { fleetModel } from '@/store/models/fleetModel';
import { loginTipModel } from '@/store/models/loginTipModel';
import { getUserInfo, mineModel } from '@/store/models/mineModel';
import { pointsModel } from '@/store/models/pointsModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { fakeCloud, later, settle } from '@/testing/fakeCloud';
import { toLoginPage } from './signOut';

jest.mock('@/digitalKey', () => ({
  cleanupOnLogout: jest.fn(async () => undefined),
  disconnectVehicle: jest.fn(async () => undefined),
}));
const key = jest.mocked(digitalKey);

const { BLE, USER, VEHICLE, APP, OTHER, SERVICE } = DataStorageKeys;
/**
 * The name with a 17-character vehicle number is in no fixed list of the clean-up, which has to
 * find it by its pattern. A new key that holds user data belongs here as well.
 */
const ofTheUser: string[] = [
  ...Object.values(Access),
  ...Object.values(VehicleAccess),
  BLE.BLE_REINIT_ON_LOGIN,
  BLE.VEHICLE_PERMISSIONS_CACHE,
  BLE.VEHICLE_CONNECT_MODE,
  'LZ0000000000000A1_upgrade_status',
  USER.USE_INFO,
  VEHICLE.VEHICLE_LIST,
  VEHICLE.CAR_STATUS,
  VEHICLE.CAR_STATUS_LOCATION,
  VEHICLE.QUERY_CAR_STATUS,
  VEHICLE.SAVE_TIME,
  VEHICLE.HAVC_TIME,
  APP.TYPE,
  APP.AUTHENTICATION,
  APP.ADD_CAR,
  OTHER.MOCK_SAVE_TIME,
  'Location',
  'LocationTime',
];
/**
 * The last name holds a vehicle number too, yet must survive: the clean-up's pattern leaves out
 * names that begin with the pairing tip's key.
 */
const ofThePhone: string[] = [
  SERVICE.SECURITY_TIP,
  OTHER.REGISTER_ID,
  BLE.AUTO_CONNECT_BLUETOOTH,
  `${BLE.PAIRING_CODE_TIP_SHOWN}_LZ0000000000000A1`,
];

/**
 * Keeps the order of `keys`, so the result can be compared directly with the list passed in.
 */
const stored = async (keys: string[]) => {
  const values = await Promise.all(keys.map(DataStorage.get));
  return keys.filter((_, index) => values[index] !== null);
};

/**
 * Must be read while the module loads, before `useAsSomeone` first changes the store.
 */
const signedOut = store.getState();

async function useAsSomeone() {
  for (const name of [...ofTheUser, ...ofThePhone]) await DataStorage.save(name, '1');
  // Comes after the loop, which has put '1' under the session's own keys as well.
  await saveTokenSession('token', 'refresh');
  mineModel.changeState({ id: 7, name: '王师傅', deptId: 3 });
  pointsModel.changePoints({ points: 820 });
  fleetModel.changeState({ fleetInfo: { id: 3, fleetName: '一队' }, permission: ['1', '3'] });
  vehicleModel.changeState({ mock: false, currentCar: { vin: 'LZ0000000000000A1' } as any });
}

// `clearAllMocks` forgets the recorded calls but keeps the mocks' default implementations.
beforeEach(async () => {
  jest.clearAllMocks();
  fakeCloud({ 'GET /a': 401 });
  await useAsSomeone();
});

const navigation = { reset: jest.fn() };

it.each([
  ['a sign-out', () => toLoginPage(navigation)],
  ['a refusal', () => httpClient.get('/a').catch(() => undefined)],
  [
    'the expiry',
    async () => {
      // An expiry time of 1 lies long in the past.
      await DataStorage.save(Access.AxpireTime, '1');
      await httpClient.get('/a').catch(() => undefined);
    },
  ],
])('leaves nothing of the user after %s, even when the key fails to let go', async (_, end) => {
  // One failing step must neither stop the others nor reject the whole clean-up; the single
  // disconnection expected below shows that the rest went on.
  key.cleanupOnLogout.mockRejectedValueOnce(new Error('key module'));
  await end();
  // A refusal or an expiry starts the clean-up from an event handler, so there is no promise to
  // await and the test has to let it run out.
  await settle();
  expect(await stored(ofTheUser)).toEqual([]);
  expect(await stored(ofThePhone)).toEqual(ofThePhone);
  const { loginTipModel, ...rest } = store.getState();
  expect(loginTipModel.isLogin).toBe(0);
  // The login model is checked for `isLogin` alone; its other fields are replaced by the
  // snapshot's, so they can't fail the comparison.
  expect({ ...rest, loginTipModel: signedOut.loginTipModel }).toEqual(signedOut);
  expect(key.disconnectVehicle).toHaveBeenCalledTimes(1);
});

// Two requests at once both meet the ended session, yet the user may see only one message and one
// return to Home.
it.each([
  ['refused by the cloud', () => Promise.allSettled([httpClient.get('/a'), httpClient.get('/a')])],
  [
    'whose time has run out',
    async () => {
      await DataStorage.save(Access.AxpireTime, '1');
      await Promise.allSettled([httpClient.get('/a'), httpClient.get('/a')]);
    },
  ],
])('a session %s leads back to Home from any screen, and says so once', async (_, end) => {
  const popToTop = jest.fn();
  const toasts: string[] = [];
  const stop = toastShown.on((text) => toasts.push(text));
  setNavigation({ popToTop } as unknown as AppNavigation);
  // The way back is taken only when the first open page isn't Home.
  loginTipModel.changeState({ pages: ['AccountSecurity'] });
  await end();
  await settle();
  expect(popToTop).toHaveBeenCalledTimes(1);
  expect(toasts).toEqual(['登录超时，请重新登录！']);
  setNavigation();
  loginTipModel.changeState({ pages: [] });
  stop();
});

// The key's clean-up is held open by hand: Home must wait for it, or it could start on the last
// user's data.
it('opens Home only when everything is gone', async () => {
  const letGo = later<void>();
  key.cleanupOnLogout.mockReturnValueOnce(letGo.promise);
  const signingOut = toLoginPage(navigation);
  await settle();
  expect(navigation.reset).not.toHaveBeenCalled();
  letGo.answer();
  await signingOut;
  expect(navigation.reset).toHaveBeenCalledWith({ index: 0, routes: [{ name: 'Home' }] });
});

it('loses nothing of a user who signs in while the last one is still being cleaned up', async () => {
  const letGo = later<void>();
  key.cleanupOnLogout.mockReturnValueOnce(letGo.promise);
  // The refusal starts a clean-up that now hangs on `letGo`, so the next sign-in falls in the
  // middle of it.
  await httpClient.get('/a').catch(() => undefined);

  fakeCloud({
    'GET /app/fms-sys/v1.0/customNumber': { code: 200, msg: '', data: 0 },
    'GET /app/app-foundation/v1.0/user/info': { code: 200, msg: '', data: { id: 8, name: '李师傅' } },
  });
  // Not awaited until `letGo` has answered, because the running clean-up was handed to
  // `holdNextSession` to keep a new session back.
  const signingIn = saveTokenSession('next', 'next refresh').then(getUserInfo);
  await settle();
  letGo.answer();
  await signingIn;
  await settle();

  // Token, user, stored copy and login state are each checked, as a late clean-up could wipe any
  // one of them.
  expect(await getToken()).toBe('next');
  expect(mineModel.getState().userInfo).toEqual({ id: 8, name: '李师傅', isShowId: false });
  expect(await DataStorage.get(USER.USE_INFO)).toContain('李师傅');
  expect(store.getState().loginTipModel.isLogin).toBe(2);
  await clearTokenSession();
});
