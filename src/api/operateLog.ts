import { httpClient } from '@/core/http';
import { asSent, list, number, read, record, text, type Read } from '@/core/read';

/** The log's own names of the commands; their control codes are others. */
export type LoggedType =
  | 'door_lock'
  | 'veh_find'
  | 'veh_preheat'
  | 'veh_acCtrl'
  | 'low_battery_charge'
  | 'low_battery_charge_on'
  | 'pto_set'
  | 'charging_soc_limit_set';

/** One remote command, as the cloud has logged it. */
const ctrlRecord = record({
  /** A `LoggedType`, or one that this app doesn't know yet. */
  type: text,
  /** Each type counts its commands in its own way. */
  cmd: asSent,
  vin: text,
  plateNumber: text,
  /** Who gave it. */
  username: text,
  createTime: text,
  address: text,
  /** 3 success; anything else failed. */
  assignmentStatus: number,
});
export type CtrlRecord = Read<typeof ctrlRecord>;

/** All of a day ("YYYY-MM-DD") at once. */
export const reqVehicleCtrlRecords = (vin: string, date: string) =>
  read(httpClient.get('/app/vehicle-operate-v2/v1.0/operate-log/list', { vin, date }), (data) => {
    if (data && !Array.isArray(data)) throw new Error('[operateLog] 记录格式有误');
    return list(ctrlRecord)(data);
  });
