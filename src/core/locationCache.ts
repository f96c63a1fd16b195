import { DataStorage } from './storage';

/** The phone's last position: good for an hour. */
export const Location = { Location: 'Location', LocationTime: 'LocationTime' } as const;

const VALID_MS = 3600000;

export async function saveLocationSession(location?: string) {
  if (location) await DataStorage.save(Location.Location, location);
  await DataStorage.save(Location.LocationTime, String(Date.now() + VALID_MS));
}

export const getLocation = () => DataStorage.get(Location.Location);

export async function isLocationValid() {
  const expiry = await DataStorage.get(Location.LocationTime);
  return !!expiry && Date.now() < Number(expiry);
}

export async function clearLocationSession() {
  await DataStorage.remove(Location.Location);
  await DataStorage.remove(Location.LocationTime);
}
