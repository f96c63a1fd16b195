import { number, record, text } from '@/core/read';
import { DataStorage, getStoredJson } from '@/core/storage';
import { isYounger } from '@/core/time';

/** The phone's last position: good for an hour. */
export const Location = { Location: 'Location', LocationTime: 'LocationTime' } as const;

const VALID_MS = 3600000;

export async function saveLocationSession(location?: string) {
  if (location) await DataStorage.save(Location.Location, location);
  await DataStorage.save(Location.LocationTime, String(Date.now() + VALID_MS));
}

const phoneLocation = record({
  latitude: number,
  longitude: number,
  address: text,
  name: text,
  province: text,
  city: text,
  district: text,
  adCode: text,
  errorCode: number,
});

export const getLocation = () => DataStorage.get(Location.Location);

export async function isLocationValid() {
  const expiry = Number(await DataStorage.get(Location.LocationTime));
  return isYounger(expiry - VALID_MS, VALID_MS);
}

/** The position itself, while it is good. */
export const storedLocation = async () =>
  (await isLocationValid()) ? getStoredJson(Location.Location, phoneLocation) : undefined;

export async function clearLocationSession() {
  await DataStorage.remove(Location.Location);
  await DataStorage.remove(Location.LocationTime);
}
