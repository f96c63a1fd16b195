import type { FleetMonitorInfo, OnlineVehicleInfo } from '@/api/fleet';

const indexes = new WeakMap<FleetMonitorInfo, Map<string, OnlineVehicleInfo>>();

/** The fleet's live records by VIN, indexed once for each answer of the cloud. */
export function liveVehicles(locations: FleetMonitorInfo) {
  let index = indexes.get(locations);
  if (!index) {
    index = new Map();
    for (const vehicle of locations.onlineVehicleInfoList ?? []) {
      if (!index.has(vehicle.vin)) index.set(vehicle.vin, vehicle);
    }
    indexes.set(locations, index);
  }
  return index;
}

/** A new answer, with the addresses that have been looked up for its vehicles so far. */
export function updateVehicleInfo(previous: FleetMonitorInfo, next: FleetMonitorInfo): FleetMonitorInfo {
  if (!next.onlineVehicleInfoList?.length) return next;
  const known = liveVehicles(previous);
  const onlineVehicleInfoList = next.onlineVehicleInfoList.map((vehicle) => {
    const before = known.get(vehicle.vin);
    // A plain copy first: one made with other fields in the same literal takes many times as long.
    const merged = { ...vehicle };
    if (before?.address) merged.address = before.address;
    if (before?.lastLocation) merged.lastLocation = before.lastLocation;
    return merged;
  });
  return { ...next, onlineVehicleInfoList };
}
