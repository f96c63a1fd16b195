/*
 * Turns coordinates into addresses for a signed-in user, one for each point and in the same order,
 * so that the app can match them by place; a body that is no list gives an empty one.
 */
import type { GeoPoint } from '@/api/address';
import type { CloudPart } from '../context';
import { ok } from '../reply';
import { addressAt } from '../vehicles/roads';

const address: CloudPart = (app, cloud) => {
  app.post<{ Body: GeoPoint[] }>('/app/fms-foundation/v1.0/info/regeo', async (request) => {
    cloud.requireAccount(request);
    const points = Array.isArray(request.body) ? request.body : [];
    return ok({ address: points.map(({ longitude, latitude }) => addressAt(longitude, latitude)) });
  });
};
export default address;
