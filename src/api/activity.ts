import { httpClient } from '@/core/http';
import { needReLogin } from '@/core/session';

export interface AdsParams {
  startPicture?: {
    imageUrl: string;
    /** 2: `detailUrl` holds route names joined by ","; any other: one address. */
    buttonType: number;
    detailUrl: string;
    /** Seconds to show it. */
    time?: number;
  } | null;
  popupPicture?: { name: string; title: string; imageUrl: string; detailUrl: string } | null;
}

export interface ActivityInstalment {
  /** What the rankings are asked by. */
  id: number | string;
  title: string;
  time: string;
  /** 2 "正在进行", 3 "已结束", any other "未开始". */
  status: number;
  sort: number;
}

export interface ActivityRecord {
  activityId: number | string;
  activityName: string;
  activityTitle: string;
  activityTime: string;
  place: string;
  userNums: number;
  image: string;
  entryImage: string;
  /** 1 "未开始", 2 "进行中", any other "已结束". */
  status: number;
  instalments: ActivityInstalment[];
  /** Only a featured activity has one. */
  recommend?: Record<string, unknown> | null;
  briefingUrl: string;
  ruleContent: string;
  /** 3 opens the driver's annual report in place of the activity's page. */
  type: number;
}

export interface VehicleTypeGroup {
  name: string;
  fuelType: number | string;
  vehicleTypeList: { vehicleType: number | string; typeName: string }[];
}

export interface MileageRankQuery {
  id: number | string;
  fuelType: number | string;
  vehicleType: number | string;
}

export const reqAdsParams = () => httpClient.get<AdsParams | null>('/app/app-foundation/v1.0/brand/start');

export async function reqActivityList() {
  if (await needReLogin()) return undefined;
  return httpClient.get<ActivityRecord[] | null>('/app/points-mall/v1.0/points/activity');
}

/** The activity's page as an HTML text. */
export const reqActivityDetail = (activityId: number | string) =>
  httpClient.get<string>('/app/points-mall/v1.0/points/activity-detail', { activityId });

export const reqMileageRank = (params: MileageRankQuery) =>
  httpClient.get('/app/points-mall/v1.0/points/mileage-rank', params);

export const reqMineRank = (params: { id: number | string }) =>
  httpClient.get<{ vehicleTypeName: string; data: any }[]>(
    '/app/points-mall/v1.0/points/mileage-rank-personal',
    params,
  );

export const reqVehicleTypeTree = () =>
  httpClient.get<VehicleTypeGroup[] | null>('/app/points-mall/v1.0/points/vehicle-tree');
