/*
 * Checks what openHome starts, in which order, and what it ends. The mocked services write their
 * names into mockCalls, mockAnswers decides how each step replies, and fake timers move the app
 * through its delays. Storage, the news event and the navigation holder are not mocked here, so
 * the tests steer and read them directly. Each test leaves its closing function in closeHome for
 * the clean-up.
 */
import { getNavigation, type AppNavigation } from '@/core/navigation';
import { noteAnswer, noteLoss } from '@/core/reachability';
import { Access, DataStorage, DataStorageKeys } from '@/core/storage';
import { newsArrived } from '@/services/newsTask';
import { openHome } from './openHome';

/** What the start-up set off, in its order; a step may be made to fail or to stay silent. */
const mockCalls: string[] = [];
/**
 * Keyed by step name. A step without an entry resolves to undefined, which is enough for those
 * whose reply openHome ignores.
 */
const mockAnswers: Record<string, () => unknown> = {};
const mockStep =
  (name: string) =>
  async (...values: unknown[]) => {
    // Only string arguments are kept, so the key's start reads 'key 12'. The entry is written
    // before the answer is asked for, so a step that fails or hangs is still listed.
    mockCalls.push([name, ...values.filter((value) => typeof value === 'string')].join(' '));
    return mockAnswers[name]?.();
  };

// Jest lifts these mocks above the constants, and importing openHome runs the factories first.
// mockStep may therefore be read only inside the inner functions, when a step is called.
jest.mock('../startSdks', () => ({ startSdks: () => mockStep('sdks')() }));
jest.mock('./startUserKey', () => ({ startUserKey: (id: string) => mockStep('key')(id) }));
// The rest of the module stays real, so that newsArrived.emit() reaches the listener that openHome
// registers.
jest.mock('@/services/newsTask', () => ({
  ...jest.requireActual('@/services/newsTask'),
  NewsTask: { runNewsTask: () => mockStep('poll')(), stopNewsTask: () => mockStep('poll ends')() },
}));
jest.mock('@/services/currentVehicle', () => ({ reqCurrentVehicle: () => mockStep('vehicle')() }));
jest.mock('@/services/socket', () => ({
  SocketController: { init: () => mockStep('socket')(), uninit: () => mockStep('socket ends')() },
}));
// openHome.ts calls shareGeoLocation while it is being imported, so this mock must not touch
// mockCalls or mockStep.
jest.mock('@/services/geolocation', () => ({
  shareGeoLocation: () => ({ initGeoLocation() {}, unInitGeoLocation() {} }),
}));
jest.mock('@/services/userVersion', () => ({ reqPostUserVersion: () => mockStep('version report')() }));
// Both ways of loading the user write the same entry: the first load uses recentUserInfo, the
// reloads use getUserInfo.
jest.mock('@/store/models/mineModel', () => ({
  getUserInfo: () => mockStep('user')(),
  recentUserInfo: () => mockStep('user')(),
}));
jest.mock('@/digitalKey', () => ({ destroyBleController: () => mockStep('key ends')() }));
jest.mock('@/platform/permissions', () => ({ permissions: { check: async () => 'granted' } }));

const user = { id: 12, deptId: 3, deptName: '一队' };
const never = () => new Promise(() => {});
const fail = () => Promise.reject(new Error('no'));

/**
 * Each call gives a new object. openHome tells one Home from the next by identity, so two Homes in
 * a test need two calls.
 */
const home = () => ({
  navigation: { navigate: (name: string) => void mockCalls.push(`to ${name}`) } as unknown as AppNavigation,
  checkForUpdate: mockStep('update'),
  showFleetTip: () => void mockCalls.push('tip'),
});

async function signIn() {
  await DataStorage.save(Access.Token, 'token');
  await DataStorage.save(DataStorageKeys.USER.USE_INFO, JSON.stringify(user));
}

let closeHome: () => void;

