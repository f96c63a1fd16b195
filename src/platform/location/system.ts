/*
 * Finds the position with expo-location when the build has no map service. A start checks
 * permission, opens a watch, and for each fix looks up the address and shifts the coordinates for
 * Chinese maps before telling the listeners. These steps are asynchronous, so each start takes a
 * number from run, and a position is told only while that number is current. The watch and the
 * last address are shared by the whole module.
 */
import type * as ExpoLocation from 'expo-location';
import { Platform } from 'react-native';
import { permissions } from '../permissions';
import { toChineseMap } from './chineseMap';
import { NO_POSITION, PERMISSION_MISSING, type Geolocation, type PhoneLocation } from './types';

const INTERVAL_MS = 10000;

type Point = Pick<ExpoLocation.LocationObjectCoords, 'latitude' | 'longitude'>;

const listeners = new Set<(location: PhoneLocation) => void>();
const tell = (location: PhoneLocation) => listeners.forEach((listener) => listener(location));

/** Counts starts and stops: what belongs to an earlier one is dropped. */
let run = 0;
let subscription: ExpoLocation.LocationSubscription | undefined;
let geocodeTimeoutMs = 10000;
/**
 * The last address found and the point it was looked up for. Failed lookups are not kept, so the
 * next fix tries again.
 */
let known: { at: Point; address: PhoneLocation } | undefined;

/** On iOS starting the service asks the user; on Android the screens have asked before. */
async function allowed() {
  const answers =
    Platform.OS === 'ios'
      ? Object.values(await permissions.request(['fineLocation']))
      : [await permissions.check('fineLocation'), await permissions.check('coarseLocation')];
  // One grant is enough: on Android the coarse permission alone will do.
  return answers.includes('granted');
}

/** About 50 m: nearer than that the address is the same. */
const isNear = (a: Point, b: Point) =>
  Math.abs(a.latitude - b.latitude) < 0.0005 && Math.abs(a.longitude - b.longitude) < 0.0005;

/**
 * Works on the unshifted satellite position. Without a result it gives an empty record, so the
 * position is still told, just without an address.
 */
async function addressOf(location: typeof ExpoLocation, at: Point): Promise<PhoneLocation> {
  if (known && isNear(known.at, at)) return known.address;
  try {
    // Resolves to undefined, so a slow lookup ends like one that found nothing.
    const late = new Promise<undefined>((resolve) => setTimeout(resolve, geocodeTimeoutMs));
    const place = (await Promise.race([location.reverseGeocodeAsync(at), late]))?.[0];
    if (!place) return {};
    const province = place.region ?? '';
    // Cities that are provinces of their own have no city below them.
    const city = place.city || place.subregion || province;
    const rest = [place.district, place.street, place.streetNumber].filter(Boolean).join('');
    // The fallback text names a province and its city in turn, but only once when both are the
    // same, as with 北京市.
    const address: PhoneLocation = {
      province,
      city,
      district: place.district ?? '',
      name: place.name ?? '',
      address: place.formattedAddress || `${province === city ? '' : province}${city}${rest}`,
    };
    known = { at, address };
    return address;
  } catch {
    return {};
  }
}

export const systemGeolocation: Geolocation = {
  // Only the timeout matters here; it applies from the next lookup on.
  configure: ({ reGeocodeTimeoutMs }) => void (geocodeTimeoutMs = reGeocodeTimeoutMs),

  start() {
    const mine = ++run;
    // A repeated start closes the earlier watch first, so there are never two reporting.
    subscription?.remove();
    subscription = undefined;
    void (async () => {
      try {
        if (!(await allowed())) return tell({ errorCode: PERMISSION_MISSING });
        // Loaded only once permission is given.
        const location = await import('expo-location');
        const started = await location.watchPositionAsync(
          { accuracy: location.Accuracy.High, timeInterval: INTERVAL_MS },
          async ({ coords }) => {
            const address = await addressOf(location, coords);
            // Asked again after the lookup, which may have outlasted this run.
            if (mine === run)
              tell({ errorCode: 0, ...toChineseMap(coords.latitude, coords.longitude), ...address });
          },
          () => mine === run && tell({ errorCode: NO_POSITION }),
        );
        // stop or another start may have come while the watch was opening. They could not remove
        // it yet, so it is closed here.
        if (mine === run) subscription = started;
        else started.remove();
      } catch {
        if (mine === run) tell({ errorCode: NO_POSITION });
      }
    })();
  },

  stop() {
    // Makes a start that is still under way and any pending lookup outdated, which removing the
    // subscription alone would not do.
    run++;
    subscription?.remove();
    subscription = undefined;
  },

  onLocation(listener) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};
