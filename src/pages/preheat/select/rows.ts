import type { FleetVehicleRecord } from '@/api/vehicle';
import { approvedOnly } from '@/services/vehicleList';

/** A vehicle to tick for a preheat. */
export interface VehicleSelectRow {
  /** The VIN or, without one, the place in the list. */
  id: string;
  vin: string;
  plateNumber: string;
  /** % */
  batteryLevel: number;
  vehicleStatus: number;
  tempAble: number;
}

export const isSelectable = ({ tempAble }: VehicleSelectRow) => tempAble === 0 || tempAble === 1;

/** Vehicles that take a temperature come first, those that can't be preheated last. */
export const toRows = (vehicles: FleetVehicleRecord[]): VehicleSelectRow[] =>
  approvedOnly(vehicles)
    .map(({ vin, plateNumber = '', soc, vcuSoc, vehicleStatus = 0, tempAble = 0 }, index) => ({
      id: vin || String(index + 1),
      vin,
      plateNumber,
      batteryLevel: soc || vcuSoc || 0,
      vehicleStatus,
      tempAble,
    }))
    .sort((a, b) => b.tempAble - a.tempAble);

/** The ticked ids that can still be ticked: a vehicle may have left the list since. */
export function stillSelectable(ids: Iterable<string>, rows: VehicleSelectRow[]) {
  const selectable = new Set(rows.filter(isSelectable).map(({ id }) => id));
  return new Set([...ids].filter((id) => selectable.has(id)));
}
