/** @jest-environment node */
import type { FastifyInstance } from 'fastify';
import { createCloud } from './server';

const family = '/app/app-vehicle-manager/v1.0/fleet-info';
const people = {
  administrator: '13800000001',
  captain: '13800000002',
  driver: '13800000003',
  owner: '13800000004',
  visitor: '13800000006',
};
type Person = keyof typeof people;

let app: FastifyInstance;
beforeAll(async () => {
  app = await createCloud({ fleet: 20 });
});
beforeEach(() => app.cloud.reset());
afterAll(() => app.close());

const accountOf = (person: Person) => app.cloud.company.byPhone(people[person])!;

async function ask(person: Person, method: 'GET' | 'POST' | 'PUT' | 'DELETE', url: string, payload?: object) {
  const session = await app.inject({
    method: 'POST',
    url: '/sim/session',
    payload: { phone: people[person] },
  });
  const headers = { authorization: `Bearer ${session.json().token}` };
  const reply = await app.inject({ method, url, headers, ...(payload ? { payload } : {}) });
  return { status: reply.statusCode, ...reply.json() };
}

test('each sees his own vehicles and his own part of the company', async () => {
  const seen = async (person: Person) => {
    const list: { vin: string }[] = (await ask(person, 'GET', `${family}/vehicle`)).data;
    const live: { vin: string }[] = (await ask(person, 'GET', `${family}/monitor`)).data
      .onlineVehicleInfoList;
    expect(live.map(({ vin }) => vin)).toEqual(list.map(({ vin }) => vin));
    const [top] = (await ask(person, 'GET', '/app/fms-sys/v1.0/all-dept')).data;
    return { vins: list.map(({ vin }) => vin), top: top?.label };
  };
  const administrator = await seen('administrator');
  const captain = await seen('captain');
  const driver = await seen('driver');
  const owner = await seen('owner');
  expect([administrator.top, captain.top, owner.top]).toEqual(['栎川物流集团', '干线一队', undefined]);
  expect(administrator.vins).toEqual(expect.arrayContaining(captain.vins));
  expect(administrator.vins.length).toBeGreaterThan(captain.vins.length);
  expect(captain.vins).toEqual(expect.arrayContaining(driver.vins));
  expect(administrator.vins).not.toContain(owner.vins[0]);
  expect((await seen('visitor')).vins).toEqual([]);
});

test('a set of drivers replaces the former one, and only whoever leads them may give it', async () => {
  const [vin] = accountOf('captain').vehicles.keys();
  const bind = (person: Person, userIds: number[]) =>
    ask(person, 'POST', `${family}/addDriver`, { vin, userIds });
  const driver = accountOf('driver');
  expect(driver.vehicles.has(vin)).toBe(true);

  expect((await bind('driver', [])).code).not.toBe(200);
  expect((await bind('owner', [])).status).toBe(403);
  expect((await bind('captain', [accountOf('administrator').id])).code).not.toBe(200);
  expect(driver.vehicles.has(vin)).toBe(true);
  expect((await bind('captain', [])).code).toBe(200);
  expect(driver.vehicles.has(vin)).toBe(false);
  expect((await bind('captain', [driver.id])).code).toBe(200);
  expect(driver.vehicles.has(vin)).toBe(true);
});

test('nobody takes or gives more than he has', async () => {
  const [foreign] = accountOf('owner').vehicles.keys();
  const { id } = app.cloud.trucks.get(foreign)!;
  expect((await ask('captain', 'POST', `${family}/default-vehicle/${id}`, {})).status).toBe(403);

  const [vin] = accountOf('captain').vehicles.keys();
  const invitation = { name: '新人', inviteePhone: '13911112222', permission: [1, 2, 3], vin };
  expect((await ask('driver', 'POST', `${family}/driver`, invitation)).status).toBe(403);
  const tooMuch = { ...invitation, permission: [1, 2, 3, 4] };
  expect((await ask('captain', 'POST', `${family}/driver`, tooMuch)).code).not.toBe(200);
  expect((await ask('captain', 'POST', `${family}/driver`, invitation)).code).toBe(200);

  const promotion = { userId: accountOf('driver').id, appIdentity: 3 };
  expect((await ask('captain', 'PUT', `${family}/driver`, promotion)).code).not.toBe(200);
  expect((await ask('driver', 'PUT', `${family}/driver`, promotion)).status).toBe(403);
  const removal = { ...promotion, appIdentity: 0 };
  expect((await ask('captain', 'PUT', `${family}/driver`, removal)).code).toBe(200);
  expect(accountOf('driver').vehicles.size).toBe(0);
});

