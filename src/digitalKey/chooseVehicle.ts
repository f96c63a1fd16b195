import type { FleetVehicleRecord } from '@/api/vehicle';
import { refreshVehicleKey } from '@/digitalKey';
import { switchVehicle } from '@/services/switchVehicle';
import { currentVin } from '@/store/models/vehicleModel';

/** The user's choice of a current vehicle; gives whether the cloud has taken it. */
export async function chooseVehicle(vehicle: FleetVehicleRecord, settleMs?: number) {
  const isDone = await switchVehicle(vehicle, settleMs);
  // Another vehicle brings its key by itself; whoever chooses the one he has wants its key to connect again.
  if (isDone && currentVin() === vehicle.vin) void refreshVehicleKey();
  return isDone;
}
