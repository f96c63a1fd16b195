/** @jest-environment node */
import type { FastifyInstance } from 'fastify';
import type { OTAUpgradeInfo, OtaTaskRecord } from '@/api/ota';
import type { Account } from './context';
import { createCloud } from './server';

const INFORMATION = '/app/fms-foundation/v1.0/ota-app';
const owner = '13800000004';
const captain = '13800000002';
const parked = { vehicleStatus: 2, speed: 0, rechargeStatus: 2, soc: 80, online: true } as const;

let app: FastifyInstance;
beforeAll(async () => {
  app = await createCloud({ fleet: 40 });
});
beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  app.cloud.reset();
});
afterEach(() => jest.useRealTimers());
afterAll(() => app.close());

async function ask(phone: string, url: string, payload?: object, method: 'GET' | 'POST' = 'POST') {
  const { cloud } = app;
  const { token } = cloud.sessions.open(cloud.company.byPhone(phone)!.id);
  const headers = { authorization: `Bearer ${token}` };
  return (await app.inject({ method, url, headers, ...(payload ? { payload } : {}) })).json();
}
const trucksOf = (phone: string) => [...(app.cloud.company.byPhone(phone) as Account).vehicles.keys()];
const command = (phone: string, cmdType: number, vins: string[], startTime = 0) =>
  ask(phone, '/app/vehicle-operate-v2/v1.0/ota-task', {
    vins,
    startTime,
    batchType: cmdType === 1 ? 1 : 0,
    cmdType,
  });
const stateOf = async (phone: string, vin: string): Promise<OTAUpgradeInfo> =>
  (await ask(phone, `${INFORMATION}/upgrade-detail?vin=${vin}`, {})).data;
const versions = async (vin: string) => {
  const { data } = await ask(owner, `${INFORMATION}/check-veh-update?vin=${vin}`, {});
  return [data.nowVersion.versionNumber, data.upgradeVersion?.versionNumber];
};
const now = () => Date.now() / 1000;

test('a parked truck installs at once and then runs the version that it was offered', async () => {
  const [vin] = trucksOf(owner);
  app.cloud.trucks.change(vin, parked);
  const [before, offered] = await versions(vin);
  expect(before).not.toBe(offered);

  expect(await command(owner, 6, [vin], now())).toMatchObject({ code: 200 });
  expect(await stateOf(owner, vin)).toMatchObject({ upgradeStatus: 6, progress: 0 });
  jest.advanceTimersByTime(10000);
  expect(await stateOf(owner, vin)).toMatchObject({ upgradeStatus: 3, progress: 50 });
  expect(await command(owner, 5, [vin])).toMatchObject({ code: 500, msg: '车辆正在安装，无法取消' });
  jest.advanceTimersByTime(10000);
  expect(await stateOf(owner, vin)).toMatchObject({ upgradeStatus: 4, taskId: `OTA-${offered}` });
  expect(await versions(vin)).toEqual([offered, undefined]);
});

test.each([
  ['driving', { vehicleStatus: 1, speed: 62 }, '车辆状态'],
  ['charging', { rechargeStatus: 1 }, '充电状态'],
  ['nearly empty', { soc: 12 }, '动力电池电量'],
] as const)(
  'a truck that is %s tells what is not met, now and at a scheduled time',
  async (_, state, name) => {
    const [vin] = trucksOf(owner);
    app.cloud.trucks.change(vin, { ...parked, ...state });
    await command(owner, 6, [vin], now());
    const { upgradeStatus, conditionsNotMetVos } = await stateOf(owner, vin);
    expect(upgradeStatus).toBe(0);
    expect(conditionsNotMetVos.filter(({ result }) => result === '1')).toMatchObject([{ messageName: name }]);

    await command(owner, 4, [vin], now() + 3600);
    expect(await stateOf(owner, vin)).toMatchObject({ upgradeStatus: 1, conditionsNotMetVos: [] });
    jest.advanceTimersByTime(3600000);
    expect(await stateOf(owner, vin)).toMatchObject({
      upgradeStatus: 5,
      upgradeErrInfo: [{ msg: expect.stringContaining(name) }],
    });
  },
);

test('several trucks are scheduled at once, each with a record of its own, and called off again', async () => {
  const { data } = await ask(captain, `${INFORMATION}/batch-upgrade-version`, { current: 1, pageSize: 20 });
  const rows: { vin: string; otaAble: number }[] = data.records;
  expect(rows.map(({ otaAble }) => otaAble)).toEqual(expect.arrayContaining([0, 1]));
  const vins = rows
    .filter(({ otaAble }) => otaAble === 1)
    .map(({ vin }) => vin)
    .slice(0, 3);
  vins.forEach((vin) => app.cloud.trucks.change(vin, parked));
  const records = async (status = 0): Promise<OtaTaskRecord[]> =>
    (
      await ask(
        captain,
        `/app/vehicle-operate-v2/v1.0/operate-task/list?type=ota&status=${status}&pageSize=20`,
        undefined,
        'GET',
      )
    ).data.records;

  expect(await command(captain, 1, vins, now() + 3600)).toMatchObject({ code: 200 });
  expect((await records()).map(({ vin, status }) => [vin, status])).toEqual(
    [...vins].reverse().map((vin) => [vin, 1]),
  );
  expect(await command(captain, 5, vins.slice(0, 1))).toMatchObject({ code: 200 });
  expect(await stateOf(captain, vins[0])).toMatchObject({ upgradeStatus: 8 });
  expect(await records(3)).toMatchObject([{ vin: vins[0] }]);
  jest.advanceTimersByTime(3620000);
  expect(await records(5)).toHaveLength(2);
});

test('nothing is scheduled for the trucks of others, for one without an offer, or for the past', async () => {
  const [vin] = trucksOf(owner);
  const current = trucksOf(captain).find((one) => !app.cloud.trucks.get(one)?.software.able)!;
  for (const reply of [
    await command(captain, 1, [vin], now() + 3600),
    await command(captain, 1, [current], now() + 3600),
    await command(owner, 4, [vin], now() - 1),
  ]) {
    expect(reply.code).not.toBe(200);
    expect(reply.msg).toMatch(/./);
  }
  expect(app.cloud.tasks.all()).toEqual([]);
});
