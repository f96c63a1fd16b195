/*
 * Pins down how raw order records become progress, permitted action and wording.
 */
import type { MaintenanceOrder } from '@/api/maintenance';
import { actionOf, progressOf, workOf } from './progress';

/**
 * Fills in just enough of an order; the cast hides the missing fields from the type checker.
 */
const order = (fields: Partial<MaintenanceOrder>) =>
  ({ id: 1, maintenanceStatuses: [], ...fields }) as MaintenanceOrder;
const record = (status: number, createTime = `at ${status}`) => ({ status, createTime });

// Step 2 occurs twice and keeps 'again'. Record 7 has no place among the five times but still
// raises `reached`.
test('an order is as far as its furthest record, and a later record of a step replaces the earlier', () => {
  expect(progressOf()).toEqual({ times: ['', '', '', '', ''], reached: 0 });
  expect(progressOf([record(0), record(2), record(2, 'again'), record(1), record(7)])).toEqual({
    times: ['at 0', 'at 1', 'again', '', ''],
    reached: 7,
  });
});

// The second row differs from the first by its step alone.
test.each([
  [2, 0, 'cancel'],
  [2, 1, 'complete'],
  [3, 0, 'complete'],
  [4, 0, undefined],
  [5, 4, undefined],
])('in state %s at step %s the user can %s it', (status, reached, action) =>
  expect(actionOf(order({ status }), reached)).toBe(action),
);

// The comparison is strict: the string '2' is not taken for the number 2.
test.each([
  [{ type: 1, requirementType: 2 }, '故障维修'],
  [{ type: 2, requirementType: 2 }, '车辆保养-定保'],
  [{ type: 2, requirementType: '2' }, '车辆保养-首保'],
])('%j is %s', (fields, kind) => expect(workOf(order(fields)).kind).toBe(kind));
