import { fireEvent, screen } from '@testing-library/react-native';
import type { ScreenProps } from '@/core/navigation';
import { vehicleModel } from '@/store/models/vehicleModel';
import { fakeCloud } from '@/testing/fakeCloud';
import { pass, press, show } from '@/testing/screen';
import ResetCtrlPassword from './ResetCtrlPassword';

test('a new control code is for the vehicle that it was begun for', async () => {
  jest.useFakeTimers();
  const SET = 'POST /app/app-vehicle-manager/v1.0/vehicle/service-pwd';
  const { requests } = fakeCloud({ [SET]: { code: 200 } });
  vehicleModel.changeState({ currentCar: { id: 1, plateNumber: '川A1' } });
  const navigation = { isFocused: () => false };
  show(<ResetCtrlPassword {...({ navigation } as ScreenProps<'ResetCtrlPassword'>)} />);
  for (const field of ['控车密码', '确认密码', '验证码']) {
    fireEvent.changeText(screen.getByLabelText(field), '246801');
  }
  vehicleModel.changeState({ currentCar: { id: 2, plateNumber: '川A2' } });
  await press('确认');
  await pass(100);
  expect(screen.getByText(/^川A1 /)).toBeTruthy();
  expect(requests.find(({ route }) => route === SET)?.body.id).toBe(1);
});
