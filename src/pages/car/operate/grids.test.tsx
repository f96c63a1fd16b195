/*
 * Checks which entries the page's panels offer, what they do when pressed, and the two helpers for
 * activities and Bluetooth names. The panels are rendered against the real stores, which each test
 * fills first. Presses show their result in two lists, one of routes opened and one of toasts
 * shown.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ActivityRecord } from '@/api/activity';
import type { AppNavigation } from '@/core/navigation';
import { toastShown } from '@/core/toast';
import { digitalKeyModel, type KeyStatus } from '@/store/models/digitalKeyModel';
import { mineModel } from '@/store/models/mineModel';
import { vehicleModel, type CurrentVehicleRecord } from '@/store/models/vehicleModel';
import { activityEntries } from './activityEntries';
import { generateBluetoothName } from './bluetoothName';
import { PanelCloudControl } from './PanelCloudControl';
import { PanelManager } from './PanelManager';
import { PanelVehicleService } from './PanelVehicleService';

const opened: unknown[][] = [];
/**
 * Notes the arguments of navigate as one list per call, so a test can compare route and parameters
 * together.
 */
const navigation = { navigate: (...route: unknown[]) => opened.push(route) } as unknown as AppNavigation;
const toasts: string[] = [];
toastShown.on((text) => toasts.push(text));
/**
 * The query gives an empty list when there is no button, so a panel that shows nothing can be
 * compared as well.
 */
const labels = () => screen.queryAllByRole('button').map(({ props }) => props.accessibilityLabel);

const pto = [{ id: 1, operateName: '取力器', operateKey: 'pto_set' }];
const vehicle = { vin: 'V1', plateNumber: '川A1', customNumbering: 'B7', permission: ['1', '2'] };
/**
 * The given fields go over the defaults, and one given as undefined replaces its default too.
 */
const showVehicle = (fields: CurrentVehicleRecord) =>
  vehicleModel.changeState({ mock: false, currentCar: { ...vehicle, ...fields } });

// Setting the length empties both lists in place, which the listener and the navigation still
// hold. The void keeps the hook from returning the number.
beforeEach(() => void (opened.length = toasts.length = 0));

// A tempAble of 0 still offers the heating, while -1 and undefined do not. With neither entry
// left, the panel's title disappears too.
test.each([
  { operateTypeList: pto, tempAble: 0, shown: ['取力器控制', '电池预约加热'] },
  { operateTypeList: pto, tempAble: -1, shown: ['取力器控制'] },
  { operateTypeList: [], tempAble: 1, shown: ['电池预约加热'] },
  { operateTypeList: undefined, tempAble: undefined, shown: [] },
])('the cloud offers $shown', ({ shown, ...fields }) => {
  showVehicle(fields);
  render(<PanelCloudControl navigation={navigation} />);
  expect(labels()).toEqual(shown);
  expect(!!screen.queryByText('掌上云控')).toBe(shown.length > 0);
});

// The permissions given here lack the '2' of the default vehicle. The toasts are compared in the
// order of the buttons: two from cloud control, then two from vehicle service.
test('what needs the right to operate refuses by name, the rest opens', () => {
  showVehicle({ permission: ['1', '3'], tempAble: 1, operateTypeList: pto });
  render(
    <>
      <PanelCloudControl navigation={navigation} />
      <PanelVehicleService navigation={navigation} />
    </>,
  );
  for (const label of labels()) fireEvent.press(screen.getByLabelText(label));
  const noControl = '暂无控车权限，请联系车主或车队长';
  const noOperation = '暂无操作权限，请联系车主或车队长';
  expect(toasts).toEqual([noControl, noControl, noOperation, noOperation]);
  expect(opened).toEqual([['MaintenanceHistory', { vin: 'V1', plateNumber: '川A1' }]]);
});

// For the owner hasBluetoothKey stays false and the key status decides. For the fleet member the
// status stays 'normal' and hasBluetoothKey decides.
test.each<[string, string, boolean, KeyStatus, boolean]>([
  ['an owner with a key to fetch', '', false, 'can_download', true],
  ['an owner without a key', '', false, 'no_key', false],
  ['a fleet member whose truck has a key', 'team', true, 'normal', true],
  ['a fleet member whose truck has none', 'team', false, 'normal', false],
])('%s', (_, deptType, hasBluetoothKey, digitalKeyStatus, hasEntry) => {
  mineModel.changeState({ deptType });
  showVehicle({ hasBluetoothKey });
  digitalKeyModel.changeState({ digitalKeyStatus });
  render(<PanelManager navigation={navigation} />);
  expect(labels().includes('数字钥匙')).toBe(hasEntry);
});

/**
 * The name defaults to the id as text, so the expected names below read as ids.
 */
const activity = (activityId: number, type: number, activityName = `${activityId}`) =>
  ({ activityId, type, activityName }) as ActivityRecord;

// Without a report the built-in one takes the first of three places, so activity 4 drops out. The
// late report, of type 3, moves from third place to the front and pushes out activity 4 as well.
test.each([
  ['nothing', [], ['年终报告']],
  ['no report', [activity(1, 1), activity(2, 2), activity(4, 1)], ['年终报告', '1', '2']],
  ['a late report', [activity(1, 1), activity(2, 1), activity(3, 3), activity(4, 1)], ['3', '1', '2']],
  ['one by its name', [activity(1, 1), activity(2, 1, '年终报告')], ['年终报告', '1']],
])('the annual report leads the strip: %s', (_, activities, names) => {
  expect(activityEntries(activities).map(({ activityName }) => activityName)).toEqual(names);
});

// The name ends in the last eight characters of the VIN. Seven are too few and give eight zeros,
// as no VIN does; exactly eight are used whole.
test.each([
  ['LQC2026TRK00001AB', 'TAVREKK00001AB'],
  ['1234567', 'TAVREK00000000'],
  ['12345678', 'TAVREK12345678'],
  [undefined, 'TAVREK00000000'],
])('the vehicle %s is called %s', (vin, name) => expect(generateBluetoothName(vin)).toBe(name));
