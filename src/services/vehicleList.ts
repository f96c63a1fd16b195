import { fleetVehicle, reqVehicleList, type FleetVehicleRecord } from '@/api/vehicle';
import { logError } from '@/core/log';
import { list } from '@/core/read';
import { DataStorage, DataStorageKeys, getStoredJson } from '@/core/storage';

const { VEHICLE_LIST } = DataStorageKeys.VEHICLE;

/** The user's default vehicle first, the others as they stand. */
export const defaultFirst = (vehicles: FleetVehicleRecord[]) => [
  ...vehicles.filter(({ defaul }) => defaul),
  ...vehicles.filter(({ defaul }) => !defaul),
];

/** Vehicles to act on: without those whose binding is under review. */
export const approvedOnly = (vehicles: FleetVehicleRecord[]) =>
  vehicles.filter(({ isAudit }) => isAudit !== 0);

/** Kept for the next time without a network. */
export const storeVehicleList = (vehicles: Partial<FleetVehicleRecord>[]) =>
  DataStorage.save(VEHICLE_LIST, JSON.stringify(vehicles));

export const storedVehicleList = () => getStoredJson(VEHICLE_LIST, list(fleetVehicle));

/** The list as the cloud gives it, else as it was stored last. */
export async function loadVehicles() {
  try {
    const { code, data } = await reqVehicleList();
    if (code === 200) {
      void storeVehicleList(data);
      return data;
    }
  } catch (error) {
    logError('reqVehicleList', error);
  }
  return storedVehicleList();
}
