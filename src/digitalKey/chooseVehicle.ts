import type { FleetVehicleRecord } from '@/api/vehicle';
import { refreshVehicleKey } from '@/digitalKey';
import { switchVehicle } from '@/services/switchVehicle';

/** The user's choice of a current vehicle; gives whether it is the current one now. */
export async function chooseVehicle(vehicle: FleetVehicleRecord, settleMs?: number) {
  const isDone = await switchVehicle(vehicle, settleMs);
  // Another vehicle brings its key by itself; whoever chooses the one he has wants its key to connect again.
  if (isDone) void refreshVehicleKey();
  return isDone;
}
