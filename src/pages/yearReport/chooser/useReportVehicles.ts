import { useEffect, useRef } from 'react';
import type { FleetVehicleRecord } from '@/api/vehicle';
import { logError } from '@/core/log';
import { within } from '@/core/within';
import { approvedOnly, freshVehicles, storedVehicleList } from '@/services/vehicleList';

/** So long the start waits for the vehicles; then those that the phone remembers have to do. */
const WAIT_MS = 3000;

/**
 * Loads the vehicles that a driver's report can be about as the screen opens; the answer gives them. What could not be
 * had then is asked for once more when it is needed.
 */
export function useReportVehicles() {
  const loading = useRef<Promise<FleetVehicleRecord[] | undefined>>(undefined);
  const load = () =>
    (loading.current ??= freshVehicles().catch((error) => {
      logError('[report]', error);
      loading.current = undefined;
      return undefined;
    }));
  useEffect(() => void load(), []);

  return async () => {
    const vehicles = (await within(WAIT_MS, load())) ?? (await storedVehicleList());
    return approvedOnly(vehicles ?? []);
  };
}
