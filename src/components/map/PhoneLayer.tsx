import { useEffect, useMemo } from 'react';
import { useIsInFront } from '@/core/inFront';
import { isPlace } from '@/core/place';
import { holdGeoLocation } from '@/services/geolocation';
import { useModel } from '@/store/createModel';
import { locationModel } from '@/store/models/locationModel';
import { useLayer } from './layer';

/** The phone's own position, kept fresh for as long as the user can see it on the map. */
export function PhoneLayer() {
  const longitude = useModel(locationModel, (phone) => phone.longitude);
  const latitude = useModel(locationModel, (phone) => phone.latitude);
  const isInFront = useIsInFront();
  useEffect(() => {
    if (isInFront) return holdGeoLocation();
  }, [isInFront]);
  const data = useMemo((): [number, number] | null => {
    const phone = { longitude, latitude };
    return isPlace(phone) ? [phone.longitude, phone.latitude] : null;
  }, [longitude, latitude]);
  useLayer('phone', data);
  return null;
}
