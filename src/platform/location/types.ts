import type { Unsubscribe } from '@/platform/unsubscribe';

/** What the positioning answers with: a position with its address, or the code of a failure. */
export interface PhoneLocation {
  latitude?: number;
  longitude?: number;
  address?: string;
  name?: string;
  province?: string;
  city?: string;
  district?: string;
  adCode?: string;
  /** 0 for a position: it then takes the place of an earlier failure's code. */
  errorCode?: number;
  [field: string]: unknown;
}

/** The map service's own codes. */
export const NO_POSITION = 6;
export const PERMISSION_MISSING = 12;

/** The map service's positioning. Positions are in the coordinates of Chinese maps (GCJ-02). */
export interface Geolocation {
  configure(options: { apiKey: string; reGeocodeTimeoutMs: number }): void;
  start(): void;
  stop(): void;
  onLocation(listener: (location: PhoneLocation | undefined) => void): Unsubscribe;
}
