type Expression = unknown[];

/** From one zoom to the next things double in size; these are the sizes in points at some zooms. */
const growing = (...stops: [zoom: number, size: number | Expression][]): Expression => [
  'interpolate',
  ['exponential', 2],
  ['zoom'],
  ...stops.flat(1),
];

/** A layer of the things of one kind. */
const layer = (type: string, kind: string, paint: object, more = {}) => ({
  id: kind,
  type,
  source: 'ground',
  'source-layer': 'ground',
  filter: ['==', ['get', 'kind'], kind],
  paint,
  ...more,
});

const fill = (kind: string, color: string | Expression, more = {}) =>
  layer('fill', kind, { 'fill-color': color }, more);

const stroke = (kind: string, color: string, width: Expression, more = {}) =>
  layer(
    'line',
    kind,
    { 'line-color': color, 'line-width': width },
    { layout: { 'line-cap': 'round', 'line-join': 'round' }, ...more },
  );

const names = (kind: string, color: string, size: number, layout = {}, more = {}) =>
  layer(
    'symbol',
    kind,
    { 'text-color': color, 'text-halo-color': '#FFFFFFD0', 'text-halo-width': 1.5 },
    { id: `${kind}-names`, layout: { 'text-field': ['get', 'name'], 'text-size': size, ...layout }, ...more },
  );

const LAND = '#F3F6F8';
const WATER = '#BFDDF1';
const WATER_NAME = '#5F97BD';
const along = { 'symbol-placement': 'line' };

/** From there on the map enlarges them. */
export const NEAREST_TILES = 14;

/** Metres a point at zoom 0 in the middle of China. */
const METRES = 67000;
const riverAt = (zoom: number): Expression => ['*', ['/', ['get', 'width'], METRES], 2 ** zoom];

/** The look of the ground: quiet, so that vehicles and tracks stand out. */
export const styleWith = (tiles: string) => ({
  version: 8,
  name: '栎澄地图',
  sources: { ground: { type: 'vector', tiles: [tiles], maxzoom: NEAREST_TILES } },
  layers: [
    { id: 'ground', type: 'background', paint: { 'background-color': LAND } },
    fill('field', '#E9F1E8', { minzoom: 12 }),
    fill('hill', '#E1F0E2'),
    fill('wood', '#E1F0E2'),
    // From afar a town is a dot that has to show.
    fill('city', ['interpolate', ['linear'], ['zoom'], 6, '#D1DAE5', 10, '#E6EBF1']),
    fill('house', '#DAE1EA', { minzoom: NEAREST_TILES }),
    stroke('lane', '#FFFFFF', growing([10, 0.6], [12, 1.2], [16, 12], [18, 44])),
    fill('park', '#D8EDD9'),
    stroke('street', '#FFFFFF', growing([9, 0.6], [12, 2.2], [16, 18], [18, 66])),
    stroke('way', '#CDD7E1', growing([10, 0.5], [12, 2], [16, 10], [18, 36]), { id: 'way-edge' }),
    stroke('way', '#FFFFFF', growing([11, 0], [12, 1], [16, 8], [18, 32])),
    fill('sea', '#CFE6F5'),
    fill('lake', WATER),
    stroke('river', WATER, growing([3, 0.7], [8, ['max', 1, riverAt(8)]], [20, riverAt(20)])),
    stroke('minor', '#D3DBE4', growing([7, 0.5], [10, 2], [16, 18], [18, 66]), { id: 'minor-edge' }),
    stroke('main', '#CBD5E0', growing([5, 0.4], [7, 0.8], [10, 3.2], [16, 26], [18, 92]), {
      id: 'main-edge',
    }),
    stroke('minor', '#FFFFFF', growing([8, 0], [10, 1], [16, 15], [18, 60])),
    stroke('main', '#FFFFFF', growing([7, 0], [10, 2], [16, 22], [18, 84])),
    stroke('road', '#F0B84E', growing([2, 0.2], [5, 0.7], [10, 4], [16, 30], [18, 112]), { id: 'road-edge' }),
    stroke('road', '#FFDD94', growing([2, 0.2], [5, 0.7], [10, 2.6], [16, 26], [18, 104])),
    names('river', WATER_NAME, 11, along, { minzoom: 8 }),
    names('lake', WATER_NAME, 11, {}, { minzoom: 8 }),
    names('hill', '#5E9A66', 11, {}, { minzoom: 8 }),
    names('road-name', '#8A6518', 11, along, { minzoom: 9 }),
    names('town', '#3E4A57', 12, {}, { minzoom: 6, maxzoom: 12 }),
    names('capital', '#3E4A57', 13, {}, { maxzoom: 12 }),
  ],
});
