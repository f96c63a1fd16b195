import { AxiosError, type AxiosResponse } from 'axios';
import { reqCurrentCar, type CurrentVehicleRecord } from '@/api/currentVehicle';
import { reqVehicleList, type FleetVehicleRecord } from '@/api/vehicle';
import { clearTokenSession, saveTokenSession } from '@/core/session';
import { DataStorage } from '@/core/storage';
import { appShell } from '@/platform/appShell';
import { airModel } from '@/store/models/airModel';
import { doorModel } from '@/store/models/doorModel';
import { tirePressModel } from '@/store/models/tirePressModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { later } from '@/testing/fakeCloud';
import { queryLocation, queryStatus } from './cloudCommands';
import { commandedVin } from './commandedVehicle';
import {
  cancelGetCurrentVehicle,
  leaveTakenVehicle,
  reqCurrentVehicle,
  startGetCurrentVehicle,
} from './currentVehicle';
import {
  clearVehicleSession,
  loadVehicleSession,
  saveVehicleControls,
  saveVehicleInfoSession,
  saveVehicleSession,
} from './vehicleSession';

jest.mock('@/api/currentVehicle', () => ({
  ...jest.requireActual('@/api/currentVehicle'),
  reqCurrentCar: jest.fn(),
}));
jest.mock('@/api/vehicle', () => ({ ...jest.requireActual('@/api/vehicle'), reqVehicleList: jest.fn() }));
jest.mock('@/platform/appShell', () => ({ appShell: { onAppState: jest.fn() } }));
const [[turnTo]] = jest.mocked(appShell.onAppState).mock.calls;
jest.mock('./cloudCommands', () => ({ queryLocation: jest.fn(), queryStatus: jest.fn() }));
jest.mock('./socket', () => ({ SocketController: { checkAndReConnect: jest.fn() } }));

const request = jest.mocked(reqCurrentCar);
const reply = (data: CurrentVehicleRecord | undefined, code = 200) => ({ code, msg: '', data });
const listOf = (...vins: string[]) => {
  const data = vins.map((vin) => ({ vin }) as FleetVehicleRecord);
  jest.mocked(reqVehicleList).mockResolvedValue({ code: 200, msg: '', data });
  return data;
};
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
const state = () => vehicleModel.getState();
const stored = async (key: string) => JSON.parse((await DataStorage.get(key)) ?? 'null');

beforeEach(async () => {
  jest.useFakeTimers();
  await DataStorage.clear();
  await saveTokenSession('access', 'refresh');
  vehicleModel.resetUser();
  jest.mocked(queryLocation).mockClear();
  request.mockReset().mockResolvedValue(reply({ vin: 'V1', permission: ['1', '3'] }));
  listOf('V1', 'V2');
});
afterEach(() => {
  cancelGetCurrentVehicle();
  jest.clearAllTimers();
  jest.restoreAllMocks();
});

test('a loaded vehicle ends the demo, is stored, and its live state is asked for', async () => {
  await reqCurrentVehicle();
  expect(state()).toMatchObject({
    mock: false,
    pageLoading: false,
    currentCar: { vin: 'V1', permission: ['1', '3'] },
  });
  expect(queryLocation).not.toHaveBeenCalled();
  await pass(500);
  expect(queryLocation).toHaveBeenCalledWith('V1');
  expect(queryStatus).toHaveBeenCalledWith('V1');
  expect(await stored('CurrentVehicle')).toMatchObject({ vin: 'V1' });
});

test('a key that has come onto the phone is stored with its vehicle at once', async () => {
  await reqCurrentVehicle();
  await pass(0);
  request.mockResolvedValue(reply({ vin: 'V1', bluetoothKeyDownload: true }));
  await reqCurrentVehicle();
  await pass(0);
  expect(await stored('CurrentVehicle')).toMatchObject({ bluetoothKeyDownload: true });
});

test.each([
  ['no vehicle', reply(undefined, 10225)],
  ['an empty record', reply({})],
])('%s after the last one was unbound brings the demo back and forgets the stored one', async (_, answer) => {
  await reqCurrentVehicle();
  await pass(0);
  vehicleModel.changeState({ unboundVin: 'V1' });
  request.mockResolvedValue(answer);
  await reqCurrentVehicle();
  await pass(1000);
  expect(state()).toMatchObject({ mock: true, currentCar: {} });
  expect(await stored('CurrentVehicle')).toBeNull();
});

