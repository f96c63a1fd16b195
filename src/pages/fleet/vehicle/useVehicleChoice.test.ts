/*
 * Checks what the vehicle choice hook gives back when one selected vin is absent from the loaded
 * list.
 */
import { act, renderHook } from '@testing-library/react-native';
import { fakeCloud, settle } from '@/testing/fakeCloud';
import { useVehicleChoice } from './useVehicleChoice';

test('trucks that the captain can’t see stay with their driver', async () => {
  const data = [
    { vin: 'A', isAudit: 1 },
    { vin: 'B', isAudit: 1 },
  ];
  fakeCloud({ 'GET /app/app-vehicle-manager/v1.0/fleet-info/vehicle': { code: 200, msg: '', data } });
  const { result } = renderHook(() => useVehicleChoice(['A', 'FOREIGN']));
  await act(settle);
  // A is selected beforehand and so stands first; index 1 is B.
  act(() => result.current.toggle(result.current.shown[1]));
  expect(result.current.result()).toEqual(['A', 'B', 'FOREIGN']);
});
