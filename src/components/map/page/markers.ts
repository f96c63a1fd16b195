import type { Map as MapLibre, Marker, MarkerOptions } from 'maplibre-gl';
import type { FromPage } from './messages';

/** What a layer of the page works with. */
export interface PageTools {
  map: MapLibre;
  /** Layout points of a design unit. */
  scale: number;
  createMarker(options: MarkerOptions): Marker;
  tell(message: FromPage): void;
}

/** What stands over what. The track lies on the ground, below all of it. */
export const order = {
  phone: 1,
  end: 2,
  vehicle: 3,
  label: 4,
  selected: 5,
  group: 7,
  stop: 8,
  highlighted: 9,
};

type Position = [longitude: number, latitude: number];

export interface Drawn<Row> {
  markers: Marker[];
  update?(row: Row): void;
}

interface Kind<Row> {
  key(row: Row): string;
  place(row: Row): Position;
  draw(row: Row): Drawn<Row>;
  /** How long one that was there before takes to its new place, ms. */
  glideMs?(): number;
}

/** More new things in one frame would hold up the finger. */
const NEW_IN_A_FRAME = 15;

/**
 * Keeps what is drawn like a list of rows: new ones are drawn, those that have gone are removed, and the others only
 * get what has changed.
 */
export function keepDrawn<Row>(map: MapLibre, { key, place, draw, glideMs }: Kind<Row>) {
  let drawn = new Map<string, Drawn<Row> & Travel>();
  let nextFrame = 0;
  const travels = createTravels();
  map.once('remove', () => {
    cancelAnimationFrame(nextFrame);
    travels.end();
  });

  return function keep(rows: Row[]) {
    cancelAnimationFrame(nextFrame);
    const next: typeof drawn = new Map();
    let created = 0;
    for (const row of rows) {
      const id = key(row);
      const known = drawn.get(id);
      if (!known && ++created > NEW_IN_A_FRAME) continue;
      const item = known ?? { ...draw(row), at: place(row), to: place(row) };
      item.update?.(row);
      if (known) travels.go(item, place(row), glideMs?.() ?? 0);
      else item.markers.forEach((marker) => marker.setLngLat(item.at).addTo(map));
      next.set(id, item);
      drawn.delete(id);
    }
    drawn.forEach((item) => {
      travels.stop(item);
      item.markers.forEach((marker) => marker.remove());
    });
    drawn = next;
    if (created > NEW_IN_A_FRAME) nextFrame = requestAnimationFrame(() => keep(rows));
  };
}

interface Travel {
  markers: Marker[];
  at: Position;
  to: Position;
  from?: Position;
  began?: number;
  ms?: number;
}

/** Lets markers travel to their new places: a truck that is heard of every few seconds drives on between. */
function createTravels() {
  const under = new Set<Travel>();
  let frame = 0;
  const put = (item: Travel, at: Position) => {
    item.at = at;
    item.markers.forEach((marker) => marker.setLngLat(at));
  };
  const step = () => {
    const now = performance.now();
    for (const item of under) {
      const share = Math.min((now - item.began!) / item.ms!, 1);
      const [from, to] = [item.from!, item.to];
      put(item, [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share]);
      if (share === 1) under.delete(item);
    }
    frame = under.size ? requestAnimationFrame(step) : 0;
  };
  return {
    go(item: Travel, to: Position, ms: number) {
      if (item.to[0] === to[0] && item.to[1] === to[1]) return;
      Object.assign(item, { from: item.at, to, began: performance.now(), ms });
      if (!ms) {
        under.delete(item);
        return put(item, to);
      }
      under.add(item);
      frame ||= requestAnimationFrame(step);
    },
    stop: (item: Travel) => void under.delete(item),
    end: () => cancelAnimationFrame(frame),
  };
}

/** An element as the style sheet names it. Texts come from outside: they are never read as markup. */
export function element(name: string, content: string | HTMLElement[] = [], tag = 'div') {
  const created = document.createElement(tag);
  created.className = `map-${name}`;
  if (typeof content === 'string') created.textContent = content;
  else created.append(...content);
  return created;
}

/** Writing a text anew costs a layout, even when it is the same. */
export function write(target: HTMLElement, text: string) {
  if (target.textContent !== text) target.textContent = text;
}

/** Something to press; while it is disabled, touches go through it to the map. */
export function button(name: string, content: HTMLElement[], onPress: () => void) {
  const created = element(name, content, 'button') as HTMLButtonElement;
  created.type = 'button';
  created.addEventListener('click', onPress);
  return created;
}

export function picture(uri?: string) {
  const image = document.createElement('img');
  if (uri) image.src = uri;
  image.alt = '';
  image.draggable = false;
  return image;
}
