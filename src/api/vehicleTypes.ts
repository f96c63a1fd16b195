import { httpClient } from '@/core/http';
import { asSent, list, read, record, text, type Read } from '@/core/read';

/** One vehicle type that the maker sells. */
const vehicleType = record({
  vehicleTypeId: asSent,
  name: text,
  /** Its headline. */
  content: text,
  /** Addresses of pictures taken of it. */
  detailUrlList: list(text),
});
export type VehicleTypeEntry = Read<typeof vehicleType>;

const series = record({ vehicleTypeName: text, vehicleTypes: list(vehicleType) });
export type VehicleSeries = Read<typeof series>;

/** The catalogue of all vehicle types. */
export const vehicleBanner = () =>
  read(httpClient.get('/app/app-foundation/v1.0/beloved-car/list'), list(series));
