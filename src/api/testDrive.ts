/*
 * Sends a test-drive booking and fetches the tree of vehicle types.
 */
import { httpClient } from '@/core/http';

export interface TrialBooking {
  vehicleTypeId?: number | string;
  cityId?: number | string;
  dealerId?: number | string;
  phone: string;
  /** Proves any number but the account's own. */
  code?: string;
}

export const reqBookATrial = (booking: TrialBooking) =>
  httpClient.post('/app/app-foundation/v1.0/booking/add', booking);

/**
 * The reply goes through no reader, so callers get its data unchecked.
 */
export const reqVehicleModelTree = () => httpClient.get('/app/app-foundation/v1.0/booking/vehicle-type-tree');
