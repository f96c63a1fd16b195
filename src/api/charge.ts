import { httpClient } from '@/core/http';
import { flag, number, oneOf, read, record, text, type Read } from '@/core/read';

/** How a vehicle is to be charged. */
const chargeSettings = record({
  vin: text,
  /** % */
  maxLimitSoc: number,
  /** Remind the user when charging is complete. */
  chargeWarnFlag: flag,
  /** The 12 V battery is being topped up. */
  batteryVoltageFlag: flag,
  /** It is topped up by itself when it runs low. */
  intelligentChargeFlag: flag,
});
export type ChargeSettings = Read<typeof chargeSettings>;

/** The 12 V battery's top-up; at or below the two thresholds the user is asked about it. */
const rechargeSettings = record({
  /** % */
  messageTipSoc: number,
  /** V */
  messageTipBattery: number,
  rechargeStatus: oneOf('open', 'close'),
  switchStatus: oneOf('open', 'close'),
});
export type RechargeSettings = Read<typeof rechargeSettings>;

const CONFIG = '/app/app-vehicle-manager/v1.0/battery-config';

export const reqChargeConfig = (vin: string) => read(httpClient.get(CONFIG, { vin }), chargeSettings);

export const reqChargeConfigCommit = (settings: ChargeSettings) => httpClient.post(CONFIG, { ...settings });

export const reqChargeInfo = (vin: string) =>
  read(httpClient.get('/app/vehicle-operate-v2/v1.0/recharge', { vin }), rechargeSettings);
