/** @jest-environment node */
import net, { type AddressInfo } from 'node:net';
import type { FastifyInstance } from 'fastify';
import WebSocket from 'ws';
import { takeVehicles } from './company/tenure';
import { createCloud } from './server';
import { textDate } from './time';
import { answerFrame } from './vehicles/bluetooth';
import type { Software } from './vehicles/software';

const owner = '13800000004';
let app: FastifyInstance;
let lines: WebSocket[] = [];
beforeAll(async () => {
  app = await createCloud({ fleet: 20 });
  await app.listen({ host: '127.0.0.1', port: 0 });
});
beforeEach(() => app.cloud.reset());
afterEach(() => {
  lines.forEach((line) => line.terminate());
  lines = [];
});
afterAll(() => app.close());

const port = () => (app.server.address() as AddressInfo).port;
const tokenOf = (phone: string) => {
  const { token } = app.cloud.sessions.open(app.cloud.company.byPhone(phone)!.id);
  return token;
};

/** A phone's line, and every frame that came over it. */
async function call(phone: string) {
  const line = new WebSocket(`ws://127.0.0.1:${port()}/app-socket/app-ws`, [
    encodeURIComponent(`Bearer ${tokenOf(phone)}`),
    'none-1',
    'android',
  ]);
  lines.push(line);
  const frames: any[] = [];
  line.on('message', (raw) => frames.push(JSON.parse(String(raw))));
  await new Promise((resolve, reject) => line.on('open', resolve).on('error', reject));
  const until = async (fits: (frame: any) => boolean) => {
    for (;;) {
      const found = frames.find(fits);
      if (found) return frames.splice(frames.indexOf(found), 1)[0];
      await new Promise((resolve) => line.once('message', resolve));
    }
  };
  const door = (vin: string, all: string, password?: string) => {
    const message = { method: 'vehicleSocketService.operate', vin, type: 'door', param: { all }, password };
    line.send(JSON.stringify(message));
    return until((frame) => frame.method === 'operate');
  };
  return { line, until, door };
}

const truckOf = (phone: string) => app.cloud.trucks.get(app.cloud.company.byPhone(phone)!.currentVin!)!;

test('an unknown caller gets no line; a phone’s own form of the token is understood', async () => {
  const ask = (protocols: string) =>
    new Promise<string>((resolve) => {
      const socket = net.connect(port(), '127.0.0.1', () =>
        socket.write(
          [
            'GET /app-socket/app-ws HTTP/1.1',
            'Host: cloud.test',
            'Connection: Upgrade',
            'Upgrade: websocket',
            'Sec-WebSocket-Version: 13',
            'Sec-WebSocket-Key: AAAAAAAAAAAAAAAAAAAAAA==',
            `Sec-WebSocket-Protocol: ${protocols}`,
            '\r\n',
          ].join('\r\n'),
        ),
      );
      socket.once('data', (data) => {
        socket.destroy();
        resolve(String(data));
      });
    });
  expect(await ask('Bearer nobody,android')).toMatch(/^HTTP\/1.1 401/);
  const line = await ask(`Bearer ${tokenOf(owner)}, , ios`);
  expect(line).toMatch(/^HTTP\/1.1 101/);
  expect(line).toMatch(/^Sec-WebSocket-Protocol: ios\r$/m);
});

test('a door opens for the right code, then for five minutes without one, and never for a wrong one', async () => {
  const { door } = await call(owner);
  const { vin, controlCode } = truckOf(owner);
  expect((await door(vin, 'open')).code).toBe(10601);
  expect((await door(vin, 'open', '000000')).code).toBe(10601);
  expect(truckOf(owner).doors).toBe('close');

  expect(await door(vin, 'open', controlCode)).toMatchObject({
    code: 200,
    method: 'operate',
    data: { type: 'door', param: { all: 'open' }, result: 3, tip: true, checkPwd: true },
  });
  expect(truckOf(owner).doors).toBe('open');
  expect(await door(vin, 'close')).toMatchObject({ code: 200, data: { checkPwd: false } });
});

