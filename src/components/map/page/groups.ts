import type { Layers, VehicleRow } from './messages';
import type { Box } from './view';

export interface Group {
  id: string;
  longitude: number;
  latitude: number;
  count: number;
}

/** In design units: a vehicle with others nearer than this stands in a group with them. */
const RADIUS = 50;
const LAST_GROUPED_LEVEL = 17;
const TILE = 256;
/** More cells than a level can have side by side. */
const COLUMNS = 2 ** 24;
const NONE = -1;

/**
 * Gathers what stands close together on a zoom level, each vehicle with the first one near it. A fleet moves every few
 * seconds, so it is sorted into cells for this level alone: an index of all levels takes many times as long.
 */
function gather(rows: VehicleRow[], level: number, radius: number) {
  const size = (TILE * 2 ** level) / radius;
  const x = new Float64Array(rows.length);
  const y = new Float64Array(rows.length);
  /** The newest vehicle of each cell, and of each vehicle the one before it in its cell. */
  const newest = new Map<number, number>();
  const before = new Int32Array(rows.length);
  rows.forEach((row, index) => {
    const sin = Math.sin((row[2] * Math.PI) / 180);
    x[index] = (row[1] / 360 + 0.5) * size;
    y[index] = (0.5 - Math.log((1 + sin) / (1 - sin)) / (4 * Math.PI)) * size;
    const cell = Math.floor(x[index]) + Math.floor(y[index]) * COLUMNS;
    before[index] = newest.get(cell) ?? NONE;
    newest.set(cell, index);
  });

  const single: VehicleRow[] = [];
  const groups: Group[] = [];
  const isTaken = new Uint8Array(rows.length);
  rows.forEach((row, first) => {
    if (isTaken[first]) return;
    // It stands on this vehicle: the middle of them all may be a place without any.
    const group = { id: row[0], longitude: row[1], latitude: row[2], count: 0 };
    const corner = Math.floor(x[first]) + Math.floor(y[first]) * COLUMNS;
    for (const line of [-COLUMNS, 0, COLUMNS]) {
      for (const column of [-1, 0, 1]) {
        let index = newest.get(corner + line + column) ?? NONE;
        for (; index !== NONE; index = before[index]) {
          if (isTaken[index] || (x[index] - x[first]) ** 2 + (y[index] - y[first]) ** 2 > 1) continue;
          isTaken[index] = 1;
          group.count++;
        }
      }
    }
    if (group.count > 1) groups.push(group);
    else single.push(row);
  });
  return { single, groups };
}

const isInside = ([west, south, east, north]: Box, longitude: number, latitude: number) =>
  longitude >= west && longitude <= east && latitude >= south && latitude <= north;

/** Returns what tells which vehicles and groups stand in a box at a zoom level. The selected one joins no group. */
export function groupVehicles({ rows, selected, grouped }: Layers['vehicles'], scale: number) {
  let known: { level: number; single: VehicleRow[]; groups: Group[] } | undefined;

  function sort(level: number) {
    if (!grouped || level > LAST_GROUPED_LEVEL) return { level, single: rows, groups: [] };
    const others = rows.filter((row) => row[0] !== selected);
    const { single, groups } = gather(others, level, RADIUS * scale);
    single.push(...rows.filter((row) => row[0] === selected));
    return { level, single, groups };
  }

  return (box: Box, level: number) => {
    if (known?.level !== level) known = sort(level);
    return {
      single: known.single.filter(([, longitude, latitude]) => isInside(box, longitude, latitude)),
      groups: known.groups.filter(({ longitude, latitude }) => isInside(box, longitude, latitude)),
    };
  };
}
