/** @jest-environment node */
import type { FastifyInstance } from 'fastify';
import type { VehicleBindingRequest } from '@/api/vehicleBinding';
import type { PhoneEvent } from '../context';
import { createCloud } from '../server';

let app: FastifyInstance;
beforeAll(async () => {
  app = await createCloud({ fleet: 20 });
});
beforeEach(() => app.cloud.reset());
afterAll(() => app.close());

const owner = '13800000004';
const holder = '13800000005';
const driver = '13800000003';
const visitor = '13800000006';
const giver = '13800000007';

const accountOf = (phone: string) => app.cloud.company.byPhone(phone)!;
const vinsOf = (phone: string) => [...accountOf(phone).vehicles.keys()];

async function ask(phone: string, name: string, ...args: unknown[]) {
  const headers = {
    'x-access-key': '',
    'x-secret-key': '',
    'x-user-id': String(accountOf(phone).id),
    'x-device': encodeURIComponent(JSON.stringify([`phone of ${phone}`, 'Brand', 'Model'])),
  };
  const reply = await app.inject({ method: 'POST', url: `/key-service/${name}`, headers, payload: args });
  return { status: reply.statusCode, data: reply.json().data };
}
const post = async (url: string, payload: object) =>
  (await app.inject({ method: 'POST', url, payload })).json();

test('an owner activates one key and downloads the other', async () => {
  const [first, second] = vinsOf(owner);
  expect((await ask(owner, 'getOwnerDigitalKeyStatus', first)).data.status).toBe(3);
  expect((await ask(owner, 'activateDigitalKey', [first])).data).toMatchObject([{ vin: first }]);
  expect((await ask(owner, 'getOwnerDigitalKeyStatus', first)).data.status).toBe(1);

  const { status, dkId } = (await ask(owner, 'getOwnerDigitalKeyStatus', second)).data;
  expect(status).toBe(5);
  expect((await ask(holder, 'downloadDigitalKey', second, dkId)).status).toBe(403);
  expect((await ask(owner, 'downloadDigitalKey', second, dkId)).data).toMatchObject([{ vin: second, dkId }]);
});

const keysOf = async (phone: string, vin: string) =>
  (await ask(phone, 'getVehicleList', 0, 100)).data.vehicleList.filter(
    (key: { vin: string }) => key.vin === vin,
  );
async function bindAsOwner(phone: string, vin: string) {
  accountOf(phone).underReview.set(vin, { vin, isAdmin: 1 } as VehicleBindingRequest);
  await post('/sim/applications', { phone, vin });
}

test('whoever binds a truck as its owner has its key to activate', async () => {
  const [{ vin }] = (await app.inject('/sim/unbound')).json();
  await bindAsOwner(visitor, vin);
  expect((await ask(visitor, 'getOwnerDigitalKeyStatus', vin)).data.status).toBe(3);
  expect((await ask(visitor, 'activateDigitalKey', [vin])).data).toMatchObject([{ vin }]);
});

test('in a fleet he has one key of it, which he downloads like all others', async () => {
  const [vin] = vinsOf(driver);
  expect(await keysOf(driver, vin)).toHaveLength(1);
  app.cloud.keys.release(accountOf(driver), [vin]);
  await bindAsOwner(driver, vin);
  const [{ dkId }, ...others] = await keysOf(driver, vin);
  expect(others).toEqual([]);
  expect((await ask(driver, 'downloadDigitalKey', vin, dkId)).data).toMatchObject([{ vin, dkId }]);
});

test('a shared key opens the vehicle until its giver repeals it', async () => {
  const [vin] = vinsOf(owner);
  const [own] = (await ask(owner, 'activateDigitalKey', [vin])).data;
  const permission = {
    permissionType: 0,
    permissionMask: '0001',
    permissionDescription: '解闭锁',
    isChoice: true,
  };
  const { dkId } = (
    await ask(owner, 'shareDigitalKey', {
      vin,
      sharePhoneNumber: holder,
      shareUserName: '小雨',
      startTime: '2026-01-01 00:00:00',
      endTime: '2106-01-01 00:00:00',
      permissionBean: { permissionList: [permission] },
    })
  ).data;
  expect((await ask(owner, 'getShareDigitalKeyLimit', vin)).data).toMatchObject({ useAmount: 1 });
  expect(vinsOf(holder)).toContain(vin);
  const [key] = (await ask(holder, 'downloadDigitalKey', vin, dkId)).data;

  app.cloud.trucks.change(vin, { inBluetoothRange: true });
  expect(await post('/sim/key/link', { ...key, ticket: 'guessed' })).toMatchObject({ linked: false });
  expect(await post('/sim/key/link', key)).toEqual({ linked: true });
  const command = { vin, dkId, instruction: [0x10, 0, 9, 2, 1, 0x3a, 0x98], type: 1 };
  expect(await post('/sim/key/command', { ...command, permissionMask: '0003' })).toEqual({
    permitted: false,
  });
  expect(await post('/sim/key/command', { ...command, permissionMask: '0001' })).toEqual({ permitted: true });
  expect(app.cloud.trucks.get(vin)?.doors).toBe('open');

  expect((await ask(holder, 'repealShareDigitalKey', vin, dkId)).status).toBe(403);
  expect(await post('/sim/key/link', own)).toEqual({ linked: true });
  const lock = { ...command, permissionMask: '0001', instruction: [0x10, 0, 9, 2, 2, 0x3a, 0x98] };
  await ask(owner, 'repealShareDigitalKey', vin, dkId);
  // The open connection ends with its key; the owner's own goes on.
  expect(await post('/sim/key/command', lock)).toMatchObject({ linked: false });
  expect(app.cloud.trucks.get(vin)?.doors).toBe('open');
  expect(await post('/sim/key/link', key)).toMatchObject({ linked: false });
  expect(vinsOf(holder)).not.toContain(vin);
  await post('/sim/key/command', { ...lock, dkId: own.dkId });
  expect(app.cloud.trucks.get(vin)?.doors).toBe('close');
});

