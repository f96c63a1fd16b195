import type { MapHandle } from '@/components/map/MapView';
import { logInfo } from '@/core/log';
import type { Place } from '@/core/place';
import { isYounger } from '@/core/time';

/** How near a truck is shown until the user zooms. */
export const CLOSE = 17;
/** The user may look around: the camera waits so long after each movement. */
const QUIET_MS = 3000;
const GO_MS = 1000;
const FOLLOW_MS = 100;

/**
 * Decides when the map's camera goes after the truck. The first position brings it, unless the user has moved the map
 * by then; he keeps his zoom, and nothing moves under his finger.
 */
export function createFollower() {
  let map: Pick<MapHandle, 'moveTo' | 'followPhone'> | null = null;
  let truck: Place | undefined;
  let isFollowing = false;
  /** The camera belongs to the user or the phone: the truck's first position doesn't fetch it. */
  let isTaken = false;
  let isMoving = false;
  let isHeld = false;
  let restedAt = 0;
  let ownZoom: number | undefined;
  let touches = 0;

  const go = (ms: number, zoom = ownZoom ?? CLOSE) => truck && map?.moveTo({ ...truck, zoom }, ms);
  const follow = () => {
    const isQuiet = !isMoving && !isHeld && !isYounger(restedAt, QUIET_MS);
    if (isFollowing && isQuiet) go(FOLLOW_MS);
  };

  return {
    attach: (handle: typeof map) => void (map = handle),
    truckAt(place: Place) {
      truck = place;
      if (isFollowing || isTaken) return follow();
      isFollowing = true;
      go(GO_MS);
    },
    onMove(byUser: boolean) {
      isMoving = true;
      if (byUser) isTaken = true;
    },
    onIdle({ zoom }: { zoom: number }) {
      isMoving = false;
      restedAt = Date.now();
      if (!touches || !zoom) return;
      ownZoom = zoom;
      logInfo(`用户设置zoom级别: ${zoom}`);
    },
    onTouch(isDown: boolean) {
      isHeld = isDown;
      if (isDown) touches++;
      else if (touches === 1) follow();
    },
    /** Brings the truck back into the middle and stays with it. */
    showTruck() {
      isFollowing = true;
      go(GO_MS, CLOSE);
    },
    /** From now on the camera goes after the phone, whose position may still be unknown. */
    showPhone(phone?: Place) {
      isFollowing = false;
      isTaken = true;
      if (phone) map?.moveTo({ ...phone, zoom: CLOSE }, GO_MS);
      map?.followPhone(true);
    },
    leave() {
      isFollowing = false;
      map?.followPhone(false);
    },
  };
}
