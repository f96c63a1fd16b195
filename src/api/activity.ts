import { httpClient } from '@/core/http';
import { asSent, list, number, or, read, record, text, type Read } from '@/core/read';
import { needReLogin } from '@/core/session';

const adsParams = record({
  startPicture: record({
    imageUrl: text,
    /** 2: `detailUrl` holds route names joined by ","; any other: one address. */
    buttonType: number,
    detailUrl: text,
    /** Seconds to show it. */
    time: number,
  }),
  popupPicture: record({ name: text, title: text, imageUrl: text, detailUrl: text }),
});
export type AdsParams = Read<typeof adsParams>;

const instalment = record({
  /** What the rankings are asked by. */
  id: asSent,
  title: text,
  time: text,
  /** 2 "正在进行", 3 "已结束", any other "未开始". */
  status: number,
  sort: number,
});
export type ActivityInstalment = Read<typeof instalment>;

/** One activity; a screen reads what it was opened with in the same way. */
export const activityRecord = record({
  activityId: or(asSent, ''),
  activityName: or(text, ''),
  activityTitle: text,
  activityTime: text,
  place: text,
  userNums: number,
  image: text,
  entryImage: text,
  /** 1 "未开始", 2 "进行中", any other "已结束". */
  status: number,
  instalments: list(instalment),
  /** Only a featured activity has one. */
  recommend: record({ name: text, desc: text }),
  briefingUrl: text,
  ruleContent: text,
  /** 1 ranks by kilometres a day, 2 by energy for 100 km; 3 is the annual report. */
  type: number,
});
export type ActivityRecord = Read<typeof activityRecord>;

const vehicleTypeGroup = record({
  name: text,
  fuelType: asSent,
  vehicleTypeList: list(record({ vehicleType: asSent, typeName: text })),
});
export type VehicleTypeGroup = Read<typeof vehicleTypeGroup>;

const rankEntry = record({
  /** The rank, from 1. */
  number,
  img: text,
  plateNumber: text,
  /** km */
  mileage: number,
  /** What it is ranked by: km a day, or kWh or kg of hydrogen for 100 km. */
  data: number,
});
export type RankEntry = Read<typeof rankEntry>;

const mineRankGroup = record({ vehicleTypeName: text, data: list(rankEntry) });
export type MineRankGroup = Read<typeof mineRankGroup>;

interface MileageRankQuery {
  id: number | string;
  fuelType: number | string;
  vehicleType: number | string;
}

export const reqAdsParams = () => read(httpClient.get('/app/app-foundation/v1.0/brand/start'), adsParams);

export async function reqActivityList() {
  if (await needReLogin()) return undefined;
  return read(httpClient.get('/app/points-mall/v1.0/points/activity'), list(activityRecord));
}

/** The activity's page as an HTML text. */
export const reqActivityDetail = (activityId: number | string) =>
  read(httpClient.get('/app/points-mall/v1.0/points/activity-detail', { activityId }), text);

export const reqMileageRank = (params: MileageRankQuery) =>
  read(httpClient.get('/app/points-mall/v1.0/points/mileage-rank', params), list(rankEntry));

/** The user's own vehicles in an instalment's ranking, by vehicle type. */
export const reqMineRank = (params: { id?: number | string }) =>
  read(httpClient.get('/app/points-mall/v1.0/points/mileage-rank-personal', params), list(mineRankGroup));

export const reqVehicleTypeTree = () =>
  read(httpClient.get('/app/points-mall/v1.0/points/vehicle-tree'), list(vehicleTypeGroup));
