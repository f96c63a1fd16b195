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
  onPress?: (vin: string) => void;
  onPressGroup?: (group: Place & { count: number }) => void;
}

/** Vehicles on a map, turned to their headings; one without a position isn't drawn. */
export function VehicleLayer({
  vehicles,
  selected,
  grouped = false,
  onPress,
  onPressGroup,
}: VehicleLayerProps) {
  const rows = useMemo(() => toRows(vehicles), [vehicles]);
  const pressable = !!onPress;
  const data = useMemo(() => ({ rows, selected, grouped, pressable }), [rows, selected, grouped, pressable]);
  useLayer('vehicles', data, (press) => {
    if (press.kind === 'press') return onPress?.(press.id);
    const { longitude, latitude, count } = press;
    onPressGroup?.({ longitude, latitude, count });
  });
  return null;
}
