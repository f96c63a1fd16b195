/*
 * Plays the carrier's side of the one-tap sign-in and checks which screen opens, whether the page
 * is closed and whether a token is stored. `begin` starts an attempt, and `report` hands an event
 * code to the listeners that the code under test has registered on the mock page. Time is faked:
 * `settle` moves it by 50 ms, far less than the 5000 ms after which the sign-in screen takes over.
 * The login module keeps its state between tests, so it is reset before each one.
 */
import { getToken } from '@/core/session';
import { DataStorage } from '@/core/storage';
import { toastShown } from '@/core/toast';
import type { CarrierEvent } from '@/platform/carrier/types';
import { loginTipModel } from '@/store/models/loginTipModel';
import { fakeCloud, later } from '@/testing/fakeCloud';
import { closeCarrierPage, initLogin, toCodeLogin } from './carrierLogin';

jest.mock('@/digitalKey', () => ({ reinitDigitalKeyOnLogin: async () => true }));
jest.mock('@/services/socket', () => ({ SocketController: { reConnect() {} } }));
jest.mock('@/platform/device', () => ({ device: { getId: async () => 'device' } }));

/**
 * Jest lifts `jest.mock` calls above the other statements and lets their factories use outer
 * variables only if the names begin with `mock`.
 */
const mockPage = { open: false, opened: 0, listeners: new Set<(event: CarrierEvent) => void>() };
const mockAnswers = { init: async () => 8000, isPossible: async () => true };
jest.mock('@/platform/carrier', () => ({
  carrier: {
    // Looked up at the time of the call, so a test can swap the answer after the module has been
    // loaded.
    init: () => mockAnswers.init(),
    isInitialised: async () => true,
    isPossible: () => mockAnswers.isPossible(),
    preLogin: async () => {},
    setPage() {},
    openPage() {
      mockPage.open = true;
      mockPage.opened++;
    },
    closePage: () => void (mockPage.open = false),
    onPageEvent(listener: (event: CarrierEvent) => void) {
      mockPage.listeners.add(listener);
      return () => void mockPage.listeners.delete(listener);
    },
    onUnchecked: () => () => {},
  },
}));

const TOKENS = { token: 'token', refreshToken: 'refresh' };
const SIGN_IN = 'POST /api/v1.0/authorization/app/jPushLogin';
const navigation = { reset: jest.fn() };
const opened = () => navigation.reset.mock.calls.map(([{ routes }]) => routes[0].name);
const toasts: string[] = [];
toastShown.on((text) => toasts.push(text));

const settle = () => jest.advanceTimersByTimeAsync(50);
/**
 * A code that ends the page makes the listeners unsubscribe during this loop, which a Set's
 * `forEach` allows.
 */
async function report(code: number, content = '') {
  mockPage.listeners.forEach((listener) => listener({ code, content }));
  await settle();
}
/**
 * The busy state is set first, as the caller of `initLogin` does, so that a test can see it end.
 */
async function begin() {
  loginTipModel.changeState({ loginLoading: true });
  initLogin(navigation);
  await settle();
}

// `closeCarrierPage` also forgets the last event code; a remembered 2 would make the next
// `initLogin` return without opening anything.
beforeEach(async () => {
  jest.useFakeTimers();
  await DataStorage.clear();
  Object.assign(mockAnswers, { init: async () => 8000, isPossible: async () => true });
  closeCarrierPage();
  mockPage.opened = 0;
  navigation.reset.mockClear();
  toasts.length = 0;
  loginTipModel.changeState({ isLogin: 0, isLoginPage: false, pages: [] });
});
afterEach(() => jest.useRealTimers());

