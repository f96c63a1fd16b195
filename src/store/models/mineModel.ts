import { DRIVER } from '@/core/flags';
import { reqUserInfo, userInfo, type UserInfo } from '@/api/user';
import { getVehicleCustomNumberingSetting } from '@/api/vehicleInfo';
import { analyticsUser } from '@/core/analytics';
import { sessionIsOver, type ApiResponse } from '@/core/http';
import { logError, logInfo } from '@/core/log';
import { inOrder } from '@/core/newest';
import { accepted } from '@/core/reply';
import { needReLogin } from '@/core/session';
import { DataStorage, DataStorageKeys, getStoredJson } from '@/core/storage';
import { createModel } from '../createModel';
import { withRecent } from '../recent';

export type { UserInfo };

interface MineState {
  userInfo: Partial<UserInfo>;
  /** The cloud has given the signed-in user's record. */
  isAnswered: boolean;
}

const initial: MineState = { userInfo: {}, isAnswered: false };

export const mineModel = createModel({
  name: 'mineModel',
  state: initial,
  reducers: {
    /** Lays the given fields over the user's record, not over the state. */
    changeState: (state, fields: Partial<UserInfo>): MineState => ({
      ...state,
      userInfo: { ...state.userInfo, ...fields },
    }),
    /** The record as the cloud has it now: what that lacks is gone. */
    takeRecord: (_, userInfo: UserInfo): MineState => ({ userInfo, isAnswered: true }),
    noteAnswer: (state): MineState => ({ ...state, isAnswered: true }),
  },
});

/** Belongs to a fleet, which also hands out his keys. */
export const isFleetMember = ({ userInfo }: MineState) => userInfo.deptType === 'team';

/** Sees departments and drivers, not only his own vehicles. */
export const leadsOthers = ({ userInfo }: MineState) => (userInfo.appIdentity ?? 0) > DRIVER;

analyticsUser.id = () => mineModel.getState().userInfo.id;

export const mineDispatch = (fields: Partial<UserInfo> = {}) => mineModel.changeState(fields);

const { USE_INFO } = DataStorageKeys.USER;
const beginLoad = inOrder();

/** A change that the cloud has accepted. The stored record follows: a load that fails later falls back on it. */
export async function changeUserInfo(fields: Partial<UserInfo>) {
  beginLoad.outdate();
  mineDispatch(fields);
  await DataStorage.save(USE_INFO, JSON.stringify(mineModel.getState().userInfo));
}

async function showsCustomNumbers() {
  try {
    const reply = await getVehicleCustomNumberingSetting();
    return reply.code === 200 && Number(reply.data) === 1;
  } catch (error) {
    logError('获取车辆自定义编号设置失败:', error);
    return false;
  }
}

/** The record that the last good load left: without a network the driver is still known, and so is his key. */
async function storedUserInfo() {
  logInfo('网络请求失败，尝试从本地存储获取用户信息');
  const data = await getStoredJson(USE_INFO, userInfo);
  if (!data) {
    const msg = (await DataStorage.get(USE_INFO)) ? '解析本地用户信息失败' : '网络请求失败且本地无用户信息';
    logInfo(msg);
    return { code: 500, msg, data };
  }
  mineDispatch(data);
  return { code: 200, msg: '从本地存储获取用户信息成功', data };
}

async function loadUserInfo(): Promise<ApiResponse<UserInfo | undefined> | undefined> {
  if (await needReLogin()) return undefined;
  const counts = beginLoad();
  const isShowId = await showsCustomNumbers();
  try {
    const reply = await reqUserInfo();
    if (reply.code !== 200) return reply;
    if (reply.data) reply.data.isShowId = isShowId;
    if (!counts()) return reply;
    if (reply.data) mineModel.takeRecord(reply.data);
    else mineModel.noteAnswer();
    await DataStorage.save(USE_INFO, JSON.stringify(reply.data ?? {}));
    return reply;
  } catch (error) {
    return sessionIsOver(error) ? undefined : storedUserInfo();
  }
}

const record = withRecent(loadUserInfo);

/**
 * Loads the user's record into the model and the storage. It never fails; signed out it gives nothing. When a lost cloud
 * answers again, Home loads it for all screens.
 */
export const getUserInfo = record.ask;
/** The same where a record that was asked for a moment ago will do. */
export const recentUserInfo = record.recent;

/** The user's record, waited for where it isn't there yet. Rejects when nobody can tell it. */
export async function knownUser(): Promise<Partial<UserInfo>> {
  const { userInfo: known } = mineModel.getState();
  if (known.id !== undefined) return known;
  return accepted(await getUserInfo(), '获取用户信息失败！', { always: true }) ?? {};
}

/** Loads the user's record anew; what is known stays until then. */
export async function resetUserInfo() {
  await getUserInfo();
}
