import { currentVehicle } from '@/api/currentVehicle';
import { airModel } from '@/store/models/airModel';
import { bleCommModel } from '@/store/models/bleCommModel';
import { bleKeyModel } from '@/store/models/bleKeyModel';
import { doorModel } from '@/store/models/doorModel';
import { mineModel } from '@/store/models/mineModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { getPermissionMaskByCommand, simulateCommand, simulateStatusReport } from './debugSimulator';
import { getVehiclePermissions } from './permissions';

jest.mock('@/platform/keyModule', () => ({
  keyModule: jest.requireActual('./testing/fakeVehicle').createFakeVehicle(),
}));

beforeEach(() => {
  jest.useFakeTimers();
  [bleKeyModel, mineModel, vehicleModel].forEach((model) => model.resetUser());
  doorModel.changeState({ carDoor: 'close' });
});
afterEach(() => {
  jest.clearAllTimers();
  jest.restoreAllMocks();
});

test.each([
  ['success', 'open'],
  ['failed', 'close'],
  ['timeout', 'close'],
] as const)('a made-up %s ends the command as a vehicle’s answer would', async (outcome, carDoor) => {
  const simulation = simulateCommand('doorUnlockLock', 'unlock', outcome);
  expect(bleCommModel.getState().currentCommand).toMatchObject({ type: 'doorUnlockLock', status: 'sending' });
  await jest.advanceTimersByTimeAsync(2000);
  await simulation;
  expect(bleCommModel.getState().commandHistory[0].status).toBe(outcome);
  expect(doorModel.getState().carDoor).toBe(carDoor);
});

test('a report changes what it is about and nothing else', async () => {
  airModel.changeAirState({ airCount: 25, gear: 4 });
  void simulateStatusReport('acTemperature', 20);
  await jest.advanceTimersByTimeAsync(100);
  expect(airModel.getState().airStatus).toMatchObject({ airCount: 20, gear: 4 });
  expect(doorModel.getState().carDoor).toBe('close');
});

test('masks come from the key’s own permissions', async () => {
  expect(getPermissionMaskByCommand('carFinding')).toBe('0000');
  await getVehiclePermissions({ vin: 'V1' });
  expect(getPermissionMaskByCommand('carFinding')).toBe('0004');
  expect(getPermissionMaskByCommand('acTempMode')).toBe('0003');
  expect(getPermissionMaskByCommand('doorUnlockLock')).toBe('0001');
});

test('a fleet member’s masks come with the vehicle', () => {
  mineModel.changeState({ deptType: 'team' });
  const bluetoothKeyAuths = [{ permissionDescription: '寻车', permissionMask: '0104' }];
  vehicleModel.changeState({ currentCar: currentVehicle({ vin: 'V1', bluetoothKeyAuths }) });
  expect(getPermissionMaskByCommand('carFinding')).toBe('0104');
});
