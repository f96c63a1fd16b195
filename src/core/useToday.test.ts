import { act, renderHook } from '@testing-library/react-native';
import { useToday } from './useToday';

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 2, 1, 23, 59, 58) }));
afterEach(() => jest.useRealTimers());

test('all rows of a list hear of the new day by one look at the clock, which rests when they have gone', () => {
  const rows = Array.from({ length: 20 }, () => renderHook(() => useToday()));
  expect(jest.getTimerCount()).toBe(1);
  rows.shift()!.unmount();
  act(() => jest.advanceTimersByTime(3000));
  const morrow = new Date(2026, 2, 2).getTime();
  expect(rows.map(({ result }) => result.current)).toEqual(rows.map(() => morrow));
  rows.forEach(({ unmount }) => unmount());
  expect(jest.getTimerCount()).toBe(0);
});
