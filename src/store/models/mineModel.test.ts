import { clearTokenSession, saveTokenSession } from '@/core/session';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { fakeCloud, later, settle } from '@/testing/fakeCloud';
import { changeUserInfo, getUserInfo, mineModel } from './mineModel';

const RECORD = 'GET /app/app-foundation/v1.0/user/info';
const NUMBERS = 'GET /app/fms-sys/v1.0/customNumber';
const { USE_INFO } = DataStorageKeys.USER;

const ok = (data: unknown) => ({ code: 200, msg: '成功', data });
const stored = async () => JSON.parse((await DataStorage.get(USE_INFO)) ?? 'null');
const shown = () => mineModel.getState().userInfo;

beforeEach(async () => {
  mineModel.resetUser();
  await clearTokenSession();
  await DataStorage.remove(USE_INFO);
  await saveTokenSession('token', 'refresh');
});

it.each([
  [ok(1), true],
  [ok(0), false],
  [{ code: 500, msg: '', data: 1 }, false],
  ['offline' as const, false],
])('keeps the record with the choice of custom numbers: %j', async (numbers, isShowId) => {
  fakeCloud({ [NUMBERS]: numbers, [RECORD]: ok({ id: 7, phone: '13800000001' }) });
  expect(await getUserInfo()).toMatchObject({ code: 200, data: { id: 7 } });
  expect(shown()).toEqual({ id: 7, phone: '13800000001', isShowId });
  expect(await stored()).toEqual(shown());
});

it('drops what a new record lacks, and an answer from before a change', async () => {
  fakeCloud({ [NUMBERS]: ok(0), [RECORD]: ok({ id: 7, appIdentity: 1, deptName: '干线车队' }) });
  await getUserInfo();
  const verified = ok({ id: 7, authStatus: 1 });
  fakeCloud({ [NUMBERS]: ok(0), [RECORD]: verified });
  await getUserInfo();
  expect(shown()).toEqual({ id: 7, authStatus: 1, isShowId: false });

  const late = later<object>();
  fakeCloud({ [NUMBERS]: ok(0), [RECORD]: () => late.promise });
  const loading = getUserInfo();
  await settle();
  await changeUserInfo({ authStatus: 0 });
  late.answer(verified);
  await loading;
  expect(shown().authStatus).toBe(0);
  expect(await stored()).toEqual(shown());
});

it('asks nothing without a valid sign-in', async () => {
  await clearTokenSession();
  const { requests } = fakeCloud({});
  expect(await getUserInfo()).toBeUndefined();
  expect(requests).toEqual([]);
});

it('hands on a refusal as it came', async () => {
  fakeCloud({ [NUMBERS]: ok(0), [RECORD]: { code: 500, msg: '稍后再试', data: { id: 8 } } });
  expect(await getUserInfo()).toEqual({ code: 500, msg: '稍后再试', data: { id: 8 } });
  expect([shown(), await stored()]).toEqual([{}, null]);
});

describe('when the request fails', () => {
  it.each([
    ['{"id":7}', { code: 200, data: { id: 7 } }, { id: 7 }],
    ['{broken', { code: 500, msg: '解析本地用户信息失败' }, {}],
    ['', { code: 500, msg: '网络请求失败且本地无用户信息' }, {}],
  ])('falls back on what is stored: %s', async (text, reply, record) => {
    await DataStorage.save(USE_INFO, text);
    fakeCloud({ [NUMBERS]: 'offline', [RECORD]: 'offline' });
    expect(await getUserInfo()).toMatchObject(reply);
    expect(shown()).toEqual(record);
  });

  it('keeps what the user has changed since', async () => {
    await DataStorage.save(USE_INFO, '{"id":7,"phone":"13800000001"}');
    fakeCloud({ [NUMBERS]: 'offline', [RECORD]: 'offline' });
    await getUserInfo();
    await changeUserInfo({ phone: '13911112222' });
    await getUserInfo();
    expect(shown()).toEqual({ id: 7, phone: '13911112222' });
  });

  it('leaves the stored record alone when the sign-in was refused', async () => {
    await DataStorage.save(USE_INFO, '{"id":7}');
    fakeCloud({ [NUMBERS]: ok(0), [RECORD]: 401 });
    expect(await getUserInfo()).toBeUndefined();
    expect(shown()).toEqual({});
  });
});
