import type { AppIdentity } from '@/core/flags';
import { httpClient, type ApiResponse } from '@/core/http';

/** One department of the organisation tree. */
export interface DeptNode {
  id: number | string;
  label: string;
  deptName?: string;
  children?: DeptNode[];
}

/** The user's fleet; a user without one gets a record without an id. */
export interface FleetProfile {
  id: number | string;
  fleetName: string;
  carCaptainName: string;
  phone: string;
  /** The user's permission levels in the fleet, joined by ",". */
  permission: string;
  vinList: string[];
}

/** One vehicle's live state. */
export interface OnlineVehicleInfo {
  vin: string;
  plateNumber?: string;
  customNumbering?: string;
  deptId: number | string;
  deptName: string;
  vehicleStatus: number;
  /** A missing or zero value means no valid position. */
  longitude?: number;
  latitude?: number;
  gpsAngle?: number;
  speed?: number;
  vcuSoc?: number;
  soc?: number;
  totalMileage?: number;
  mileage?: number;
  todayMileage?: number;
  energyConsumption?: number;
  rangeMileage?: number;
  /** 1: charging. */
  rechargeStatus?: number;
  lastUpdateTime?: number | string;
  timestamp?: number | string;
  driverInfo?: { driverName: string; phone: string };
  address?: string;
  /** Where `address` was resolved; the app adds it. */
  lastLocation?: { longitude: number; latitude: number };
}

/** The fleet's live state; before the first reply it has no fields. */
export interface FleetMonitorInfo {
  onlineVehicleInfoList?: OnlineVehicleInfo[];
  totalVehicleCount?: number | string;
  inMotionVehicleNumber?: number | string;
  parkingVehicleNumber?: number | string;
  offlineVehicleCount?: number | string;
}

/** One member of the fleet's staff. */
export interface FleetMember {
  userId: number | string;
  nickName?: string;
  phone?: string;
  appIdentity: AppIdentity;
  deptId?: number | string;
  /** The vehicles that this member may use. */
  vinList?: string[];
}

/** One person authorised on one vehicle. */
export interface VehicleMember {
  userId: number | string;
  name?: string;
  phone?: string;
  isCaptain: boolean;
  /** The avatar's address; without "://" it lies under the picture host. */
  headImage?: string;
  /** The person's permission levels on this vehicle, joined by ",". */
  permission: string;
}

/** The fleet's figures of one day. */
export interface FleetDayInfo {
  onlineVehicle?: number;
  totalVehicle?: number;
  /** km */
  mileage?: number;
  /** kWh */
  energyE?: number;
  /** kg; when there is any, it is shown in place of the electricity. */
  energyH?: number;
}

/** 1 see the vehicle, 2 see its operating data, 3 control it, 4 invite others. 1 always comes first. */
export type PermissionLevel = 1 | 2 | 3 | 4;

interface Invitation {
  name: string;
  inviteePhone: string;
  permission: PermissionLevel[];
  vin: string;
}

/** Role 0 removes the member from the fleet. */
type MemberChange = { userId: number | string; appIdentity: AppIdentity } & (
  { deptId?: number | string } | { vinList?: string[] }
);

const FAMILY = '/app/app-vehicle-manager/v1.0/fleet-info';

export const reqFleetInfo = () => httpClient.get<Partial<FleetProfile> | null>(`${FAMILY}/fleet`);

/** `date` as "YYYY-MM-DD". */
export const reqFleetInfoByDate = (date: string) =>
  httpClient.get<FleetDayInfo | null>(`${FAMILY}/query-by-date`, { date });

export const reqFleetLocation = () => httpClient.get<FleetMonitorInfo | null>(`${FAMILY}/monitor`);

/** The members of a department, or of the whole fleet. */
export const reqFleetDriver = (deptId?: number | string) =>
  httpClient.get<FleetMember[] | null>(`${FAMILY}/driver`, deptId ? { deptId } : {});

export const reqFleetPermission = (vin: string) =>
  httpClient.get<VehicleMember[] | null>(`${FAMILY}/permission`, { vin });

export const reqInviteCaptain = (invitation: Invitation) => httpClient.post(`${FAMILY}/captain`, invitation);

export const reqInviteDriver = (invitation: Invitation) => httpClient.post(`${FAMILY}/driver`, invitation);

export const reqUnAuthCaptain = (userId: number | string) =>
  httpClient.delete(`${FAMILY}/captain/cancel`, { userId });

export const reqUnAuthDriver = (body: { inviteePhone: string; vin: string }) =>
  httpClient.delete(`${FAMILY}/driver/cancel`, body);

export const reqEditAuthCaptain = (levels: PermissionLevel[]) =>
  httpClient.put(`${FAMILY}/captain/permission`, levels);

export const reqEditAuthDriver = (change: Invitation) =>
  httpClient.put(`${FAMILY}/driver/permission`, change);

export const reqDriverEdit = (change: MemberChange) => httpClient.put(`${FAMILY}/driver`, change);

/**
 * The department tree, or one department with everything below it. A failed request gives an empty list, which
 * has no code.
 */
export async function reqDeptList(
  deptId?: number | string,
): Promise<ApiResponse<DeptNode[] | null> | (never[] & { code?: undefined; data?: undefined })> {
  try {
    return await httpClient.get<DeptNode[] | null>('/app/fms-sys/v1.0/all-dept', deptId ? { deptId } : {});
  } catch {
    return [];
  }
}
