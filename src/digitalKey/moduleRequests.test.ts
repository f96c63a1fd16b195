import { clearTokenSession } from '@/core/session';
import { keyModule } from '@/platform/keyModule';
import { askKeyModule, setModuleKey } from './moduleRequests';
import type { createFakeKeyModule } from './testing/fakeKeyModule';

jest.mock('@/platform/keyModule', () => jest.requireActual('./testing/fakeKeyModule').createFakeKeyModule());
const { emit, calls, answers } =
  jest.requireMock<ReturnType<typeof createFakeKeyModule>>('@/platform/keyModule');

const outcomeOf = (work: Promise<unknown>) => {
  const outcome: { value?: unknown; error?: string } = {};
  work.then(
    (value) => (outcome.value = value),
    (error: Error) => (outcome.error = error.message),
  );
  return outcome;
};

beforeEach(() => jest.useFakeTimers());
afterEach(async () => {
  // Lets every queue run empty, late answers included.
  await jest.advanceTimersByTimeAsync(120000);
  calls.length = 0;
  for (const name of Object.keys(answers)) delete answers[name as keyof typeof answers];
});

test('a refusal gives its text, and the next request goes on', async () => {
  answers.getDeviceList = () => {
    throw new Error('钥匙不存在');
  };
  const refused = outcomeOf(askKeyModule('getDeviceList', 'VIN1'));
  await jest.advanceTimersByTimeAsync(100);
  expect(refused.error).toBe('钥匙不存在');

  answers.getDeviceList = () => [];
  const next = outcomeOf(askKeyModule('getDeviceList', 'VIN1'));
  await jest.advanceTimersByTimeAsync(100);
  expect(next.value).toEqual([]);
});

test('an unanswered request ends after 30 s, and its late answer is not taken for the next one', async () => {
  const first = outcomeOf(askKeyModule('getOwnerDigitalKeyStatus', 'VIN1'));
  const second = outcomeOf(askKeyModule('getOwnerDigitalKeyStatus', 'VIN2'));
  await jest.advanceTimersByTimeAsync(30000);
  expect(first.error).toContain('超时');
  expect(calls).toEqual(['getOwnerDigitalKeyStatus']);

  emit('onGetOwnerDigitalKeyStatusSuccess', { status: 1, dkId: 'ofVIN1' });
  await jest.advanceTimersByTimeAsync(100);
  expect(calls).toHaveLength(2);
  expect(second).toEqual({});
  emit('onGetOwnerDigitalKeyStatusSuccess', { status: 1, dkId: 'ofVIN2' });
  await jest.advanceTimersByTimeAsync(0);
  expect(second.value).toEqual({ status: 1, dkId: 'ofVIN2' });
});

test('a request waits at most 30 s more for an answer that never comes', async () => {
  void outcomeOf(askKeyModule('getDeviceList', 'VIN1'));
  void outcomeOf(askKeyModule('getDeviceList', 'VIN2'));
  await jest.advanceTimersByTimeAsync(59000);
  expect(calls).toHaveLength(1);
  await jest.advanceTimersByTimeAsync(1100);
  expect(calls).toHaveLength(2);
});

test('what waits when its user signs out is not asked for the next one', async () => {
  void outcomeOf(askKeyModule('repealShareDigitalKey', 'VIN1', 'key1'));
  const waiting = outcomeOf(askKeyModule('repealShareDigitalKey', 'VIN1', 'key2'));
  await clearTokenSession();
  answers.repealShareDigitalKey = () => true;
  const own = outcomeOf(askKeyModule('repealShareDigitalKey', 'VIN2', 'key3'));
  await jest.advanceTimersByTimeAsync(61000);
  expect(waiting.error).toBeTruthy();
  expect(own.value).toBe(true);
  expect(calls).toHaveLength(2);
});

test('an answer that comes twice answers one request', async () => {
  const first = outcomeOf(askKeyModule('getDeviceList', 'VIN1'));
  const second = outcomeOf(askKeyModule('getDeviceList', 'VIN2'));
  await jest.advanceTimersByTimeAsync(0);
  emit('onGetDeviceListSuccess', []);
  emit('onGetDeviceListSuccess', []);
  await jest.advanceTimersByTimeAsync(100);
  expect(first.value).toEqual([]);
  expect(second).toEqual({});
});

test("the module's exception ends the request that it names, and no other", async () => {
  const devices = outcomeOf(askKeyModule('getDeviceList', 'VIN1'));
  const vehicles = outcomeOf(askKeyModule('getVehicleList', 0, 20));
  await jest.advanceTimersByTimeAsync(0);
  emit('onSDKException', { method: 'getVehicleList', error: 'SDK错误' });
  await jest.advanceTimersByTimeAsync(0);
  expect(vehicles.error).toBe('SDK错误');
  expect(devices).toEqual({});
});

test('a call that the module refuses at once ends the request', async () => {
  jest.spyOn(keyModule, 'setCurrentDigitalKey').mockRejectedValueOnce(new Error('not linked'));
  const outcome = outcomeOf(setModuleKey('DK1'));
  await jest.advanceTimersByTimeAsync(0);
  expect(outcome.error).toBe('not linked');
});
