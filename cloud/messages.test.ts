/** @jest-environment node */
import type { FastifyInstance } from 'fastify';
import { createCloud } from './server';
import { textTime } from './time';

const FAMILY = '/app/app-foundation/v1.0';
const CHARGING = 1;
const captain = '13800000002';
const driver = '13800000003';
const colleague = '13800000017';
const other = '13800000011';

let app: FastifyInstance;
beforeAll(async () => {
  jest.useFakeTimers({
    doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'],
    now: new Date('2026-05-04T10:00:00'),
  });
  app = await createCloud({ fleet: 40 });
});
beforeEach(() => app.cloud.reset());
afterAll(async () => {
  jest.useRealTimers();
  await app.close();
});

const accountOf = (phone: string) => app.cloud.company.byPhone(phone)!;
async function ask(phone: string, url: string, payload?: object) {
  const { token } = app.cloud.sessions.open(accountOf(phone).id);
  const headers = { authorization: `Bearer ${token}` };
  return (await app.inject({ method: payload ? 'POST' : 'GET', url, headers, payload })).json().data;
}
/** When a user was told of the charges of a truck, newest first. */
async function toldTo(phone: string, plate: string): Promise<string[]> {
  const { records } = await ask(phone, `${FAMILY}/cus/message/listV2?pageSize=1000&typeId=${CHARGING}`);
  return records
    .filter(({ content }: { content: string }) => content === `您的车辆${plate}已充电完成，请及时拔枪。`)
    .map(({ createTime }: { createTime: string }) => createTime);
}

test('whoever has a truck is told when a charge has ended, unless he or the truck is not to', async () => {
  const vin = [...accountOf(driver).vehicles.keys()].find(
    (each) => app.cloud.trucks.get(each)!.fuel === 'electric',
  )!;
  const { plateNumber: plate } = app.cloud.trucks.get(vin)!;
  const began = Date.now();
  const everybody = [captain, driver, colleague];
  const before = await Promise.all(everybody.map((phone) => toldTo(phone, plate)));
  expect(before[1].length).toBeGreaterThan(3);

  const subscribe = (status: number) =>
    ask(colleague, `${FAMILY}/message/subscribe`, { typeId: CHARGING, status });
  const ended = (from: number) =>
    app.cloud.trucks.history
      .charges(vin, from - 3 * 3600000, Date.now())
      .filter(({ end }) => end > from)
      .map(({ end }) => textTime(end))
      .reverse();
  await subscribe(0);
  jest.setSystemTime(began + 12 * 3600000);
  await subscribe(1);
  const charges = ended(began);
  expect(charges.length).toBeGreaterThan(1);
  const after = await Promise.all(everybody.map((phone) => toldTo(phone, plate)));
  expect(after.map((told, person) => told.length - before[person].length)).toEqual([
    charges.length,
    charges.length,
    0,
  ]);
  expect(after[0].slice(0, charges.length)).toEqual(charges);
  expect(await toldTo(other, plate)).toEqual([]);

  app.cloud.trucks.change(vin, { chargeWarnFlag: false });
  jest.setSystemTime(began + 24 * 3600000);
  expect(ended(began + 12 * 3600000).length).toBeGreaterThan(0);
  expect(await toldTo(driver, plate)).toEqual(after[1]);
});

test('a truck reports a low battery and a soft tyre once, and how each preheat has ended', async () => {
  const { trucks, tasks } = app.cloud;
  const [vin] = accountOf(driver).vehicles.keys();
  const titles = async () =>
    (await ask(driver, `${FAMILY}/cus/message/listV2?pageSize=3`)).records.map(
      ({ title }: { title: string }) => title,
    );
  trucks.change(vin, { lowVoltage: 23.9, soc: 80 });
  trucks.change(vin, { tirePressures: [2.1, 3, 3, 3, 3, 3] });
  trucks.change(vin, { doors: 'open' });
  expect((await titles()).slice(0, 2)).toEqual(['胎压提醒', '蓄电池低电']);

  const preheat = () =>
    tasks.create(accountOf(captain), { type: 'veh_preheat', vins: [vin], startTime: Date.now() });
  tasks.cancel(accountOf(captain), preheat().orderNo);
  expect((await titles())[0]).toBe('胎压提醒');
  preheat();
  jest.advanceTimersByTime(600000);
  expect((await titles())[0]).toBe('电池预热完成');
  trucks.change(vin, { online: false });
  preheat();
  jest.advanceTimersByTime(600000);
  expect((await titles())[0]).toBe('电池预热失败');
});
