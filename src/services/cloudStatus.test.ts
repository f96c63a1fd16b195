import { reqRegeoLocation } from '@/api/address';
import type { RemoteControlResult, VehicleLocation } from '@/api/vehicleSocket';
import { DataStorage } from '@/core/storage';
import { airModel } from '@/store/models/airModel';
import { chargeModel } from '@/store/models/chargeModel';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { doorModel } from '@/store/models/doorModel';
import { powerModel } from '@/store/models/powerModel';
import { powerTakeOffModel } from '@/store/models/powerTakeOffModel';
import { tirePressModel } from '@/store/models/tirePressModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { dealCarStatusData, dealCarStatusQuery } from './cloudStatus';
import { dealCarStatusOperation } from './commands/answers';
import { clearLiveState } from './currentVehicle';

jest.mock('@/api/address', () => ({ ...jest.requireActual('@/api/address'), reqRegeoLocation: jest.fn() }));

const lookUp = jest.mocked(reqRegeoLocation);
const found = (address: string) => ({ code: 200, msg: '', data: { address: [address] } });
const shown = () => vehicleModel.getState();

const live = (location: VehicleLocation, vin = 'V1', soc = 50) =>
  dealCarStatusData({ dataType: 'vehicle', data: [{ vin, information: { soc }, location }] });
const result = (type: string, param: object, more: Partial<RemoteControlResult['data']> = {}) =>
  dealCarStatusOperation({
    code: 200,
    method: 'operate',
    data: { vin: 'V1', type, param, result: 3, ...more },
  });
const query = (...params: { type: string; [field: string]: unknown }[]) =>
  dealCarStatusQuery({ code: 200, method: 'query', data: { method: 'query', params } });

beforeEach(async () => {
  await DataStorage.clear();
  clearLiveState();
  vehicleModel.changeState({ currentCar: { vin: 'V1' }, mock: false });
  digitalKeyModel.changeState({ connectMode: '4g', bleConnectStatus: false, bluetoothStatus: 2 });
  lookUp.mockReset().mockResolvedValue(found('长安中路'));
});
afterEach(() => jest.restoreAllMocks());

describe('live data', () => {
  test('an address is asked for again only 100 m from where the last one was found', async () => {
    // Three steps of 80 m each: the second is 160 m from the first place.
    for (const latitude of [34, 34.00072, 34.00144]) await live({ longitude: 108.9, latitude });
    expect(lookUp).toHaveBeenCalledTimes(2);
    expect(shown()).toMatchObject({ location: { address: '长安中路' }, showLocation: true });
  });

  test('a failed look-up costs only the address', async () => {
    lookUp.mockRejectedValue(new Error('网络错误'));
    await live({ longitude: 108.9, latitude: 34, address: '来自车辆' }, 'V1', 61);
    expect(shown()).toMatchObject({ information: { vin: 'V1', soc: 61 }, location: { address: '来自车辆' } });
  });

  test('figures and position don’t wait for the street', async () => {
    let answer = (_address: ReturnType<typeof found>) => {};
    lookUp.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
    const frame = live({ longitude: 108.9, latitude: 34 }, 'V1', 61);
    expect(shown()).toMatchObject({ information: { soc: 61 }, location: { latitude: 34 } });
    answer(found('新街'));
    await frame;
    expect(shown().location).toEqual({ longitude: 108.9, latitude: 34, address: '新街' });
  });

  test('without coordinates nothing is looked up', async () => {
    await live({ longitude: 108.9 });
    expect(lookUp).not.toHaveBeenCalled();
    expect(shown().showLocation).toBe(false);
  });

  test.each([
    ['another vehicle became current', () => vehicleModel.changeState({ currentCar: { vin: 'V2' } })],
    [
      'a newer frame was applied',
      async () => {
        lookUp.mockResolvedValue(found('新地址'));
        await live({ longitude: 109, latitude: 35 }, 'V1', 49);
      },
    ],
  ])('a frame whose look-up ends after %s is dropped', async (_, happen) => {
    let answer = (_address: ReturnType<typeof found>) => {};
    lookUp.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
    const old = live({ longitude: 108.9, latitude: 34 }, 'V1', 50);
    await new Promise(setImmediate);
    await happen();
    const before = shown().information;
    answer(found('旧地址'));
    await old;
    expect(shown().information).toBe(before);
  });

  test('a frame that the vehicle sent earlier is dropped', async () => {
    await live({ timestamp: '2026-01-01 08:00:10' }, 'V1', 49);
    await live({ timestamp: '2026-01-01 08:00:00' }, 'V1', 50);
    await live({ timestamp: '2026-01-01 08:00:20' }, 'V2', 20);
    expect(shown().information.soc).toBe(49);
  });

  test('tyres: the layout comes first, then the pressures, of which one may be 0', async () => {
    const tires = (tirePressure: number[]) =>
      dealCarStatusData({ dataType: 'tire', data: [{ vin: 'V1', tirePressure, timestamp: '08:00' }] });
    await tires([2, 0, 2.9, 3.5]);
    await tires([4, 0, 0]);
    expect(tirePressModel.getState().tirePress).toEqual({
      data: [0, 2.9, 3.5],
      min: 0,
      max: 3.5,
      type: 2,
      time: '08:00',
    });
  });
});