test('of two keys that somebody has shared with him he fetches the newer one, also in a fleet', async () => {
  const [{ vin, startTime, endTime, permissionList }] = app.cloud.keys.heldBy(accountOf(holder));
  const entity = {
    vin,
    sharePhoneNumber: holder,
    shareUserName: '小雨',
    keyType: 1,
    times: 0,
    startTime,
    endTime,
  };
  const { dkId } = app.cloud.keys.share(accountOf(giver), { ...entity, permissionBean: { permissionList } });
  expect((await ask(holder, 'getSharedDigitalKeyList', vin, 1, 0, 1)).data).toMatchObject([{ dkId }]);
  accountOf(holder).deptId = accountOf(driver).deptId;
  expect(app.cloud.keys.fieldsOf(accountOf(holder), vin)).toMatchObject({ bluetoothKeyId: dkId });
});

test('a key that runs out ends its connection and takes the truck out of the list', async () => {
  const { vin, dkId } = app.cloud.keys.heldBy(accountOf(holder))[0];
  const [key] = (await ask(holder, 'downloadDigitalKey', vin, dkId)).data;
  app.cloud.trucks.change(vin, { inBluetoothRange: true });
  await post('/sim/key/link', key);
  const { token } = await post('/sim/session', { phone: holder });

  app.cloud.keys.get(dkId)!.endTime = '2026-01-02 00:00:00';
  const command = { vin, dkId, instruction: [0x10, 0, 9, 2, 1, 0x3a, 0x98], permissionMask: '0001', type: 1 };
  expect(await post('/sim/key/command', command)).toMatchObject({ linked: false });
  app.cloud.accountOf(`Bearer ${token}`);
  expect(vinsOf(holder)).toEqual([]);
});

test('keys go along with a new number, and whoever gets the old one has none of them', async () => {
  const renumber = async (phone: string, newPhone: string) => {
    const { token } = await post('/sim/session', { phone });
    const { code } = app.cloud.texts.send(newPhone);
    const headers = { authorization: `Bearer ${token}` };
    const url = '/app/app-foundation/v1.0/user/update-phone';
    const reply = await app.inject({ method: 'POST', url, headers, payload: { newPhone, code } });
    expect(reply.json().code).toBe(200);
    app.cloud.company.register(phone);
  };
  const [vin] = vinsOf(giver);
  const { dkId } = app.cloud.keys.heldBy(accountOf(holder))[0];
  await renumber(giver, '13911110001');
  await renumber(holder, '13911110002');

  for (const phone of [giver, holder]) {
    expect((await ask(phone, 'getVehicleList', 0, 20)).data.vehicleList).toEqual([]);
  }
  expect((await ask('13911110002', 'downloadDigitalKey', vin, dkId)).data).toMatchObject([{ dkId }]);
  expect((await ask(giver, 'repealShareDigitalKey', vin, dkId)).status).toBe(403);
  expect((await ask('13911110001', 'repealShareDigitalKey', vin, dkId)).data).toBe(true);
  expect((await ask('13911110002', 'downloadDigitalKey', vin, dkId)).status).toBe(403);
  expect(vinsOf('13911110002')).toEqual([]);
});

test('one owner has shares of every state to page through, and room for more', async () => {
  const [vin] = vinsOf(giver);
  const statesOf = async (dkStatus: number) => {
    const { data } = await ask(giver, 'getOwnerAuthorizationDigitalKeyList', vin, dkStatus, 0, 100);
    expect(data.length).toBeGreaterThan(10);
    return [...new Set(data.map(({ status }: { status: number }) => status))].sort();
  };
  expect(await statesOf(1)).toEqual([1, 2]);
  expect(await statesOf(0)).toEqual([3, 4]);
  expect((await ask(giver, 'getShareDigitalKeyLimit', vin)).data.available).toBeGreaterThan(0);
});

