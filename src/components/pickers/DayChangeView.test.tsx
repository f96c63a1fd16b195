/*
 * Holds the day bar to its bounds under a fake clock: how far the steps reach, and what midnight
 * changes.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { DayChangeView } from './DayChangeView';

// Months count from 0, so this is 1 March 2026, 9:00 local time.
beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 2, 1, 9) }));
afterEach(() => jest.useRealTimers());

test('steps between today and the 89th day before it', () => {
  const onDateChanged = jest.fn();
  render(<DayChangeView onDateChanged={onDateChanged} />);
  const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

  press('下一日');
  expect(onDateChanged).not.toHaveBeenCalled();
  for (let times = 0; times < 95; times++) press('上一日');
  // Of the 95 presses the last 6 meet a disabled button. 89 days before 1 March 2026 is 2 December
  // 2025.
  expect(onDateChanged).toHaveBeenCalledTimes(89);
  expect(onDateChanged).toHaveBeenNthCalledWith(1, '2026-02-28');
  expect(onDateChanged).toHaveBeenLastCalledWith('2025-12-02');
});

test('past midnight the day on view stays, and the next one can be reached', () => {
  const onDateChanged = jest.fn();
  render(<DayChangeView type="yesterday" onDateChanged={onDateChanged} />);
  const next = () => fireEvent.press(screen.getByRole('button', { name: '下一日' }));
  next();
  next();
  // It began with 28 February; the second press did nothing, as 1 March was today.
  expect(onDateChanged.mock.calls).toEqual([['2026-03-01']]);

  jest.setSystemTime(new Date(2026, 2, 2, 0, 1));
  // Setting the clock fires no timers; advancing them does.
  act(() => jest.advanceTimersByTime(1000));
  expect(onDateChanged).toHaveBeenCalledTimes(1);
  next();
  expect(onDateChanged).toHaveBeenLastCalledWith('2026-03-02');
});
