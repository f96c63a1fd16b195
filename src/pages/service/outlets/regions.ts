import type { CityOption, CitySelection } from '@/components/pickers/cities';
import { asSent, list, number, record, text } from '@/core/read';
import { settings } from '@/platform/settings';

/** The whole country, seen from where maps open. */
export const allRegions: CitySelection = {
  label: ['全部', '全部'],
  value: [-1, -1],
  ...settings.mapCentre,
};

/** A region as it was stored. */
export const storedRegion = record({
  label: list(text),
  value: list(asSent),
  longitude: number,
  latitude: number,
});

/** What a list is asked for: the id of the chosen city, nothing for the whole country. */
export const cityIdOf = ({ value: [, cityId] }: CitySelection) =>
  Number(cityId) === -1 ? undefined : cityId || undefined;

interface Address {
  province?: string;
  city?: string;
}

/** The first whose name holds the text or is held by it; an empty text is in every name. */
const named = (options: readonly CityOption[], name: string) =>
  options.find(({ label }) => label.includes(name) || name.includes(label));

/**
 * The province and city of an address. A municipality may be listed as its own city; where neither name fits, there
 * is a province alone.
 */
export function matchRegion(cities: readonly CityOption[], address: Address): CitySelection | undefined {
  const { province: provinceName, city: cityName = '' } = address;
  if (!provinceName) return undefined;
  const province = cities.find(({ label }) => label.includes(provinceName));
  if (!province) return undefined;
  const children = province.children ?? [];
  const city = named(children, cityName) ?? named(children, provinceName);
  return { label: [province.label, city?.label], value: [province.value, city?.value] };
}
