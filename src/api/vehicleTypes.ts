import { httpClient } from '@/core/http';

/** One vehicle type that the maker sells. */
export interface VehicleTypeEntry {
  vehicleTypeId?: number | string;
  name?: string;
  /** Its headline. */
  content?: string;
  /** Addresses of pictures taken of it. */
  detailUrlList?: string[];
}

export interface VehicleSeries {
  vehicleTypeName?: string;
  vehicleTypes?: VehicleTypeEntry[];
}

/** The catalogue of all vehicle types. */
export const vehicleBanner = () =>
  httpClient.get<VehicleSeries[] | null>('/app/app-foundation/v1.0/beloved-car/list');
