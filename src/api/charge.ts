import { httpClient } from '@/core/http';

/** How a vehicle is to be charged. */
export interface ChargeSettings {
  vin?: string;
  /** % */
  maxLimitSoc: number;
  /** Remind the user when charging is complete. */
  chargeWarnFlag: boolean;
  /** The 12 V battery is being topped up. */
  batteryVoltageFlag?: boolean;
  /** It is topped up by itself when it runs low. */
  intelligentChargeFlag?: boolean;
}

/** The 12 V battery's top-up; at or below the two thresholds the user is asked about it. */
export interface RechargeSettings {
  /** % */
  messageTipSoc: number;
  /** V */
  messageTipBattery: number;
  rechargeStatus: 'open' | 'close';
  switchStatus: 'open' | 'close';
}

const CONFIG = '/app/app-vehicle-manager/v1.0/battery-config';

export const reqChargeConfig = (vin: string) =>
  httpClient.get<Partial<ChargeSettings> | null>(CONFIG, { vin });

export const reqChargeConfigCommit = (settings: ChargeSettings) => httpClient.post(CONFIG, { ...settings });

export const reqChargeInfo = (vin: string) =>
  httpClient.get<Partial<RechargeSettings> | null>('/app/vehicle-operate-v2/v1.0/recharge', { vin });
