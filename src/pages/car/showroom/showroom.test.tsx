/*
 * Tests the hooks that find the phone's position and the nearest dealer, with permissions,
 * geolocation and the outlet request replaced by mocks. The mocks note what was asked in mockAsked
 * and mockAnswers, so the tests can check the order of calls and answer requests in an order of
 * their own. Time is faked, because the showroom waits before it asks for anything.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import type { OutletQuery } from '@/api/outlets';
import { Overlay } from '@/components/dialogs/Overlay';
import { PortalHost } from '@/components/dialogs/Portal';
import { DataStorage } from '@/core/storage';
import { locationModel } from '@/store/models/locationModel';
import { useNearestDealer } from './useNearestDealer';
import { useShowroomPlace } from './useShowroomPlace';

/**
 * Jest lifts its mock calls above the imports and lets their factories use outer variables only if
 * the names begin with mock.
 */
let mockIsFocused = true;
jest.mock('@react-navigation/native', () => ({ useIsFocused: () => mockIsFocused }));
const mockAsked: string[] = [];
let mockPermission: 0 | 1 | 2 = 2;
jest.mock('@/core/permissions', () => ({
  PermissionType: { Refuse: 0, Allow: 1, Unknown: 2 },
  checkLocationPermissions: async () => mockPermission,
  // push gives the new length, so this notes the call and grants the permission in one go.
  reqLocationPermission: async () => mockAsked.push('permission') > 0,
}));
jest.mock('@/services/geolocation', () => {
  // Created once outside the hook, so each render gets the same function.
  const init = async () => void mockAsked.push('position');
  return { useGeoLocation: () => init };
});
/**
 * Requests stay open here until a test answers them, which lets a later one be answered first.
 */
const mockAnswers: { query: OutletQuery; answer: (name: string) => void }[] = [];
jest.mock('@/api/outlets', () => ({
  reqDistributorList: (query: OutletQuery) =>
    new Promise((resolve) =>
      mockAnswers.push({
        query,
        // The distance is in metres: 12345 becomes the text 12.3.
        answer: (name) => resolve({ code: 200, data: [{ name, distance: 12345 }] }),
      }),
    ),
}));

/**
 * The async variant also lets promises settle between timers, which the chain of permission,
 * storage and notice needs.
 */
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

beforeEach(async () => {
  jest.useFakeTimers();
  mockIsFocused = true;
  mockPermission = 2;
  // Emptied in place, as the mocks hold on to these same arrays.
  mockAsked.length = 0;
  mockAnswers.length = 0;
  // A notice confirmed in one test would otherwise be remembered in the next.
  await DataStorage.clear();
});

function Place({ isCovered = false }) {
  const { notice } = useShowroomPlace();
  return (
    <>
      {notice}
      <Overlay name="对话框" visible={isCovered}>
        {null}
      </Overlay>
      <PortalHost />
    </>
  );
}
const notice = () => screen.queryByText('我们将获取定位权限');

test('the notice waits until the showroom is in front and nothing lies over it', async () => {
  const { rerender } = render(<Place isCovered />);
  await pass(5000);
  // The wait of three seconds is over by now, but the open dialog still holds the notice back.
  expect(notice()).toBeNull();
  mockIsFocused = false;
  rerender(<Place />);
  await pass(5000);
  expect(notice()).toBeNull();
  mockIsFocused = true;
  rerender(<Place />);
  // Ten milliseconds are enough, since the wait is not started again when the showroom returns to
  // the front.
  await pass(10);
  fireEvent.press(screen.getByText('好的'));
  await pass(500);
  expect(mockAsked).toEqual(['permission', 'position']);
  expect(notice()).toBeNull();
  expect(await DataStorage.get('AcquisitionLocation')).toBe('true');
});

// Each row gives the permission, what storage says about the notice, and the calls expected after
// the wait.
test.each([
  ['refused for good', 0, 'true', []],
  ['granted, but never told what for', 1, '', []],
  ['granted', 1, 'true', ['position']],
  ['not asked for yet', 2, 'true', ['permission', 'position']],
] as const)('with a permission %s', async (_, permission, noticed, asked) => {
  mockPermission = permission;
  await DataStorage.save('AcquisitionLocation', noticed);
  render(<Place />);
  // Just short of the 3000 milliseconds; the 200 that follow go past them.
  await pass(2900);
  expect(mockAsked).toEqual([]);
  await pass(200);
  expect(mockAsked).toEqual(asked);
  expect(!!notice()).toBe(!noticed);
});

test('the dealer nearest to the phone wins over a later answer, and alone has a distance', async () => {
  locationModel.changeState({ longitude: undefined, latitude: undefined });
  const { result } = renderHook(useNearestDealer);
  expect(result.current).toEqual({ dealer: undefined, distance: '--' });
  act(() => locationModel.changeState({ longitude: 108.9, latitude: 34.2 }));
  act(() => locationModel.changeState({ longitude: 109, latitude: 34.3 }));
  // The second position sends no third request, because the hook asks again only when a position
  // becomes known or is lost.
  expect(mockAnswers.map(({ query }) => query.longitude)).toEqual([104.0648, 108.9]);
  await act(async () => mockAnswers[1].answer('西安'));
  // The answer for the map's centre comes last and must not replace the dealer found from the
  // phone.
  await act(async () => mockAnswers[0].answer('成都'));
  expect(result.current).toMatchObject({ dealer: { name: '西安' }, distance: '12.3' });
});
