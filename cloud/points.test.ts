/** @jest-environment node */
import type { FastifyInstance } from 'fastify';
import type { CheckInStatus, PointsRecord } from '@/api/points';
import { createCloud } from './server';

const family = '/app/points-mall/v1.0/points';
const visitor = '13800000006';

let app: FastifyInstance;
beforeAll(async () => (app = await createCloud({ fleet: 12 })));
beforeEach(() => app.cloud.reset());
afterAll(() => app.close());

const account = () => app.cloud.company.byPhone(visitor)!;
async function ask<T>(path: string): Promise<T> {
  const { token } = app.cloud.sessions.open(account().id);
  const headers = { authorization: `Bearer ${token}` };
  return (await app.inject({ url: `${family}/${path}`, headers })).json().data;
}
async function state() {
  const points = await ask<number>('info');
  const { records } = await ask<{ records: PointsRecord[] }>('records?pageSize=100');
  expect(records.reduce((sum, { changes }) => sum + changes, 0)).toBe(points);
  const { starterTask, dailyTask, advancedTask } = await ask<CheckInStatus>('query-sign');
  const done = [...starterTask, ...dailyTask, ...advancedTask].filter(
    ({ progress, totalProgress }) => progress === totalProgress,
  );
  return { points, done: done.map(({ taskName }) => taskName) };
}

test('a task is done when the user has done it, and earns its points once', async () => {
  const { points, done } = await state();
  expect(done).toEqual([]);

  const report = (value: boolean) =>
    app.inject({
      method: 'POST',
      url: '/app/app-foundation/v1.0/visit-point/save',
      payload: {
        key: 'Sync_Status',
        event: '同步状态',
        userId: account().id,
        value: JSON.stringify({ statusKey: 'Notification', value }),
      },
    });
  await report(false);
  expect(await state()).toEqual({ points, done: [] });
  await report(true);
  account().authStatus = 1;
  expect(await state()).toEqual({ points: points + 70, done: ['实名认证', '开启消息通知'] });
  await report(false);
  await report(true);
  account().vehicles.set(app.cloud.trucks.all()[0].vin, ['1']);
  expect(await state()).toEqual({ points: points + 170, done: ['实名认证', '添加车辆', '开启消息通知'] });

  await ask('signIn');
  expect((await state()).points).toBe(points + 180);
});
