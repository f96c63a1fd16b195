import { httpClient } from '@/core/http';
import { flag, list, number, or, read, record, text, type Read } from '@/core/read';

const vehicleInfo = record({
  vin: text,
  plateNumber: text,
  modelName: text,
  /** These two begin with a model's name and go on with "（". */
  vehicleDesignNum: text,
  vehicleVersion: text,
  /** Carries the weights and the wheelbase among other words. */
  vehicleDesc: text,
  wheelbase: text,
  tire: text,
  /** The traction battery. */
  fuelTank: text,
  img: text,
  customNumbering: text,
  ota: record({ otaVersion: text, hasNewOtaversion: flag }),
});
export type VehicleInfoRecord = Read<typeof vehicleInfo>;

export const reqVehicleInfo = (vin: string) =>
  read(httpClient.get('/app/app-vehicle-manager/v2.0/fleet-info/vehicle/mes', { vin }), vehicleInfo);

/** Changes a vehicle's custom number, or moves it to another department. */
export const setVehicleCustomNumbering = (
  body: { vin: string; customNumbering: string } | { vin: string; deptId: number | string },
) => httpClient.put('/app/app-vehicle-manager/v1.0/fleet-info/vehicle', body);

/** `data` 1: the user sees vehicles by their custom number, any other value: by plate. */
export const getVehicleCustomNumberingSetting = () =>
  read(httpClient.get('/app/fms-sys/v1.0/customNumber'), number);

export const reqVehicleCustomNumberingSetting = (isCustomNumbering: 0 | 1) =>
  httpClient.get('/app/fms-sys/v1.0/customNumber-set', { isCustomNumbering });

export const getDriverByDeptId = (deptId: number | string) =>
  httpClient.get('/app/fms-sys/v1.0/get-user-by-dept-id', { deptId });

export const getVehicleByDeptId = (params: object) =>
  httpClient.get('/app/app-vehicle-manager/v1.0/fleet-info/find-vehicle-by-dept', params);

/** Who has been granted the vehicle by phone number. */
export const getVehicleGrants = (vin: string) =>
  read(httpClient.get(`/app-api/user-vehicle/${vin}`), list(record({ phone: or(text, '') })));

export const grantVehicle = (body: { vin: string; uname: string; phone: string }) =>
  httpClient.post('/app-api/user-vehicle/auth', body);
