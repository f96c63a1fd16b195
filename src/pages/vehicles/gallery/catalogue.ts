import type { VehicleSeries, VehicleTypeEntry } from '@/api/vehicleTypes';

/** The one series whose types are known by their headline. */
const BY_HEADLINE = '澹枫';

export const typesOf = (series: VehicleSeries | undefined) => series?.vehicleTypes ?? [];

export const typeTitles = (series: VehicleSeries | undefined) =>
  typesOf(series).map(
    ({ name, content }) => (series?.vehicleTypeName === BY_HEADLINE ? content : name) ?? '',
  );

/** Where a type stands; one that nobody has is the first of all. */
export function placeOf(catalogue: VehicleSeries[], typeId: VehicleTypeEntry['vehicleTypeId']) {
  const isWanted = ({ vehicleTypeId }: VehicleTypeEntry) =>
    typeId !== undefined && String(vehicleTypeId) === String(typeId);
  const series = Math.max(
    catalogue.findIndex((entry) => typesOf(entry).some(isWanted)),
    0,
  );
  return { series, type: Math.max(typesOf(catalogue[series]).findIndex(isWanted), 0) };
}
