/*
 * Checks that moving the pin sets place and address at once with the station that the list names
 * first.
 */
import { act, renderHook } from '@testing-library/react-native';
import { fakeCloud, settle } from '@/testing/fakeCloud';
import { useBooking } from './useBooking';

test('the van goes where the pin is, and comes from the station next to it', async () => {
  const STATIONS = 'GET /app/app-foundation/v1.0/vehicle-station/list';
  const records = [{ id: 5, name: '龙泉驿服务站' }];
  const { requests } = fakeCloud({ [STATIONS]: { code: 200, msg: '', data: { records, total: 1 } } });
  const { result } = renderHook(() => useBooking());
  // Lets what the hook starts on mounting go first, so that the last request below is the one from
  // moveTo.
  await act(settle);
  await act(() => result.current.moveTo({ longitude: 104.1, latitude: 30.5 }, '一号路'));
  expect(result.current.form).toMatchObject({ lng: 104.1, lat: 30.5, address: '一号路', stationId: 5 });
  // Query values travel as text, hence the strings.
  expect(requests.at(-1)?.query).toMatchObject({ longitude: '104.1', latitude: '30.5' });
});
