/*
 * Renders the dialog from store state alone and checks the one text it shows. The rows cover the
 * loss of an own vehicle and of a borrowed one, with and without a custom number, and a next
 * vehicle that has a plate, only a vin, or nothing.
 */
import { screen } from '@testing-library/react-native';
import { fakeCloud } from '@/testing/fakeCloud';
import { pass, show } from '@/testing/screen';
import { mineModel } from '@/store/models/mineModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { TakenAwayModal } from './TakenAwayModal';

const next = { vin: 'V2', plateNumber: '陕B2', customNumbering: '' };

// With isShowId on, the former vehicle reads 一号, while the next one has an empty customNumbering
// and falls back to its plate, 陕B2. Without a next vin the second line is left out.
test.each([
  [{ next, isOwn: true }, false, '陕A1已不是当前车辆\n当前车辆：陕B2'],
  [{ next, isOwn: false }, true, '您对一号的用车权限已结束\n当前车辆：陕B2'],
  [{ next: { vin: 'V2' }, isOwn: false }, false, '您对陕A1的用车权限已结束\n当前车辆：V2'],
  [{ next: {}, isOwn: false }, false, '您对陕A1的用车权限已结束'],
])('it says what has become of the vehicle and names the next one: %j', async (takenAway, isShowId, text) => {
  jest.useFakeTimers();
  fakeCloud({});
  mineModel.changeState({ isShowId });
  vehicleModel.changeState({
    currentCar: { vin: 'V1', plateNumber: '陕A1', customNumbering: '一号' },
    takenAway,
  });
  show(<TakenAwayModal />);
  await pass(500);
  expect(screen.getByText(text)).toBeTruthy();
});
