import type { RegionNode } from '@/api/region';
import { optionsAt, type Option, type OptionValues } from './OptionWheels';

/** A province with its cities, or a city. */
export interface CityOption extends Option {
  value: number;
  longitude?: number;
  latitude?: number;
  /** A city's province. */
  pvalue?: number;
}

/** A chosen province and its city, as the screens keep it. */
export interface CitySelection {
  label: (string | undefined)[];
  value: (number | string | undefined)[];
  longitude?: number;
  latitude?: number;
}

/** The cloud's regions as the pickers show them. */
export const cityOptions = (regions: readonly RegionNode[] = []): CityOption[] =>
  regions.flatMap(({ id, name, parentId, longitude, latitude, children }) =>
    id === undefined
      ? []
      : {
          label: name,
          value: id,
          longitude,
          latitude,
          ...(children?.length ? { children: cityOptions(children) } : { pvalue: parentId }),
        },
  );

/** What stands in the bands for these ids; a city without a place of its own has that of the province's first. */
export function selectionAt(cities: readonly CityOption[], ids?: OptionValues): CitySelection {
  const [province, city] = optionsAt(cities, ids, 2);
  const first = province?.children?.[0];
  return {
    label: [province?.label, city?.label],
    value: [province?.value, city?.value],
    longitude: city?.longitude || first?.longitude,
    latitude: city?.latitude || first?.latitude,
  };
}