test('somebody else’s truck is neither shown nor moved', async () => {
  const { door, line } = await call(owner);
  const other = truckOf('13800000001');
  expect((await door(other.vin, 'open', other.controlCode)).code).toBe(10604);
  line.send(JSON.stringify({ method: 'monitorService.real_location', vins: [other.vin] }));
  line.send(JSON.stringify({ method: 'vehicleSocketService.query', vin: other.vin, types: 'door' }));
  await door(other.vin, 'open');
  expect(app.cloud.journal.since(0).filter(({ frame }: any) => frame?.method === 'real_location')).toEqual(
    [],
  );
});

test('a door opened over Bluetooth shows on the line', async () => {
  const { line, until } = await call(owner);
  const { vin } = truckOf(owner);
  line.send(JSON.stringify({ method: 'monitorService.real_location', vins: [vin] }));
  expect((await until((frame) => frame.dataType === 'vehicle')).data[0].vin).toBe(vin);
  expect((await until((frame) => frame.dataType === 'tire')).data[0].tirePressure).toHaveLength(11);

  const { reply } = answerFrame(app.cloud, vin, Uint8Array.from([0x10, 0, 7, 2, 1, 0x46, 0x50]));
  expect([...reply![0]]).toEqual([0, 0, 0x50, 0, 7, 2, 1]);
  const { data } = await until((frame) => frame.method === 'query');
  expect(data.params[0]).toEqual({ type: 'door', main: 'open', copilot: 'open' });
});

test('a line that was open before a right ended tells no more of that truck', async () => {
  const driver = '13800000003';
  const { line, until } = await call(driver);
  const { company, trucks, journal } = app.cloud;
  const [lost, kept] = company.byPhone(driver)!.vehicles.keys();
  line.send(JSON.stringify({ method: 'monitorService.real_location', vins: [lost, kept] }));
  expect((await until((frame) => frame.dataType === 'vehicle')).data).toHaveLength(2);
  await until((frame) => frame.dataType === 'tire');

  takeVehicles(company.byPhone(driver)!, [lost]);
  const since = journal.since(0).length;
  trucks.change(lost, { doors: 'open', soc: 12 });
  trucks.change(kept, { doors: 'close', soc: 12 });
  // A status names no truck.
  const { params } = (await until((frame) => frame.method === 'query')).data;
  expect(params).toContainEqual({ type: 'door', main: 'close', copilot: 'close' });
  expect(JSON.stringify(journal.since(0).slice(since))).not.toContain(lost);
});

test('tyres are reported when their pressure changes, and only then', async () => {
  const { line, until } = await call(owner);
  const { vin, tirePressures } = truckOf(owner);
  line.send(JSON.stringify({ method: 'monitorService.real_location', vins: [vin] }));
  await until((frame) => frame.dataType === 'tire');
  app.cloud.trucks.change(vin, { doors: 'open' });
  app.cloud.trucks.change(vin, { tirePressures: [1.9, ...tirePressures.slice(1)] });
  expect((await until((frame) => frame.dataType === 'tire')).data[0].tirePressure.slice(0, 2)).toEqual([
    2, 1.9,
  ]);
});

test('what is asked of a truck stands in its log, in the log’s own codes', async () => {
  const { door } = await call(owner);
  const { vin, controlCode } = truckOf(owner);
  const logOf = async (date: string) => {
    const address = `/app/vehicle-operate-v2/v1.0/operate-log/list?vin=${vin}&date=${date}`;
    const headers = { authorization: `Bearer ${tokenOf(owner)}` };
    return (await app.inject({ url: address, headers })).json().data;
  };
  await door(vin, 'open', controlCode);
  app.cloud.trucks.change(vin, { refuses: true });
  expect(await door(vin, 'close')).toMatchObject({ msg: '车辆未能执行该操作', data: { result: 4 } });
  expect(await logOf(textDate(Date.now()))).toMatchObject([
    { type: 'door_lock', cmd: 1, assignmentStatus: 4, username: '何晓峰' },
    { type: 'door_lock', cmd: 2, assignmentStatus: 3, vin },
  ]);

  const days = Array.from({ length: 7 }, (_, index) => textDate(Date.now() - (index + 1) * 86400000));
  const earlier = (await Promise.all(days.map(logOf))).flat();
  expect(earlier.length).toBeGreaterThan(5);
  expect(earlier.every(({ address, createTime }) => address && days.includes(createTime.slice(0, 10)))).toBe(
    true,
  );
});

