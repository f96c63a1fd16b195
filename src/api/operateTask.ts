import { httpClient } from '@/core/http';
import { asSent, list, number, or, read, record, text, time, type Read } from '@/core/read';

/** Minutes from one start to the next: once, or every day. */
type PreheatCycle = -1 | 1440;

/** A reservation as the app asks for it. */
export interface PreheatRequest {
  cmd: 1;
  type: 'veh_preheat';
  cycle: PreheatCycle;
  /** epoch seconds */
  startTime: number;
  /** 1: for several vehicles at once */
  batchType: 0 | 1;
  vinList: string[];
  /** ℃, 0 to 12 */
  extendParam: { temp: number };
  /** Where the phone is. */
  location?: string;
}

/** A reservation as the cloud lists it. */
export const preheatReservation = record({
  id: asSent,
  orderNo: text,
  /** 0 reserved, 1 and 2 ended, 3 cancelled; only a number counts. */
  taskStatus: asSent,
  /** epoch seconds; of a daily one the next start */
  startTime: number,
  cycle: asSent,
  extendParam: record({ temp: number }),
  plateNumber: text,
  vins: text,
  createTime: time,
  /** Who made it; the cloud spells it so. */
  creatBy: text,
  batchType: number,
});
export type PreheatReservation = Read<typeof preheatReservation>;

/** The rows of this list lie under `data`, not under `records`. */
const preheatPage = record({ data: list(preheatReservation), total: or(number, 0) });
export type PreheatPage = Read<typeof preheatPage>;

interface PreheatQuery {
  current: number;
  pageSize: number;
  batchType: 0 | 1;
  vin?: string;
}

const TASKS = '/app/vehicle-operate-v2/v1.0/operate-task';
const NEWEST_FIRST = { type: 'veh_preheat', sort: 'id:desc;createTime:desc' };

export const getBatteryPreheatList = (query: PreheatQuery) =>
  read(httpClient.get(`${TASKS}/list`, { ...NEWEST_FIRST, ...query }), preheatPage);

export const createBatteryPreheat = (wish: Omit<PreheatRequest, 'cmd' | 'type'>) =>
  httpClient.post(TASKS, { cmd: 1, type: 'veh_preheat', ...wish });

export const cancelBatteryPreheat = (orderNo: string) =>
  httpClient.delete(`${TASKS}/cancel?orderNo=${orderNo}`);
