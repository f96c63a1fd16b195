import { httpClient } from '@/core/http';

export interface BoundDriver {
  userId: number | string;
  nickName?: string;
}

/** One vehicle of the user's list. */
export interface FleetVehicleRecord {
  id: number | string;
  vin: string;
  plateNumber?: string;
  customNumbering?: string;
  vehicleModelName: string;
  deptId: number | string;
  /** 0 under review, 1 approved. */
  isAudit: number;
  /** The user's default vehicle. */
  defaul: boolean;
  img?: string;
  vehicleStatus: number;
  totalMileage: number | string;
  todayMileage: number;
  isCharging: boolean;
  address?: string;
  /** The drivers bound to it. */
  userList?: BoundDriver[];
  /** Battery preheat: -1 or missing none, 0 without a temperature setting, 1 with one. */
  tempAble?: number;
  soc?: number;
  vcuSoc?: number;
  longitude?: number;
  latitude?: number;
}

const FAMILY = '/app/app-vehicle-manager/v1.0/fleet-info';

export const reqVehicleList = () => httpClient.get<FleetVehicleRecord[] | null>(`${FAMILY}/vehicle`);

/** The VINs of the vehicles that the user owns. */
export const reqOwnerVehicleList = () => httpClient.get<string[] | null>(`${FAMILY}/owner/vehicle`);

/** Makes a vehicle the user's default one; the answer is that vehicle. */
export const reqVehicleChange = (id: number | string) =>
  httpClient.post<{ vin?: string } | null>(`${FAMILY}/default-vehicle/${id}`);

/** `userIds` is the complete new set: whoever is missing from it is no longer bound. */
export const reqBindDriver = (vin: string, userIds: (number | string)[]) =>
  httpClient.post(`${FAMILY}/addDriver`, { vin, userIds });
