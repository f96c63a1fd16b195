import { reqCurrentCar } from '@/api/currentVehicle';
import { reqVehicleChange } from '@/api/vehicle';
import { saveTokenSession } from '@/core/session';
import { showToast } from '@/core/toast';
import { needReloadDigitalCarList } from '@/core/vehicleEvents';
import { doorModel } from '@/store/models/doorModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { appShell } from '@/platform/appShell';
import { later } from '@/testing/fakeCloud';
import { askVehicleStatus } from './ble/channel';
import { commandedVin } from './commandedVehicle';
import { switchVehicle } from './switchVehicle';

jest.mock('@/api/currentVehicle', () => ({
  ...jest.requireActual('@/api/currentVehicle'),
  reqCurrentCar: jest.fn(),
}));
jest.mock('@/api/vehicle', () => ({ ...jest.requireActual('@/api/vehicle'), reqVehicleChange: jest.fn() }));
jest.mock('@/platform/appShell', () => ({ appShell: { onAppState: jest.fn() } }));
const [[turnTo]] = jest.mocked(appShell.onAppState).mock.calls;
jest.mock('@/core/toast', () => ({ showToast: jest.fn() }));
jest.mock('./ble/channel', () => ({ askVehicleStatus: jest.fn() }));
jest.mock('./cloudCommands', () => ({ queryLocation: jest.fn(), queryStatus: jest.fn() }));
jest.mock('./socket', () => ({ SocketController: { checkAndReConnect: jest.fn() } }));

const change = jest.mocked(reqVehicleChange);
const current = jest.mocked(reqCurrentCar);
const reply = <T>(data: T, code = 200, msg = '') => ({ code, msg, data });
const vin = () => vehicleModel.getState().currentCar.vin;

beforeEach(async () => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  await saveTokenSession('access', 'refresh');
  vehicleModel.changeState({ mock: false, currentCar: { vin: 'OLD' }, information: { soc: 80 } });
  doorModel.changeState({ carDoor: 'open' });
});
afterEach(() => {
  jest.clearAllTimers();
  jest.restoreAllMocks();
});

test('the old figures go before the cloud is asked, and no second switch begins meanwhile', async () => {
  const answer = later<ReturnType<typeof reply<{ vin: string }>>>();
  change.mockReturnValue(answer.promise);
  current.mockResolvedValue(reply({ vin: 'NEW' }));
  const reloaded = jest.fn();
  const stop = needReloadDigitalCarList.on(reloaded);

  const first = switchVehicle({ id: 7, vin: 'NEW' });
  expect(vehicleModel.getState()).toMatchObject({ information: {}, switchingTo: 'NEW' });
  expect(doorModel.getState().carDoor).not.toBe('open');
  expect(await switchVehicle({ id: 8, vin: 'OTHER' })).toBe(false);
  expect(showToast).toHaveBeenLastCalledWith('正在切换车辆，请稍候');

  answer.answer(reply({ vin: 'NEW' }));
  expect(await first).toBe(true);
  expect(change.mock.calls).toEqual([[7]]);
  expect(vin()).toBe('NEW');
  expect(vehicleModel.getState().switchingTo).toBeUndefined();
  expect(reloaded).toHaveBeenCalledTimes(1);
  stop();
});

test.each([
  ['a refusal', () => Promise.resolve(reply(undefined, 500, '暂无权限')), '暂无权限'],
  ['a refusal without a word', () => Promise.resolve(reply(undefined, 500)), '切换车辆失败！'],
  ['no answer', () => Promise.reject(new Error('timeout')), '切换车辆失败，请稍候重试'],
])('%s is told, and the current vehicle comes back', async (_, answer, text) => {
  change.mockImplementation(answer);
  current.mockResolvedValue(reply({ vin: 'OLD' }));
  expect(await switchVehicle({ id: 7, vin: 'NEW' })).toBe(false);
  expect(showToast).toHaveBeenCalledWith(text);
  await jest.advanceTimersByTimeAsync(0);
  expect(current).toHaveBeenCalledTimes(1);
  expect(vehicleModel.getState().switchingTo).toBeUndefined();
});

test.each([
  ['a switch that failed', 'NEW', 500],
  ['the choice of the vehicle that is current', 'OLD', 200],
])('after %s what was known is there again, and the vehicle is asked', async (_, chosen, code) => {
  change.mockResolvedValue(reply(undefined, code));
  current.mockResolvedValue(reply({ vin: 'OLD' }));
  await switchVehicle({ id: 7, vin: chosen });
  expect(doorModel.getState().carDoor).toBe('open');
  expect(vehicleModel.getState().information).toEqual({ soc: 80 });
  expect(askVehicleStatus).toHaveBeenCalledTimes(1);
});

test('what the vehicle has reported during a failed switch stands', async () => {
  const answer = later<ReturnType<typeof reply<undefined>>>();
  change.mockReturnValue(answer.promise);
  current.mockResolvedValue(reply({ vin: 'OLD' }));
  const switching = switchVehicle({ id: 7, vin: 'NEW' });
  doorModel.changeState({ carDoor: 'close' });
  answer.answer(reply(undefined, 500));
  await switching;
  expect(doorModel.getState().carDoor).toBe('close');
});

test('no vehicle takes commands until the record of the chosen one is there, however late', async () => {
  change.mockResolvedValue(reply({ vin: 'NEW' }));
  current.mockRejectedValueOnce(new Error('timeout')).mockRejectedValueOnce(new Error('timeout'));
  current.mockResolvedValue(reply({ vin: 'NEW' }));
  expect(await switchVehicle({ id: 7, vin: 'NEW' })).toBe(true);
  expect([vin(), commandedVin()]).toEqual(['OLD', undefined]);
  await jest.advanceTimersByTimeAsync(3000);
  expect(commandedVin()).toBeUndefined();
  await jest.advanceTimersByTimeAsync(3000);
  expect(commandedVin()).toBe('NEW');
  expect(current).toHaveBeenCalledTimes(3);
});

test('behind other apps nobody asks for a late record', async () => {
  change.mockResolvedValue(reply({ vin: 'NEW' }));
  current.mockRejectedValueOnce(new Error('timeout')).mockResolvedValue(reply({ vin: 'NEW' }));
  await switchVehicle({ id: 7, vin: 'NEW' });
  turnTo('background');
  await jest.advanceTimersByTimeAsync(60000);
  expect(current).toHaveBeenCalledTimes(1);
  turnTo('active');
  await jest.advanceTimersByTimeAsync(3000);
  expect(commandedVin()).toBe('NEW');
});

test('while only the record is late, another vehicle may be chosen', async () => {
  change.mockResolvedValue(reply({}));
  current.mockRejectedValueOnce(new Error('timeout')).mockResolvedValue(reply({ vin: 'OTHER' }));
  await switchVehicle({ id: 7, vin: 'NEW' });
  expect(await switchVehicle({ id: 8, vin: 'OTHER' })).toBe(true);
  expect(commandedVin()).toBe('OTHER');
  await jest.advanceTimersByTimeAsync(10000);
  expect(jest.mocked(showToast).mock.calls.flat().filter(Boolean)).toEqual([]);
});

test('a lost answer to a change that the cloud has made is no failure', async () => {
  change.mockRejectedValue(new Error('timeout'));
  current.mockResolvedValue(reply({ vin: 'NEW' }));
  expect(await switchVehicle({ id: 7, vin: 'NEW' })).toBe(true);
  expect(commandedVin()).toBe('NEW');
});
