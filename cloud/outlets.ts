import type { Outlet } from '@/api/outlets';
import { GetDistance } from '../src/core/distance';
import { regionTree } from './regions';
import { chance } from './vehicles/chance';

type CityOutlet = Outlet & { cityId: number };

const COUNT = 1200;
/** Chengdu has three pages of them, Deyang none, and of one in Leshan hardly anything is known. */
const FULL = { cityId: 510100, count: 23 };
const WITHOUT = 510600;
const HARDLY_KNOWN = 511100;

const quarters =
  '物流港 城东 城西 城南 城北 高新 经开 北环 南环 东站 西站 机场 新区 工业园 货运 陆港 三环 绕城 产业园 汽车城 科技园 铁路港 大件 钢城'.split(
    ' ',
  );

const cities = regionTree.flatMap((province) =>
  province.children!.map((city) => ({ ...city, id: city.id!, province: province.name })),
);

/** The same places each time, spread over all cities. */
function placesOf(kind: string, seed: number): CityOutlet[] {
  const found: CityOutlet[] = [];
  const add = (city: (typeof cities)[number], round: number) => {
    const number = found.length;
    const quarter = quarters[round % quarters.length];
    const aside = (index: number) => Number(((chance(seed + number, index) - 0.5) * 0.3).toFixed(6));
    found.push({
      id: seed + number,
      cityId: city.id,
      name: `栎澄${city.name.replace(/市$/, '')}${quarter}${kind}`,
      address: `${city.province === city.name ? '' : city.province}${city.name}${quarter}大道${10 + (number % 190)}号`,
      phone: `400-000-${String(seed + number).slice(-4)}`,
      longitude: Number((city.longitude! + aside(0)).toFixed(6)),
      latitude: Number((city.latitude! + aside(1)).toFixed(6)),
    });
  };
  const full = cities.find(({ id }) => id === FULL.cityId)!;
  for (let round = 0; round < FULL.count; round++) add(full, round);
  const others = cities.filter(({ id }) => id !== FULL.cityId && id !== WITHOUT);
  for (let next = 0; found.length < COUNT; next++) {
    add(others[next % others.length], Math.floor(next / others.length));
  }
  const bare = found.find(({ cityId }) => cityId === HARDLY_KNOWN)!;
  Object.assign(bare, { phone: undefined, longitude: undefined, latitude: undefined });
  return found;
}

export const stations = placesOf('服务站', 21000);
export const dealers = placesOf('经销商', 42000);

/** Values arrive as text. */
export interface PlaceQuery {
  longitude?: string;
  latitude?: string;
  locationId?: string;
}

/** Without a city those of the whole country; what has no position comes last. */
export function nearestFirst(outlets: CityOutlet[], query: PlaceQuery): Outlet[] {
  const [longitude, latitude, city] = [query.longitude, query.latitude, query.locationId].map(Number);
  const distanceTo = (place: Outlet) =>
    longitude && latitude && place.longitude
      ? Math.round(GetDistance(latitude, longitude, place.latitude!, place.longitude))
      : undefined;
  return outlets
    .filter(({ cityId }) => !city || cityId === city)
    .map(({ cityId: _, ...place }) => ({ ...place, distance: distanceTo(place) }))
    .sort((a, b) => (a.distance ?? Number.MAX_VALUE) - (b.distance ?? Number.MAX_VALUE));
}
