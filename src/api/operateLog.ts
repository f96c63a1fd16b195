import { httpClient } from '@/core/http';
import { asSent, list, number, read, record, text, type Read } from '@/core/read';

/** One remote command, as the cloud has logged it. */
const ctrlRecord = record({
  /** The log's own names and numbers, not those of the commands. */
  type: text,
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
