import type { CloudPart } from '../context';
import { dealers, nearestFirst, stations, type PlaceQuery } from '../outlets';
import { ok, paged } from '../reply';

interface Query extends PlaceQuery {
  current?: string;
  size?: string;
}

const outlets: CloudPart = (app, cloud) => {
  const family = '/app/app-foundation/v1.0';

  app.get<{ Querystring: Query }>(`${family}/vehicle-station/list`, async (request) => {
    cloud.requireAccount(request);
    const { current = '1', size = '10' } = request.query;
    const found = paged(nearestFirst(stations, request.query), { current, pageSize: size });
    return ok({ ...found, current: Number(current), totalPage: Math.ceil(found.total / Number(size)) });
  });

  // The showroom is open to whoever looks in. Its first page is 0 to some screens and 1 to others.
  app.get<{ Querystring: Query }>(`${family}/vehicle-dealer/app-list`, async ({ query }) => {
    const page = { current: query.current, pageSize: query.size };
    return ok(paged(nearestFirst(dealers, query), page).records);
  });
};
export default outlets;