// Negative codes and those from 1000 up end the page. All lead to the sign-in screen except 6002,
// where the user chose to leave, so no screen is expected.
test.each<[string, () => Promise<unknown>, string[]]>([
  ['no module', async () => ((mockAnswers.init = async () => -1), begin()), ['CodeLogin']],
  [
    'a line that can’t vouch',
    async () => ((mockAnswers.isPossible = async () => false), begin()),
    ['CodeLogin'],
  ],
  ['a failure on the page', async () => (await begin(), report(2003)), ['CodeLogin']],
  ['a negative code', async () => (await begin(), report(-994)), ['CodeLogin']],
  ['the user closing the page', async () => (await begin(), report(6002)), []],
])('after %s the right screen is open and nothing stays busy', async (_, happen, screens) => {
  await happen();
  expect(opened()).toEqual(screens);
  expect(mockPage.open).toBe(false);
  expect(loginTipModel.getState().loginLoading).toBe(false);

  // The next try starts afresh.
  Object.assign(mockAnswers, { init: async () => 8000, isPossible: async () => true });
  await begin();
  expect(mockPage.open).toBe(true);
});

test('an open page is not opened twice, but again after one of the app’s own views has closed it', async () => {
  await begin();
  await report(2);
  await begin();
  expect(mockPage.opened).toBe(1);
  expect(loginTipModel.getState().loginLoading).toBe(false);
  // Well past the 5000 ms limit: the event that showed the page must have cleared the timer, or
  // the sign-in screen would open over it.
  await jest.advanceTimersByTimeAsync(10000);
  expect(opened()).toEqual([]);

  closeCarrierPage();
  await begin();
  expect(mockPage.opened).toBe(2);
});

test('what comes after the sign-in screen has taken over is ignored', async () => {
  const slow = later<number>();
  mockAnswers.init = () => slow.promise;
  await begin();
  // The limit runs out while `init` is still pending, so its good answer comes to a cancelled
  // attempt and must not open the page.
  await jest.advanceTimersByTimeAsync(5000);
  expect(opened()).toEqual(['CodeLogin']);
  slow.answer(8000);
  await settle();
  expect(mockPage.opened).toBe(0);

  // A page that was asked for in time and shows late.
  mockAnswers.init = async () => 8000;
  await begin();
  toCodeLogin(navigation);
  // Set by hand, because `toCodeLogin` has just closed the page: this is the carrier showing it
  // all the same. The old listener is still registered and has to close it again.
  mockPage.open = true;
  await report(2);
  expect(mockPage.open).toBe(false);
  // The cloud would accept the token here, so a null token below proves that the late event was
  // never exchanged.
  fakeCloud({ [SIGN_IN]: { code: 200, msg: '成功', data: TOKENS } });
  await report(6000, 'carrier token');
  expect(await getToken()).toBeNull();
});

// The cloud's own words are shown only for a refusal. Half a token pair comes with code 200 and a
// message of success, so the general text replaces it.
test.each<[string, object | number, string]>([
  ['a refusal', { code: 500, msg: '本机号码验证失败', data: null }, '本机号码验证失败'],
  ['half a token pair', { code: 200, msg: '成功', data: { token: 'token' } }, '登录失败！'],
  ['a failed request', 503, '登录失败！'],
])('%s stores nothing and leads to the sign-in screen', async (_, answer, text) => {
  fakeCloud({ [SIGN_IN]: answer });
  await begin();
  await report(6000, 'carrier token');
  expect(toasts).toEqual([text]);
  expect(opened()).toEqual(['CodeLogin']);
  expect(await getToken()).toBeNull();
  expect(loginTipModel.getState()).toMatchObject({ isLogin: 0, loginLoading: false });
});

// The one-tap sign-in leaves a user alone who has Home among his open pages; without it, as with
// only Ads, the app is reset to Home.
test.each([
  [['Home', 'mine'], []],
  [['Ads'], ['Home']],
])('signed in from %j, the app opens %j', async (pages, screens) => {
  const { requests } = fakeCloud({ [SIGN_IN]: { code: 200, msg: '成功', data: TOKENS } });
  loginTipModel.changeState({ pages });
  await begin();
  await report(6000, 'carrier token');
  expect(requests[0].body).toEqual({ imei: 'device', jPushLoginToken: 'carrier token' });
  expect(await getToken()).toBe('token');
  expect(opened()).toEqual(screens);
});
