import { httpClient } from '@/core/http';
import { list, number, or, page, read, record, text, time, type Read } from '@/core/read';
import { needReLogin } from '@/core/session';

const pointsTask = record({
  taskName: text,
  points: number,
  description: text,
  progress: number,
  totalProgress: number,
  image: text,
  intent: text,
});
export type PointsTask = Read<typeof pointsTask>;

const checkInStatus = record({
  /** The dates of the current streak: as many as days in a row. */
  signDay: list(time),
  /** What seven days in a row earn on top. */
  signSevenPoints: number,
  starterTask: list(pointsTask),
  dailyTask: list(pointsTask),
  advancedTask: list(pointsTask),
});
export type CheckInStatus = Read<typeof checkInStatus>;

const pointsRecord = record({ description: text, createTime: text, changes: or(number, 0) });
export type PointsRecord = Read<typeof pointsRecord>;

interface PointsRecordQuery {
  current: number;
  pageSize: number;
  /** 1 income, 2 expense; without one, both. */
  type?: 1 | 2;
}

/** The rules as an HTML text. */
export const reqPointsRules = () => read(httpClient.get('/app/points-mall/v1.0/points/rules'), text);

export async function reqPointsInfo() {
  if (await needReLogin()) return undefined;
  return read(httpClient.get('/app/points-mall/v1.0/points/info'), number);
}

export const reqPointsRecords = (params: PointsRecordQuery) =>
  read(httpClient.get('/app/points-mall/v1.0/points/records', params), page(pointsRecord));

export const reqCheckIn = () =>
  read(httpClient.get('/app/points-mall/v1.0/points/signIn'), record({ addPoints: number }));

export const reqCheckInStatus = () =>
  read(httpClient.get('/app/points-mall/v1.0/points/query-sign'), checkInStatus);
