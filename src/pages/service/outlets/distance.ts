import type { Outlet } from '@/api/outlets';
import { GetDistance, kilometresText } from '@/core/distance';
import { isPlace, type Place } from '@/core/place';

/** How far a place is from the phone; "--" while nobody knows where that is. */
export function distanceFromPhone(outlet: Outlet, phone: Partial<Place>, askedAt?: Partial<Place>) {
  if (!isPlace(phone)) return '--';
  // The cloud counts from the point that it was asked about.
  if (phone.longitude === askedAt?.longitude && phone.latitude === askedAt.latitude) {
    return kilometresText(outlet.distance);
  }
  if (!isPlace(outlet)) return '';
  return kilometresText(GetDistance(phone.latitude, phone.longitude, outlet.latitude, outlet.longitude));
}
