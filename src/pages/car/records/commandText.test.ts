/*
 * Covers both labels together, the type's label alone, and 未知; the text '2' is not the number 2.
 */
import { commandText } from './commandText';

test.each([
  ['door_lock', 2, '门锁-开启'],
  ['veh_preheat', 2, '电池预热-关闭'],
  ['veh_acCtrl', 0, '空调-关闭'],
  ['veh_find', 7, '寻车'],
  ['charging_soc_limit_set', 1, '充电限值设置'],
  ['door_lock', '2', '门锁'],
  ['door', 1, '未知'],
  [undefined, undefined, '未知'],
])('%s %p reads %s', (type, cmd, text) => expect(commandText({ type, cmd })).toBe(text));
