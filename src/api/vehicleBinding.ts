import { httpClient } from '@/core/http';

/** A vehicle as it is found by the end of its VIN. */
export interface VehicleBaseRecord {
  vin: string;
  /** Its type, such as a tractor. */
  model?: string;
  modelVersion?: string;
}

/** An application to bind a vehicle; it is reviewed before the vehicle counts as the user's. */
export interface VehicleBindingRequest {
  /** Addresses of the uploaded licence pictures. */
  drivingPermit?: string;
  driverPermit?: string;
  vin?: string;
  plateNumber?: string;
  engineNumber?: string;
  name?: string;
  idCardNumber?: string;
  owner?: string;
  isAdmin: 0 | 1;
}

/** What the cloud reads off a picture of the vehicle licence. */
export interface DrivingLicense {
  vin?: string;
  plateNumber?: string;
  engineNo?: string;
  owner?: string;
}

/** What the cloud reads off a picture of the driver's licence. */
export interface DriverLicense {
  name?: string;
  number?: string;
}

const FAMILY = '/app/app-vehicle-manager/v1.0/fleet-info';

/** `vinSuf`: the VIN's last 8 characters. */
export const reqVehicleEnable = (vinSuf: string) =>
  httpClient.get<VehicleBaseRecord[] | null>(`${FAMILY}/vehicle-base`, { vinSuf });

export const reqUploadDrivingLicense = (drivingPermit: string) =>
  httpClient.post<DrivingLicense | null>(`${FAMILY}/driving/permit`, { drivingPermit });

export const reqUploadDriverLicense = (driverLicense: string) =>
  httpClient.post<DriverLicense | null>(`${FAMILY}/driving/license`, { driverLicense });

export const reqVehicleAdd = (application: VehicleBindingRequest) =>
  httpClient.post(`${FAMILY}/vehicle`, application);

export const reqUnBindVehicle = (body: { vin: string }) => httpClient.delete(`${FAMILY}/unbind`, body);
