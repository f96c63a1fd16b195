/*
 * Serves the advertisements at the start of the app and the activities: their list, their
 * descriptions, the types of vehicles to choose from and the rankings. The app names a type by two
 * numbers, which index the same two arrays that the tree of types is built from. `entries` takes
 * the order from `rank` and shapes the rows, both for the general ranking and for the personal
 * one. Dates and states of contests follow from `instalmentsOf` and the clock at each request, so
 * nothing is stored here.
 */
import type { FastifyRequest } from 'fastify';
import type {
  ActivityInstalment,
  ActivityRecord,
  AdsParams,
  MineRankGroup,
  RankEntry,
  VehicleTypeGroup,
} from '@/api/activity';
import { pageAddress, pictureAddress } from '../addresses';
import type { CloudPart } from '../context';
import { instalmentsOf, rank } from '../contests';
import { fail, ok, oneDecimal } from '../reply';
import { textDate } from '../time';
import { truckModels } from '../vehicles/models';
import type { Truck, TruckKind } from '../vehicles/types';

/**
 * The order is part of the interface: the place in this array plus 1 is the `fuelType` that the
 * tree gives out and the ranking reads back. Reordering would change what a number means to an app
 * that still holds an older tree.
 */
const fuels: { fuel: Truck['fuel']; name: string }[] = [
  { fuel: 'electric', name: '纯电动' },
  { fuel: 'hydrogen', name: '氢燃料' },
];
/**
 * The places count here as well: 搅拌车 is the fourth and so has `vehicleType` 4. The tree numbers
 * the kinds before it drops those without a model, so the numbers under a fuel may have gaps, and
 * a new kind belongs at the end.
 */
const kinds: { kind: TruckKind; name: string }[] = [
  { kind: 'tractor', name: '牵引车' },
  { kind: 'unload', name: '自卸车' },
  { kind: 'load', name: '载货车' },
  { kind: 'special', name: '搅拌车' },
  { kind: 'wash', name: '洗扫车' },
];

/** Every fuel with the kinds of trucks that it drives; both are numbered from 1. */
const tree: VehicleTypeGroup[] = fuels.map(({ fuel, name }, index) => ({
  name,
  fuelType: index + 1,
  vehicleTypeList: kinds
    .map(({ kind, name: typeName }, place) => ({ kind, typeName, vehicleType: place + 1 }))
    .filter(({ kind }) => truckModels.some((model) => model.fuel === fuel && model.kind === kind))
    .map(({ typeName, vehicleType }) => ({ typeName, vehicleType })),
}));

const dotted = (time: number) => textDate(time).replaceAll('-', '.');
/**
 * `to` is the first moment after the period, so 1 ms is taken off to name the last day that still
 * counts: a `to` at midnight of 1 April shows 31 March.
 */
const period = (from: number, to: number) => `${dotted(from)}-${dotted(to - 1)}`;

/**
 * The clock is read once, so that the instalments are judged at the same moment. The status is 1
 * before `from`, 2 while the instalment runs and 3 from `to` on; at exactly `to` it is already
 * over.
 */
function instalmentRecords(activityId: number): ActivityInstalment[] {
  const now = Date.now();
  return instalmentsOf(activityId).map(({ id, title, from, to }, index) => ({
    id,
    title,
    time: period(from, to),
    status: now < from ? 1 : now < to ? 2 : 3,
    sort: index + 1,
  }));
}

/**
 * From the start of the first instalment to the end of the last. This needs at least one
 * instalment, and needs them in order of time.
 */
function contestTime(activityId: number) {
  const instalments = instalmentsOf(activityId);
  return period(instalments[0].from, instalments[instalments.length - 1].to);
}

/**
 * `line` is the only part that differs between contests. It goes into the HTML as it is, so it has
 * to be valid there.
 */
const rules = (line: string) => `<p>${line}</p>
<p>按燃料和车型分别排名，每期重新计算。绑定车辆后自动参加，无需报名。</p>
<p>本期行驶不足 50 公里的车辆不入榜。名次随行驶数据实时更新，以每期结束时为准。</p>
<p>请遵守限速并按时休息：连续驾驶 4 小时至少停车 20 分钟。</p>`;