beforeEach(async () => {
  jest.useFakeTimers();
  await DataStorage.clear();
  // The mocks hold on to these same two objects, so they are emptied in place, not replaced.
  for (const name of Object.keys(mockAnswers)) delete mockAnswers[name];
  mockAnswers.user = async () => ({ code: 200, data: user });
  mockCalls.length = 0;
});
afterEach(async () => {
  // A second close does no harm: the Home is no longer the current one, so the function returns
  // before it ends any links.
  closeHome();
  // Closing leaves a timer of one second that ends the key. It has to run out here, or its entry
  // could land in the next test.
  await jest.runAllTimersAsync();
});

it('starts SDKs and poll at once and the links a second later, the key beside them', async () => {
  await signIn();
  closeHome = openHome(home());
  // One millisecond short of SETTLE_MS: neither the links nor the key may have begun.
  await jest.advanceTimersByTimeAsync(999);
  expect(mockCalls).toEqual(['sdks', 'poll']);
  await jest.advanceTimersByTimeAsync(1000);
  // The user and the key run beside the chain, so their place among its steps is not fixed. They
  // are filtered out here and the key is checked by itself.
  expect(mockCalls.filter((call) => !/user|key/.test(call))).toEqual([
    'sdks',
    'poll',
    'socket',
    'update',
    'version report',
  ]);
  expect(mockCalls).toContain('key 12');
});

// Only a failure of the SDKs holds back the key as well, since the timer that starts both the
// chain and the key is set after them.
it.each([
  { step: 'sdks', answer: fail, started: ['sdks'] },
  { step: 'socket', answer: fail, started: ['sdks', 'poll', 'socket', 'user', 'key 12'] },
  { step: 'socket', answer: never, started: ['sdks', 'poll', 'socket', 'user', 'key 12'] },
  { step: 'update', answer: never, started: ['sdks', 'poll', 'socket', 'update', 'user', 'key 12'] },
])('goes no further than a step $step that fails or stays silent, but for the key', async (row) => {
  await signIn();
  mockAnswers[row.step] = row.answer;
  closeHome = openHome(home());
  await jest.advanceTimersByTimeAsync(10000);
  // Sorted on both sides, because only the set of steps counts here, not how the two parallel
  // paths interleave.
  expect([...mockCalls].sort()).toEqual([...row.started].sort());
});

it.each([
  { name: 'from the stored record when the cloud stays silent', answer: never, key: true },
  { name: 'not at all when the cloud refuses the user', answer: async () => undefined, refused: true },
  { name: 'not at all for an answer without a record', answer: async () => ({ code: 500 }) },
])('starts the key $name', async ({ answer, key = false, refused }) => {
  // The stored record is present in all three rows at first. An answer of code 500 arrives in
  // time, so the record is not consulted and no key starts.
  await signIn();
  mockAnswers.user = async () => {
    // What the end of a session takes with it.
    if (refused) await DataStorage.clear();
    return answer();
  };
  closeHome = openHome(home());
  // The load begins at 1000 ms and is given 2000 ms, so the stored record is used at about 3000
  // ms.
  await jest.advanceTimersByTimeAsync(4000);
  expect(mockCalls.includes('key 12')).toBe(key);
});

it('starts the key with a late answer when the phone remembers nobody', async () => {
  await signIn();
  await DataStorage.remove(DataStorageKeys.USER.USE_INFO);
  // Asked at 1000 ms, this answers at 6000 ms, long after the wait has ended at 3000 ms. With no
  // stored record, startUser goes on waiting for it.
  mockAnswers.user = () =>
    new Promise((resolve) => setTimeout(() => resolve({ code: 200, data: user }), 5000));
  closeHome = openHome(home());
  await jest.advanceTimersByTimeAsync(7000);
  expect(mockCalls).toContain('key 12');
});