test('on a start without network the last vehicle shows with its own live state', async () => {
  await saveVehicleSession({ vin: 'V1' });
  await saveVehicleInfoSession({ information: { vin: 'V1', soc: 44 }, location: {} });
  request.mockRejectedValue(new Error('网络错误'));
  await reqCurrentVehicle();
  expect(state()).toMatchObject({ mock: false, currentCar: { vin: 'V1' }, information: { soc: 44 } });
});

test('what an earlier run has stored wrong breaks no start', async () => {
  await DataStorage.save('CurrentVehicle', '{"vin":"V1","operateTypeList":{},"img":7,"permission":"1,3"}');
  await DataStorage.save('CurrentVehicleInfo', '{"information":{"vin":"V1","soc":"44"},"location":null}');
  await DataStorage.save(
    'CurrentVehicleControls',
    '{"vin":"V1","airStatus":{"roomTemp":"21.5","airCount":null}}',
  );
  await loadVehicleSession();
  expect(state()).toMatchObject({
    currentCar: { operateTypeList: [], img: '7', permission: ['1', '3'] },
    information: { soc: 44 },
    location: {},
  });
  expect(airModel.getState().airStatus).toMatchObject({ roomTemp: 21.5, airCount: 20 });
});

test('never another vehicle’s live state', async () => {
  await saveVehicleSession({ vin: 'V1' });
  await saveVehicleInfoSession({ information: { vin: 'V1', soc: 44 }, location: {} });
  await saveVehicleSession({ vin: 'V2' });
  await loadVehicleSession();
  expect(state()).toMatchObject({ currentCar: { vin: 'V2' }, information: {} });
  await saveVehicleInfoSession({ information: { vin: 'V1', soc: 43 }, location: {} });
  await loadVehicleSession();
  expect(state().information).toEqual({});
});

test.each([
  ['V1', 'open'],
  ['V2', 'close'],
])('doors left open in V1 show after a start of the app with %s as %s', async (vin, carDoor) => {
  vehicleModel.changeState({ currentCar: { vin: 'V1' } });
  doorModel.changeState({ carDoor: 'open' });
  await saveVehicleControls();
  await saveVehicleSession({ vin });

  vehicleModel.changeState({ currentCar: {} });
  doorModel.changeState({ carDoor: 'close' });
  await loadVehicleSession();
  expect(doorModel.getState().carDoor).toBe(carDoor);
});

test('an air conditioner that ran when the vehicle last spoke is off once its minutes are over', async () => {
  const isOn = () => airModel.getState().airStatus.airStatus === 'open';
  vehicleModel.changeState({ currentCar: { vin: 'V1' } });
  airModel.changeAirState({ airStatus: 'open', time: 10 });
  await saveVehicleControls();
  await saveVehicleSession({ vin: 'V1' });
  jest.advanceTimersByTime(599999);
  expect(isOn()).toBe(true);
  jest.advanceTimersByTime(1);
  expect(isOn()).toBe(false);

  vehicleModel.changeState({ currentCar: {} });
  await loadVehicleSession();
  jest.advanceTimersByTime(0);
  expect(isOn()).toBe(false);
});

test('the same vehicle is written again only after two minutes', async () => {
  await saveVehicleSession({ vin: 'V1', speed: 1 });
  await saveVehicleSession({ vin: 'V1', speed: 2 });
  expect(await stored('CurrentVehicle')).toMatchObject({ speed: 1 });
  await pass(120001);
  await saveVehicleSession({ vin: 'V1', speed: 3 });
  expect(await stored('CurrentVehicle')).toMatchObject({ speed: 3 });
});

test.each<[string, () => Promise<ReturnType<typeof reply>>]>([
  ['that fails', async () => reply(undefined, 500)],
  ['that names no vehicle, though the list has it', async () => reply(undefined, 10225)],
  [
    'whose token was renewed on the way',
    () => Promise.reject(new AxiosError('', '', undefined, undefined, { status: 401 } as AxiosResponse)),
  ],
])('a reload %s keeps the vehicle and the newer state that is on screen', async (_, answer) => {
  await reqCurrentVehicle();
  await saveVehicleInfoSession({ information: { vin: 'V1', soc: 44 }, location: {} });
  vehicleModel.changeState({ information: { vin: 'V1', soc: 40 } });
  request.mockImplementation(answer);
  await reqCurrentVehicle();
  expect(state()).toMatchObject({ mock: false, currentCar: { vin: 'V1' }, information: { soc: 40 } });
  expect(await stored('CurrentVehicle')).toMatchObject({ vin: 'V1' });
});

