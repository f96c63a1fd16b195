/*
 * Captures the listener that the hook gives to the back key and calls it as a press would. Exits
 * and toasts go into one list, so their order shows.
 */
import { renderHook } from '@testing-library/react-native';
import { useBackToLeave } from './useBackToLeave';

const mockDid: string[] = [];
let mockPress: () => boolean;
jest.mock('@/platform/backKey', () => ({
  backKey: { onBackKey: (listener: () => boolean) => ((mockPress = listener), () => {}) },
}));
jest.mock('@/platform/appShell', () => ({ appShell: { exitApp: () => mockDid.push('exit') } }));
jest.mock('@/core/toast', () => ({ showToast: (text: string) => mockDid.push(text) }));

const hint = '再按一次退出应用';

beforeEach(() => {
  mockDid.length = 0;
  jest.useFakeTimers();
});

// The limit itself still counts: 2000 ms after the first press the app leaves, one millisecond
// later the hint comes again.
it.each([
  { pause: 2000, did: [hint, 'exit'] },
  { pause: 2001, did: [hint, hint] },
])('after a second press $pause ms later: $did', ({ pause, did }) => {
  renderHook(() => useBackToLeave({ isFocused: () => true }));
  expect(mockPress()).toBe(true);
  jest.advanceTimersByTime(pause);
  expect(mockPress()).toBe(true);
  expect(mockDid).toEqual(did);
});

it('leaves the key to a screen that stands over Home', () => {
  renderHook(() => useBackToLeave({ isFocused: () => false }));
  // False passes the press on, without a hint.
  expect(mockPress()).toBe(false);
  expect(mockDid).toEqual([]);
});
