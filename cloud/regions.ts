import type { RegionNode } from '@/api/region';
import { regionTable, type RegionTableEntry } from '../src/data/regionTable';
import points from './regionPoints.json';

const places: Record<string, number[]> = points;

function node({ code, name }: RegionTableEntry, parent?: RegionTableEntry): RegionNode {
  const [longitude, latitude] = places[code] ?? places[parent!.code];
  return { id: Number(code), name, parentId: Number(parent?.code ?? 0), longitude, latitude };
}

/** A municipality is its own city; its counties count as one besides. */
function citiesOf(province: RegionTableEntry): RegionTableEntry[] {
  const units = province.children ?? [];
  if (!province.name.endsWith('市')) return units;
  return [...new Set(units.map(({ city }) => city))].map((city) => ({
    ...province,
    code: `${province.province}${city}00`,
    name: city === '01' ? province.name : `${province.name.slice(0, -1)}郊县`,
  }));
}

/** Provinces with their cities, each with the place that stands for it on the map. */
export const regionTree: RegionNode[] = regionTable.map((province) => ({
  ...node(province),
  children: citiesOf(province).map((city) => node(city, province)),
}));
