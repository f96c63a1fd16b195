import { httpClient } from '@/core/http';
import { asSent, flag, list, number, or, read, record, text, type Read } from '@/core/read';

const boundDriver = record({ userId: or(asSent, ''), nickName: text });
export type BoundDriver = Read<typeof boundDriver>;

/** One vehicle of the user's list. */
export const fleetVehicle = record({
  id: or(asSent, ''),
  vin: or(text, ''),
  plateNumber: text,
  customNumbering: text,
  vehicleModelName: or(text, ''),
  deptId: or(asSent, ''),
  /** 0 under review, 1 approved. */
  isAudit: number,
  /** The user's default vehicle. */
  defaul: flag,
  img: text,
  vehicleStatus: number,
  totalMileage: number,
  todayMileage: number,
  isCharging: flag,
  address: text,
  /** The drivers bound to it. */
  userList: list(boundDriver),
  /** Battery preheat: -1 or missing none, 0 without a temperature setting, 1 with one. */
  tempAble: number,
  soc: number,
  vcuSoc: number,
  longitude: number,
  latitude: number,
});
export type FleetVehicleRecord = Read<typeof fleetVehicle>;

const FAMILY = '/app/app-vehicle-manager/v1.0/fleet-info';

export const reqVehicleList = () => read(httpClient.get(`${FAMILY}/vehicle`), list(fleetVehicle));

/** The VINs of the vehicles that the user owns. */
export const reqOwnerVehicleList = () => read(httpClient.get(`${FAMILY}/owner/vehicle`), list(text));

/** Makes a vehicle the user's default one; the answer is that vehicle. */
export const reqVehicleChange = (id: number | string) =>
  read(httpClient.post(`${FAMILY}/default-vehicle/${id}`), record({ vin: text }));

/** `userIds` is the complete new set: whoever is missing from it is no longer bound. */
export const reqBindDriver = (vin: string, userIds: (number | string)[]) =>
  httpClient.post(`${FAMILY}/addDriver`, { vin, userIds });
