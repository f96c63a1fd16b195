import { fakeCloud, later, settle } from '@/testing/fakeCloud';
import { getRequestTimingConfig, httpClient, refreshToken } from './http';
import { clearTokenSession, getToken, saveTokenSession, SessionEnd, sessionEnded } from './session';
import { Access, DataStorage, DataStorageKeys } from './storage';
import { toastShown } from './toast';

const MINUTE = 60000;
const REFRESH = 'PUT /api/v1.0/authorization/app/token';
const ok = (data: unknown = null) => ({ code: 200, msg: '成功', data });
const renewed = ok({ token: 'new' });

let now = Date.UTC(2026, 0, 1);
const ended = jest.fn();
const log = jest.spyOn(console, 'info').mockImplementation(() => undefined);
const lines = () => log.mock.calls.map((values) => values.join(' ')).join('\n');
sessionEnded.on(ended);

/** Signed in, with that long until the app's own mark. */
async function signIn(remaining: number) {
  await saveTokenSession('old', 'refresh');
  await DataStorage.save(Access.AxpireTime, String(now + remaining));
}

beforeEach(async () => {
  // Apart from each other by more than the pause between two refreshes.
  now += 24 * 60 * MINUTE;
  jest.spyOn(Date, 'now').mockImplementation(() => now);
  await clearTokenSession();
  jest.clearAllMocks();
});

describe('shortly before the expiry mark', () => {
  it('lets the first request wait for one refresh, and no other', async () => {
    await signIn(9 * MINUTE);
    const refresh = later<object>();
    const { requests } = fakeCloud({
      [REFRESH]: () => refresh.promise,
      'GET /first': ok(),
      'GET /second/token': ok({ token: 'not mine' }),
    });
    const first = httpClient.get('/first');
    await settle();
    await httpClient.get('/second/token');
    const direct = refreshToken();
    refresh.answer(renewed);
    await Promise.all([first, direct]);

    expect(requests).toMatchObject([
      { route: REFRESH, authorization: 'Bearer refresh', body: {} },
      { route: 'GET /second/token', authorization: 'Bearer old' },
      { route: 'GET /first', authorization: 'Bearer new' },
    ]);
    expect(await getToken()).toBe('new');
    expect(Number(await DataStorage.get(Access.AxpireTime))).toBe(now + 7 * 24 * 60 * MINUTE);
  });

  it.each([
    ['fails', 500],
    ['finds no network', 'offline' as const],
    ['brings no token', ok()],
  ])('goes on with the old token when the refresh %s, and tries again a minute later', async (_, answer) => {
    await signIn(9 * MINUTE);
    const { routes, requests } = fakeCloud({ [REFRESH]: answer, 'GET /a': ok() });
    await httpClient.get('/a');
    await httpClient.get('/a');
    now += MINUTE;
    await httpClient.get('/a');
    expect(routes()).toEqual([REFRESH, 'GET /a', 'GET /a', REFRESH, 'GET /a']);
    expect(requests[1].authorization).toBe('Bearer old');
  });

  it('ends the session when the refresh is refused, and reports it once', async () => {
    await signIn(9 * MINUTE);
    const { routes } = fakeCloud({ [REFRESH]: 401, 'GET /a': ok() });
    await expect(httpClient.get('/a')).rejects.toThrow('401');
    expect(routes()).toEqual([REFRESH]);
    expect(ended.mock.calls).toEqual([[SessionEnd.Refused]]);
    expect(lines().match(/请求异常报告/g)).toHaveLength(1);
  });

  it('gives no token back to a user who signed out during the refresh', async () => {
    await signIn(9 * MINUTE);
    const refresh = later<object>();
    fakeCloud({ [REFRESH]: () => refresh.promise });
    const refreshing = refreshToken().catch(() => undefined);
    await settle();
    await clearTokenSession();
    refresh.answer(renewed);
    await refreshing;
    expect(await getToken()).toBeNull();
  });
});

it.each<[string, () => Promise<Response>]>([
  ['no answer', () => Promise.reject(new TypeError('Failed to fetch'))],
  ['a gateway that finds no cloud', async () => new Response('{"code":503}', { status: 503 })],
  ['a cloud that fails', async () => new Response('{"code":500,"msg":"系统异常"}', { status: 500 })],
  ['the login page of a wireless network', async () => new Response('<html>请先登录无线网络</html>')],
  ['a wireless network that asks for its login as data', async () => new Response('{"login":"/portal"}')],
])('leaves the session alone after the mark for %s', async (_, answer) => {
  await signIn(-1);
  jest.spyOn(globalThis, 'fetch').mockImplementation(answer);
  await httpClient.get('/a').catch(() => undefined);
  expect(await getToken()).toBe('old');
  expect(ended).not.toHaveBeenCalled();
});

it('ends the session with the first answer after the mark, to a request without a signature', async () => {
  await signIn(-1);
  const { requests } = fakeCloud({ 'GET /a': ok('open to all') });
  const replies = await Promise.all([httpClient.get('/a'), httpClient.get('/a')]);
  expect(replies[0].data).toBe('open to all');
  expect(requests.map(({ authorization }) => authorization)).toEqual([null, null]);
  expect(ended.mock.calls).toEqual([[SessionEnd.Expired]]);
});

it('signs nothing while no mark is stored', async () => {
  await signIn(MINUTE);
  await DataStorage.remove(Access.AxpireTime);
  const { requests } = fakeCloud({ 'GET /a': ok() });
  await httpClient.get('/a');
  expect(requests).toMatchObject([{ route: 'GET /a', authorization: null }]);
});

