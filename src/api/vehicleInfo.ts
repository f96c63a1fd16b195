import { httpClient } from '@/core/http';

export interface VehicleInfoRecord {
  vin: string;
  plateNumber: string;
  modelName: string;
  /** These two begin with a model's name and go on with "（". */
  vehicleDesignNum: string;
  vehicleVersion: string;
  /** Carries the weights and the wheelbase among other words. */
  vehicleDesc: string;
  wheelbase: string;
  tire: string;
  /** The traction battery. */
  fuelTank: string;
  img: string;
  customNumbering: string;
  ota: { otaVersion?: string; hasNewOtaversion?: boolean };
}

export const reqVehicleInfo = (vin: string) =>
  httpClient.get<Partial<VehicleInfoRecord>>('/app/app-vehicle-manager/v2.0/fleet-info/vehicle/mes', { vin });

/** Changes a vehicle's custom number, or moves it to another department. */
export const setVehicleCustomNumbering = (
  body: { vin: string; customNumbering: string } | { vin: string; deptId: number | string },
) => httpClient.put('/app/app-vehicle-manager/v1.0/fleet-info/vehicle', body);

/** `data` 1: the user sees vehicles by their custom number, any other value: by plate. */
export const getVehicleCustomNumberingSetting = () =>
  httpClient.get<number>('/app/fms-sys/v1.0/customNumber');

export const reqVehicleCustomNumberingSetting = (isCustomNumbering: 0 | 1) =>
  httpClient.get('/app/fms-sys/v1.0/customNumber-set', { isCustomNumbering });

export const getDriverByDeptId = (deptId: number | string) =>
  httpClient.get('/app/fms-sys/v1.0/get-user-by-dept-id', { deptId });

export const getVehicleByDeptId = (params: object) =>
  httpClient.get('/app/app-vehicle-manager/v1.0/fleet-info/find-vehicle-by-dept', params);

/** Who has been granted the vehicle by phone number. */
export const getVehicleGrants = (vin: string) =>
  httpClient.get<{ phone: string }[] | null>(`/app-api/user-vehicle/${vin}`);

export const grantVehicle = (body: { vin: string; uname: string; phone: string }) =>
  httpClient.post('/app-api/user-vehicle/auth', body);
