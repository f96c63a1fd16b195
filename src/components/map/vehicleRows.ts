import { isPlace, type Place } from '@/core/place';
import type { VehicleIcon, VehicleRow } from './page/messages';
import { short } from './places';

export interface MapVehicle extends Partial<Place> {
  vin: string;
  /** Degrees clockwise from north. */
  heading?: number;
  icon: VehicleIcon;
  /** The card above it. */
  label?: {
    /** km/h */
    speed?: number | null;
    /** The number that the user knows it by; without one the card has no such line. */
    number?: string;
    /** As the cloud counts it: 0 online, 1 driving, 2 parked, any other offline. */
    status?: number | null;
  };
}

const MAX_SPEED = 150;

/** Vehicles report 255 and more where they can't tell their speed. */
const speedText = (speed: number | null | undefined) =>
  speed === undefined || Number(speed) >= MAX_SPEED ? '-' : String(Math.round(speed ?? 0));

export function toRows(vehicles: MapVehicle[]) {
  const rows: VehicleRow[] = [];
  for (const vehicle of vehicles) {
    if (!isPlace(vehicle)) continue;
    const { vin, longitude, latitude, heading, icon, label } = vehicle;
    const row: VehicleRow = [vin, short(longitude), short(latitude), Math.round(heading || 0), icon];
    if (label) row.push([speedText(label.speed), label.number ?? '', label.status ?? -1]);
    rows.push(row);
  }
  return rows;
}
