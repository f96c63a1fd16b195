import { appShell } from '@/platform/appShell';

jest.mock('@/platform/appShell', () => ({ appShell: { onAppState: jest.fn() } }));

test('what repeats rests behind other apps, and runs at once when the user is back', () => {
  jest.useFakeTimers();
  const { repeatInForeground } = jest.requireActual<typeof import('./foreground')>('./foreground');
  const [turn] = jest.mocked(appShell.onAppState).mock.calls[0];
  const runs: boolean[] = [];
  const stop = repeatInForeground((isBack) => runs.push(isBack), 1000);
  jest.advanceTimersByTime(2000);
  turn('background');
  jest.advanceTimersByTime(60000);
  expect(runs).toEqual([false, false]);
  turn('active');
  jest.advanceTimersByTime(1000);
  expect(runs).toEqual([false, false, true, false]);
  stop();
  turn('background');
  turn('active');
  jest.advanceTimersByTime(5000);
  expect(runs).toHaveLength(4);
  jest.useRealTimers();
});