test('another vehicle starts with nothing of the last one', async () => {
  await reqCurrentVehicle();
  doorModel.changeState({ carDoor: 'open' });
  tirePressModel.changeState({ tirePress: { data: [8], min: 8, max: 8, type: 2, time: '08:00' } });
  vehicleModel.changeState({ vehicleStatusLoaded: true });
  request.mockResolvedValue(reply({ vin: 'V2' }));
  await reqCurrentVehicle(true);
  expect(doorModel.getState().carDoor).toBe('open');
  await leaveTakenVehicle();
  expect(doorModel.getState().carDoor).toBe('close');
  expect(tirePressModel.getState().tirePress.type).toBe(9);
  expect(state().vehicleStatusLoaded).toBe(false);
});

describe('when the cloud names another vehicle', () => {
  const shown = () => [state().currentCar.vin, state().takenAway, commandedVin()];
  const nextAfter = async (prepare: () => void, next: CurrentVehicleRecord = { vin: 'V2' }) => {
    await reqCurrentVehicle();
    prepare();
    request.mockResolvedValue(reply(next));
    await reqCurrentVehicle(true);
    return shown();
  };

  test.each<[string, string[], CurrentVehicleRecord, boolean]>([
    ['was taken from him', ['V2'], { vin: 'V2' }, false],
    ['was his only one', [], {}, false],
    ['was exchanged on his other phone', ['V1', 'V2'], { vin: 'V2' }, true],
  ])(
    'the user hears that the former one %s, and until then no vehicle takes commands',
    async (_, own, next, isOwn) => {
      expect(await nextAfter(() => listOf(...own), next)).toEqual(['V1', { next, isOwn }, undefined]);
      request.mockRejectedValue(new Error('网络错误'));
      await reqCurrentVehicle(true);
      expect(shown()).toEqual(['V1', { next, isOwn }, undefined]);
      await leaveTakenVehicle();
      expect(shown()).toEqual([next.vin, undefined, next.vin]);
    },
  );

  test.each([
    ['with no vehicle he has lost his', {}, false],
    ['another vehicle is a change like any other', { vin: 'V2' }, true],
  ])('when the list is refused, %s', async (_, next, isOwn) => {
    const refuse = () => jest.mocked(reqVehicleList).mockResolvedValue({ code: 500, msg: '', data: [] });
    expect(await nextAfter(refuse, next)).toEqual(['V1', { next, isOwn }, undefined]);
    expect(await stored('CurrentVehicle')).toEqual(isOwn ? expect.objectContaining({ vin: 'V1' }) : null);
  });

  test('one that he has applied for anew is lost all the same', async () => {
    const apply = () => void (listOf('V1', 'V2')[0].isAudit = 0);
    expect(await nextAfter(apply)).toEqual(['V1', { next: { vin: 'V2' }, isOwn: false }, undefined]);
  });

  test('also when it is one that he had unbound here, and has got back since', async () => {
    await nextAfter(() => vehicleModel.changeState({ unboundVin: 'V1' }));
    request.mockResolvedValue(reply({ vin: 'V1' }));
    vehicleModel.changeState({ switchingTo: 'V1' });
    const settle = () => vehicleModel.changeState({ switchingTo: undefined });
    expect(await nextAfter(settle)).toEqual(['V1', { next: { vin: 'V2' }, isOwn: true }, undefined]);
  });

  test('he gets the one that he was told of, and hears of each further change', async () => {
    await nextAfter(() => {});
    request.mockResolvedValue(reply({ vin: 'V3' }));
    await leaveTakenVehicle();
    expect(shown()).toEqual(['V2', { next: { vin: 'V3' }, isOwn: true }, undefined]);
    request.mockResolvedValue(reply({ vin: 'V2' }));
    await reqCurrentVehicle(true);
    expect(shown()).toEqual(['V2', undefined, 'V2']);
  });

  test('also when he has chosen a third one, whose record is late', async () => {
    const choose = () => vehicleModel.changeState({ switchingTo: 'V3', isRecordLate: true });
    expect(await nextAfter(choose)).toEqual(['V1', { next: { vin: 'V2' }, isOwn: true }, undefined]);
    await leaveTakenVehicle();
    expect(shown()).toEqual(['V2', undefined, 'V2']);
  });

  test('the former one is not asked for its state any more: a late answer names no vehicle', async () => {
    await nextAfter(() => vehicleModel.changeState({ switchingTo: 'V2' }), { vin: 'V1' });
    jest.mocked(queryStatus).mockClear();
    await pass(500);
    expect(queryStatus).not.toHaveBeenCalled();
  });

  test.each([
    ['he has unbound it here', () => (listOf('V2'), vehicleModel.changeState({ unboundVin: 'V1' }))],
    ['he has chosen the other one', () => vehicleModel.changeState({ switchingTo: 'V2' })],
    [
      'he chooses the other one while it is looked into',
      () =>
        jest.mocked(reqVehicleList).mockImplementation(async () => {
          vehicleModel.changeState({ switchingTo: 'V2' });
          return { code: 200, msg: '', data: [] };
        }),
    ],
  ])('nothing is said when %s', async (_, prepare) => {
    expect((await nextAfter(prepare)).slice(0, 2)).toEqual(['V2', undefined]);
  });

  test('the former one stays until it is known why', async () => {
    const noAnswer = () => jest.mocked(reqVehicleList).mockRejectedValue(new Error('网络错误'));
    expect(await nextAfter(noAnswer)).toEqual(['V1', undefined, 'V1']);
  });
});

