import { act, renderHook } from '@testing-library/react-native';
import { fakeCloud, settle } from '@/testing/fakeCloud';
import { toasts } from '@/testing/screen';
import { useVehicleInfo } from './useVehicleInfo';

const RECORD = 'GET /app/app-vehicle-manager/v2.0/fleet-info/vehicle/mes';
const CHANGE = 'PUT /app/app-vehicle-manager/v1.0/fleet-info/vehicle';
const refused = { code: 500, msg: '自编号已被使用', data: null };

beforeEach(() => (toasts.length = 0));

test('a refusal is told with its reason, but never follows the user off the screen', async () => {
  fakeCloud({ [RECORD]: { code: 200, msg: '', data: { vin: 'V1', customNumbering: 7 } }, [CHANGE]: refused });
  const { result, unmount } = renderHook(() => useVehicleInfo({ type: 2, vin: 'V1' }));
  await act(settle);
  expect(result.current.customNumbering).toBe('7');

  await act(() => result.current.changeNumber('V1', '8'));
  expect(toasts).toEqual(['自编号已被使用']);
  expect(result.current.customNumbering).toBe('7');

  const late = result.current.changeNumber('V1', '9');
  unmount();
  await late;
  expect(toasts).toHaveLength(1);
});
