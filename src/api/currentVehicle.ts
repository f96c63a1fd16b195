import { httpClient } from '@/core/http';

/** A control that the vehicle offers over the cloud; its key is a `ControlType`. */
export interface OperateType {
  id: number;
  operateName: string;
  operateKey: string;
}

/** The current vehicle as the cloud describes it. Without a vehicle the record is empty. */
export interface CurrentVehicleRecord {
  id?: number;
  vin?: string;
  plateNumber?: string;
  customNumbering?: string;
  vehicleModelName?: string;
  deptId?: number;
  img?: string;
  imgBg?: string;
  /** 0 online, 1 driving, 2 parked, any other offline */
  vehicleStatus?: number;
  speed?: number;
  address?: string;
  /** The user's rights on this vehicle: "1" to "4". */
  permission?: string[];
  /** A six-digit control code is set. */
  hasPwd?: boolean;
  hasBluetoothKey?: boolean;
  bluetoothKeyDownload?: boolean;
  /** 1 normal */
  bluetoothKeyStatus?: number;
  bluetoothKeyId?: string;
  bluetoothKeyAuths?: string;
  operateTypeList?: OperateType[];
  /** Preheat reservations: missing or -1 none, 1 with a target temperature. */
  tempAble?: number;
  otaAble?: number;
  ota?: { hasNewOtaversion?: boolean | number };
}

/** The same as the wire carries it: the rights may come as a list or as "1,2,3". */
export type CurrentVehicleReply = Omit<CurrentVehicleRecord, 'permission'> & {
  permission?: string[] | string;
};

const LOAD_TIMEOUT_MS = 10000;

/** The user's default vehicle; codes 200 and 10225 both carry the answer, empty without a vehicle. */
export const reqCurrentCar = () =>
  httpClient.get<CurrentVehicleReply | null>(
    '/app/app-vehicle-manager/v1.0/fleet-info/vehicle/detail',
    {},
    LOAD_TIMEOUT_MS,
  );

export const reqCarDetail = (body: object) => httpClient.post('/admin/online-status/list', body);
