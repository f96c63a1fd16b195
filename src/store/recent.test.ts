import { saveTokenSession } from '@/core/session';
import { withRecent } from './recent';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('what was asked for a moment ago serves others too: not for long, not another user, and no failure', async () => {
  const answers: (number | undefined)[] = [1, 2, undefined, 3, 4];
  const { ask, recent } = withRecent(async () => answers.shift());
  expect(await Promise.all([ask(), recent()])).toEqual([1, 1]);
  expect(await recent()).toBe(1);
  jest.advanceTimersByTime(10000);
  expect(await recent()).toBe(2);
  expect(await ask()).toBeUndefined();
  expect(await recent()).toBe(3);
  await saveTokenSession('another', 'user');
  expect(await recent()).toBe(4);
});
