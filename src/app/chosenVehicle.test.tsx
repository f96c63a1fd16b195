/*
 * Checks that five screens ask the cloud about the right truck. Each is opened with one VIN in its
 * route while the store holds another as current; the fake cloud logs the requests, and the test
 * reads that log after opening and after each pick.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { saveTokenSession } from '@/core/session';
import VehicleCtrlRecords from '@/pages/car/VehicleCtrlRecords';
import BatteryPreheat from '@/pages/preheat/BatteryPreheat';
import EnergyStatistics from '@/pages/statistics/EnergyStatistics';
import DrivingTrack from '@/pages/trajectory/DrivingTrack';
import ChargeRecord from '@/pages/vehicles/ChargeRecord';
import { vehicleModel } from '@/store/models/vehicleModel';
import { fakeCloud } from '@/testing/fakeCloud';
import { pass, press, show } from '@/testing/screen';

jest.mock('@shopify/flash-list', () => ({ FlashList: jest.requireActual('react-native').FlatList }));
jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true, useFocusEffect() {} }));
jest.mock('@/components/charts/Chart', () => ({ Chart: () => null, prepareCharts: () => {} }));
jest.mock('@/components/map/MapView', () => ({ MapView: () => null }));

/**
 * None of the three is contained in another, so a plain text search tells them apart. CURRENT is
 * the trap: a screen that falls back on the store's truck puts it into the log.
 */
const [OPENED, CHOSEN, CURRENT] = ['LQC2026TRK00001AB', 'LQC2026TRK00002AB', 'LQC2026TRK00003AB'];
const LIST = 'GET /app/app-vehicle-manager/v1.0/fleet-info/vehicle';

afterEach(() => jest.useRealTimers());

/** Chosen again, the truck on view loads again: after a refusal that is the only way on. */
const again = ['川A1', '川A2'];

test.each<[string, ComponentType<any>, string[]]>([
  ['charges', ChargeRecord, again],
  ['commands', VehicleCtrlRecords, again],
  ['energy', EnergyStatistics, again],
  ['tracks', DrivingTrack, again],
  ['preheats', BatteryPreheat, ['川A1']],
])('%s are of the truck that the screen was opened for, then of the chosen one', async (_, Screen, views) => {
  jest.useFakeTimers();
  await saveTokenSession('token');
  vehicleModel.changeState({ mock: false, currentCar: { vin: CURRENT, plateNumber: '川A3' } });
  const trucks = [{ vin: CHOSEN, plateNumber: '川A2', isAudit: 1, tempAble: 1 }];
  const { requests } = fakeCloud({ [LIST]: { code: 200, msg: '', data: trucks } });
  // splice(0) empties the log, so each call sees only what was sent since the last one. The answer
  // follows the array's order and names a VIN once, however many requests carry it.
  const askedFor = () => {
    const sent = JSON.stringify(requests.splice(0));
    return [OPENED, CHOSEN, CURRENT].filter((vin) => sent.includes(vin));
  };

  const navigation = { navigate() {}, isFocused: () => true, addListener: () => () => {} };
  show(<Screen navigation={navigation} route={{ params: { vin: OPENED, plateNumber: '川A1' } }} />);
  await pass(1000);
  expect(askedFor()).toEqual([OPENED]);
  // Each entry is the plate that the picker shows before the pick. With `again` the second round
  // starts from 川A2 and picks 川A2 once more, which must send new requests; an empty log would give
  // [] and fail.
  for (const shown of views) {
    await press(`选择车辆，当前${shown}`);
    await pass(500);
    fireEvent.press(screen.getByRole('radio', { name: '川A2' }));
    await pass(1000);
    expect(askedFor()).toEqual([CHOSEN]);
  }
  screen.unmount();
});
