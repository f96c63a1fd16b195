/** Minutes from one start to the next: once, or every day. */
export type PreheatCycle = -1 | 1440;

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
export interface PreheatReservation {
  id?: number | string;
  orderNo?: string;
  /** 0 reserved, 1 and 2 ended, 3 cancelled; only a number counts. */
  taskStatus?: number;
  /** epoch seconds; of a daily one the next start */
  startTime?: number | string;
  cycle?: number | string;
  extendParam?: { temp?: number };
  plateNumber?: string;
  vins?: string;
  createTime?: string;
  /** Who made it; the cloud spells it so. */
  creatBy?: string;
  batchType?: 0 | 1;
}

/** The rows of this list lie under `data`, not under `records`. */
export interface PreheatPage {
  data?: PreheatReservation[];
  total?: number;
}
