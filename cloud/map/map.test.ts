/** @jest-environment node */
import { createCloud } from '../server';
import { roads } from '../vehicles/roads';

test('the ground answers a page from a file, and shows every road that trucks drive on', async () => {
  const cloud = await createCloud();
  const reply = await cloud.inject({ url: '/map/ground.json', headers: { origin: 'null' } });
  expect(reply.headers['access-control-allow-origin']).toBe('*');
  const { features } = reply.json().sources.ground.data;
  const drawn = features.filter(
    ({ properties }: { properties: { kind: string } }) => properties.kind === 'road',
  );
  expect(drawn).toHaveLength(roads.length);
  await cloud.close();
});
