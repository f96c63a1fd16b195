import type { DeptNode, FleetMonitorInfo, FleetProfile, OnlineVehicleInfo } from '@/api/fleet';
import type { FleetVehicleRecord } from '@/api/vehicle';
import { createModel, merge } from '../createModel';

interface FleetState {
  /** The fleet's figures for the day chosen on the fleet home. */
  baseInfo: Record<string, any>;
  fleetInfo: Partial<FleetProfile>;
  /** The user's permission levels in the fleet. */
  permission: string[];
  locations: FleetMonitorInfo;
  /** The vehicle that the fleet monitor shows in detail: another record each time that the user selects it. */
  selectedVehicle?: OnlineVehicleInfo;
  cachedVehicleList: FleetVehicleRecord[];
  cachedDeptList: DeptNode[] | null;
  cacheTimestamp: number;
}

interface VehicleListCache {
  vehicleList?: FleetVehicleRecord[];
  deptList?: DeptNode[] | null;
  timestamp?: number;
}

const initial: FleetState = {
  baseInfo: {},
  fleetInfo: {},
  permission: [],
  locations: {},
  cachedVehicleList: [],
  cachedDeptList: null,
  cacheTimestamp: 0,
};

export const fleetModel = createModel({
  name: 'fleetModel',
  state: initial,
  reducers: {
    changeState: merge<FleetState>,
    /** Takes what a load brought; a department tree of null clears the old one, a missing one keeps it. */
    updateCache: (state, { vehicleList, deptList, timestamp }: VehicleListCache): FleetState => ({
      ...state,
      cachedVehicleList: vehicleList ?? state.cachedVehicleList,
      cachedDeptList: deptList === undefined ? state.cachedDeptList : deptList,
      cacheTimestamp: timestamp || Date.now(),
    }),
  },
});
