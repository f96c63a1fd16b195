import { renderHook } from '@testing-library/react-native';
import { fakeCloud } from '@/testing/fakeCloud';
import { pass } from '@/testing/screen';
import { useMonitorPoll } from './useMonitorPoll';

jest.mock('@react-navigation/native', () => ({
  useFocusEffect: (effect: () => void) => jest.requireActual('react').useEffect(effect, [effect]),
}));

afterEach(() => jest.useRealTimers());

test('the fleet is asked about only while somebody looks', async () => {
  jest.useFakeTimers();
  const { requests } = fakeCloud({});
  const { unmount } = renderHook(() => useMonitorPoll());
  await pass(30000);
  expect(requests.length).toBeGreaterThan(1);
  unmount();
  requests.length = 0;
  await pass(30000);
  expect(requests).toEqual([]);
});
