import { httpClient, type PagedRecords } from '@/core/http';
import { needReLogin } from '@/core/session';

export interface PointsTask {
  taskName: string;
  points: number;
  description: string;
  progress: number;
  totalProgress: number;
  image: string;
  intent: string;
}

export interface CheckInStatus {
  /** The dates of the current streak: as many as days in a row. */
  signDay: string[];
  /** What seven days in a row earn on top. */
  signSevenPoints: number;
  starterTask: PointsTask[];
  dailyTask: PointsTask[];
  advancedTask: PointsTask[];
}

export interface PointsRecord {
  description: string;
  createTime: string;
  changes: number;
}

export interface PointsRecordQuery {
  current: number;
  pageSize: number;
  /** 1 income, 2 expense; without one, both. */
  type?: 1 | 2;
}

/** The rules as an HTML text. */
export const reqPointsRules = () => httpClient.get<string>('/app/points-mall/v1.0/points/rules');

export async function reqPointsInfo() {
  if (await needReLogin()) return undefined;
  return httpClient.get<number>('/app/points-mall/v1.0/points/info');
}

export const reqPointsRecords = (params: PointsRecordQuery) =>
  httpClient.get<PagedRecords<PointsRecord>>('/app/points-mall/v1.0/points/records', params);

export const reqCheckIn = () => httpClient.get<{ addPoints: number }>('/app/points-mall/v1.0/points/signIn');

export const reqCheckInStatus = () =>
  httpClient.get<CheckInStatus>('/app/points-mall/v1.0/points/query-sign');
