import type { Map as MapLibre } from 'maplibre-gl';

export type Box = [west: number, south: number, east: number, north: number];

/** What is in view, and as much around it on each side as this share of it. */
export function boxInView(map: MapLibre, around = 0): Box {
  const bounds = map.getBounds();
  const [west, south, east, north] = [
    bounds.getWest(),
    bounds.getSouth(),
    bounds.getEast(),
    bounds.getNorth(),
  ];
  const [x, y] = [(east - west) * around, (north - south) * around];
  return [
    Math.max(west - x, -180),
    Math.max(south - y, -90),
    Math.min(east + x, 180),
    Math.min(north + y, 90),
  ];
}

export const holds = (outer: Box, inner: Box) =>
  inner[0] >= outer[0] && inner[1] >= outer[1] && inner[2] <= outer[2] && inner[3] <= outer[3];
