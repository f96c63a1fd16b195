import type { Map as MapLibre } from 'maplibre-gl';
import type { FromPage, Margins, Move } from './messages';

/** The app counts zoom in tiles of 256 pixels, the library in tiles of 512. */
export const toLibrary = (zoom: number) => zoom - 1;
export const fromLibrary = (zoom: number) => zoom + 1;

const NEAREST_FIT = 16;
/** Space that a fit leaves around its points: half a vehicle's card fits in. */
const EDGE = 62;
/** The same around a single one: half a pin. */
const PIN = 12;
const MARGIN_MS = 300;

interface Size {
  width: number;
  height: number;
}

/** The least part of the map that a fit makes do with. */
const LEAST = 1 / 8;

/** What a fit leaves free on each side: the edges shrink first, and where next to nothing is left the margins give way. */
export function paddingFor(
  { width, height }: Size,
  { top = 0, bottom = 0, right = 0 }: Margins,
  edge: number,
) {
  const side = Math.min(edge, width / 4);
  const free = Math.max(height - top - bottom, height * LEAST);
  const share = (height - free) / (top + bottom || 1);
  const upright = Math.min(edge, free / 4);
  return {
    left: side,
    right: Math.min(side + right, width / 2),
    top: upright + top * share,
    bottom: upright + bottom * share,
  };
}

/** Moves the map as the app asks, and tells the app how it moves. */
export function createCamera(map: MapLibre, scale: number, tell: (message: FromPage) => void) {
  const container = map.getContainer();
  let margins: Margins = {};
  /** The app's newest move, until the user takes the camera. */
  let asked: Move | undefined;

  function move(next: Move) {
    asked = next;
    const size = { width: container.clientWidth, height: container.clientHeight };
    // Another screen covers the map: the move is made when it has a size again.
    if (!size.width || !size.height) return;
    const upright = { bearing: 0, pitch: 0, duration: next.ms };
    if ('box' in next) {
      const [west, south, east, north] = next.box;
      const isPoint = west === east && south === north;
      const padding = paddingFor(size, margins, (isPoint ? PIN : EDGE) * scale);
      map.fitBounds(next.box, { ...upright, padding, maxZoom: toLibrary(NEAREST_FIT), linear: true });
      return;
    }
    const { longitude, latitude, zoom, steady } = next;
    map.easeTo({
      ...upright,
      center: [longitude, latitude],
      ...(zoom !== undefined && { zoom: toLibrary(zoom) }),
      ...(steady && { easing: (share) => share }),
    });
  }

  // A new size ends a move that is under way, and needs a fit of its own.
  map.on('resize', () => asked && move({ ...asked, ms: 0 }));
  map.on('movestart', ({ originalEvent }) => {
    const byUser = !!originalEvent;
    if (byUser) asked = undefined;
    tell({ kind: 'moving', byUser });
  });
  map.on('moveend', () => {
    if (map.isMoving()) return;
    const { lng, lat } = map.getCenter();
    tell({ kind: 'idle', camera: { longitude: lng, latitude: lat, zoom: fromLibrary(map.getZoom()) } });
  });

  return {
    move,
    setMargins(next: Margins) {
      margins = next;
      if (asked && 'box' in asked) move({ ...asked, ms: MARGIN_MS });
    },
  };
}

/** Tells when a finger or the mouse is on the map and when it has left; a turn of the wheel lasts a moment. */
export function watchTouches(container: HTMLElement, tell: (message: FromPage) => void) {
  const WHEEL_MS = 200;
  const fingers = new Set<number>();
  let wheel: ReturnType<typeof setTimeout> | undefined;
  let isDown = false;
  const update = () => {
    const now = fingers.size > 0 || wheel !== undefined;
    if (now === isDown) return;
    isDown = now;
    tell({ kind: 'touch', isDown });
  };
  const lift = ({ pointerId }: PointerEvent) => {
    if (fingers.delete(pointerId)) update();
  };
  const listeners: [EventTarget, string, (event: any) => void][] = [
    [container, 'pointerdown', ({ pointerId }: PointerEvent) => (fingers.add(pointerId), update())],
    // The mouse may leave the map before it is let go.
    [window, 'pointerup', lift],
    [window, 'pointercancel', lift],
    [
      container,
      'wheel',
      () => {
        clearTimeout(wheel);
        wheel = setTimeout(() => {
          wheel = undefined;
          update();
        }, WHEEL_MS);
        update();
      },
    ],
  ];
  listeners.forEach(([target, name, listener]) =>
    target.addEventListener(name, listener, { capture: true, passive: true }),
  );
  return () => {
    clearTimeout(wheel);
    listeners.forEach(([target, name, listener]) =>
      target.removeEventListener(name, listener, { capture: true }),
    );
  };
}
