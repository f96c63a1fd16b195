import { httpClient } from '@/core/http';
import { asSent, list, number, page, read, record, text, type Read } from '@/core/read';

/** A place of the maker's: a service station or a dealer. */
export const outlet = record({
  id: asSent,
  name: text,
  address: text,
  phone: text,
  /** Metres from the point that was asked about. */
  distance: number,
  longitude: number,
  latitude: number,
});
export type Outlet = Read<typeof outlet>;
export type StationRecord = Outlet;
export type DealerRecord = Outlet;

export interface OutletQuery {
  longitude?: number;
  latitude?: number;
  current: number;
  size: number;
  /** Only this city's; without one the whole country's. */
  locationId?: number | string;
}

/** The kind that the app shows, and how far from the point, in metres: the whole country. */
const EVERYWHERE = { distance: 10000000, type: 5 };

/** Service stations around a point, nearest first, page by page from 1 on. */
export const reqStationList = (query: OutletQuery) =>
  read(httpClient.get('/app-api/vehicle-station/list', { ...query, ...EVERYWHERE }), page(outlet));

/** Dealers around a point, nearest first: so many as the page holds. */
export const reqDistributorList = (query: OutletQuery) =>
  read(
    httpClient.get('/app/app-foundation/v1.0/vehicle-dealer/app-list', { ...query, ...EVERYWHERE }),
    list(outlet),
  );