const installing: Software = {
  able: true,
  versions: ['V2.1.1'],
  build: '',
  status: 3,
  errors: [],
  conditions: [],
};
test('a truck that installs software stands still and does nothing, whoever asks', async () => {
  const { door } = await call(owner);
  const { vin, controlCode } = truckOf(owner);
  app.cloud.trucks.change(vin, { software: installing, speed: 60, vehicleStatus: 1 });
  expect(truckOf(owner)).toMatchObject({ speed: 0, vehicleStatus: 2 });
  expect(await door(vin, 'open', controlCode)).toMatchObject({
    code: 10605,
    msg: '车辆正在升级，暂时无法控制',
    data: { type: 'door' },
  });
  const account = app.cloud.company.byPhone(owner)!;
  const task = app.cloud.tasks.create(account, { type: 'veh_preheat', vins: [vin], startTime: Date.now() });
  await new Promise((resolve) => setTimeout(resolve, 5));
  expect(task).toMatchObject({ state: 'failed', failure: '车辆正在升级，暂时无法控制' });
  expect(truckOf(owner)).toMatchObject({ doors: 'close', preheat: 'close' });
});

test('who may only look gives no commands', async () => {
  const viewer = '13800000018';
  const { door } = await call(viewer);
  const { vin, controlCode } = truckOf(viewer);
  expect((await door(vin, 'open', controlCode)).code).toBe(10604);
});

test.each([
  ['asleep', { asleep: true }, [2, 1], 3],
  ['refusing', { refuses: true }, [2, 1], 2],
  ['installing software', { software: installing }, [2, 1], 2],
  ['awake, with a value that is none', {}, [2, 9], 7],
  ['awake, with an unknown request', {}, [0x0f, 1], 0],
])('over Bluetooth a truck that is %s says so', (_, fields, [subCommand, data], outcome) => {
  const { vin } = truckOf(owner);
  app.cloud.trucks.change(vin, fields);
  const { reply } = answerFrame(app.cloud, vin, Uint8Array.from([0x10, 0, 1, subCommand, data, 0, 0]));
  expect(reply![0][6]).toBe(outcome);
  expect(truckOf(owner).doors).toBe('close');
});

test('the desk decides how the next command is answered', async () => {
  const { door, until } = await call(owner);
  const { vin, controlCode } = truckOf(owner);
  app.cloud.faults.add({ match: 'socket', copies: 2, status: 10605 });
  expect(await door(vin, 'open', controlCode)).toMatchObject({ code: 10605, msg: '操作未被接受' });
  expect((await until((frame) => frame.method === 'operate')).code).toBe(10605);
  expect(truckOf(owner).doors).toBe('close');

  app.cloud.faults.add({ match: 'socket', body: { data: { result: 4 } } });
  expect((await door(vin, 'open')).data).toMatchObject({ type: 'door', result: 4, tip: true });
  expect(truckOf(owner).doors).toBe('close');
});

test('the journal holds what a phone sent, letter by letter', async () => {
  const { line, until } = await call(owner);
  const { vin } = truckOf(owner);
  const text = `{"types":"door", "vin":"${vin}","method":"vehicleSocketService.query"}`;
  line.send(text);
  await until((frame) => frame.method === 'query');
  expect(app.cloud.journal.since(0)[0]).toMatchObject({ direction: 'in', text, frame: { vin } });
});

test('a truck does what it was told although the phone has lost its line', async () => {
  const { line } = await call(owner);
  const { vin, controlCode: password } = truckOf(owner);
  const message = {
    method: 'vehicleSocketService.operate',
    vin,
    type: 'door',
    param: { all: 'open' },
    password,
  };
  line.send(JSON.stringify(message), () => line.close());
  await new Promise((resolve) => app.cloud.trucks.onChange(resolve));
  expect(truckOf(owner).doors).toBe('open');
});
