import { isPlace, type Place } from '@/core/place';
import type { Box } from './page/view';

/** The box that holds all points; what has no position has no say. */
export function boxAround(points: Partial<Place>[]): Box | undefined {
  let box: Box | undefined;
  for (const point of points) {
    if (!isPlace(point)) continue;
    const { longitude, latitude } = point;
    if (!box) box = [longitude, latitude, longitude, latitude];
    else {
      box = [
        Math.min(box[0], longitude),
        Math.min(box[1], latitude),
        Math.max(box[2], longitude),
        Math.max(box[3], latitude),
      ];
    }
  }
  return box;
}

/** A position, with another one's coordinate in the place of each that is missing. */
export const placeOr = (place: Partial<Place>, other: Place): Place => ({
  longitude: isPlace({ ...other, longitude: place.longitude }) ? place.longitude! : other.longitude,
  latitude: isPlace({ ...other, latitude: place.latitude }) ? place.latitude! : other.latitude,
});

/** To about 10 cm: more digits only make what is sent longer. */
export const short = (degrees: number) => Math.round(degrees * 1e6) / 1e6;
