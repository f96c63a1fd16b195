/** Four pictures, two above and two below. */
export interface Block {
  top: string[];
  bottom: string[];
}

const SIZE = 4;

/** A last block without pictures for its lower row shows the first two again. */
export const blocksOf = (pictures: string[]): Block[] =>
  Array.from({ length: Math.ceil(pictures.length / SIZE) }, (_, index) => {
    const [first, second, ...bottom] = pictures.slice(index * SIZE, (index + 1) * SIZE);
    return {
      top: second === undefined ? [first] : [first, second],
      bottom: bottom.length ? bottom : pictures.slice(0, 2),
    };
  });
