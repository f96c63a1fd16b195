/*
 * Runs the sheet on a stored vehicle list and a faked cloud and reads the order of its rows. One
 * test holds the cloud's answer back, so that the stored rows can be compared with those after it;
 * the other starts from an empty store.
 */
import { fireEvent, screen, within } from '@testing-library/react-native';
import { PortalHost } from '@/components/dialogs/Portal';
import { saveTokenSession } from '@/core/session';
import { storeVehicleList } from '@/services/vehicleList';
import { vehicleModel } from '@/store/models/vehicleModel';
import { fakeCloud, later } from '@/testing/fakeCloud';
import { pass, show } from '@/testing/screen';
import { OwnVehicleSheet } from './OwnVehicleSheet';

jest.mock('@shopify/flash-list', () => ({ FlashList: jest.requireActual('react-native').FlatList }));

const LIST = 'GET /app/app-vehicle-manager/v1.0/fleet-info/vehicle';
/**
 * The first argument only names the default vehicle: listOf('V1', 'V1', 'V2', 'V3') gives three
 * rows.
 */
const listOf = (first: string, ...vins: string[]) =>
  vins.map((vin) => ({ vin, plateNumber: vin, isAudit: 1, defaul: vin === first }));
const rows = () =>
  screen.getAllByRole('radio').map((row) => within(row).getAllByText(/^V/)[0].props.children);
const rowOf = (vin: string) => screen.getByRole('radio', { name: vin });

beforeEach(async () => {
  jest.useFakeTimers();
  await saveTokenSession('token');
  vehicleModel.changeState({ currentCar: { vin: 'V3' } });
});
afterEach(() => void jest.useRealTimers());

test('the vehicle on screen leads the remembered list, and no row moves when the fresh one comes', async () => {
  await storeVehicleList(listOf('V1', 'V1', 'V2', 'V3'));
  const answer = later<object>();
  fakeCloud({ [LIST]: () => answer.promise });
  const onPick = jest.fn();
  const draw = (open: boolean) => <OwnVehicleSheet open={open} onPick={onPick} />;
  const { rerender } = show(draw(true));
  await pass(500);
  expect(rows()).toEqual(['V3', 'V1', 'V2']);

  answer.answer({ code: 200, msg: '', data: listOf('V2', 'V4', 'V2', 'V3') });
  await pass(500);
  // V4 is new and goes to the end; V1 is missing from the answer and keeps its row, but can't be
  // pressed.
  expect(rows()).toEqual(['V3', 'V1', 'V2', 'V4']);
  expect(screen.getAllByRole('radio', { disabled: true })).toEqual([rowOf('V1')]);
  fireEvent.press(rowOf('V2'));
  expect(onPick).toHaveBeenCalledWith(expect.objectContaining({ vin: 'V2', defaul: true }));

  // Closing gives up the kept places: V3 then leads as the current vehicle, V1 is gone, and V4 and
  // V2 stand in the answer's order.
  for (const open of [false, true]) {
    rerender(
      <>
        {draw(open)}
        <PortalHost />
      </>,
    );
    await pass(500);
  }
  expect(rows()).toEqual(['V3', 'V4', 'V2']);
});

test('where nothing is remembered, the fresh list begins with its default vehicle', async () => {
  await storeVehicleList([]);
  fakeCloud({ [LIST]: { code: 200, msg: '', data: listOf('V2', 'V1', 'V2', 'V3') } });
  show(<OwnVehicleSheet open onPick={jest.fn()} />);
  await pass(500);
  expect(rows()).toEqual(['V2', 'V1', 'V3']);
});
