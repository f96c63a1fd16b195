import { useCallback, useEffect, useRef, useState } from 'react';
import { LOCATION_DISABLE } from '@/core/flags';
import { isInForeground, onForegroundChange } from '@/core/foreground';
import { useIsInFront } from '@/core/inFront';
import { logError } from '@/core/log';
import { isIos } from '@/core/phone';
import { checkLocationPermissions, PermissionType } from '@/core/permissions';
import { isPlace } from '@/core/place';
import { getToken } from '@/core/session';
import { isYounger } from '@/core/time';
import { geolocation } from '@/platform/location';
import type { PhoneLocation } from '@/platform/location/types';
import { settings } from '@/platform/settings';
import type { Unsubscribe } from '@/platform/unsubscribe';
import { locationModel } from '@/store/models/locationModel';
import { saveLocationSession, storedLocation } from './locationCache';
import { reqPostUserVersion } from './userVersion';

const SAVE_EVERY_MS = 30000;

interface Share {
  /** The next good position or every one. */
  wanted: 'next' | 'every';
  /** Its screen is covered. */
  rests?: boolean;
}

/** Who waits for positions. The service runs while anybody does whom the user can see. */
const waiting = new Map<object, Share>();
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
  follow();
  if (!location.province || !location.city || isYounger(savedAt, SAVE_EVERY_MS)) return;
  const isSignedIn = !!(await getToken());
  if (isYounger(savedAt, SAVE_EVERY_MS)) return;
  // Nothing is kept of a visitor, but he has been found as well.
  if (isSignedIn) {
    savedAt = Date.now();
    await saveLocationSession(JSON.stringify(location));
    await reqPostUserVersion(location);
  }
  waiting.forEach(({ wanted }, who) => wanted === 'next' && leave(who));
}

function run() {
  const { ios, android } = settings.mapKey;
  geolocation.configure({ apiKey: isIos ? ios : android, reGeocodeTimeoutMs: 10000 });
  geolocation.start();
  endListening ??= geolocation.onLocation((location) => {
    receive(location).catch((error) => logError('[定位]', error));
  });
}

/** Runs or rests as those who wait need it; `isNew`: also when it runs, since the permission may have come with them. */
function follow(isNew = false) {
  // The first answer is waited for also when the user has gone on: the next screen may search around him.
  const isUnanswered = !Object.keys(locationModel.getState()).length;
  const isNeeded = isInForeground() && [...waiting.values()].some(({ rests }) => !rests || isUnanswered);
  if (isNeeded && (isNew || !endListening)) return run();
  if (isNeeded || !endListening) return;
  endListening();
  endListening = undefined;
  geolocation.stop();
}
onForegroundChange(() => follow());

function leave(who: object) {
  if (waiting.delete(who)) follow();
}

/** Positions keep coming until the returned function is called, whoever else ends theirs. */
export function holdGeoLocation() {
  const who = {};
  waiting.set(who, { wanted: 'every' });
  follow();
  return () => leave(who);
}

/** One user's share in the phone's positioning: what it ends, others keep. */
export function shareGeoLocation() {
  const who = {};
  /** Counts the ends: a start that was still reading the stored position then begins nothing. */
  let ends = 0;
  let rests = false;
  return {
    /** Its screen is covered, or in front again. */
    rest(isCovered: boolean) {
      rests = isCovered;
      const share = waiting.get(who);
      if (share) waiting.set(who, { ...share, rests });
      follow();
    },
    /**
     * Brings the phone's position into `locationModel`: once, for which a position of the last hour will do,
     * or on and on until `unInitGeoLocation`.
     */
    async initGeoLocation(keepListening = false) {
      const before = ends;
      const applied = await applyStoredLocation();
      if (before !== ends || (!keepListening && (applied || waiting.has(who)))) return;
      waiting.set(who, { wanted: keepListening ? 'every' : 'next', rests });
      follow(true);
    },
    unInitGeoLocation() {
      ends++;
      leave(who);
    },
  };
}

/** `initGeoLocation` for a screen: what it has begun rests while the screen is covered, and ends with it. */
export function useGeoLocation() {
  const [{ initGeoLocation, unInitGeoLocation, rest }] = useState(shareGeoLocation);
  const isInFront = useIsInFront();
  useEffect(() => rest(!isInFront), [rest, isInFront]);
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

/** For what sends the phone's place along: it is fresh while the screen is in front. Nobody is asked for it here. */
export function useFreshPlace() {
  const isInFront = useIsInFront();
  useEffect(() => {
    if (!isInFront || !LOCATION_DISABLE) return;
    let end: (() => void) | undefined;
    let isHere = true;
    const begin = async () => {
      const permission = await checkLocationPermissions();
      if (isHere && permission === PermissionType.Allow) end = holdGeoLocation();
    };
    begin().catch((error) => logError('[定位]', error));
    return () => {
      isHere = false;
      end?.();
    };
  }, [isInFront]);
}