describe('a refused request', () => {
  const events = 'POST /app/app-foundation/v1.0/visit-point/save';

  it('ends its session, leaves no token behind and is reported once', async () => {
    await signIn(60 * MINUTE);
    await DataStorage.save(DataStorageKeys.BLE.BLE_REINIT_ON_LOGIN, 'true');
    await DataStorage.save(DataStorageKeys.SERVICE.SECURITY_TIP, 'false');
    const { requests } = fakeCloud({ 'GET /a': 401, [events]: ok() });
    await expect(httpClient.get('/a')).rejects.toThrow('401');
    await settle();
    await DataStorage.remove(DataStorageKeys.SERVICE.SECURITY_TIP);

    const left = [...Object.values(Access), DataStorageKeys.BLE.BLE_REINIT_ON_LOGIN].map(DataStorage.get);
    expect(await Promise.all(left)).toEqual([null, null, null, null]);
    expect(ended.mock.calls).toEqual([[SessionEnd.Refused]]);
    const reports = requests.filter(({ route }) => route === events);
    expect(reports).toHaveLength(1);
    expect(reports[0].body).toMatchObject({ key: 'Request_401_403', value: expect.stringContaining('401') });
  });

  it('says nothing about a token that has been renewed meanwhile, nor about the next user', async () => {
    await signIn(60 * MINUTE);
    const answers = [later<number>(), later<number>()];
    let asked = 0;
    fakeCloud({ 'GET /a': () => answers[asked++].promise, [REFRESH]: renewed });
    const first = httpClient.get('/a').catch(() => undefined);
    await settle();
    await refreshToken();
    answers[0].answer(401);
    await first;
    expect(await getToken()).toBe('new');

    const second = httpClient.get('/a').catch(() => undefined);
    await settle();
    await clearTokenSession();
    await saveTokenSession('next', 'next refresh');
    answers[1].answer(401);
    await second;
    expect(await getToken()).toBe('next');
    expect(ended).not.toHaveBeenCalled();
  });

  it('signs nobody out with a 403', async () => {
    await signIn(60 * MINUTE);
    fakeCloud({ 'GET /a': 403 });
    await expect(httpClient.get('/a')).rejects.toThrow('403');
    expect(await getToken()).toBe('old');
  });
});

it('ends the session on code 1006, and delivers the reply', async () => {
  await signIn(60 * MINUTE);
  const toast = jest.fn();
  const stop = toastShown.on(toast);
  fakeCloud({ 'GET /a': { code: 1006, msg: 'x', data: null } });
  expect(await httpClient.get('/a')).toEqual({ code: 1006, msg: 'x', data: null });
  stop();
  expect(toast).toHaveBeenCalledWith('登录超时，请重新登录！');
  expect(ended.mock.calls).toEqual([[SessionEnd.Refused]]);
  expect(await getToken()).toBeNull();
});

it('keeps an answer meant for the last user from the next one', async () => {
  await signIn(60 * MINUTE);
  const record = later<object>();
  fakeCloud({ 'GET /record': () => record.promise });
  const asked = httpClient.get('/record');
  await settle();
  await clearTokenSession();
  await saveTokenSession('next', 'next refresh');
  record.answer(ok({ name: '前一位' }));
  await expect(asked).rejects.toMatchObject({ code: 'ERR_SESSION_OVER' });
});

it('names a missing network, and refuses an empty body and a foreign page', async () => {
  fakeCloud({ 'GET /a': 'offline' });
  await expect(httpClient.get('/a')).rejects.toThrow('网络错误');
  for (const body of ['', '<html>请先登录无线网络</html>']) {
    jest.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response(body));
    await expect(httpClient.get('/a')).rejects.toBe('请求出错！');
  }
});

describe('the log', () => {
  it('warns of an answer that took longer than the threshold', async () => {
    const { threshold } = getRequestTimingConfig();
    const takes = (ms: number) => () => {
      now += ms;
      return ok();
    };
    fakeCloud({ 'GET /in-time': takes(threshold), 'GET /late': takes(threshold + 1) });
    await httpClient.get('/in-time');
    await httpClient.get('/late');
    expect(lines().match(/请求时间警告.*/g)).toEqual([
      expect.stringMatching(/^请求时间警告\] GET .*\/late - 耗时过长: 1801ms$/),
    ]);
  });

  it('shows no secret, name, address, phone or identity number, and neither the poll nor long replies', async () => {
    fakeCloud({
      'POST /login': ok({ token: 'SECRET', refreshToken: 'SECRET', phone: '13812345678' }),
      'GET /person': ok({ idCard: '610102199001011234', nickName: '王新', note: '电话13812345678' }),
      'GET /message/non-readV2': ok('POLLED'),
      'GET /address-manage/list': ok([{ city: '四川省 成都市', address: '车城东六路1号' }]),
      'GET /long': ok('LONG'.repeat(12500)),
    });
    await httpClient.post('/login', {});
    await httpClient.get('/person');
    await httpClient.get('/message/non-readV2');
    await httpClient.get('/address-manage/list');
    await httpClient.get('/long');
    expect(lines()).toContain('138****5678');
    expect(lines()).not.toMatch(/SECRET|13812345678|610102199001011234|王新|成都|车城|POLLED|LONG/);
  });
});
