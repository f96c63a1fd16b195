import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, type Ref } from 'react';
import { reqFleetDriver, type FleetMember } from '@/api/fleet';
import { PortalHost } from '@/components/dialogs/Portal';
import { showToast } from '@/core/toast';
import { later } from '@/testing/fakeCloud';
import { DriverBindModal, type DriverBindHandle } from './DriverBindModal';

jest.mock('@/api/fleet', () => ({ ...jest.requireActual('@/api/fleet'), reqFleetDriver: jest.fn() }));
jest.mock('@/core/toast', () => ({ showToast: jest.fn() }));

/** Long enough for the list to draw all its rows. */
const pass = () => jest.advanceTimersByTimeAsync(100);

beforeEach(() => void jest.useFakeTimers());

const request = jest.mocked(reqFleetDriver);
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
  const bound = [driver(1, '柱子'), driver(9, '外队')];
  await act(async () => {
    modal.current?.showModal(true, bound, 'VIN1', 5);
    await pass();
  });
  expect(screen.getAllByRole('checkbox')).toHaveLength(2);

  fireEvent.press(screen.getByRole('checkbox', { name: '柱子' }));
  fireEvent.press(screen.getByRole('checkbox', { name: '柱子' }));
  fireEvent.press(screen.getByText('确认'));
  expect(showToast).toHaveBeenCalledWith('未检测到司机信息变更');
  expect(onResult).not.toHaveBeenCalled();

  fireEvent.press(screen.getByRole('checkbox', { name: '柱子' }));
  fireEvent.press(screen.getByRole('checkbox', { name: '晓峰' }));
  fireEvent.press(screen.getByText('确认'));
  const [vin, drivers] = onResult.mock.calls[0];
  expect([vin, drivers.map(({ userId }: FleetMember) => userId)]).toEqual(['VIN1', [9, 2]]);
});

test("another vehicle's drivers never show, however late they come", async () => {
  const modal = createRef<DriverBindHandle>();
  show(modal);
  const late = later<ReturnType<typeof reply>>();
  request.mockReturnValueOnce(late.promise).mockResolvedValueOnce(reply(driver(2, '晓峰')));
  await act(async () => {
    modal.current?.showModal(true, [], 'VIN1', 5);
    modal.current?.showModal(true, [], 'VIN2', 6);
    await pass();
    late.answer(reply(driver(1, '柱子')));
    await pass();
  });
  expect(screen.queryByText('柱子')).toBeNull();
  expect(screen.getByText('晓峰')).toBeTruthy();
});
