import { httpClient } from '@/core/http';
import { asSent, flag, list, number, optional, or, read, record, text, type Read } from '@/core/read';

/** A control that the vehicle offers over the cloud; its key is a `ControlType`. */
const operateType = record({ id: or(asSent, ''), operateName: or(text, ''), operateKey: or(text, '') });
export type OperateType = Read<typeof operateType>;

/** They come as a list or as "1,2,3". */
const rights = (value: unknown) => list(text)(typeof value === 'string' ? value.split(',') : value);

/** The right to send the vehicle commands. */
export const REMOTE_CONTROL = '3';

/** The current vehicle as the cloud describes it. Without a vehicle the record is empty. */
export const currentVehicle = record({
  id: asSent,
  vin: text,
  plateNumber: text,
  customNumbering: text,
  vehicleModelName: text,
  deptId: asSent,
  img: text,
  imgBg: text,
  /** 0 online, 1 driving, 2 parked, any other offline */
  vehicleStatus: number,
  speed: number,
  address: text,
  /** The user's rights on this vehicle: "1" to "4". */
  permission: optional(rights),
  /** A six-digit control code is set. */
  hasPwd: flag,
  hasBluetoothKey: flag,
  bluetoothKeyDownload: flag,
  /** 1 normal */
  bluetoothKeyStatus: number,
  bluetoothKeyId: text,
  /** What a fleet member's key may do: only the developers' simulator reads it. */
  bluetoothKeyAuths: optional(
    list(record({ permissionMask: or(text, ''), permissionDescription: or(text, '') })),
  ),
  operateTypeList: optional(list(operateType)),
  /** Preheat reservations: missing or -1 none, 1 with a target temperature. */
  tempAble: number,
  otaAble: number,
  ota: record({ hasNewOtaversion: flag }),
});
export type CurrentVehicleRecord = Read<typeof currentVehicle>;

const LOAD_TIMEOUT_MS = 10000;

/** The user's default vehicle; codes 200 and 10225 both carry the answer, empty without a vehicle. */
export const reqCurrentCar = () =>
  read(
    httpClient.get('/app/app-vehicle-manager/v1.0/fleet-info/vehicle/detail', {}, LOAD_TIMEOUT_MS),
    currentVehicle,
  );

export const reqCarDetail = (body: object) => httpClient.post('/admin/online-status/list', body);