test("a fleet's keys are all in the list of vehicles, and each is found by its vehicle", async () => {
  const { totalRecords, vehicleList } = (await ask(driver, 'getVehicleList', 0, 20)).data;
  expect(totalRecords).toBe(vinsOf(driver).length);
  const { vin, dkId } = vehicleList[0];
  expect((await ask(driver, 'getSharedDigitalKeyList', vin, 1, 0, 10)).data).toMatchObject([{ dkId }]);
});

test("a fleet's key stands in the vehicle's record for as long as its holder may drive it", async () => {
  const { token } = await post('/sim/session', { phone: driver });
  const record = async () =>
    (
      await app.inject({
        url: '/app/app-vehicle-manager/v1.0/fleet-info/vehicle/detail',
        headers: { authorization: `Bearer ${token}` },
      })
    ).json().data;
  const { vin, bluetoothKeyId, ...before } = await record();
  expect(before).toMatchObject({ hasBluetoothKey: true, bluetoothKeyDownload: false, bluetoothKeyStatus: 1 });
  const [key] = (await ask(driver, 'downloadDigitalKey', vin, bluetoothKeyId)).data;
  expect(await record()).toMatchObject({ bluetoothKeyDownload: true, bluetoothKeyId });

  app.cloud.trucks.change(vin, { inBluetoothRange: true });
  expect(await post('/sim/key/link', key)).toEqual({ linked: true });
  const rights = accountOf(driver).vehicles;
  rights.set(vin, ['1', '2']);
  expect(await record()).toMatchObject({ hasBluetoothKey: false });
  const unlock = { ...key, instruction: [0x10, 0, 9, 2, 1, 0x3a, 0x98], permissionMask: '0001', type: 1 };
  expect(await post('/sim/key/command', unlock)).toMatchObject({ linked: false });
  expect(await post('/sim/key/link', key)).toMatchObject({ linked: false });
  rights.set(vin, ['1', '2', '3']);
  expect(await record()).toMatchObject({ bluetoothKeyDownload: true, bluetoothKeyId });
});

test('a truck that goes away tells the phone, and hears it no more', async () => {
  const [vin] = vinsOf(owner);
  const [key] = (await ask(owner, 'activateDigitalKey', [vin])).data;
  app.cloud.trucks.change(vin, { inBluetoothRange: true });
  await post('/sim/key/link', key);

  const heard: PhoneEvent[] = [];
  const stop = app.cloud.phone.listen((event) => heard.push(event));
  app.cloud.trucks.change(vin, { inBluetoothRange: false });
  stop();
  expect(heard).toContainEqual({ kind: 'key', vin, near: false });
  const command = {
    vin,
    dkId: key.dkId,
    instruction: [0x10, 0, 9, 2, 1, 0x3a, 0x98],
    permissionMask: '0001',
    type: 1,
  };
  expect(await post('/sim/key/command', command)).toMatchObject({ linked: false });
  expect(app.cloud.trucks.get(vin)?.doors).toBe('close');
});

test('a truck that the desk silences does nothing, though the command reached it', async () => {
  const [vin] = vinsOf(owner);
  const [key] = (await ask(owner, 'activateDigitalKey', [vin])).data;
  app.cloud.trucks.change(vin, { inBluetoothRange: true });
  await post('/sim/key/link', key);
  app.cloud.faults.add({ match: 'key', silent: true });
  const instruction = [0x10, 0, 9, 2, 1, 0x3a, 0x98];
  const command = { vin, dkId: key.dkId, instruction, permissionMask: '0001', type: 1 };
  expect(await post('/sim/key/command', command)).toEqual({ permitted: true, answered: false });
  expect(app.cloud.trucks.get(vin)?.doors).toBe('close');
  expect(app.cloud.journal.since(0).filter(({ kind }) => kind === 'bluetooth')).toMatchObject([
    { direction: 'in', bytes: instruction, permissionMask: '0001' },
  ]);
});

test('distances outside the range are refused, and the defaults come back', async () => {
  const [vin] = vinsOf(owner);
  const [{ dkId }] = (await ask(owner, 'activateDigitalKey', [vin])).data;
  const before = (await ask(owner, 'getCalibrationParam', dkId)).data;
  expect((await ask(owner, 'modifyUserCalibrationParam', dkId, { leftUnlock: 91 })).status).toBe(400);
  expect((await ask(owner, 'modifyUserCalibrationParam', dkId, { leftUnlock: 9 })).data).toBe(true);
  expect((await ask(owner, 'getCalibrationParam', dkId)).data.leftUnlock).toBe(9);
  await ask(owner, 'recoverCalibrationParam', dkId);
  expect((await ask(owner, 'getCalibrationParam', dkId)).data).toEqual(before);
});

test('only the app itself is served', async () => {
  const reply = await app.inject({
    method: 'POST',
    url: '/key-service/getDeviceList',
    headers: { 'x-access-key': 'another', 'x-secret-key': '' },
    payload: [vinsOf(owner)[0]],
  });
  expect(reply.statusCode).toBe(401);
});
