import dayjs from 'dayjs';
import type { ChargingDay, GpsSample, ParkingDay, TrackReply } from '@/api/locus';
import type { ApiResponse } from '@/core/http';
import { logError, logWarn } from '@/core/log';
import { isPlace, type Place } from '@/core/place';
import { number } from '@/core/read';
import { twoDigits } from '@/core/time';

/** One point of a track. */
export interface TrajectoryPoint extends Place {
  /** km/h */
  speed: number;
  /** epoch ms */
  timestamp: number;
  /** % */
  soc: number;
  /** The odometer, km. */
  mileage: number;
  /** The drive ends here, and another one follows. */
  lineCut?: boolean;
  /** Which drive it belongs to, and its place there as the cloud sent it. */
  segmentIndex?: number;
  pointIndex?: number;
}

/** An end of the track; its address comes later than the track. */
export type TrackEnd = TrajectoryPoint & { time?: string; address?: string };

export interface TrajectoryBasicInfo {
  /** km, as sent. */
  totalMileage: string | number;
  socDifference: number;
  drivingDuration: string;
  parkingDuration: string;
  startPoint?: TrackEnd;
  endPoint?: TrackEnd;
}

export const defaultBasicInfo: TrajectoryBasicInfo = {
  totalMileage: '0',
  socDifference: 0,
  drivingDuration: '0',
  parkingDuration: '0',
};

interface Stop extends Partial<Place> {
  id: string;
  startTime: string;
  endTime: string;
  /** "HH:mm:ss" */
  duration: string;
  startSoc?: number;
  endSoc?: number;
  /** Empty until it is known, and where there is none. */
  address: string;
}
export type ParkingInfo = Stop;
export type ChargingInfo = Stop;
export type StopKind = 'parking' | 'charging';

const LOCAL_TIME = /^(\d{4})-(\d\d?)-(\d\d?)[ T](\d\d?):(\d\d?):(\d\d?)$/;

const FULL_LENGTH = 'YYYY-MM-DD HH:mm:ss'.length;
const sinceFullHour = (text: string) => (+text.slice(14, 16) * 60 + +text.slice(17)) * 1000;
/** The hour read last, up to its colon, and when it began: hundreds of samples share it, and a phone reads thousands. */
let hour = 'none';
let hourBegan = 0;

/** Times without a zone are local, which not every phone's own parser takes them for. */
export function timeOf(text: unknown) {
  if (typeof text === 'number') return text;
  if (typeof text !== 'string') return NaN;
  const isFull = text.length === FULL_LENGTH;
  if (isFull && text.startsWith(hour)) return hourBegan + sinceFullHour(text);
  const parts = LOCAL_TIME.exec(text);
  if (!parts) return number(text) ?? Date.parse(text);
  const [, year, month, day, hours, minutes, seconds] = parts;
  const time = new Date(+year, +month - 1, +day, +hours, +minutes, +seconds).getTime();
  if (isFull) {
    hour = text.slice(0, 14);
    hourBegan = time - sinceFullHour(text);
  }
  return time;
}

const within = (value: unknown, most: number) => Math.min(Math.max(Number(value) || 0, 0), most);

function toPoint(sample: unknown, segmentIndex: number, pointIndex: number, lineCut: boolean) {
  const { latitude, longitude, speed, soc, mileage, gatherTime } = (sample ?? {}) as Partial<GpsSample>;
  const place = { latitude, longitude };
  if (!isPlace(place)) return undefined;
  const timestamp = timeOf(gatherTime);
  if (!(timestamp > 0)) return undefined;
  const point: TrajectoryPoint = {
    latitude: place.latitude,
    longitude: place.longitude,
    speed: within(speed, 300),
    timestamp,
    soc: within(soc, 100),
    mileage: within(mileage, Infinity),
    lineCut,
    segmentIndex,
    pointIndex,
  };
  return point;
}

function addDrives(points: TrajectoryPoint[], drives: unknown[], segmentOf: (drive: number) => number) {
  drives.forEach((samples, drive) => {
    if (!Array.isArray(samples)) return;
    const isLastDrive = drive === drives.length - 1;
    samples.forEach((sample, index) => {
      const point = toPoint(sample, segmentOf(drive), index, !isLastDrive && index === samples.length - 1);
      if (point) points.push(point);
    });
  });
}

