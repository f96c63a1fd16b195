import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { PortalHost } from '@/components/dialogs/Portal';
import { DataStorage, DataStorageKeys } from '@/core/storage';
import { loginTipModel } from '@/store/models/loginTipModel';
import { mineModel } from '@/store/models/mineModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { MockModal } from './operate/MockModal';
import VehicleOperate from './VehicleOperate';

jest.mock('./operate/useCurrentVehicle', () => ({ useCurrentVehicle: () => {} }));
jest.mock('./controls/useRechargePrompt', () => ({ useRechargePrompt: () => ({ prompt: null }) }));
const mockText = (text: string) => jest.requireActual('react').createElement('Text', {}, text);
jest.mock('./operate/MainLayout', () => ({ MainLayout: () => mockText('vehicle') }));
jest.mock('./Showroom', () => ({ Showroom: () => mockText('showroom') }));

test('who is signed in sees his vehicle, or that it is loading, until the cloud has said that he has none', () => {
  mineModel.resetUser();
  loginTipModel.changeState({ isLogin: 2 });
  vehicleModel.changeState({ mock: true, isSettled: false });
  render(<VehicleOperate />);
  expect(screen.getByText('加载中')).toBeTruthy();
  act(() => vehicleModel.changeState({ pageError: true }));
  expect(screen.getByText('重新加载')).toBeTruthy();
  act(() => vehicleModel.changeState({ mock: false, isSettled: true, pageError: false }));
  expect(screen.getByText('vehicle')).toBeTruthy();
  act(() => vehicleModel.changeState({ mock: true }));
  expect(screen.getByText('加载中')).toBeTruthy();
  act(() => mineModel.noteAnswer());
  expect(screen.getByText('showroom')).toBeTruthy();
});

test('the vehicle shows as soon as there are one and somebody with a role, and no longer', () => {
  mineModel.resetUser();
  loginTipModel.changeState({ isLogin: 0 });
  vehicleModel.changeState({ mock: false });
  render(<VehicleOperate />);
  expect(screen.getByText('showroom')).toBeTruthy();
  act(() => mineModel.changeState({ appIdentity: 0 }));
  expect(screen.getByText('showroom')).toBeTruthy();
  act(() => mineModel.changeState({ appIdentity: 1 }));
  expect(screen.getByText('vehicle')).toBeTruthy();
  act(() => vehicleModel.changeState({ mock: true }));
  expect(screen.getByText('showroom')).toBeTruthy();
});

test('the demo notice keeps when it was read, and whether it may come again', async () => {
  const { NO_TIP_MOCK, NO_TIP_MOCK_TIME } = DataStorageKeys.VEHICLE;
  const close = jest.fn();
  render(
    <>
      <MockModal open onClose={close} />
      <PortalHost />
    </>,
  );
  const press = (name: string) => act(async () => fireEvent.press(screen.getByText(name)));
  await press('不再提醒');
  expect(await DataStorage.get(NO_TIP_MOCK)).toBe('true');
  await press('不再提醒');
  expect(await DataStorage.get(NO_TIP_MOCK)).toBe('false');
  fireEvent.press(screen.getByLabelText('关闭弹窗'));
  expect(await DataStorage.get(NO_TIP_MOCK_TIME)).toBeNull();
  await press('知道了');
  expect(Number(await DataStorage.get(NO_TIP_MOCK_TIME))).toBeGreaterThan(0);
  expect(close).toHaveBeenCalledTimes(2);
});
