import { httpClient, type PagedRecords } from '@/core/http';

/** One charge of a vehicle. */
export interface ChargingRecord {
  vin?: string;
  /** The vehicle's total mileage, and what it has driven since the charge before; km. */
  mileage?: number;
  prevMileageDiff?: number;
  startTime?: string | number;
  endTime?: string | number;
  /** % */
  startSoc?: number | string;
  endSoc?: number | string;
  duration?: string;
  lng?: number;
  lat?: number;
}

interface ChargeQuery {
  vin: string;
  current: string;
  pageSize: string;
  /** "YYYY-MM-DD HH:mm:ss" */
  startTime: string;
  endTime: string;
}

const TIMEOUT_MS = 10000;

export const reqEleChargeRecord = (query: ChargeQuery) =>
  httpClient.get<Partial<PagedRecords<ChargingRecord>> | null>(
    '/app/app-vehicle-manager/v1.0/vehicle/ele-list-v2',
    query,
    TIMEOUT_MS,
  );
