import { Supercluster } from '@maplibre/geojson-vt';
import type { Layers, VehicleRow } from './messages';
import type { Box } from './view';

export interface Group {
  id: string;
  longitude: number;
  latitude: number;
  count: number;
}

/** In design units: vehicles nearer to each other than this stand in one group. */
const RADIUS = 50;
const LAST_GROUPED_ZOOM = 17;

const isInside = ([west, south, east, north]: Box, [, longitude, latitude]: VehicleRow) =>
  longitude >= west && longitude <= east && latitude >= south && latitude <= north;

/**
 * Sorts the vehicles in, which takes a moment for thousands; the function that it returns tells at once what stands in
 * a box at a zoom level. The selected vehicle joins no group.
 */
export function groupVehicles({ rows, selected, grouped }: Layers['vehicles'], scale: number) {
  const alone = grouped ? rows.filter(([vin]) => vin === selected) : rows;
  const others = grouped ? rows.filter(([vin]) => vin !== selected) : [];
  const index = new Supercluster({ radius: RADIUS * scale, extent: 256, maxZoom: LAST_GROUPED_ZOOM });
  index.load(
    others.map(([, longitude, latitude], position) => ({
      type: 'Feature',
      properties: { position },
      geometry: { type: 'Point', coordinates: [longitude, latitude] },
    })),
  );

  return (box: Box, zoom: number) => {
    const single = alone.filter((row) => isInside(box, row));
    const groups: Group[] = [];
    for (const { id, properties, geometry } of index.getClusters(box, Math.floor(zoom))) {
      const { position, point_count: count } = properties as { position: number; point_count?: number };
      const [longitude, latitude] = geometry.coordinates;
      if (count) groups.push({ id: String(id), longitude, latitude, count });
      else single.push(others[position]);
    }
    return { single, groups };
  };
}
