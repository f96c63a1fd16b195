/** @jest-environment node */
import type { FastifyInstance } from 'fastify';
import type { MaintenanceForm, MaintenanceOrder } from '@/api/maintenance';
import type { Outlet } from '@/api/outlets';
import { giveVehicle, takeVehicles } from './company/tenure';
import { createCloud } from './server';

const FAMILY = '/app/app-foundation/v1.0';
const owner = '13800000004';

let app: FastifyInstance;
beforeAll(async () => {
  app = await createCloud({ fleet: 20 });
});
beforeEach(() => app.cloud.reset());
afterAll(() => app.close());

type Method = 'GET' | 'POST' | 'PUT';
async function ask(method: Method, url: string, payload?: object, phone?: string) {
  const { cloud } = app;
  const account = phone && cloud.company.byPhone(phone);
  const headers = account ? { authorization: `Bearer ${cloud.sessions.open(account.id).token}` } : {};
  return (await app.inject({ method, url, headers, ...(payload ? { payload } : {}) })).json();
}
const orders = async (query = ''): Promise<MaintenanceOrder[]> =>
  (await ask('GET', `${FAMILY}/maintenance/list?pageSize=1000${query}`, undefined, owner)).data.records;

test('places come nearest first, by city, and some cities are special', async () => {
  const at = 'longitude=104.06&latitude=30.67&type=5';
  const stations = (more: string) =>
    ask('GET', `${FAMILY}/vehicle-station/list?${at}${more}`, undefined, owner);
  const all = (await stations('&current=1&size=2000&locationId=')).data;
  expect(all).toMatchObject({ total: 1200, current: 1, totalPage: 1 });
  const distances = all.records.flatMap(({ distance }: Outlet) => distance ?? []);
  expect(distances).toEqual([...distances].sort((a, b) => a - b));
  expect(all.records.at(-1)).not.toHaveProperty('phone');

  expect((await stations('&current=3&size=10&locationId=510100')).data).toMatchObject({
    total: 23,
    totalPage: 3,
    records: { length: 3 },
  });
  expect((await stations('&current=1&size=10&locationId=510600')).data.records).toEqual([]);
  const dealers = await ask('GET', `${FAMILY}/vehicle-dealer/app-list?${at}&current=0&size=10`);
  expect(dealers.data).toHaveLength(10);
});

test('a repair has one technician and one booker, who had the truck then; nobody else lists it', async () => {
  const all: (MaintenanceOrder & { phone: string })[] = await ask('GET', '/sim/maintenance');
  const listed = async (phone: string): Promise<MaintenanceOrder[]> =>
    (await ask('GET', `${FAMILY}/maintenance/list?pageSize=1000`, undefined, phone)).data.records;
  const { accounts, byPhone, register } = app.cloud.company;
  const lists = await Promise.all(accounts.map(({ phone }) => listed(phone)));
  expect(
    lists
      .flat()
      .map(({ id }) => id)
      .sort(),
  ).toEqual(all.map(({ id }) => id).sort());
  for (const { phone, vin } of all) expect(byPhone(phone)!.vehicles.has(vin!)).toBe(true);

  const [{ phone, vin }] = all;
  const before = await listed(phone);
  giveVehicle(register('13911112222'), vin!, ['1'], 'given');
  takeVehicles(byPhone(phone)!, [vin!]);
  expect([await listed('13911112222'), await listed(phone)]).toEqual([[], before]);
});

test('an order moves on step by step; once somebody is on it, it can only be completed', async () => {
  const { vehicles } = app.cloud.company.byPhone(owner)!;
  const form: Partial<MaintenanceForm> = {
    ...{ vin: [...vehicles.keys()][0], name: '何晓峰', phone: owner, lat: 30, lng: 104, stationId: 21000 },
    ...{ location: '绕城高速', picture: '', type: '1' },
  };
  const book = (fields: object) => ask('POST', `${FAMILY}/maintenance/save`, { ...form, ...fields }, owner);
  const change = (id: unknown, status: number) =>
    ask('PUT', `${FAMILY}/maintenance/update-status`, { id, status }, owner);

  expect(await book({ vin: 'LZTEV6R0202609999' })).toMatchObject({ code: 500 });
  expect(await book({ picture: 'http://cloud/static/maintenance/none.jpg' })).toMatchObject({ code: 500 });
  expect(await book({})).toMatchObject({ code: 200 });
  const [{ id, station }, ...before] = await orders();
  expect(station?.id).toBe(21000);
  expect(new Set(before.map(({ status }) => status))).toEqual(new Set([2, 3, 4, 5]));

  expect(await ask('POST', '/sim/maintenance', {})).toMatchObject({ id, step: 1 });
  expect(await change(id, 4)).toMatchObject({ code: 500, msg: '已派工，请联系服务站取消' });
  const [moved] = await orders('&status=3');
  expect(moved).toMatchObject({ id, maintenancePer: { name: expect.any(String) } });
  expect(await change(id, 5)).toMatchObject({ code: 200 });
  expect((await orders('&status=5'))[0].maintenanceStatuses.at(-1)?.status).toBe(4);
  expect(await change(id, 5)).toMatchObject({ code: 500 });
});
