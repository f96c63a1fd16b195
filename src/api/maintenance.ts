import { httpClient } from '@/core/http';
import { asSent, list, number, or, page, read, record, text, type Read } from '@/core/read';
import { outlet } from './outlets';

/** A booking as the cloud takes it. */
export interface MaintenanceForm {
  vin: string;
  plateNumber: string;
  name: string;
  phone: string;
  /** 1 repair, 2 upkeep; the text "1" until the user has chosen. */
  type: 1 | 2 | '1';
  /** Of an upkeep: 1 the first one, 2 a scheduled one; the text "1" until the user has chosen. */
  requirementType: 1 | 2 | '1';
  description: string;
  /** Addresses of the pictures, joined by ",". */
  picture: string;
  lat: number | '';
  lng: number | '';
  address: string;
  station: string;
  stationId: number | string;
  /** Of the region that the station was looked for in; empty without one. */
  province: string;
  city: string;
  /** The same text as `address`. */
  location?: string;
}

export enum MaintenanceOrderStatus {
  PENDING = 2,
  IN_PROGRESS = 3,
  CANCELLED = 4,
  COMPLETED = 5,
}

const order = record({
  id: or(asSent, ''),
  vin: text,
  plateNumber: text,
  name: text,
  phone: text,
  /** 2 upkeep, any other a repair. */
  type: number,
  /** The number 2 is a scheduled upkeep. */
  requirementType: asSent,
  description: text,
  /** Addresses of the pictures, joined by ",". */
  picture: text,
  createTime: text,
  location: text,
  status: number,
  station: outlet,
  /** The technician. */
  maintenancePer: record({ name: text, phone: text }),
  /** What has happened so far: steps 0 to 4. */
  maintenanceStatuses: list(record({ status: number, createTime: text })),
});
export type MaintenanceOrder = Read<typeof order>;

interface OrderQuery {
  /** The wanted states, joined by ",". */
  status: string;
  pageSize: number;
  current: number;
  vin?: string;
  plateNumber?: string;
}

const FAMILY = '/app/app-foundation/v1.0/maintenance';

export const maintenanceAdd = (form: MaintenanceForm) => httpClient.post(`${FAMILY}/save`, form);

export const maintenanceList = (query: OrderQuery) =>
  read(httpClient.get(`${FAMILY}/list`, query), page(order));

/** Cancels an order, or confirms that the work is done. */
export const maintenanceChange = (change: { id: number | string; status: MaintenanceOrderStatus }) =>
  httpClient.put(`${FAMILY}/update-status`, change);

export const maintenanceVin = (query: { vin: string }) =>
  read(httpClient.get(`${FAMILY}/selectByVin`, query), list(order));
