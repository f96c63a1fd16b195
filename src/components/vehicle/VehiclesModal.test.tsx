import { screen } from '@testing-library/react-native';
import { PortalHost } from '@/components/dialogs/Portal';
import { saveTokenSession } from '@/core/session';
import { fakeCloud, later } from '@/testing/fakeCloud';
import { pass, press, show } from '@/testing/screen';
import { VehiclesModal } from './VehiclesModal';

jest.mock('@shopify/flash-list', () => ({ FlashList: jest.requireActual('react-native').FlatList }));

const LIST = 'GET /app/app-vehicle-manager/v1.0/fleet-info/vehicle';

test('the sheet stays while its choice is at work, and that closes no later sheet', async () => {
  jest.useFakeTimers();
  await saveTokenSession('token');
  fakeCloud({ [LIST]: { code: 200, msg: '', data: [{ vin: 'V1', plateNumber: '川A1', isAudit: 1 }] } });
  const works = [later<void>(), later<void>()];
  const onSubmit = jest.fn().mockReturnValueOnce(works[0].promise).mockReturnValueOnce(works[1].promise);
  const onClose = jest.fn();
  const draw = (open: boolean) => <VehiclesModal open={open} onClose={onClose} onSubmit={onSubmit} />;
  const { rerender } = show(draw(true));
  const setOpen = async (open: boolean) => {
    rerender(
      <>
        {draw(open)}
        <PortalHost />
      </>,
    );
    await pass(500);
  };
  await pass(500);
  await press('川A1');
  expect(screen.getByLabelText('加载中')).toBeTruthy();

  await setOpen(false);
  await setOpen(true);
  works[0].answer();
  await press('川A1');
  expect(onClose).not.toHaveBeenCalled();
  works[1].answer();
  await pass(10);
  expect(onClose).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});
