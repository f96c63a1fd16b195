import { getLocation, isLocationValid, saveLocationSession } from '@/core/locationCache';
import { logError } from '@/core/log';
import { isIos } from '@/core/phone';
import { getToken } from '@/core/session';
import { geolocation } from '@/platform/location';
import type { PhoneLocation } from '@/platform/location/types';
import { settings } from '@/platform/settings';
import type { Unsubscribe } from '@/platform/unsubscribe';
import { locationModel } from '@/store/models/locationModel';
import { reqPostUserVersion } from './userVersion';

const SAVE_EVERY_MS = 30000;

let endListening: Unsubscribe | undefined;
let savedAt = 0;
/** Counts the ends: a start that was still reading the stored position then begins nothing. */
let ends = 0;

async function applyStoredLocation() {
  const text = (await isLocationValid()) ? await getLocation() : null;
  if (!text) return false;
  try {
    locationModel.changeState(JSON.parse(text) as PhoneLocation);
    return true;
  } catch (error) {
    logError('locationSaved', error);
    return false;
  }
}

async function receive(location: PhoneLocation | undefined, keepListening: boolean) {
  if (!location) return;
  locationModel.changeState(location);
  if (!location.province || !location.city || Date.now() - savedAt <= SAVE_EVERY_MS) return;
  if (!(await getToken()) || Date.now() - savedAt <= SAVE_EVERY_MS) return;
  savedAt = Date.now();
  await saveLocationSession(JSON.stringify(location));
  await reqPostUserVersion(location);
  if (!keepListening) unInitGeoLocation();
}

/**
 * Brings the phone's position into `locationModel`: once, for which a position of the last hour will do,
 * or on and on until `unInitGeoLocation`.
 */
export async function initGeoLocation(keepListening = false) {
  const before = ends;
  const applied = await applyStoredLocation();
  if (before !== ends || (!keepListening && (applied || endListening))) return;

  const { ios, android } = settings.mapKey;
  geolocation.configure({ apiKey: isIos ? ios : android, reGeocodeTimeoutMs: 10000 });
  geolocation.start();
  endListening?.();
  endListening = geolocation.onLocation((location) => {
    receive(location, keepListening).catch((error) => logError('[定位]', error));
  });
}

export function unInitGeoLocation() {
  ends++;
  endListening?.();
  endListening = undefined;
  geolocation.stop();
}
