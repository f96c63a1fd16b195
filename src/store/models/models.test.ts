import fs from 'node:fs';
import { resourceUrl } from '@/core/config';
import { clearTokenSession, saveTokenSession } from '@/core/session';
import { fakeCloud, later, settle } from '@/testing/fakeCloud';
import { models } from '../index';
import { activityModel, loadMainActivity } from './activityModel';
import { fleetModel } from './fleetModel';
import { pointsModel } from './pointsModel';
import { resourceDefaults, resourceModel } from './resourceModel';
import { vehicleModel, vehicleOf } from './vehicleModel';

// Each load of these tests is a launch of its own.
jest.mock('../recent', () => ({ withRecent: (ask: object) => ({ ask, recent: ask }) }));

const ok = (data: unknown) => ({ code: 200, msg: '成功', data });

beforeEach(async () => {
  await clearTokenSession();
});

it.each([
  [{ vin: 'B' }, { vin: 'A' }, 'B'],
  [undefined, { vin: 'A' }, 'A'],
  [{}, {}, ''],
])('a screen that was opened with %j while %j is current is about "%s"', (params, currentCar, vin) => {
  vehicleModel.changeState({ currentCar });
  expect(vehicleOf(params).vin).toBe(vin);
});

it('takes from a load only what it brought into the vehicle-list cache', () => {
  const vehicles = [{ vin: 'A' }] as any;
  const departments = [{ id: 1, label: '一队' }];
  fleetModel.updateCache({ vehicleList: vehicles, deptList: departments, timestamp: 5 });
  fleetModel.updateCache({ timestamp: 6 });
  expect(fleetModel.getState()).toMatchObject({
    cachedVehicleList: vehicles,
    cachedDeptList: departments,
    cacheTimestamp: 6,
  });
  fleetModel.updateCache({ vehicleList: [], deptList: null, timestamp: 0 });
  expect(fleetModel.getState()).toMatchObject({ cachedVehicleList: [], cachedDeptList: null });
  expect(fleetModel.getState().cacheTimestamp).toBeGreaterThan(6);
});

it('picks the featured activities, and keeps the last list when a load fails', async () => {
  await saveTokenSession('token', 'refresh');
  const LIST = 'GET /app/points-mall/v1.0/points/activity';
  const activity = { activityName: '', instalments: [] };
  const [a, b, c] = [
    { ...activity, activityId: 1, recommend: {} },
    { ...activity, activityId: 2 },
    { ...activity, activityId: 3, recommend: {} },
  ];
  fakeCloud({ [LIST]: ok([a, b, c]) });
  const running = { hasActivity: true, runningActivitys: [a, c], activitys: [a, b, c] };
  expect(await loadMainActivity()).toEqual(running);
  fakeCloud({ [LIST]: 'offline' });
  expect(await loadMainActivity()).toEqual(running);
  fakeCloud({ [LIST]: ok(null) });
  expect(await loadMainActivity()).toEqual({ hasActivity: false, runningActivitys: [], activitys: [] });
});

it('loads the start pictures for anyone, the points only for a signed-in user', async () => {
  const ads = { startPicture: { imageUrl: 'http://x/a.png' } };
  const { routes } = fakeCloud({ 'GET /app/app-foundation/v1.0/brand/start': ok(ads) });
  expect(await activityModel.loadAdsParams()).toEqual(ads);
  await pointsModel.loadPoints();
  expect(routes()).toHaveLength(1);
});

it('shows no balance or check-in of before a newer one', async () => {
  await saveTokenSession('token', 'refresh');
  const [early, late] = [later<object>(), later<object>()];
  const answers = [early, late, later<object>()];
  fakeCloud({
    'GET /app/points-mall/v1.0/points/info': () => answers.shift()!.promise,
    'GET /app/points-mall/v1.0/points/query-sign': () => answers.shift()!.promise,
  });
  const loads = [pointsModel.loadPoints(), pointsModel.loadPoints()];
  await settle();
  late.answer(ok(130));
  await loads[1];
  early.answer(ok(120));
  await loads[0];
  expect(pointsModel.getState().points).toBe(130);

  const [before] = answers;
  const load = pointsModel.loadCheckInStatus();
  await settle();
  pointsModel.addCheckIn(['2026-03-09']);
  before.answer(ok({ signDay: [] }));
  await load;
  expect(pointsModel.getState().checkInStatus?.signDay).toEqual(['2026-03-09']);
});

it('lays a good remote picture table over the built-in one', async () => {
  const TABLE = `GET ${new URL(resourceUrl).pathname}`;
  const tables = [
    { code: 500, data: { R_Car_Mine: 'wrong' } },
    ok(null),
    ok({ R_Car_Mine: 'http://new', R_Car_Air: null }),
  ];
  for (const table of tables) {
    fakeCloud({ [TABLE]: table });
    resourceModel.loadResource();
    await settle();
  }
  expect(resourceModel.getState()).toEqual({ ...resourceDefaults, R_Car_Mine: 'http://new' });
});

it('has a place in store/index.ts for every model, or the next user finds what the last one left', () => {
  const files = fs.readdirSync(__dirname).filter((file) => !file.includes('.test.'));
  expect(Object.keys(models).sort()).toEqual(files.map((file) => file.replace('.ts', '')).sort());
});
