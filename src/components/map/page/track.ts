/*
 * Draws a track into the map's `track` source, as one GeoJSON line for each piece in the colour of
 * its band. `newest` keeps the last pieces given, so a track that arrives before its source exists
 * is drawn when the style has loaded.
 */
import type { GeoJSONSource } from 'maplibre-gl';
import { bandColors } from './ground';
import type { PageTools } from './markers';
import type { Layers } from './messages';

function toPairs(points: number[]) {
  const pairs: [number, number][] = [];
  // [104, 30, 105, 31] becomes [[104, 30], [105, 31]].
  for (let index = 0; index < points.length; index += 2) pairs.push([points[index], points[index + 1]]);
  return pairs;
}

/** The line of a track. It lies on the ground, so it needs the map's style. */
export function createTrack({ map }: PageTools) {
  let newest: Layers['track'] = [];
  const draw = () =>
    map.getSource<GeoJSONSource>('track')?.setData({
      type: 'FeatureCollection',
      features: newest.map(([band, points]) => ({
        type: 'Feature',
        properties: { color: bandColors[band] ?? bandColors[0] },
        geometry: { type: 'LineString', coordinates: toPairs(points) },
      })),
    });
  map.once('style.load', draw);
  return (pieces: Layers['track'] | null) => {
    newest = pieces ?? [];
    draw();
  };
}
