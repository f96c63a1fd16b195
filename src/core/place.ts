export interface Place {
  longitude: number;
  latitude: number;
}

/**
 * Whether this is a position on earth. Vehicles and stations that have none report 0, and a map breaks on what lies
 * beyond the edges.
 */
export const isPlace = (
  point: { longitude?: unknown; latitude?: unknown } | null | undefined,
): point is Place => isDegree(point?.longitude, 180) && isDegree(point?.latitude, 90);

const isDegree = (value: unknown, limit: number) =>
  typeof value === 'number' && value !== 0 && Math.abs(value) <= limit;