test('a changed role counts at once: a captain sees his whole department, a driver what he is given', async () => {
  const { id, vehicles } = accountOf('driver');
  const change = (fields: object) =>
    ask('administrator', 'PUT', `${family}/driver`, { userId: id, ...fields });
  const before = [...vehicles.keys()];
  expect((await change({ appIdentity: 2 })).code).toBe(200);
  expect([...accountOf('driver').vehicles.keys()].sort()).toEqual(
    [...accountOf('captain').vehicles.keys()].sort(),
  );
  expect((await ask('captain', 'PUT', `${family}/driver`, { userId: id, appIdentity: 1 })).status).toBe(403);
  expect((await change({ appIdentity: 1, vinList: before.slice(0, 1) })).code).toBe(200);
  expect([...accountOf('driver').vehicles]).toEqual([[before[0], ['1', '2', '3']]]);
});

test('a wish to join is decided once, by whoever leads the department', async () => {
  const messages = '/app/app-foundation/v1.0';
  const wish = { userId: 1, nickName: '王新', deptId: accountOf('captain').deptId, type: 1 };
  const join = () => ask('visitor', 'POST', `${messages}/v2Sys/message/join-dept`, wish);
  expect((await join()).code).toBe(200);
  expect((await join()).code).not.toBe(200);

  const newest = async (person: Person) =>
    (await ask(person, 'GET', `${messages}/cus/message/listV2`)).data.records[0];
  const { id: messageId, appJoinVo } = await newest('captain');
  const decide = (person: Person, appIdentity: number) =>
    ask(person, 'POST', `${messages}/v2Sys/message/join-dept-audit`, { messageId, status: 1, appIdentity });
  expect((await decide('driver', 1)).code).not.toBe(200);
  expect((await decide('captain', 3)).code).not.toBe(200);
  expect((await decide('captain', 1)).code).toBe(200);
  expect((await decide('captain', 1)).code).not.toBe(200);
  expect((await newest('administrator')).appJoinVo).toEqual({ ...appJoinVo, status: 1 });
  const { data } = await ask('visitor', 'GET', `${messages}/message/non-readV2`);
  expect(data.noReadList[0]).toMatchObject({ type: 3, title: '加入企业申请已通过' });
  expect(accountOf('visitor')).toMatchObject({ appIdentity: 1, deptId: wish.deptId });
});

test('colleagues call somebody by one name: the verified one, else the one he joined with', async () => {
  const member = accountOf('visitor');
  const [vin] = accountOf('driver').vehicles.keys();
  const { phone } = member;
  const invitation = { name: '王新', inviteePhone: phone, permission: [1, 2, 3], vin };
  expect((await ask('captain', 'POST', `${family}/driver`, invitation)).code).toBe(200);
  const bind = { vin, userIds: [member.id] };
  expect((await ask('captain', 'POST', `${family}/addDriver`, bind)).code).toBe(200);

  const names = async () => {
    const get = async (url: string) => (await ask('captain', 'GET', url)).data;
    const ofMember = (people: any[]) =>
      people.find((one) => one.phone === phone || String(one.userId) === String(member.id));
    const ofTruck = (rows: any[]) => rows.find((row) => row.vin === vin);
    return [
      ofMember(await get(`${family}/driver`)).nickName,
      ofMember(await get(`${family}/permission?vin=${vin}`)).name,
      ofMember(await get(`/app/app-foundation/v1.0/user-vehicle/${vin}`)).uname,
      ofMember(ofTruck(await get(`${family}/vehicle`)).userList).nickName,
      ofTruck((await get(`${family}/monitor`)).onlineVehicleInfoList).driverInfo.driverName,
    ];
  };
  expect(await names()).toEqual(Array(5).fill('王新'));
  Object.assign(member, { authStatus: 1, name: '王新民' });
  expect(await names()).toEqual(Array(5).fill('王新民'));
  const own = (await ask('visitor', 'GET', '/app/app-foundation/v1.0/user/info')).data;
  expect(own.nickName).toBe('新朋友');
});
