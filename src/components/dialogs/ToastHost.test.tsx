import { act, render, screen } from '@testing-library/react-native';
import { showToast } from '@/core/toast';
import { ToastHost } from './ToastHost';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('shows the newest text alone, for its own 2 seconds', () => {
  render(<ToastHost />);
  act(() => showToast('车门解锁超时'));
  act(() => jest.advanceTimersByTime(1500));
  act(() => showToast('车门已解锁'));
  act(() => jest.advanceTimersByTime(1500));
  expect(screen.queryByText('车门解锁超时')).toBeNull();
  expect(screen.getByText('车门已解锁')).toBeTruthy();
  act(() => jest.advanceTimersByTime(500));
  expect(screen.queryByText('车门已解锁')).toBeNull();
});
