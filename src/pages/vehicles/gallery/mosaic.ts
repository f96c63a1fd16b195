/** How pictures stand beside each other: two squares, a wide one, or a tall one beside two stacked ones. */
export type MosaicRow = { kind: 'twoImage' | 'oneImage' | 'threeImage'; pictures: string[] };

const sizes = { twoImage: 2, oneImage: 1, threeImage: 3 };

/** The rows of a block by its number of pictures; six make a full one. */
const blocks: Record<number, MosaicRow['kind'][]> = {
  1: ['oneImage'],
  2: ['twoImage'],
  3: ['twoImage', 'oneImage'],
  4: ['oneImage', 'threeImage'],
  5: ['twoImage', 'threeImage'],
  6: ['twoImage', 'oneImage', 'threeImage'],
};
const FULL = 6;

export function mosaicOf(pictures: string[]): MosaicRow[] {
  const rows: MosaicRow[] = [];
  let next = 0;
  while (next < pictures.length) {
    for (const kind of blocks[Math.min(pictures.length - next, FULL)]) {
      rows.push({ kind, pictures: pictures.slice(next, next + sizes[kind]) });
      next += sizes[kind];
    }
  }
  return rows;
}