const activity: CloudPart = (app, cloud) => {
  app.get('/app/app-foundation/v1.0/brand/start', async (request) => {
    // The account is optional here, as the app also starts without a sign-in. An unknown user
    // counts as one without vehicles and gets the popup, too.
    const user = cloud.accountOf(request.headers.authorization);
    const ads: AdsParams = {
      startPicture: {
        imageUrl: pictureAddress(request, 'start/start_picture.webp'),
        buttonType: 2,
        detailUrl: 'Home,ActivityCenter',
        time: 5,
      },
      // It opens at each start, over the controls of the truck.
      ...(!user?.vehicles.size && {
        popupPicture: {
          name: '如何添加车辆？',
          title: '三步绑定您的车辆',
          imageUrl: pictureAddress(request, 'start/popup_picture.webp'),
          detailUrl: pageAddress(request, 'app-image/join_business_v3.html'),
        },
      }),
    };
    return ok(ads);
  });

  /** Whoever has a vehicle takes part. */
  const participants = () => cloud.company.accounts.filter(({ vehicles }) => vehicles.size).length;

  // Built anew for each request, because the pictures need the host that the app has used, and the
  // number of participants and the states change. The ids 1 and 2 are also those by which
  // `instalmentsOf` and `rank` know the contests; the report has fixed dates and no instalments.
  function activities(request: FastifyRequest): ActivityRecord[] {
    return [
      {
        activityId: 1,
        activityName: '里程达人赛',
        activityTitle: '跑得稳，跑得远：里程达人赛',
        activityTime: contestTime(1),
        place: '全国',
        userNums: participants(),
        image: pictureAddress(request, 'activity/mileage.webp'),
        entryImage: pictureAddress(request, 'activity/activity_entry.png'),
        status: 2,
        type: 1,
        instalments: instalmentRecords(1),
        recommend: { name: '里程达人赛', desc: '日均里程前十名有礼' },
        briefingUrl: pageAddress(request, 'app-image/activity/mileage.html'),
        ruleContent: rules('日均里程 = 本期行驶里程 ÷ 本期已过天数，多者在前。'),
      },
      {
        activityId: 2,
        activityName: '节能先锋赛',
        activityTitle: '省下的都是赚到的：节能先锋赛',
        activityTime: contestTime(2),
        place: '全国',
        userNums: participants(),
        image: pictureAddress(request, 'activity/energy.webp'),
        entryImage: pictureAddress(request, 'activity/energy_entry.png'),
        status: 2,
        type: 2,
        instalments: instalmentRecords(2),
        briefingUrl: pageAddress(request, 'app-image/activity/energy.html'),
        ruleContent: rules('按百公里能耗排名，少者在前：电动车计耗电量，氢燃料车计耗氢量。'),
      },
      {
        activityId: 3,
        activityName: '年终报告',
        activityTitle: '2025·我的年度运营报告',
        activityTime: '2025.01.01-2025.12.31',
        place: '线上',
        userNums: participants(),
        image: pictureAddress(request, 'activity/report.webp'),
        entryImage: pictureAddress(request, 'year-report/icon_start_new.png'),
        status: 2,
        type: 3,
        instalments: [],
        briefingUrl: pageAddress(request, 'app-image/activity/report.html'),
      },
    ];
  }

  // The keys are the `activityId`s of the list above. An activity without an entry here is listed,
  // but its detail is refused with 活动不存在. The entries are functions because their pictures and
  // links depend on the host of the request.
  const descriptions: Record<string, (request: FastifyRequest) => string> = {
    1: (request) => `<h3>每一公里都算数</h3>
<p>同样的车，跑出不一样的里程。里程达人赛每季一期，按日均行驶里程排名，和全国的卡友比一比。</p>
<img src="${pictureAddress(request, 'scenes/highway.webp')}" width="1200">
<h3>如何参加</h3>
<p>绑定车辆即自动参加，行驶数据由车辆上传，不用拍照，也不用填表。</p>
<h3>奖励</h3>
<p>每期每个车型的前十名可得 500 积分，可在商城兑换礼品。里程再多也要休息，<a href="${pageAddress(request, 'app-image/activity/mileage.html')}">看看赛事说明</a>。</p>`,
    2: (request) => `<h3>省电省氢，就是省钱</h3>
<p>节能先锋赛每半年一期，按百公里能耗排名。平稳起步、提前松油门、少开一会儿空调，名次就上来了。</p>
<img src="${pictureAddress(request, 'scenes/charging.webp')}" width="1200">
<h3>奖励</h3>
<p>每期每个车型的前十名可得 500 积分。<a href="${pageAddress(request, 'app-image/activity/energy.html')}">三个省电的小习惯</a></p>`,
    3: (request) => `<h3>这一年，您和车一起走了多远？</h3>
<p>里程、充电、最晚的一次收车，都在年度运营报告里。</p>
<img src="${pictureAddress(request, 'scenes/long-haul.webp')}" width="1200">`,
  };

  const family = '/app/points-mall/v1.0/points';

  app.get(`${family}/activity`, async (request) => {
    cloud.requireAccount(request);
    return ok(activities(request));
  });

  app.get<{ Querystring: { activityId?: string } }>(`${family}/activity-detail`, async (request) => {
    const describe = descriptions[request.query.activityId ?? ''];
    return describe ? ok(describe(request)) : fail('活动不存在');
  });

  app.get(`${family}/vehicle-tree`, async () => ok(tree));

  // The `vin` stands beside the entry and not in it: the personal ranking picks the user's trucks
  // by it, and both routes leave it out of what they send. The mileage is rounded to whole
  // kilometres, the value that decides the rank to one decimal.
  const entries = (request: FastifyRequest, id: number, fuel: Truck['fuel'], kind: TruckKind) =>
    rank(cloud.trucks, id, fuel, kind).map(({ truck, km, value, rank }) => ({
      vin: truck.vin,
      entry: {
        number: rank,
        img: pictureAddress(request, truck.image),
        plateNumber: truck.plateNumber,
        mileage: Math.round(km),
        data: oneDecimal(value),
      } satisfies RankEntry,
    }));

  app.get<{ Querystring: { id?: string; fuelType?: string; vehicleType?: string } }>(
    `${family}/mileage-rank`,
    async (request) => {
      cloud.requireAccount(request);
      const { id, fuelType, vehicleType } = request.query;
      // Turns the numbers back into places: `fuelType` 2 with `vehicleType` 1 means hydrogen
      // tractors. A missing number becomes NaN and a 0 becomes -1, and both find nothing, just
      // like a number that is too high, so they end in the refusal below.
      const fuel = fuels[Number(fuelType) - 1];
      const kind = kinds[Number(vehicleType) - 1];
      if (!fuel || !kind) return fail('车型不存在');
      return ok(entries(request, Number(id), fuel.fuel, kind.kind).map(({ entry }) => entry));
    },
  );

  app.get<{ Querystring: { id?: string } }>(`${family}/mileage-rank-personal`, async (request) => {
    const { vehicles } = cloud.requireAccount(request);
    // A `vin` that the trucks don't know is dropped here instead of leaving a hole in the list.
    const own = [...vehicles.keys()].flatMap((vin) => cloud.trucks.get(vin) ?? []);
    // One group for each pair of fuel and kind that the user owns: two electric tractors and a
    // hydrogen one make two groups. The user's trucks are picked after the ranking, so they keep
    // their rank among all trucks. A group whose trucks are not ranked stays, with empty data.
    const groups = fuels.flatMap(({ fuel, name }) =>
      kinds
        .filter(({ kind }) => own.some((truck) => truck.fuel === fuel && truck.kind === kind))
        .map(({ kind, name: typeName }): MineRankGroup => ({
          vehicleTypeName: `${name}${typeName}`,
          data: entries(request, Number(request.query.id), fuel, kind)
            .filter(({ vin }) => vehicles.has(vin))
            .map(({ entry }) => entry),
        })),
    );
    return ok(groups);
  });
};
export default activity;
