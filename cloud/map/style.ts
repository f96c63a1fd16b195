import { features } from './features';

type Expression = unknown[];

const ofKind = (...kinds: string[]): Expression => ['in', ['get', 'kind'], ['literal', kinds]];

/** From one zoom to the next things double in size; these are the sizes in points at some zooms. */
const growing = (...stops: [zoom: number, size: number | Expression][]): Expression => [
  'interpolate',
  ['exponential', 2],
  ['zoom'],
  ...stops.flat(1),
];

const fill = (kind: string, color: string, more = {}) => ({
  id: kind,
  type: 'fill',
  source: 'ground',
  filter: ofKind(kind),
  paint: { 'fill-color': color },
  ...more,
});

const stroke = (id: string, kind: string, color: string, width: Expression, more = {}) => ({
  id,
  type: 'line',
  source: 'ground',
  filter: ofKind(kind),
  layout: { 'line-cap': 'round', 'line-join': 'round' },
  paint: { 'line-color': color, 'line-width': width },
  ...more,
});

const names = (id: string, kinds: string[], color: string, size: number, layout = {}, more = {}) => ({
  id,
  type: 'symbol',
  source: 'ground',
  filter: ofKind(...kinds),
  layout: { 'text-field': ['get', 'name'], 'text-size': size, ...layout },
  paint: { 'text-color': color, 'text-halo-color': '#FFFFFFD0', 'text-halo-width': 1.5 },
  ...more,
});

const LAND = '#F3F6F8';

/** Metres a point at zoom 0 in the middle of China. */
const METRES = 67000;

/** The look of the ground: quiet, so that vehicles and tracks stand out. */
export const style = {
  version: 8,
  name: '栎澄地图',
  sources: { ground: { type: 'geojson', data: { type: 'FeatureCollection', features } } },
  layers: [
    { id: 'ground', type: 'background', paint: { 'background-color': LAND } },
    fill('sea', '#CFE6F5'),
    fill('land', LAND),
    fill('hill', '#E1F0E2'),
    fill('city', '#EBEFF4'),
    fill('park', '#D8EDD9', { minzoom: 9 }),
    stroke('lane', 'lane', '#FFFFFF', growing([12, 0.8], [16, 9], [18, 36]), { minzoom: 12 }),
    stroke('street', 'street', '#FFFFFF', growing([9, 0.6], [12, 2], [16, 16], [18, 64]), { minzoom: 9 }),
    fill('lake', '#BFDDF1'),
    stroke(
      'river',
      'river',
      '#BFDDF1',
      growing(
        [0, ['max', 0, ['/', ['get', 'width'], METRES]]],
        [20, ['*', ['/', ['get', 'width'], METRES], 2 ** 20]],
      ),
    ),
    stroke('road-edge', 'road', '#F0B84E', growing([4, 1], [10, 4], [16, 30], [18, 112])),
    stroke('road', 'road', '#FFDD94', growing([4, 0.5], [10, 2.6], [16, 26], [18, 104])),
    names('water-names', ['river', 'lake'], '#5F97BD', 11, { 'symbol-placement': 'line' }, { minzoom: 8 }),
    names('hill-names', ['hill'], '#5E9A66', 11, {}, { minzoom: 8 }),
    names('road-names', ['road'], '#8A6518', 11, { 'symbol-placement': 'line' }, { minzoom: 9 }),
    names('town-names', ['town'], '#3E4A57', 13, {}, { maxzoom: 12 }),
  ],
};