// The visitor gets the tip without any load of the user, hence no key. The second record has a
// deptId but no deptName, and both are needed to count as a fleet member.
it.each([
  { name: 'a visitor', signedIn: false, record: user, tip: true },
  { name: 'a user without a department', signedIn: true, record: { id: 12, deptId: 3 }, tip: true },
  { name: 'a member of a fleet', signedIn: true, record: user, tip: false },
])('shows $name the fleet tip: $tip', async ({ signedIn, record, tip }) => {
  if (signedIn) await signIn();
  mockAnswers.user = async () => ({ code: 200, data: record });
  closeHome = openHome(home());
  // The tip is due at 1000 + 500 = 1500 ms, so it must be absent at 1499 ms and present at 1509
  // ms.
  await jest.advanceTimersByTimeAsync(1499);
  expect(mockCalls).not.toContain('tip');
  await jest.advanceTimersByTimeAsync(10);
  expect(mockCalls.includes('tip')).toBe(tip);
  expect(mockCalls.includes('key 12')).toBe(signedIn);
});

it('loads the user and starts the key when a lost cloud answers again', async () => {
  await signIn();
  await DataStorage.remove(DataStorageKeys.USER.USE_INFO);
  mockAnswers.user = async () => ({ code: 500 });
  closeHome = openHome(home());
  await jest.advanceTimersByTimeAsync(3000);
  expect(mockCalls).not.toContain('key 12');

  mockAnswers.user = async () => ({ code: 200, data: user });
  // The losses followed by an answer fire what openHome registered with onCloudReturn. That path
  // loads the user again, now with code 200.
  [1, 2].forEach(() => noteLoss(Date.now()));
  noteAnswer();
  await jest.advanceTimersByTimeAsync(10);
  expect(mockCalls).toContain('key 12');
});

it('loads the user and his vehicle anew when he is told something', async () => {
  await signIn();
  closeHome = openHome(home());
  await jest.advanceTimersByTimeAsync(2000);
  mockCalls.length = 0;
  newsArrived.emit();
  // No time passes after the emit: the listener makes both requests synchronously.
  expect(mockCalls.sort()).toEqual(['user', 'vehicle']);
});

it('returns to the privacy settings that the user had left for the system', async () => {
  await DataStorage.save(DataStorageKeys.APP.FROM, 'setting');
  closeHome = openHome(home());
  // Far below SETTLE_MS, so the links are not yet in the list; the navigation follows the poll
  // without a timer.
  await jest.advanceTimersByTimeAsync(10);
  expect(mockCalls).toEqual(['sdks', 'poll', 'to Home', 'to Settings', 'to PrivacySetting']);
});

it('leaves the next Home alone when the last one closes late', async () => {
  await signIn();
  const closeLast = openHome(home());
  await jest.advanceTimersByTimeAsync(2000);
  mockCalls.length = 0;

  const next = home();
  closeHome = openHome(next);
  await jest.advanceTimersByTimeAsync(100);
  // The second openHome has already ended the first one's links. This late close may clear only
  // its own timers and listeners.
  closeLast();
  await jest.advanceTimersByTimeAsync(3000);
  expect(mockCalls.slice(0, 4)).toEqual(['poll ends', 'socket ends', 'sdks', 'poll']);
  // One ending of each link and no 'key ends': the key carries over to the next Home.
  expect(mockCalls.filter((call) => call.endsWith('ends'))).toEqual(['poll ends', 'socket ends']);
  expect(getNavigation()).toBe(next.navigation);
});

it('ends links and key when no other Home follows', async () => {
  closeHome = openHome(home());
  // Closed before the first second is over, so the pending timer is cleared and 'socket' never
  // appears, although its ending does.
  await jest.advanceTimersByTimeAsync(100);
  closeHome();
  await jest.advanceTimersByTimeAsync(5000);
  expect(mockCalls).toEqual(['sdks', 'poll', 'poll ends', 'socket ends', 'key ends']);
  expect(getNavigation()).toBeUndefined();
});
