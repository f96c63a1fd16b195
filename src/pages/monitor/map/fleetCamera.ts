import type { OnlineVehicleInfo } from '@/api/fleet';
import type { MapHandle } from '@/components/map/MapView';
import { isPlace, type Place } from '@/core/place';
import { isYounger } from '@/core/time';

/** Once the finger has left the map, the user looks at what he has found for so long. */
const REST_MS = 3000;
/** As long as a truck glides on the map from one answer to the next. */
export const GLIDE_MS = 2000;
const NEAR = 16;
const NEAREST = 19;

/** The zoom for a group with so many vehicles. */
function zoomFor(count: number) {
  if (count <= 3) return 16;
  if (count <= 5) return 12;
  if (count <= 10) return 10;
  return count <= 30 ? 9 : 8;
}

export interface Shown {
  /** The vehicles on the map; those without a position have no say. */
  vehicles: OnlineVehicleInfo[];
  selected: OnlineVehicleInfo | undefined;
  /** Another value each time that the user selects one, also the same again. */
  choice?: unknown;
  /** Another record each time that the user filters. */
  filter: object;
}

/**
 * Decides when the fleet's map moves by itself: it frames the fleet, goes to the selected vehicle and stays with it,
 * and leaves the camera alone where the user has taken it.
 */
export function createFleetCamera(map: () => MapHandle | null) {
  let shown: Shown | undefined;
  /** The vehicles that were framed last. */
  let framed: Set<string> | undefined;
  let isUsers = false;
  let zoom = 0;
  let isDown = false;
  let touchedAt = 0;
  let wake: ReturnType<typeof setTimeout> | undefined;
  /** For which choice the camera follows, and where it went for it last. */
  let followed: { choice: unknown; at?: Place } | undefined;

  /** The camera is the user's from now on, unless the map had nothing to show yet. */
  const take = () => void (isUsers = !!framed);

  const located = (vehicles: OnlineVehicleInfo[]) => vehicles.filter((vehicle) => isPlace(vehicle));

  function follow(vehicle: OnlineVehicleInfo) {
    const { choice } = shown!;
    if (!followed || followed.choice !== choice) followed = { choice };
    if (!isPlace(vehicle)) return;
    const { longitude, latitude } = vehicle;
    const before = followed.at;
    if (!before) {
      map()?.moveTo({ longitude, latitude, zoom: NEAR }, framed ? 1000 : 0);
      framed ??= new Set();
    } else {
      if (before.longitude === longitude && before.latitude === latitude) return;
      clearTimeout(wake);
      if (isDown) return;
      if (isYounger(touchedAt, REST_MS)) {
        const rest = touchedAt + REST_MS - Date.now();
        wake = setTimeout(() => shown?.selected && follow(shown.selected), rest);
        return;
      }
      map()?.moveTo({ longitude, latitude, steady: true }, GLIDE_MS);
    }
    followed.at = { longitude, latitude };
  }

  function frame(isFiltered: boolean) {
    const vehicles = located(shown!.vehicles);
    const isSame = framed?.size === vehicles.length && vehicles.every(({ vin }) => framed!.has(vin));
    if (!vehicles.length || (!isFiltered && (isUsers || isSame))) return;
    map()?.fit(vehicles, framed ? 300 : 0);
    framed = new Set(vehicles.map(({ vin }) => vin));
  }

  return {
    /** What the map shows from now on. */
    show(next: Shown) {
      const isFiltered = !!shown && shown.filter !== next.filter;
      shown = next;
      if (next.selected) return follow(next.selected);
      followed = undefined;
      clearTimeout(wake);
      frame(isFiltered);
    },
    /** The user wants to see these. */
    frame(vehicles: OnlineVehicleInfo[]) {
      take();
      map()?.followPhone(false);
      const wanted = located(vehicles);
      if (wanted.length) map()?.fit(wanted, 300);
    },
    /** The user wants to see where he is; says whether that is known. */
    goToPhone(phone: Partial<Place>) {
      const isKnown = isPlace(phone);
      if (isKnown) {
        map()?.moveTo({ longitude: phone.longitude, latitude: phone.latitude, zoom: 13 }, 1000);
        framed ??= new Set();
      }
      take();
      map()?.followPhone(true);
      return isKnown;
    },
    /** A tap on a group always leads nearer. */
    openGroup({ longitude, latitude, count }: Place & { count: number }) {
      take();
      const wanted = zoomFor(count);
      const nearer = wanted > zoom ? wanted : Math.min(zoom + 2, NEAREST);
      map()?.moveTo({ longitude, latitude, zoom: nearer }, 500);
    },
    moved(byUser: boolean) {
      if (byUser) take();
    },
    rested: (camera: { zoom: number }) => void (zoom = camera.zoom),
    touched(next: boolean) {
      isDown = next;
      touchedAt = Date.now();
      clearTimeout(wake);
      if (!isDown && shown?.selected) follow(shown.selected);
    },
    end: () => clearTimeout(wake),
  };
}

export type FleetCamera = ReturnType<typeof createFleetCamera>;
