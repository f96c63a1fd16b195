import { httpClient } from '@/core/http';
import { read, record, text } from '@/core/read';

export interface GeoPoint {
  longitude: number;
  latitude: number;
}

/** In the order asked for, so that a place without an address keeps its position in the list. */
const addresses = (value: unknown) => (Array.isArray(value) ? value.map(text) : undefined);

/** Street addresses of positions, in the order asked for. */
export const reqRegeoLocation = (points: GeoPoint[]) =>
  read(httpClient.post('/app/fms-foundation/v1.0/info/regeo', points), record({ address: addresses }));
