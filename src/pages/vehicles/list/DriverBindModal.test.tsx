import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, type Ref } from 'react';
import { reqFleetDriver, type FleetMember } from '@/api/fleet';
import { fleetVehicle, reqVehicleList, type BoundDriver } from '@/api/vehicle';
import { PortalHost } from '@/components/dialogs/Portal';
import { showToast } from '@/core/toast';
import { later } from '@/testing/fakeCloud';
import { DriverBindModal, type DriverBindHandle } from './DriverBindModal';

jest.mock('@/api/fleet', () => ({ ...jest.requireActual('@/api/fleet'), reqFleetDriver: jest.fn() }));
jest.mock('@/api/vehicle', () => ({ ...jest.requireActual('@/api/vehicle'), reqVehicleList: jest.fn() }));
jest.mock('@/core/toast', () => ({ showToast: jest.fn() }));

/** Long enough for the list to draw all its rows. */
const pass = () => jest.advanceTimersByTimeAsync(100);

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
});

const request = jest.mocked(reqFleetDriver);
const truck = (vin: string, ...userList: BoundDriver[]) =>
  fleetVehicle({ vin, plateNumber: `川A${vin}`, deptId: 5, userList })!;
const trucks = (...data: ReturnType<typeof truck>[]) =>
  jest.mocked(reqVehicleList).mockResolvedValue({ code: 200, msg: '', data });
const reply = (...data: Partial<FleetMember>[]) => ({ code: 200, msg: '', data: data as FleetMember[] });
const show = (modal: Ref<DriverBindHandle>, onResult = jest.fn()) =>
  render(
    <>
      <DriverBindModal shareRef={modal} onResult={onResult} />
      <PortalHost />
    </>,
  );
const driver = (userId: number, nickName: string) => ({ userId, nickName, appIdentity: 1 as const });

test('hands on the complete new set, with drivers of other departments, and only when it has changed', async () => {
  const onResult = jest.fn();
  const modal = createRef<DriverBindHandle>();
  show(modal, onResult);
  request.mockResolvedValue(reply(driver(1, '柱子'), driver(2, '晓峰'), { userId: 3, appIdentity: 2 }));
  // The card still shows somebody whose truck was taken away in the meantime.
  trucks(truck('VIN1', driver(1, '柱子'), driver(9, '外队')));
  await act(async () => {
    modal.current?.showModal(true, truck('VIN1', driver(1, '柱子'), driver(9, '外队'), driver(7, '前任')));
    await pass();
  });
  expect(screen.getByText('川AVIN1')).toBeTruthy();
  expect(screen.getAllByRole('checkbox')).toHaveLength(2);

  fireEvent.press(screen.getByRole('checkbox', { name: '柱子' }));
  fireEvent.press(screen.getByRole('checkbox', { name: '柱子' }));
  fireEvent.press(screen.getByText('确认'));
  expect(showToast).toHaveBeenCalledWith('未检测到司机信息变更');
  expect(onResult).not.toHaveBeenCalled();

  fireEvent.press(screen.getByRole('checkbox', { name: '柱子' }));
  fireEvent.press(screen.getByRole('checkbox', { name: '晓峰' }));
  fireEvent.press(screen.getByText('确认'));
  const [{ vin }, drivers] = onResult.mock.calls[0];
  expect([vin, drivers.map(({ userId }: FleetMember) => userId)]).toEqual(['VIN1', [9, 2]]);
});

test("another vehicle's drivers never show, however late they come", async () => {
  const modal = createRef<DriverBindHandle>();
  show(modal);
  const late = later<ReturnType<typeof reply>>();
  trucks(truck('VIN1'), truck('VIN2'));
  request.mockReturnValueOnce(late.promise).mockResolvedValueOnce(reply(driver(2, '晓峰')));
  await act(async () => {
    modal.current?.showModal(true, truck('VIN1'));
    modal.current?.showModal(true, truck('VIN2'));
    await pass();
    late.answer(reply(driver(1, '柱子')));
    await pass();
  });
  expect(screen.queryByText('柱子')).toBeNull();
  expect(screen.getByText('晓峰')).toBeTruthy();
});

test('while the set of drivers is unknown there is nothing to confirm', async () => {
  const modal = createRef<DriverBindHandle>();
  show(modal);
  request.mockResolvedValue(reply(driver(2, '晓峰')));
  jest.mocked(reqVehicleList).mockRejectedValue(new Error('offline'));
  await act(async () => {
    modal.current?.showModal(true, truck('VIN1', driver(1, '柱子')));
    await pass();
  });
  expect(screen.getByText('司机信息加载失败，请稍后重试')).toBeTruthy();
  expect(screen.getByRole('button', { name: '确认' })).toBeDisabled();
});
