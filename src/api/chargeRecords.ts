import { httpClient } from '@/core/http';
import { list, number, page, read, record, text, time, type Read } from '@/core/read';

/** One charge of a vehicle. */
const chargingRecord = record({
  vin: text,
  plateNumber: text,
  customNumbering: text,
  /** The vehicle's total mileage, and what it has driven since the charge before; km. */
  mileage: number,
  prevMileageDiff: number,
  startTime: time,
  endTime: time,
  /** % */
  startSoc: number,
  endSoc: number,
  duration: text,
  lng: number,
  lat: number,
});
export type ChargingRecord = Read<typeof chargingRecord>;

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
  read(
    httpClient.get('/app/app-vehicle-manager/v1.0/vehicle/ele-list-v2', query, TIMEOUT_MS),
    page(chargingRecord),
  );

/** A vehicle of the fleet that is charging now. */
const chargingVehicle = record({
  vin: text,
  plateNumber: text,
  customNumbering: text,
  /** % */
  soc: number,
  lng: number,
  lat: number,
});
export type ChargingVehicle = Read<typeof chargingVehicle>;

export const reqChargingMonitorList = () =>
  read(httpClient.get('/app/app-vehicle-manager/v1.0/vehicle/charging-list'), list(chargingVehicle));

/** The fleet's charges from one day ("YYYY-MM-DD") through another. */
export const reqChargingRecordList = (query: {
  current: number;
  pageSize: number;
  startTime: string;
  endTime: string;
}) =>
  read(httpClient.get('/app/app-vehicle-manager/v1.0/vehicle/ele-list-dept', query), page(chargingRecord));
