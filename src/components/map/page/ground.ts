import type { ErrorEvent, Map as MapLibre, StyleSpecification, Tile } from 'maplibre-gl';
import { colors } from '@/core/colors';

const RETRY_MS = 5000;
const LAND = '#F3F6F8';

/** Speeds from slow to fast. */
export const bandColors = ['#8B5CF6', '#3B82F6', '#10B981', '#F59E0B', '#EF4444'];

/** What the map shows by itself, ground or not: plain land, and the track over it. */
export const ownStyle: StyleSpecification = {
  version: 8,
  sources: { track: { type: 'geojson', data: { type: 'FeatureCollection', features: [] } } },
  layers: [
    { id: 'land', type: 'background', paint: { 'background-color': LAND } },
    {
      id: 'track-edge',
      type: 'line',
      source: 'track',
      layout: { 'line-cap': 'round', 'line-join': 'round' },
      paint: { 'line-color': colors.white, 'line-width': 9 },
    },
    {
      id: 'track',
      type: 'line',
      source: 'track',
      layout: { 'line-cap': 'round', 'line-join': 'round' },
      paint: { 'line-color': ['get', 'color'], 'line-width': 6 },
    },
  ],
};

/** A style for tile pictures. */
const pictures = (address: string): StyleSpecification => ({
  version: 8,
  sources: { ground: { type: 'raster', tiles: [address], tileSize: 256 } },
  layers: [{ id: 'ground', type: 'raster', source: 'ground' }],
});

async function load(address: string, signal: AbortSignal): Promise<StyleSpecification> {
  if (address.includes('{z}')) return pictures(address);
  const reply = await fetch(address, { signal });
  if (!reply.ok) throw new Error(`${reply.status}`);
  return reply.json();
}

/**
 * Lays the ground under what the map shows, as soon as it can be had: vehicles and tracks never wait for it. Returns
 * what ends the attempts.
 */
export function layGround(map: MapLibre, address: string, placeNames: boolean) {
  const end = new AbortController();
  const { signal } = end;
  const attempt = async () => {
    try {
      const ground = await load(address, signal);
      if (signal.aborted) return;
      const names = (layer: { type: string }) => layer.type === 'symbol';
      map.setStyle(ground, {
        transformStyle: (own, next) => ({
          ...next,
          sources: { ...next.sources, ...own?.sources },
          layers: [
            ...next.layers.filter((layer) => placeNames || !names(layer)),
            ...(own?.layers ?? []).slice(1),
          ],
        }),
      });
    } catch {
      if (!signal.aborted) setTimeout(() => void attempt(), RETRY_MS);
    }
  };
  if (address) map.once('style.load', () => void attempt());
  // A tile that didn't come would stay blank until the user has moved away and back.
  map.on('error', ({ sourceId, tile }: ErrorEvent & { sourceId?: string; tile?: Tile }) => {
    if (!sourceId || !tile) return;
    const again = () => !signal.aborted && map.refreshTiles(sourceId, [tile.tileID.canonical]);
    setTimeout(again, RETRY_MS);
  });
  return () => end.abort();
}
