/*
 * Checks how blocksOf fills incomplete blocks, writing each one as its upper and lower pictures
 * with a slash between.
 */
import { blocksOf } from './blocks';

test.each([
  [0, []],
  [1, ['1/1']],
  [2, ['12/12']],
  [3, ['12/3']],
  [4, ['12/34']],
  [5, ['12/34', '5/12']],
  [9, ['12/34', '56/78', '9/12']],
])('%i pictures stand in the blocks %j', (count, expected) => {
  const blocks = blocksOf(Array.from({ length: count }, (_, index) => String(index + 1)));
  expect(blocks.map(({ top, bottom }) => `${top.join('')}/${bottom.join('')}`)).toEqual(expected);
});
