/** @jest-environment node */
import net, { type AddressInfo } from 'node:net';
import type { FastifyInstance } from 'fastify';
import WebSocket from 'ws';
import { createCloud } from './server';
import { answerFrame } from './vehicles/bluetooth';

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
        resolve(String(data).split(' ')[1]);
      });
    });
  expect(await ask('Bearer nobody,android')).toBe('401');
  expect(await ask(`Bearer ${tokenOf(owner)}, , android`)).toBe('101');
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

test.each([
  ['asleep', { asleep: true }, [2, 1], 3],
  ['refusing', { refuses: true }, [2, 1], 2],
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
