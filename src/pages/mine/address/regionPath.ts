import type { RegionTableEntry } from '@/data/regionTable';

type Entries = readonly RegionTableEntry[];

/** A choice on its way from the first level down, and which of its steps is being chosen anew. */
export interface RegionChoice {
  path: Entries;
  /** The place in the path of the chip that is marked. */
  active: number;
  /** What is offered. */
  level: Entries;
}

const holds = (above: RegionTableEntry | undefined, { code }: RegionTableEntry) =>
  !!above?.children?.some((child) => child.code === code);

const emptyChoice = (table: Entries): RegionChoice => ({ path: [], active: 0, level: table });

/** As far as the names lead; a unit may have been renamed since they were chosen. */
export function choiceOf(names: readonly string[], table: Entries): RegionChoice {
  const path: RegionTableEntry[] = [];
  let level: Entries = table;
  for (const name of names) {
    const found = level.find((entry) => entry.name === name && (path.length > 0 || entry.children));
    if (!found) break;
    path.push(found);
    if (!found.children) break;
    level = found.children;
  }
  return { path, active: Math.max(0, path.length - 1), level };
}

/** After a press on an offered entry: it goes beneath the last step, or takes the place of the marked one. */
export function withEntry({ path, active, level }: RegionChoice, entry: RegionTableEntry): RegionChoice {
  let kept: Entries = [];
  if (holds(path[path.length - 1], entry)) kept = path;
  else if (holds(path[active - 1], entry)) kept = path.slice(0, active);
  return { path: [...kept, entry], active: kept.length, level: entry.children ?? level };
}

/** After a press on a chip: its level is offered again, and the first one clears the path. */
export const withActive = ({ path, level }: RegionChoice, active: number, table: Entries): RegionChoice =>
  active === 0 ? emptyChoice(table) : { path, active, level: path[active - 1]?.children ?? level };
