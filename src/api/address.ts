import { httpClient } from '@/core/http';

export interface GeoPoint {
  longitude: number;
  latitude: number;
}

/** Street addresses of positions, in the order asked for. */
export const reqRegeoLocation = (points: GeoPoint[]) =>
  httpClient.post<{ address?: string[] } | null>('/app/fms-foundation/v1.0/info/regeo', points);