test('of overlapping loads the newest decides, and each caller waits for it', async () => {
  let answerOld = (_answer: ReturnType<typeof reply>) => {};
  request.mockReturnValueOnce(new Promise((resolve) => (answerOld = resolve)));
  const old = reqCurrentVehicle();
  await pass(0);
  request.mockResolvedValue(reply({ vin: 'V2' }));
  await reqCurrentVehicle(true);
  expect(state().pageLoading).toBe(true);
  answerOld(reply({ vin: 'V1' }));
  await old;
  expect(state()).toMatchObject({ currentCar: { vin: 'V2' }, pageLoading: false });
});

test('an answer after signing out is nobody’s', async () => {
  let answer = (_answer: ReturnType<typeof reply>) => {};
  request.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  const load = reqCurrentVehicle();
  await pass(0);
  await clearTokenSession();
  await clearVehicleSession();
  answer(reply({ vin: 'V1' }));
  await load;
  expect(state().mock).toBe(true);
  expect(await stored('CurrentVehicle')).toBeNull();
});

test('a copy that is being written when the user signs out does not come back', async () => {
  const writing = [
    saveVehicleSession({ vin: 'V1' }),
    saveVehicleInfoSession({ information: { vin: 'V1' }, location: {} }),
  ];
  await clearVehicleSession();
  await Promise.all(writing);
  expect([await stored('CurrentVehicle'), await stored('CurrentVehicleInfo')]).toEqual([null, null]);
});

test('the poll asks every 20 s until the status is known, then every 40 s', async () => {
  await reqCurrentVehicle();
  startGetCurrentVehicle();
  startGetCurrentVehicle();
  request.mockClear();
  await pass(60000);
  expect(request).toHaveBeenCalledTimes(3);
  vehicleModel.changeState({ vehicleStatusLoaded: true });
  await pass(80000);
  expect(request).toHaveBeenCalledTimes(5);
  // The clock is set back.
  jest.setSystemTime(Date.now() - 3600000);
  await pass(80000);
  expect(request.mock.calls.length).toBeGreaterThan(6);
});

test('a look of seconds at another app costs nobody the vehicle that he waits for', async () => {
  const slow = later<ReturnType<typeof reply>>();
  request.mockReturnValue(slow.promise);
  startGetCurrentVehicle();
  const loading = reqCurrentVehicle();
  const lookElsewhere = async (ms: number) => {
    turnTo('background');
    await pass(ms);
    turnTo('active');
    await pass(0);
    return request.mock.calls.length;
  };
  expect(await lookElsewhere(3000)).toBe(1);
  slow.answer(reply({ vin: 'V1' }));
  await loading;
  expect(state().currentCar.vin).toBe('V1');
  expect(await lookElsewhere(3000)).toBe(2);
});
