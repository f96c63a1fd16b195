/*
 * Draws a clock that shows the faked time in seconds and counts its draws: hidden by the screen's
 * context or by the app's state it must not be drawn, and shown again it must be right at once.
 */
import { act, render, screen } from '@testing-library/react-native';
import dayjs from 'dayjs';
import { Text } from '@/components/Text';
import { InFront } from '@/core/inFront';
import { appShell } from '@/platform/appShell';
import { useTicks } from './useTicks';

jest.mock('@/platform/appShell', () => ({ appShell: { onAppState: jest.fn() } }));
/**
 * The listener is registered while the imports load, so the first recorded call holds it; calling
 * it plays a change of app state.
 */
const [[turnTo]] = jest.mocked(appShell.onAppState).mock.calls;

let draws = 0;
function Clock() {
  useTicks(1000);
  draws++;
  return <Text>{dayjs().unix()}</Text>;
}

test('a clock under another screen or behind other apps isn’t drawn, and is right as soon as it is seen', () => {
  jest.useFakeTimers({ now: 0 });
  const pass = (seconds: number) => act(() => jest.advanceTimersByTime(seconds * 1000));
  const clock = (isInFront: boolean) => (
    <InFront.Provider value={isInFront}>
      <Clock />
    </InFront.Provider>
  );
  const { rerender } = render(clock(true));
  pass(3);
  screen.getByText('3');

  rerender(clock(false));
  draws = 0;
  pass(60);
  expect(draws).toBe(0);
  rerender(clock(true));
  screen.getByText('63');

  act(() => turnTo('background'));
  draws = 0;
  pass(60);
  expect(draws).toBe(0);
  act(() => turnTo('active'));
  screen.getByText('123');
  pass(1);
  screen.getByText('124');
});
