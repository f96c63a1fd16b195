import provinces from './regions.json';

/** One administrative division of China: a province, a city or a district. */
export interface RegionTableEntry {
  /** Six digits: the province's two, the city's two and the district's two, "00" where it is none. */
  code: string;
  name: string;
  province: string;
  city?: string;
  area?: string;
  children?: RegionTableEntry[];
}

function read(line: string) {
  const top: RegionTableEntry[] = [];
  const path: RegionTableEntry[] = [];
  for (const text of line.split(' ')) {
    const code = text.slice(0, 6);
    const [province, city, area] = [code.slice(0, 2), code.slice(2, 4), code.slice(4)];
    const entry: RegionTableEntry = { code, name: text.slice(6), province };
    if (city !== '00') entry.city = city;
    if (area !== '00') entry.area = area;
    // A district belongs to the city before it, if that is its own, else to the province.
    while (path.length && !isUnder(entry, path[path.length - 1])) path.pop();
    const parent = path[path.length - 1];
    if (parent) (parent.children ??= []).push(entry);
    else top.push(entry);
    path.push(entry);
  }
  return top;
}

const isUnder = ({ city, area }: RegionTableEntry, above: RegionTableEntry) =>
  !above.city || (!above.area && !!area && city === above.city);

/**
 * The whole country, in the order in which the pickers show it. It is large: only what loads after Home may import it.
 */
export const regionTable: readonly RegionTableEntry[] = provinces.flatMap(read);
