import { useEffect, useRef } from 'react';
import type { FleetVehicleRecord } from '@/api/vehicle';
import { within } from '@/core/within';
import { approvedOnly, loadVehicles, storedVehicleList } from '@/services/vehicleList';

/** So long the start waits for the vehicles; then those that the phone remembers have to do. */
const WAIT_MS = 3000;

/** Loads the vehicles that a driver's report can be about as the screen opens; the answer gives them. */
export function useReportVehicles() {
  const loading = useRef<Promise<FleetVehicleRecord[] | undefined>>(undefined);
  useEffect(() => void (loading.current = loadVehicles()), []);

  return async () => {
    const vehicles = (await within(WAIT_MS, loading.current!)) ?? (await storedVehicleList());
    return approvedOnly(vehicles ?? []);
  };
}
