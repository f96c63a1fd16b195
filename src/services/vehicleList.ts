import { fleetVehicle, reqVehicleList, type FleetVehicleRecord } from '@/api/vehicle';
import { list } from '@/core/read';
import { accepted } from '@/core/reply';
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

/** The list as the cloud gives it; throws when it doesn't. */
export async function freshVehicles() {
  const vehicles = accepted(await reqVehicleList(), '请求车辆列表失败!');
  void storeVehicleList(vehicles);
  return vehicles;
}
