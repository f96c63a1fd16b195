import { httpClient } from '@/core/http';
import { logError } from '@/core/log';
import { asSent, list, number, optional, or, read, record, text, type Read, type Reader } from '@/core/read';
import { getLocalTimeString } from '@/core/time';

/** One vehicle in a period; both times are local, "YYYY-MM-DD HH:mm:ss". */
export interface TrackQuery {
  vin: string;
  startTime: string;
  endTime: string;
}

/** A position as the vehicle sent it. A week has tens of thousands: they are read once, as they become a track. */
export interface GpsSample {
  latitude: number;
  longitude: number;
  speed?: number;
  soc?: number;
  mileage?: number;
  gatherTime: string;
}
const unread: Reader<unknown[]> = (value) => (Array.isArray(value) ? value : []);

const track = record({
  /** Samples, or a list of them for each drive. */
  gpsEntityList: unread,
  /** Holds the samples where the list above is empty. */
  driving: list(record({ data: list(record({ gpsData: unread })) })),
  locusInfoV2: record({
    /** km */
    mileage: asSent,
    drivingDuration: text,
    parkingDuration: text,
    startTime: text,
    endTime: text,
  }),
});
export type TrackReply = Read<typeof track>;

const parkingDay = record({
  date: or(text, ''),
  data: list(
    record({
      id: or(asSent, ''),
      /** Times of day. */
      startTime: or(text, ''),
      endTime: or(text, ''),
      duration: text,
      startLat: number,
      startLng: number,
      startSoc: number,
      endSoc: number,
    }),
  ),
});
export type ParkingDay = Read<typeof parkingDay>;

const chargingDay = record({
  year: or(asSent, ''),
  month: or(asSent, ''),
  day: or(asSent, ''),
  charingDailyDetailList: list(
    record({
      chargingStartTime: or(text, ''),
      chargingEndTime: or(text, ''),
      chargingDuration: text,
      lat: number,
      lng: number,
      startSoc: number,
      endSoc: number,
    }),
  ),
});
export type ChargingDay = Read<typeof chargingDay>;

const FAMILY = '/app/fms-foundation/v1.0/locus';
const TIMEOUT_MS = 10000;

async function logged<T>(what: string, request: Promise<T>) {
  try {
    return await request;
  } catch (error) {
    logError(`获取${what}数据失败:`, error);
    throw error;
  }
}

/** Nothing lies ahead of the present moment: what ends later today ends now. */
export function untilNow(query: TrackQuery, now = getLocalTimeString()): TrackQuery {
  const endsToday = query.endTime.slice(0, 10) === now.slice(0, 10);
  return endsToday && query.endTime > now ? { ...query, endTime: now } : query;
}

/** The positions of a period, with its figures. */
export const reqDrivingTrack = ({ vin, startTime, endTime }: TrackQuery) =>
  logged(
    '轨迹',
    read(httpClient.get(FAMILY, { vin, startTime, endTime, terminalType: 1 }, TIMEOUT_MS), optional(track)),
  );

export const reqParkingData = (query: TrackQuery) =>
  logged('停车', read(httpClient.post(`${FAMILY}/parking-list`, { ...query }), optional(list(parkingDay))));

export const reqChargeData = (query: TrackQuery) =>
  logged(
    '充电',
    read(
      httpClient.get(`${FAMILY}/dailyChargeOverview`, { ...query }, TIMEOUT_MS),
      optional(list(chargingDay)),
    ),
  );
