/** @jest-environment node */
import type { VehicleSeries } from '@/api/vehicleTypes';
import { createCloud } from './server';

test('each vehicle type has its key figures, and every picture, video and page of it is there', async () => {
  const app = await createCloud({ fleet: 20 });
  const reply = await app.inject('/app/app-foundation/v1.0/beloved-car/list');
  const types = (reply.json().data as VehicleSeries[]).flatMap(({ vehicleTypes }) => vehicleTypes);
  expect(types.filter(({ attributes }) => attributes.length !== 3)).toEqual([]);

  // A set, so an address that several types share is fetched once; `?? []` makes flatMap drop the
  // ones a type lacks.
  const addresses = new Set(
    types.flatMap(({ imageUrl, thumbnailUrl, detail, thirdD, detailUrlList }) =>
      [imageUrl, thumbnailUrl, detail, thirdD, ...detailUrlList].flatMap((address) => address ?? []),
    ),
  );
  // Failures are gathered instead of asserted one by one, so a single run names each missing
  // address.
  const missing: string[] = [];
  for (const address of addresses) {
    // Only path and query are injected, so the address's host plays no part.
    const { pathname, search } = new URL(address);
    const { statusCode } = await app.inject(pathname + search);
    if (statusCode !== 200) missing.push(address);
  }
  expect(missing).toEqual([]);
  await app.close();
});
