import type { FleetMonitorInfo, OnlineVehicleInfo } from '@/api/fleet';
import { fleetModel } from '@/store/models/fleetModel';
import { fakeCloud, later } from '@/testing/fakeCloud';
import { dispatchFleetLocation, pollFleetPositions, resetTimer } from './fleetPositions';

const MONITOR = 'GET /app/app-vehicle-manager/v1.0/fleet-info/monitor';
const REGEO = 'POST /app/fms-foundation/v1.0/info/regeo';
const ok = (data: unknown) => ({ code: 200, msg: '', data });

const truck = (vin: string, latitude = 30, more: Partial<OnlineVehicleInfo> = {}) =>
  ({ vin, longitude: 104, latitude, vehicleStatus: 1, ...more }) as OnlineVehicleInfo;
const fleet = (...onlineVehicleInfoList: OnlineVehicleInfo[]): FleetMonitorInfo => ({
  onlineVehicleInfoList,
});
const addresses = () =>
  Object.fromEntries(
    (fleetModel.getState().locations.onlineVehicleInfoList ?? []).map(({ vin, address }) => [vin, address]),
  );
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

beforeEach(() => {
  jest.useFakeTimers();
  fleetModel.resetUser();
  resetTimer();
});
afterEach(() => {
  jest.clearAllTimers();
  jest.restoreAllMocks();
});

test('one look-up a minute carries every vehicle that has moved on or has no address', async () => {
  const { requests } = fakeCloud({
    [REGEO]: ({ body }) => ok({ address: body.map(({ latitude }: { latitude: number }) => `路${latitude}`) }),
  });
  await dispatchFleetLocation(fleet(truck('A'), truck('B', 31), truck('C', 0)));
  expect(requests.map(({ body }) => body)).toEqual([
    [
      { longitude: 104, latitude: 30 },
      { longitude: 104, latitude: 31 },
    ],
  ]);
  expect(addresses()).toEqual({ A: '路30', B: '路31', C: undefined });

  // 0.0008 degrees are 89 m, 0.001 are 111 m.
  const moved = fleet(truck('A', 30.0008, { address: '别处' }), truck('B', 31.001));
  await pass(59000);
  await dispatchFleetLocation(moved);
  expect(requests).toHaveLength(1);
  expect(addresses()).toEqual({ A: '路30', B: '路31' });

  await pass(1000);
  await dispatchFleetLocation(moved);
  expect(requests[1].body).toEqual([{ longitude: 104, latitude: 31.001 }]);
  expect(addresses()).toEqual({ A: '路30', B: '路31.001' });
});

test('a look-up that ends late leaves newer positions in their place', async () => {
  const answer = later<object>();
  fakeCloud({ [REGEO]: () => answer.promise });
  const first = dispatchFleetLocation(fleet(truck('A'), truck('B')));
  await dispatchFleetLocation(fleet(truck('A', 30.5), truck('D')));
  answer.answer(ok({ address: ['路30'] }));
  await first;
  expect(fleetModel.getState().locations.onlineVehicleInfoList).toEqual([
    expect.objectContaining({ vin: 'A', latitude: 30.5, address: '路30' }),
    expect.objectContaining({ vin: 'D' }),
  ]);
});

test('the poll has one timer however often it is asked out of turn, waits less after a failure, and ends', async () => {
  let answer: object | number = ok(fleet());
  const { requests } = fakeCloud({ [MONITOR]: () => answer });
  const poll = pollFleetPositions(20000);
  await pass(1000);
  poll.now();
  poll.now();
  await pass(1000);
  expect(requests).toHaveLength(3);
  answer = 503;
  await pass(20000);
  expect(requests).toHaveLength(4);
  await pass(5000);
  expect(requests).toHaveLength(5);

  poll.now();
  poll.stop();
  await pass(60000);
  expect(requests).toHaveLength(6);
});

test('a look-up without an answer holds up neither the positions nor the next poll', async () => {
  const { requests } = fakeCloud({
    [MONITOR]: () => ok(fleet(truck('A', 30 + requests.length))),
    [REGEO]: () => later<object>().promise,
  });
  const poll = pollFleetPositions(5000);
  await pass(6000);
  poll.stop();
  expect(requests.filter(({ route }) => route === MONITOR)).toHaveLength(2);
  expect(fleetModel.getState().locations.onlineVehicleInfoList).toMatchObject([{ vin: 'A', latitude: 33 }]);
});
