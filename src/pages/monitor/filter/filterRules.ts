import type { DeptNode, FleetMonitorInfo, OnlineVehicleInfo } from '@/api/fleet';
import { isPlace } from '@/core/place';

/** What narrows the vehicles of a monitor screen; an empty record hides none. */
export interface MonitorFilter {
  status?: number[];
  deptId?: DeptNode['id'];
  /** As typed; the other two don't count beside it. */
  searchText?: string;
}

export const Driving = [0, 1];
export const Parked = [2];
export const Offline = [3];

/** `value` names the class, `value1` the states that it keeps. */
export const statusFilterOptions = [
  { label: '全部状态', value: -1, value1: [...Driving, ...Parked, ...Offline] },
  { label: '行驶', value: 1, value1: Driving },
  { label: '停车', value: 2, value1: Parked },
  { label: '离线', value: 3, value1: Offline },
];
const [all] = statusFilterOptions;

/** A vehicle's state as it is counted: without a position, or in a state that nobody knows, it is offline. */
export const stateOf = (vehicle: OnlineVehicleInfo) =>
  isPlace(vehicle) && [0, 1, 2].includes(vehicle.vehicleStatus) ? vehicle.vehicleStatus : 3;

export const inStates = (vehicles: OnlineVehicleInfo[], states: number[]) =>
  vehicles.filter((vehicle) => states.includes(stateOf(vehicle)));

export function applyFilter(vehicles: OnlineVehicleInfo[], { status, deptId, searchText }: MonitorFilter) {
  if (searchText) {
    const wanted = searchText.toLowerCase();
    return vehicles.filter(({ vin, plateNumber, customNumbering }) =>
      [vin, plateNumber, customNumbering].some((number) => number?.toLowerCase().includes(wanted)),
    );
  }
  const ofState = status?.length && status.length < all.value1.length ? inStates(vehicles, status) : vehicles;
  return deptId === undefined
    ? ofState
    : ofState.filter((vehicle) => String(vehicle.deptId) === String(deptId));
}

const isActive = ({ status, deptId, searchText }: MonitorFilter) =>
  !!searchText?.trim() ||
  deptId !== undefined ||
  (!!status?.length && !all.value1.every((state) => status.includes(state)));

type Counted = 'total' | 'driving' | 'parking' | 'offline';
export type MonitorCounts = Record<Counted, number | string>;
export const unknownCounts: MonitorCounts = { total: '--', driving: '--', parking: '--', offline: '--' };

/** The cloud's own numbers, or those of the vehicles that a filter has left. */
export function countsOf(
  fleet: FleetMonitorInfo,
  filter: MonitorFilter,
  shown: OnlineVehicleInfo[],
): MonitorCounts {
  if (!isActive(filter)) {
    return {
      total: fleet.totalVehicleCount ?? 0,
      driving: fleet.inMotionVehicleNumber ?? 0,
      parking: fleet.parkingVehicleNumber ?? 0,
      offline: fleet.offlineVehicleCount ?? 0,
    };
  }
  const counts = { total: shown.length, driving: 0, parking: 0, offline: 0 };
  for (const vehicle of shown) {
    const state = stateOf(vehicle);
    if (Driving.includes(state)) counts.driving++;
    else if (Parked.includes(state)) counts.parking++;
    else counts.offline++;
  }
  return counts;
}
