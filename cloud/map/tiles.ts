/*
 * Joins two sources into one tile: the country, indexed once when the module loads, and the
 * neighbourhood, worked out anew for each tile asked for. `groundIn` gives the plain features, and
 * `tileAt` encodes them as a vector tile.
 */
import { GeoJSONVT, geoJSONToTile, type GeoJSONVTOptions } from '@maplibre/geojson-vt';
import { fromGeojsonVt } from '@maplibre/vt-pbf';
import type { Feature, FeatureCollection } from 'geojson';
import { country } from './country';
import { neighbourhood } from './neighbourhood';
import { NEAREST_TILES } from './style';

/**
 * Features already lie on the plane from 0 to 1, so they must not be projected again.
 */
const options: GeoJSONVTOptions = { maxZoom: NEAREST_TILES, coordinates: 'unitSquare', wrap: false };
const collection = (features: Feature[]): FeatureCollection => ({
  type: 'FeatureCollection',
  features,
});
const everywhere = new GeoJSONVT(collection(country), options);

/** What lies in a tile, in units of which it has 4096 each way. */
export function groundIn(zoom: number, column: number, row: number) {
  // At zoom 1 a side is 0.5, so column 1 spans 0.5 to 1.
  const side = 2 ** -zoom;
  const near = neighbourhood([column * side, row * side, (column + 1) * side, (row + 1) * side], zoom);
  const tiles = [
    everywhere.getTile(zoom, column, row),
    geoJSONToTile(collection(near), zoom, column, row, { ...options, clip: true }),
  ];
  // A source with nothing in this tile may give no tile at all, which counts as no features.
  return tiles.flatMap((tile) => tile?.features ?? []);
}

/** The same as maps read it. */
export const tileAt = (zoom: number, column: number, row: number) =>
  fromGeojsonVt({ ground: { features: groundIn(zoom, column, row) } }, { version: 2, extent: 4096 });
