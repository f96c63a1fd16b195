import { useMemo } from 'react';
import type { Place } from '@/core/place';
import { useLayer } from './layer';
import { toRows, type MapVehicle } from './vehicleRows';

export type { MapVehicle };

interface VehicleLayerProps {
  /** Sent to the map whenever it is another list, so keep one that hasn't changed (`useMemo`). */
  vehicles: MapVehicle[];
  /** This vehicle stands above the others and joins no group. */
  selected?: string;
  /** Draws vehicles that lie close together as one pin with their number, up to zoom 17. */
  grouped?: boolean;
  /** How long a vehicle drives to its new place: as long as it takes to hear of the next one. */
  glideMs?: number;
  onPress?: (vin: string) => void;
  onPressGroup?: (group: Place & { count: number }) => void;
}

/** Vehicles on a map, turned to their headings; one without a position isn't drawn. */
export function VehicleLayer({
  vehicles,
  selected,
  grouped = false,
  glideMs = 0,
  onPress,
  onPressGroup,
}: VehicleLayerProps) {
  const rows = useMemo(() => toRows(vehicles), [vehicles]);
  const pressable = !!onPress;
  const data = useMemo(
    () => ({ rows, selected, grouped, pressable, glideMs }),
    [rows, selected, grouped, pressable, glideMs],
  );
  useLayer('vehicles', data, (press) => {
    if (press.kind === 'press') return onPress?.(press.id);
    const { longitude, latitude, count } = press;
    onPressGroup?.({ longitude, latitude, count });
  });
  return null;
}
