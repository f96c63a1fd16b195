import { useCallback, useEffect, useRef, useState } from 'react';
import { saveLocationSession, storedLocation } from '@/core/locationCache';
import { logError } from '@/core/log';
import { isIos } from '@/core/phone';
import { isPlace } from '@/core/place';
import { getToken } from '@/core/session';
import { geolocation } from '@/platform/location';
import type { PhoneLocation } from '@/platform/location/types';
import { settings } from '@/platform/settings';
import type { Unsubscribe } from '@/platform/unsubscribe';
import { locationModel } from '@/store/models/locationModel';
import { reqPostUserVersion } from './userVersion';

const SAVE_EVERY_MS = 30000;

/** Who waits for positions, and for which: the next good one or every one. The service runs while anybody does. */
const waiting = new Map<object, 'next' | 'every'>();
let endListening: Unsubscribe | undefined;
let savedAt = 0;

/** A stored position never replaces one that the phone has found since. */
async function applyStoredLocation() {
  const location = await storedLocation();
  if (location && !isPlace(locationModel.getState())) locationModel.changeState(location);
  return !!location;
}

async function receive(location: PhoneLocation | undefined) {
  if (!location) return;
  locationModel.changeState(location);
  if (!location.province || !location.city || Date.now() - savedAt <= SAVE_EVERY_MS) return;
  if (!(await getToken()) || Date.now() - savedAt <= SAVE_EVERY_MS) return;
  savedAt = Date.now();
  await saveLocationSession(JSON.stringify(location));
  await reqPostUserVersion(location);
  waiting.forEach((wanted, who) => wanted === 'next' && leave(who));
}

function join(who: object, wanted: 'next' | 'every') {
  waiting.set(who, wanted);
  const { ios, android } = settings.mapKey;
  geolocation.configure({ apiKey: isIos ? ios : android, reGeocodeTimeoutMs: 10000 });
  // Also when it runs: the permission may have come since.
  geolocation.start();
  endListening ??= geolocation.onLocation((location) => {
    receive(location).catch((error) => logError('[定位]', error));
  });
}

function leave(who: object) {
  if (!waiting.delete(who) || waiting.size) return;
  endListening?.();
  endListening = undefined;
  geolocation.stop();
}

/** Positions keep coming until the returned function is called, whoever else ends theirs. */
export function holdGeoLocation() {
  const who = {};
  join(who, 'every');
  return () => leave(who);
}

/** One user's share in the phone's positioning: what it ends, others keep. */
export function shareGeoLocation() {
  const who = {};
  /** Counts the ends: a start that was still reading the stored position then begins nothing. */
  let ends = 0;
  return {
    /**
     * Brings the phone's position into `locationModel`: once, for which a position of the last hour will do,
     * or on and on until `unInitGeoLocation`.
     */
    async initGeoLocation(keepListening = false) {
      const before = ends;
      const applied = await applyStoredLocation();
      if (before !== ends || (!keepListening && (applied || waiting.has(who)))) return;
      join(who, keepListening ? 'every' : 'next');
    },
    unInitGeoLocation() {
      ends++;
      leave(who);
    },
  };
}

/** `initGeoLocation` for a screen: what it has begun ends with the screen. */
export function useGeoLocation() {
  const [{ initGeoLocation, unInitGeoLocation }] = useState(shareGeoLocation);
  const isHere = useRef(false);
  useEffect(() => {
    isHere.current = true;
    return () => {
      isHere.current = false;
      unInitGeoLocation();
    };
  }, [unInitGeoLocation]);
  return useCallback(
    // The user may have left while he was asked for the permission.
    async (keepListening?: boolean) => {
      if (isHere.current) await initGeoLocation(keepListening);
    },
    [initGeoLocation],
  );
}
