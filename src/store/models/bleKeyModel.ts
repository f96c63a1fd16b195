import type {
  DigitalKeyDevice,
  DigitalKeyRecord,
  OwnerDigitalKeyStatus,
  PermissionSet,
  ShareLimit,
  VehiclePage,
} from '@/platform/keyModule/types';
import { createModel, merge } from '@/store/createModel';

export type {
  DigitalKeyDevice,
  DigitalKeyRecord,
  DigitalKeyVehicle,
  OwnerDigitalKeyStatus,
  PermissionSet,
  ShareDkEntity,
  ShareLimit,
  VehiclePage,
  VehiclePermission,
} from '@/platform/keyModule/types';

/** One key operation that changed something, or tried to. */
export interface KeyOperationEntry {
  /** Epoch ms. */
  id: number;
  /** Local time as ISO text. */
  timestamp: string;
  operation: string;
  result: string;
  [field: string]: unknown;
}

interface BleKeyState {
  currentVin: string;
  currentDkId: string;
  /** A key that the module refused to make current: it has to be downloaded again. */
  cachedSetCurrentDkId?: string;
  activatedDkIds: string[];
  shareLimit: ShareLimit;
  vehiclePermissions: PermissionSet;
  /** By VIN. */
  vehiclePermissionsCache: Record<string, PermissionSet>;
  sharedDigitalKeyList: DigitalKeyRecord[];
  ownerDigitalKeyStatus: OwnerDigitalKeyStatus;
  ownerAuthorizationDigitalKeyList: DigitalKeyRecord[];
  deviceList: DigitalKeyDevice[];
  vehicleListInfo: VehiclePage;
  errorMessage: string;
  /** Newest first. */
  operationHistory: KeyOperationEntry[];
}

const initial: BleKeyState = {
  currentVin: '',
  currentDkId: '',
  activatedDkIds: [],
  shareLimit: { maxAmount: 0, useAmount: 0, available: 0 },
  vehiclePermissions: { permissionList: [] },
  vehiclePermissionsCache: {},
  sharedDigitalKeyList: [],
  ownerDigitalKeyStatus: { status: 0, dkId: '' },
  ownerAuthorizationDigitalKeyList: [],
  deviceList: [],
  vehicleListInfo: { pageSize: 0, pageNum: 0, totalRecords: 0, vehicleList: [] },
  errorMessage: '',
  operationHistory: [],
};

/** What the key service last answered about the user's keys. */
export const bleKeyModel = createModel({
  name: 'bleKeyModel',
  state: initial,
  reducers: {
    changeState: merge<BleKeyState>,
    updateVehiclePermissionsCache: (state, entry: { vin: string; permissions: PermissionSet }) => ({
      ...state,
      vehiclePermissionsCache: { ...state.vehiclePermissionsCache, [entry.vin]: entry.permissions },
    }),
    addOperationHistory: (state, entry: KeyOperationEntry) => ({
      ...state,
      operationHistory: [entry, ...state.operationHistory],
    }),
    clearOperationHistory: (state) => ({ ...state, operationHistory: [] }),
  },
});
