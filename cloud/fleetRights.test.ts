/** @jest-environment node */
import type { FastifyInstance } from 'fastify';
import { giveVehicle } from './company/tenure';
import { everyPermission } from './keyService/permissions';
import { createCloud } from './server';

const family = '/app/app-vehicle-manager/v1.0/fleet-info';
const people = {
  administrator: '13800000001',
  captain: '13800000002',
  driver: '13800000003',
  owner: '13800000004',
  keyHolder: '13800000005',
  visitor: '13800000006',
  lender: '13800000007',
  otherCaptain: '13800000012',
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

describe('a right on a truck ends with its own reason', () => {
  const vinsOf = (person: Person) => [...accountOf(person).vehicles.keys()];
  const lend = (vin: string, permissionList = everyPermission) =>
    app.cloud.keys.share(accountOf('lender'), {
      ...{ vin, sharePhoneNumber: people.keyHolder, shareUserName: '', permissionBean: { permissionList } },
      ...{ startTime: '2026-01-01 00:00:00', endTime: '2106-01-01 00:00:00', keyType: 1, times: 0 },
    });
  /** The owner takes back the oldest key that the holder has. */
  const withdraw = (vin: string) => {
    const given = app.cloud.keys.givenBy(accountOf('lender'), vin);
    app.cloud.keys.end(
      given.findLast(({ holderPhone, state }) => holderPhone === people.keyHolder && state !== 'revoked')!,
    );
  };
  const join = (person: Person, role: 1 | 2) => app.cloud.company.place(accountOf(person), role, 111);
  const change = (person: Person, fields: object, by: Person = 'administrator') =>
    ask(by, 'PUT', `${family}/driver`, { userId: accountOf(person).id, ...fields });
  const bind = (by: Person, vin: string, driver: Person) =>
    ask(by, 'POST', `${family}/addDriver`, { vin, userIds: [accountOf(driver).id] });
  async function give(vin: string) {
    join('lender', 2);
    join('keyHolder', 1);
    expect((await bind('lender', vin, 'keyHolder')).code).toBe(200);
  }
  const move = (vin: string, deptId: number, by: Person = 'administrator') =>
    ask(by, 'PUT', '/app/app-vehicle-manager/v1.0/fleet-info/vehicle', { vin, deptId });
  const unbind = (person: Person, vin: string) => ask(person, 'DELETE', `${family}/unbind`, { vin });

  /** Whose first truck it is about, what happens, and who may do what with it before and after. */
  const cases: [string, Person, (vin: string) => unknown, Partial<Record<Person, [string, string]>>][] = [
    [
      'a key holder becomes captain, and names the truck for a driver',
      'keyHolder',
      async (vin) => {
        join('keyHolder', 2);
        expect(await bind('keyHolder', vin, 'driver')).toMatchObject({
          code: 500,
          msg: '暂无绑定驾驶员的权限',
        });
        expect((await change('driver', { appIdentity: 1, vinList: [vin] }, 'keyHolder')).code).toBe(500);
        expect((await move(vin, 111, 'keyHolder')).code).toBe(500);
      },
      { keyHolder: ['1,3', '1,3'], driver: ['', ''], lender: ['1,2,3,4', '1,2,3,4'] },
    ],
    [
      'he loses the key as captain',
      'keyHolder',
      (vin) => (join('keyHolder', 2), withdraw(vin)),
      { keyHolder: ['1,3', ''], lender: ['1,2,3,4', '1,2,3,4'] },
    ],
    [
      'an owner leads a fleet, and leaves it',
      'owner',
      async () => (join('owner', 2), await change('owner', { appIdentity: 0 })),
      { owner: ['1,2,3,4', '1,2,3,4'] },
    ],
    [
      'the full key of two is withdrawn',
      'keyHolder',
      (vin) => (lend(vin, everyPermission.slice(0, 2)), withdraw(vin)),
      { keyHolder: ['1,3', '1'] },
    ],
    [
      'a full key comes after a limited one',
      'keyHolder',
      (vin) => (withdraw(vin), lend(vin, everyPermission.slice(0, 2)), lend(vin)),
      { keyHolder: ['1,3', '1,3'] },
    ],
    [
      'a holder gives up the truck',
      'keyHolder',
      (vin) => unbind('keyHolder', vin),
      { keyHolder: ['1,3', ''] },
    ],
    [
      'an owner gives up his truck, which others have from him, and binds it again',
      'lender',
      async (vin) => {
        const invitation = { inviteePhone: people.visitor, permission: [1, 2, 3], vin };
        expect((await ask('lender', 'POST', `${family}/driver`, invitation)).code).toBe(200);
        await unbind('lender', vin);
        giveVehicle(accountOf('lender'), vin, ['1', '2', '3', '4'], 'own');
      },
      { lender: ['1,2,3,4', '1,2,3,4'], keyHolder: ['1,3', ''], visitor: ['', ''] },
    ],
    [
      'an owner who leads gives his truck to the holder of its key, and takes the key back',
      'keyHolder',
      async (vin) => (await give(vin), withdraw(vin)),
      { keyHolder: ['1,3', '1,2,3'] },
    ],
    [
      'the same holder leaves the fleet, and keeps the key',
      'keyHolder',
      async (vin) => (await give(vin), await change('keyHolder', { appIdentity: 0 }, 'lender')),
      { keyHolder: ['1,3', '1,3'] },
    ],
    [
      'a driver leaves the fleet, and keeps what an owner outside has let him drive',
      'owner',
      async (vin) => {
        const invitation = { inviteePhone: people.driver, permission: [1, 2], vin };
        expect((await ask('owner', 'POST', `${family}/driver`, invitation)).code).toBe(200);
        await change('driver', { appIdentity: 0 });
      },
      { driver: ['', '1,2'] },
    ],
    [
      'a captain chooses other trucks for a driver who has this one from somebody else',
      'otherCaptain',
      async (vin) => {
        const [own] = vinsOf('driver');
        await change('driver', { appIdentity: 1, vinList: [own, vin] });
        expect((await change('driver', { appIdentity: 1, vinList: [own] }, 'captain')).code).toBe(200);
      },
      { driver: ['', '1,2,3'] },
    ],
    [
      'a truck is put where it is already, and a driver from elsewhere has it too',
      'driver',
      async (vin) => {
        await change('otherCaptain', { appIdentity: 1, vinList: [vin] });
        await move(vin, 111);
      },
      { driver: ['1,2,3', '1,2,3'], otherCaptain: ['', '1,2,3'] },
    ],
    [
      'a truck moves to another department',
      'driver',
      (vin) => move(vin, 112),
      {
        captain: ['1,2,3,4', ''],
        driver: ['1,2,3', ''],
        otherCaptain: ['', '1,2,3,4'],
        administrator: ['1,2,3,4', '1,2,3,4'],
      },
    ],
  ];
  test.each(cases)('%s', async (_, whose, happens, expected) => {
    const [vin] = vinsOf(whose);
    const concerned = Object.keys(expected) as Person[];
    const levels = async (person: Person) => {
      const list: { vin: string }[] = (await ask(person, 'GET', `${family}/vehicle`)).data;
      expect(list.some((truck) => truck.vin === vin)).toBe(accountOf(person).vehicles.has(vin));
      return accountOf(person).vehicles.get(vin)?.join() ?? '';
    };
    const before = await Promise.all(concerned.map(levels));
    await happens(vin);
    const after = await Promise.all(concerned.map(levels));
    expect(Object.fromEntries(concerned.map((person, at) => [person, [before[at], after[at]]]))).toEqual(
      expected,
    );
  });

  test('both captains are told when a truck changes hands', async () => {
    const [vin] = vinsOf('driver');
    const newest = (person: Person) => app.cloud.messages.boxOf(accountOf(person)).system[0].content;
    const untold = newest('administrator');
    const { plateNumber } = app.cloud.trucks.get(vin)!;
    await move(vin, 112);
    expect(newest('captain')).toBe(`您对${plateNumber}的用车权限已结束。`);
    expect(newest('otherCaptain')).toBe(`您现在可以使用${plateNumber}。`);
    expect(newest('administrator')).toBe(untold);
  });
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
  const led = vehicles.size;
  expect((await change({ appIdentity: 1 })).code).toBe(200);
  expect(vehicles.size).toBe(led);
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
