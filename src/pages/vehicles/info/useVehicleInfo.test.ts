import { act, renderHook } from '@testing-library/react-native';
import { fakeCloud, later, settle } from '@/testing/fakeCloud';
import { toasts } from '@/testing/screen';
import { useVehicleInfo } from './useVehicleInfo';

const RECORD = 'GET /app/app-vehicle-manager/v2.0/fleet-info/vehicle/mes';
const CHANGE = 'PUT /app/app-vehicle-manager/v1.0/fleet-info/vehicle';
const refused = { code: 500, msg: '自编号已被使用', data: null };

beforeEach(() => (toasts.length = 0));

test('changes go out one after the other; a refusal is told with its reason, off the screen by name', async () => {
  fakeCloud({ [RECORD]: { code: 200, msg: '', data: { vin: 'V1', customNumbering: 7 } }, [CHANGE]: refused });
  const { result, unmount } = renderHook(() =>
    useVehicleInfo({ type: 2, vin: 'V1', plateNumber: '川A00001' }),
  );
  await act(settle);
  expect(result.current.customNumbering).toBe('7');

  await act(() => result.current.changeNumber('V1', '8'));
  expect(toasts).toEqual(['自编号已被使用']);
  expect(result.current.customNumbering).toBe('7');

  const sent: string[] = [];
  const answer = later<object>();
  fakeCloud({ [CHANGE]: ({ body }) => (sent.push(body.customNumbering), answer.promise) });
  void result.current.changeNumber('V1', '9');
  await act(settle);
  void result.current.changeNumber('V1', '10');
  await act(settle);
  expect(sent).toEqual(['9']);
  unmount();
  answer.answer(refused);
  await act(settle);
  expect(sent).toEqual(['9', '10']);
  expect(toasts.slice(1)).toEqual(Array(2).fill('修改川A00001的自编号失败：自编号已被使用'));
});
