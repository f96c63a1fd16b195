import { httpClient } from '@/core/http';
import { list, optional, or, read, record, text, type Read } from '@/core/read';

/** A vehicle as it is found by the end of its VIN. */
const vehicleBase = record({
  vin: or(text, ''),
  /** Its type, such as a tractor. */
  model: text,
  modelVersion: text,
});
export type VehicleBaseRecord = Read<typeof vehicleBase>;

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
const drivingLicense = record({ vin: text, plateNumber: text, engineNo: text, owner: text });
export type DrivingLicense = Read<typeof drivingLicense>;

/** What the cloud reads off a picture of the driver's licence. */
const driverLicense = record({ name: text, number: text });
export type DriverLicense = Read<typeof driverLicense>;

const FAMILY = '/app/app-vehicle-manager/v1.0/fleet-info';

/** `vinSuf`: the VIN's last 8 characters. */
export const reqVehicleEnable = (vinSuf: string) =>
  read(httpClient.get(`${FAMILY}/vehicle-base`, { vinSuf }), optional(list(vehicleBase)));

export const reqUploadDrivingLicense = (drivingPermit: string) =>
  read(httpClient.post(`${FAMILY}/driving/permit`, { drivingPermit }), drivingLicense);

export const reqUploadDriverLicense = (picture: string) =>
  read(httpClient.post(`${FAMILY}/driving/license`, { driverLicense: picture }), driverLicense);

export const reqVehicleAdd = (application: VehicleBindingRequest) =>
  httpClient.post(`${FAMILY}/vehicle`, application);

export const reqUnBindVehicle = (body: { vin: string }) => httpClient.delete(`${FAMILY}/unbind`, body);
