import type { AppIdentity } from '@/core/flags';
import { httpClient, type ApiResponse } from '@/core/http';
import {
  asSent,
  flag,
  list,
  number,
  oneOf,
  optional,
  or,
  read,
  record,
  text,
  time,
  type Read,
  type Reader,
} from '@/core/read';

/** One department of the organisation tree. */
export interface DeptNode {
  id: number | string;
  label: string;
  deptName?: string;
  children?: DeptNode[];
}
const department: Reader<DeptNode | undefined> = record({
  id: or(asSent, ''),
  label: or(text, ''),
  deptName: text,
  children: optional(list((value): DeptNode | undefined => department(value))),
});

/** The user's fleet; a user without one gets a record without an id. */
export const fleetProfile = record({
  id: asSent,
  fleetName: text,
  carCaptainName: text,
  phone: text,
  /** The user's permission levels in the fleet, joined by ",". */
  permission: text,
  vinList: optional(list(text)),
});
export type FleetProfile = Read<typeof fleetProfile>;

/** One vehicle's live state. */
const onlineVehicle = record({
  vin: or(text, ''),
  plateNumber: text,
  customNumbering: text,
  deptId: or(asSent, ''),
  deptName: or(text, ''),
  /** 0 online, 1 driving, 2 parked, any other offline */
  vehicleStatus: or(number, 3),
  /** A missing or zero value means no valid position. */
  longitude: number,
  latitude: number,
  gpsAngle: number,
  speed: number,
  vcuSoc: number,
  soc: number,
  totalMileage: number,
  mileage: number,
  todayMileage: number,
  energyConsumption: number,
  rangeMileage: number,
  /** 1: charging. */
  rechargeStatus: number,
  lastUpdateTime: time,
  timestamp: time,
  driverInfo: record({ driverName: text, phone: text }),
  address: text,
  /** Where `address` was resolved; the app adds it. */
  lastLocation: record({ longitude: number, latitude: number }),
});
export type OnlineVehicleInfo = Read<typeof onlineVehicle>;

/** The fleet's live state; before the first reply it has no fields. */
const monitorInfo = record({
  onlineVehicleInfoList: optional(list(onlineVehicle)),
  totalVehicleCount: number,
  inMotionVehicleNumber: number,
  parkingVehicleNumber: number,
  offlineVehicleCount: number,
  /** The fleet's members, the user among them. */
  userCount: number,
});
export type FleetMonitorInfo = Read<typeof monitorInfo>;

const identity = or(oneOf(0, 1, 2, 3), 0);

/** One member of the fleet's staff. */
export const fleetMember = record({
  userId: or(asSent, ''),
  nickName: text,
  phone: text,
  appIdentity: identity,
  deptId: asSent,
  /** The vehicles that this member may use. */
  vinList: optional(list(text)),
});
export type FleetMember = Read<typeof fleetMember>;

/** One person authorised on one vehicle. */
export const vehicleMember = record({
  userId: or(asSent, ''),
  name: text,
  phone: text,
  isCaptain: or(flag, false),
  /** The avatar's address; without "://" it lies under the picture host. */
  headImage: text,
  /** The person's permission levels on this vehicle, joined by ",". */
  permission: or(text, ''),
});
export type VehicleMember = Read<typeof vehicleMember>;

/** The fleet's figures of one day. */
const dayInfo = record({
  onlineVehicle: number,
  totalVehicle: number,
  /** km */
  mileage: number,
  /** kWh */
  energyE: number,
  /** kg; when there is any, it is shown in place of the electricity. */
  energyH: number,
});
export type FleetDayInfo = Read<typeof dayInfo>;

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

export const reqFleetInfo = () => read(httpClient.get(`${FAMILY}/fleet`), fleetProfile);

/** `date` as "YYYY-MM-DD". */
export const reqFleetInfoByDate = (date: string) =>
  read(httpClient.get(`${FAMILY}/query-by-date`, { date }), dayInfo);

export const reqFleetLocation = () => read(httpClient.get(`${FAMILY}/monitor`), monitorInfo);

/** The members of a department, or of the whole fleet. */
export const reqFleetDriver = (deptId?: number | string) =>
  read(httpClient.get(`${FAMILY}/driver`, deptId ? { deptId } : {}), list(fleetMember));

export const reqFleetPermission = (vin: string) =>
  read(httpClient.get(`${FAMILY}/permission`, { vin }), list(vehicleMember));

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
): Promise<ApiResponse<DeptNode[] | undefined> | (never[] & { code?: undefined; data?: undefined })> {
  try {
    return await read(
      httpClient.get('/app/fms-sys/v1.0/all-dept', deptId ? { deptId } : {}),
      optional(list(department)),
    );
  } catch {
    return [];
  }
}