/** The samples of a track: in a list for each drive, or all in one. The first entry says which. */
export function convertGpsDataToTrajectoryPoints(samples: unknown[]) {
  const points: TrajectoryPoint[] = [];
  if (Array.isArray(samples[0])) addDrives(points, samples, (drive) => drive);
  else addDrives(points, [samples], () => 0);
  return points;
}

export function convertDrivingDataToTrajectoryPoints(entries: { gpsData: unknown[] }[]) {
  const points: TrajectoryPoint[] = [];
  entries.forEach(({ gpsData }, entry) => addDrives(points, gpsData, () => entry));
  return points;
}

function pointsOf({ gpsEntityList, driving }: TrackReply) {
  if (gpsEntityList.length) return convertGpsDataToTrajectoryPoints(gpsEntityList);
  logWarn('⚠ gpsEntityList为空，尝试使用driving数据作为降级方案');
  if (driving.length) return convertDrivingDataToTrajectoryPoints(driving.flatMap(({ data }) => data));
  logWarn('❌ 无可用轨迹数据：gpsEntityList和driving都为空');
  return [];
}

/** The track and its figures; without either of them there is no track. */
export function convertTrajectoryApiResponse({ data }: Pick<ApiResponse<TrackReply | undefined>, 'data'>): {
  trajectoryPoints: TrajectoryPoint[];
  basicInfo: TrajectoryBasicInfo;
} {
  const trajectoryPoints = data ? pointsOf(data) : [];
  // Nearly always they are in order, and a phone is long at sorting tens of thousands even then.
  if (trajectoryPoints.some(({ timestamp }, index) => timestamp < trajectoryPoints[index - 1]?.timestamp)) {
    trajectoryPoints.sort((a, b) => a.timestamp - b.timestamp);
  }
  const first = trajectoryPoints[0];
  const last = trajectoryPoints[trajectoryPoints.length - 1];
  const info = data?.locusInfoV2;
  if (!first || !info) {
    if (first) logError('❌ 轨迹数据转换失败:', 'locusInfoV2');
    return { trajectoryPoints: [], basicInfo: defaultBasicInfo };
  }
  return {
    trajectoryPoints,
    basicInfo: {
      totalMileage: info.mileage ?? '0',
      socDifference: Math.round((last.soc - first.soc) * 10) / 10,
      drivingDuration: info.drivingDuration ?? '',
      parkingDuration: info.parkingDuration ?? '',
      startPoint: { ...first, time: info.startTime },
      endPoint: { ...last, time: info.endTime },
    },
  };
}

/** A duration in words or as "H:mm:ss", written "HH:mm:ss". */
export function formatDurationString(duration: string | undefined) {
  const text = duration?.trim() ?? '';
  if (/^\d{1,2}:\d{2}:\d{2}$/.test(text)) return text;
  const count = (unit: string) => Number(new RegExp(`(\\d+)\\s*${unit}`).exec(text)?.[1] ?? 0);
  const seconds = count('小时') * 3600 + count('分钟') * 60 + count('秒');
  return [seconds / 3600, (seconds / 60) % 60, seconds % 60].map(twoDigits).join(':');
}

/** Only times of day are sent, and a night's rest ends on the next day. */
function endOf(date: string, { startTime, endTime }: { startTime: string; endTime: string }) {
  const next = dayjs(date).add(1, 'day');
  const isLater = !!endTime && endTime < startTime && next.isValid();
  return `${isLater ? next.format('YYYY-MM-DD') : date} ${endTime}`;
}

export const convertParkingDataToParkingInfo = (days: ParkingDay[]): ParkingInfo[] =>
  days.flatMap(({ date, data }) =>
    data.map((stop) => ({
      id: `parking-${stop.id}`,
      startTime: `${date} ${stop.startTime}`,
      endTime: endOf(date, stop),
      duration: formatDurationString(stop.duration),
      latitude: stop.startLat,
      longitude: stop.startLng,
      startSoc: stop.startSoc,
      endSoc: stop.endSoc,
      address: '',
    })),
  );

export const convertChargeDataToChargingInfo = (days: ChargingDay[]): ChargingInfo[] =>
  days.flatMap(({ year, month, day, charingDailyDetailList }) =>
    charingDailyDetailList.map((charge, index) => ({
      id: `charging-${year}-${month}-${day}-${index}`,
      startTime: charge.chargingStartTime,
      endTime: charge.chargingEndTime,
      duration: formatDurationString(charge.chargingDuration),
      latitude: charge.lat,
      longitude: charge.lng,
      startSoc: charge.startSoc,
      endSoc: charge.endSoc,
      address: '',
    })),
  );
