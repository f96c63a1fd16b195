/** @jest-environment node */
import type { FastifyInstance } from 'fastify';
import type { DeliveryAddress } from '@/api/deliveryAddress';
import type { RegionNode } from '@/api/region';
import { createCloud } from './server';

const foundation = '/app/app-foundation/v1.0';
let app: FastifyInstance;
beforeAll(async () => {
  app = await createCloud({ fleet: 20 });
});
afterAll(() => app.close());

async function signedIn(phone: string) {
  const { token } = (await app.inject({ method: 'POST', url: '/sim/session', payload: { phone } })).json();
  return async (method: 'GET' | 'POST' | 'PUT' | 'DELETE', url: string, payload?: object) =>
    (
      await app.inject({
        method,
        url: foundation + url,
        headers: { authorization: `Bearer ${token}` },
        ...(payload && { payload }),
      })
    ).json();
}

test('one address is the default at most, and nobody reaches another user’s', async () => {
  const ask = await signedIn('13800000004');
  const list = async () => (await ask('GET', '/address-manage/list')).data as DeliveryAddress[];
  const defaults = async () => (await list()).filter(({ isDefault }) => isDefault).map(({ name }) => name);
  const form = { name: '何峰', phone: '13800000004', city: '北京市 东城区', address: '1号', isDefault: true };

  expect(await defaults()).toEqual(['何晓峰']);
  expect(await ask('POST', '/address-manage/save', form)).toMatchObject({ code: 200 });
  expect(await defaults()).toEqual(['何峰']);
  const [added, other] = await list();
  await ask('PUT', '/address-manage/edit', { ...other, isDefault: true });
  expect(await defaults()).toEqual(['何晓峰']);
  expect(await ask('POST', '/address-manage/save', { ...form, phone: '1380000' })).toMatchObject({
    code: 500,
  });

  const stranger = await signedIn('13800000005');
  expect(await stranger('DELETE', '/address-manage/delete', { id: added.id })).toMatchObject({ code: 500 });
  expect(await stranger('PUT', '/address-manage/edit', added)).toMatchObject({ code: 500 });
  await ask('DELETE', '/address-manage/delete', { id: added.id });
  expect((await list()).map(({ id }) => id)).not.toContain(added.id);
});

test('every region has its own code and a place within China', async () => {
  const ask = await signedIn('13800000004');
  const { data } = (await ask('GET', '/vehicle-station/region-tree')) as { data: RegionNode[] };
  const cities = data.flatMap(({ children = [] }) => children);
  expect(data).toHaveLength(31);
  expect(new Set(cities.map(({ id }) => id)).size).toBe(cities.length);
  for (const { id, name, longitude = 0, latitude = 0, parentId } of cities) {
    expect([name, longitude > 73 && longitude < 135.1, latitude > 15 && latitude < 54]).toEqual([
      name,
      true,
      true,
    ]);
    expect(Math.floor(id! / 10000) * 10000).toBe(parentId);
  }
  expect(cities.find(({ name }) => name === '北京市')?.id).toBe(110100);
});
