/*
 * Checks which of the chosen trucks selectionOf counts, and when it reports that all are chosen.
 */
import { selectionOf } from './selection';

/**
 * Only A and C can be chosen: B has otaAble 0 and the last row has no vin.
 */
const rows = [{ vin: 'A', otaAble: 1 }, { vin: 'B', otaAble: 0 }, { vin: 'C', otaAble: 1 }, { otaAble: 1 }];

test.each([
  ['nothing chosen', rows, [], [], false],
  [
    'some chosen, in the order of the list',
    rows.concat({ vin: 'D', otaAble: 1 }),
    ['D', 'A'],
    ['A', 'D'],
    false,
  ],
  ['all that can be chosen', rows, ['A', 'C'], ['A', 'C'], true],
  ['others that are not loaded or can not be upgraded', rows, ['A', 'B', 'X'], ['A'], false],
  ['no truck can be upgraded', rows.slice(1, 2), ['B'], [], false],
])('%s', (_, loaded, chosen, vins, isAll) => {
  // With B alone, nothing is upgradable and both lengths are 0; isAll must still be false.
  expect(selectionOf(loaded, new Set(chosen))).toMatchObject({ vins, isAll });
});
