import type { OnlineVehicleInfo } from '@/api/fleet';
import type { FleetVehicleRecord } from '@/api/vehicle';

export interface VehicleFilter {
  searchText: string;
  /** States to show; without it all of them. */
  status?: number[];
  /** Percent of charge; a band without bounds is none. */
  battery?: { min?: number; max?: number };
}

const OFFLINE = 3;
const FULL = 100;

/** A vehicle's state as list, card and filter understand it. */
export const stateOf = (live: OnlineVehicleInfo | undefined) =>
  live && [0, 1, 2].includes(live.vehicleStatus) ? live.vehicleStatus : OFFLINE;

/** The list with one text a vehicle to search in, made once so that typing only looks through texts. */
export const indexVehicles = (vehicles: FleetVehicleRecord[]) =>
  vehicles.map((vehicle) => ({
    vehicle,
    // No typed text holds a line break, so none is found across two fields.
    text: [vehicle.plateNumber, vehicle.vin, vehicle.customNumbering].join('\n'),
  }));

function isInBand(soc: number | undefined, { min, max }: { min?: number; max?: number }) {
  if (min === undefined || max === undefined) return true;
  return soc !== undefined && soc >= min && (soc < max || (max === FULL && soc === FULL));
}

export const asksForLiveState = ({ status, battery }: VehicleFilter) =>
  !!status || battery?.min !== undefined;

export function filterVehicles(
  index: ReturnType<typeof indexVehicles>,
  { searchText, status, battery = {} }: VehicleFilter,
  deptIds: (number | string)[],
  live: Map<string, OnlineVehicleInfo>,
) {
  const departments = new Set(deptIds.map(String));
  return index
    .filter(({ vehicle, text }) => {
      if (departments.size && !departments.has(String(vehicle.deptId))) return false;
      if (searchText && !text.includes(searchText)) return false;
      const now = live.get(vehicle.vin);
      return (!status || status.includes(stateOf(now))) && isInBand(now?.soc, battery);
    })
    .map(({ vehicle }) => vehicle);
}
