/** @jest-environment node */
import type { FastifyInstance } from 'fastify';
import type { PreheatReservation } from '@/api/operateTask';
import { takeVehicles } from './company/tenure';
import type { Account } from './context';
import { createCloud } from './server';

const FAMILY = '/app/vehicle-operate-v2/v1.0/operate-task';
const DAY = 86400;
const owner = '13800000004';
/** May see and control a truck, but not what is operated on it. */
const keyHolder = '13800000005';
const captain = '13800000002';

let app: FastifyInstance;
beforeAll(async () => {
  app = await createCloud({ fleet: 20 });
});
beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  app.cloud.reset();
});
afterEach(() => jest.useRealTimers());
afterAll(() => app.close());

async function ask(method: 'GET' | 'POST' | 'DELETE', url: string, phone?: string, payload?: object) {
  const { cloud } = app;
  const token = phone && cloud.sessions.open(cloud.company.byPhone(phone)!.id).token;
  const headers = token ? { authorization: `Bearer ${token}` } : {};
  const reply = await app.inject({ method, url, headers, ...(payload ? { payload } : {}) });
  return { status: reply.statusCode, ...reply.json() };
}

const trucksOf = (phone: string) =>
  [...(app.cloud.company.byPhone(phone) as Account).vehicles.keys()].filter(
    (vin) => app.cloud.trucks.get(vin)?.tempAble !== -1,
  );
const soon = () => Math.floor(Date.now() / 1000) + 3600;
const reserve = (phone: string, more: object) =>
  ask('POST', FAMILY, phone, {
    cmd: 1,
    type: 'veh_preheat',
    cycle: -1,
    startTime: soon(),
    batchType: 0,
    extendParam: { temp: 5 },
    ...more,
  });
const listed = async (phone: string, query = ''): Promise<PreheatReservation[]> =>
  (await ask('GET', `${FAMILY}/list?type=veh_preheat${query}`, phone)).data.data;

test('a truck preheats at its time, then the reservation has ended', async () => {
  const [vin] = trucksOf(owner);
  await reserve(owner, { vinList: [vin] });
  expect(await listed(owner, `&vin=${vin}&batchType=0`)).toMatchObject([{ taskStatus: 0, cycle: -1 }]);
  expect(await listed(owner, '&batchType=1')).toEqual([]);

  jest.advanceTimersByTime(3599000);
  expect(app.cloud.trucks.get(vin)?.preheat).toBe('close');
  jest.advanceTimersByTime(1000);
  expect(app.cloud.trucks.get(vin)?.preheat).toBe('open');
  jest.advanceTimersByTime(600000);
  expect(app.cloud.trucks.get(vin)?.preheat).toBe('close');
  expect(await listed(owner)).toMatchObject([{ taskStatus: 1 }]);
});

test('a daily one moves on to its next start, also when the desk has brought it forward', async () => {
  const startTime = soon();
  await reserve(owner, { vinList: trucksOf(owner).slice(0, 1), cycle: 1440, startTime });
  jest.advanceTimersByTime((3600 + 2 * DAY) * 1000 + 600000);
  expect(await listed(owner)).toMatchObject([{ taskStatus: 0, startTime: startTime + 3 * DAY }]);

  expect(await ask('POST', '/sim/tasks', undefined, {})).toMatchObject({ state: 'running' });
  expect(await ask('POST', '/sim/tasks', undefined, {})).toMatchObject({ state: 'waiting' });
  expect(await listed(owner)).toMatchObject([{ taskStatus: 0, startTime: startTime + 3 * DAY }]);
});

test('a truck that can not preheat fails the reservation, not those of the others', async () => {
  const [laidUp, ready] = trucksOf(captain);
  app.cloud.trucks.change(laidUp, { online: false });
  app.cloud.trucks.change(ready, { online: true, soc: 60 });
  await reserve(captain, { vinList: [laidUp] });
  await reserve(captain, { vinList: [laidUp, ready], batchType: 1 });
  jest.advanceTimersByTime(4200000);
  expect((await listed(captain)).map(({ taskStatus }) => taskStatus)).toEqual([1, 2]);
});

test('calling off needs an own, open reservation and ends a preheat that runs', async () => {
  const [vin] = trucksOf(owner);
  const { data } = await reserve(owner, { vinList: [vin] });
  const cancel = (phone: string) => ask('DELETE', `${FAMILY}/cancel?orderNo=${data.orderNo}`, phone, {});
  expect(await cancel(captain)).toMatchObject({ status: 200, code: 10604 });
  jest.advanceTimersByTime(3600000);
  expect(app.cloud.trucks.get(vin)?.preheat).toBe('open');
  expect(await cancel(owner)).toMatchObject({ code: 200 });
  expect(app.cloud.trucks.get(vin)?.preheat).toBe('close');
  expect(await listed(owner)).toMatchObject([{ taskStatus: 3 }]);
  expect(await cancel(owner)).toMatchObject({ status: 200, code: 500, msg: '预约已结束，无法取消' });
});

test('a batch is called off after one of its trucks has left', async () => {
  const vinList = trucksOf(captain);
  const { data } = await reserve(captain, { vinList, batchType: 1 });
  takeVehicles(app.cloud.company.byPhone(captain)!, vinList.slice(0, 1));
  await ask('DELETE', `${FAMILY}/cancel?orderNo=${data.orderNo}`, captain, {});
  expect(await listed(captain)).toMatchObject([{ taskStatus: 3 }]);
});

test.each<[string, string, () => object]>([
  ['without the right on it', keyHolder, () => ({ vinList: trucksOf(owner) })],
  [
    'without the right on one of several',
    captain,
    () => ({ vinList: [...trucksOf(captain), trucksOf(owner)[0]] }),
  ],
  ['for no truck', owner, () => ({ vinList: [] })],
  ['in the past', owner, () => ({ vinList: trucksOf(owner), startTime: soon() - 3601 })],
  ['hotter than a battery may get', owner, () => ({ vinList: trucksOf(owner), extendParam: { temp: 40 } })],
])('a reservation %s is refused with a reason and kept nowhere', async (_case, phone, wish) => {
  const reply = await reserve(phone, wish());
  expect(reply).toMatchObject({ status: 200, msg: expect.stringMatching(/./), data: null });
  expect(reply.code).not.toBe(200);
  expect(app.cloud.tasks.all()).toEqual([]);
});
