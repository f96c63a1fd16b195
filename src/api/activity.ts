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
  id: or(asSent, ''),
  title: text,
  time: text,
  /** 2 "正在进行", 3 "已结束", any other "未开始". */
  status: number,
  sort: number,
});
export type ActivityInstalment = Read<typeof instalment>;

const activity = record({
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
  /** 3 opens the driver's annual report in place of the activity's page. */
  type: number,
});
export type ActivityRecord = Read<typeof activity>;

const vehicleTypeGroup = record({
  name: text,
  fuelType: asSent,
  vehicleTypeList: list(record({ vehicleType: asSent, typeName: text })),
});
export type VehicleTypeGroup = Read<typeof vehicleTypeGroup>;

export interface MileageRankQuery {
  id: number | string;
  fuelType: number | string;
  vehicleType: number | string;
}

export const reqAdsParams = () => read(httpClient.get('/app/app-foundation/v1.0/brand/start'), adsParams);

export async function reqActivityList() {
  if (await needReLogin()) return undefined;
  return read(httpClient.get('/app/points-mall/v1.0/points/activity'), list(activity));
}

/** The activity's page as an HTML text. */
export const reqActivityDetail = (activityId: number | string) =>
  read(httpClient.get('/app/points-mall/v1.0/points/activity-detail', { activityId }), text);

export const reqMileageRank = (params: MileageRankQuery) =>
  httpClient.get('/app/points-mall/v1.0/points/mileage-rank', params);

export const reqMineRank = (params: { id: number | string }) =>
  httpClient.get<{ vehicleTypeName: string; data: any }[]>(
    '/app/points-mall/v1.0/points/mileage-rank-personal',
    params,
  );

export const reqVehicleTypeTree = () =>
  read(httpClient.get('/app/points-mall/v1.0/points/vehicle-tree'), list(vehicleTypeGroup));
