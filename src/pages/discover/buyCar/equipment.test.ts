/*
 * Checks that equipmentOf keeps the order of names, turns values into text and gives no rows for
 * unusable input.
 */
import { equipmentOf } from './equipment';

test.each([
  ['{"动力电池":"423 kWh","质保":"","座位":2,"天窗":null}', ['动力电池 423 kWh', '质保 ', '座位 2', '天窗 ']],
  ['{}', []],
  [undefined, []],
  ['["a"]', []],
  ['null', []],
  ['驱动形式：6×4', []],
])('%s', (detail, rows) => {
  expect(equipmentOf(detail).map(({ title, value }) => `${title} ${value}`)).toEqual(rows);
});
