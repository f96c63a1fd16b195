/** @jest-environment node */
import type { FastifyInstance } from 'fastify';
import type { ActivityRecord, MineRankGroup, RankEntry, VehicleTypeGroup } from '@/api/activity';
import { createCloud } from './server';

const family = '/app/points-mall/v1.0/points';
const captain = '13800000002';

let app: FastifyInstance;
beforeAll(async () => {
  // Only the clock and the ordinary timers are faked. The three left real are what Node and
  // Fastify finish a request with; faked, an awaited `inject` would never return.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  app = await createCloud({ fleet: 60 });
});
afterAll(async () => {
  jest.useRealTimers();
  await app.close();
});

async function ask<T>(path: string, query: Record<string, string | number | undefined> = {}): Promise<T> {
  // A session is opened for each request, because the tests move the clock between requests and a
  // token from an earlier date could have run out.
  const { token } = app.cloud.sessions.open(app.cloud.company.byPhone(captain)!.id);
  const search = new URLSearchParams(query as Record<string, string>);
  const headers = { authorization: `Bearer ${token}` };
  return (await app.inject({ url: `${family}/${path}?${search}`, headers })).json().data;
}

test.each([
  ['2026-01-01T00:00:00', ['2026一季度赛', '2026上半年赛']],
  ['2026-06-30T23:59:59', ['2026二季度赛', '2026上半年赛']],
  ['2026-12-31T23:59:59', ['2026四季度赛', '2026下半年赛']],
])('on %s the instalments of that day run', async (now, running) => {
  jest.setSystemTime(new Date(now));
  const contests = (await ask<ActivityRecord[]>('activity')).filter(({ type }) => type !== 3);
  // 3 is over, 2 is running, 1 is still to come. Quarters show three past ones, half-years two,
  // hence five and four entries.
  expect(contests.map(({ instalments }) => instalments.map(({ status }) => status))).toEqual([
    [3, 3, 3, 2, 1],
    [3, 3, 2, 1],
  ]);
  expect(contests.map(({ instalments }) => instalments.find(({ status }) => status === 2)?.title)).toEqual(
    running,
  );
});

test("everybody's truck has one rank, in the list of all and in its owner's", async () => {
  jest.setSystemTime(new Date('2026-08-20T10:00:00'));
  const tree = await ask<VehicleTypeGroup[]>('vehicle-tree');
  const contests = (await ask<ActivityRecord[]>('activity')).filter(({ type }) => type !== 3);
  for (const { type, instalments } of contests) {
    for (const { id, status } of instalments) {
      const lists = await Promise.all(
        tree.flatMap(({ fuelType, vehicleTypeList }) =>
          vehicleTypeList.map(({ vehicleType }) =>
            ask<RankEntry[]>('mileage-rank', { id, fuelType, vehicleType }),
          ),
        ),
      );
      for (const list of lists) {
        const values = list.map(({ data }) => data!);
        // Activity 2 ranks by consumption, so its least value leads; the other one ranks by
        // distance, the greatest first.
        expect(values).toEqual([...values].sort((a, b) => (type === 2 ? a - b : b - a)));
        expect(list.map(({ number }) => number)).toEqual(list.map((_, index) => index + 1));
      }
      const own = (await ask<MineRankGroup[]>('mileage-rank-personal', { id })).flatMap(({ data }) => data);
      // An instalment to come starts after the present moment, so no truck has the 50 km that a
      // list asks for and the user's own lists must be empty.
      expect(own.length > 0).toBe(status !== 1);
      // Entries are compared field by field, so a rank counted anew among the user's own trucks
      // would fail here.
      expect(lists.flat()).toEqual(expect.arrayContaining(own));
    }
  }
});