test.each([
  [{ temp: 35 }, { airCount: 16 }],
  [{}, { airCount: 20, gear: 5, time: 10 }],
  [
    { status: 'open', temp: 22, ward: 'gear3', cold: 'cold' },
    { airStatus: 'open', airCount: 22, gear: 3, runModel: 'cold' },
  ],
])('air conditioner %o', async (entry, state) => {
  await query({ type: 'hvac', ...entry });
  expect(airModel.getState().airStatus).toMatchObject(state);
});

test('a status query answers for every group', async () => {
  await query(
    { type: 'door', main: 'close', copilot: 'open' },
    { type: 'preheat', status: 'open' },
    { type: 'batteryStatus', rechargeStatus: 'open', switchStatus: 'close' },
    { type: 'batteryInfo', batteryStateCharge: 120, batteryVoltage: 12.6 },
    { type: 'vcu_bat_shut_off_soc', vcuBatShutOffSoc: 90 },
    { type: 'pto_set', handBrkAssociationSts: 'not_connected', ptoPwrSts: 'unpowered', ptoActSpd: '800' },
  );
  expect(doorModel.getState().carDoor).toBe('open');
  expect(powerModel.getState().carPower).toBe('open');
  expect(chargeModel.getState().carCharge).toMatchObject({
    rechargeStatus: 'open',
    switchStatus: 'close',
    chargeLimit: 90,
    batteryStateCharge: null,
    batteryVoltage: 12.6,
  });
  expect(powerTakeOffModel.getState()).toMatchObject({
    handBrkAssociationSts: 'not_connected',
    ptoActSpd: '0800',
  });
});

test('doors and air conditioner are left to Bluetooth only while the vehicle is really connected', async () => {
  const viaBluetooth = { connectMode: 'ble', bleConnectStatus: true } as const;
  digitalKeyModel.changeState({ ...viaBluetooth, bluetoothStatus: 1 });
  await query({ type: 'door', main: 'open' }, { type: 'preheat', status: 'open' });
  await result('door', { all: 'open' });
  await result('hvac', { operate: 'open', onOff: 1 });
  expect(doorModel.getState().carDoor).toBe('close');
  expect(airModel.getState().airStatus.airStatus).toBe('close');
  expect(powerModel.getState().carPower).toBe('open');

  digitalKeyModel.changeState({ bluetoothStatus: 0 });
  await result('door', { all: 'open' });
  expect(doorModel.getState().carDoor).toBe('open');
});

describe('results of commands', () => {
  test('only a success of this vehicle changes anything', async () => {
    await result('door', { all: 'open' }, { result: 4 });
    await result('door', { all: 'open' }, { vin: 'V2' });
    expect(doorModel.getState().carDoor).toBe('close');
  });

  test('an air-conditioner result changes what it names; its run time is remembered', async () => {
    await result('hvac', { operate: 'open', onOff: 2, time: 15, temp: 0, ward: 'gear8' });
    expect(airModel.getState().airStatus).toMatchObject({
      airStatus: 'close',
      time: 15,
      airCount: 20,
      gear: 8,
    });
    await query({ type: 'hvac', status: 'open' });
    expect(airModel.getState().airStatus.time).toBe(15);
  });

  test.each([
    [{ operate: 1, option: 2 }, { handBrkAssociationSts: 'not_connected' }],
    [{ operate: 2, option: 800 }, { ptoActSpd: '0800' }],
  ])('power take-off %o', async (param, state) => {
    await result('pto_set', param);
    expect(powerTakeOffModel.getState()).toMatchObject(state);
  });

  test('an accepted control code counts although the command failed', async () => {
    await result('door', { all: 'open' }, { result: 4, checkPwd: true });
    expect(Number(await DataStorage.get('saveTime'))).toBeGreaterThan(0);
  });
});

test('a refused command changes nothing, whatever else its answer says', async () => {
  await dealCarStatusOperation({
    code: 10603,
    method: 'operate',
    data: { type: 'door', param: { all: 'open' }, result: 3 },
  });
  expect(doorModel.getState().carDoor).toBe('close');
});
