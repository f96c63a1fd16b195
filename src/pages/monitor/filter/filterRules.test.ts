/*
 * Runs one table of filters against a small fleet and checks two results of each: which vehicles
 * applyFilter leaves, and what countsOf makes of them. The vehicles left are handed on to countsOf
 * with the same filter, as the hook does it, so list and numbers are tested together.
 */
import type { OnlineVehicleInfo } from '@/api/fleet';
import { applyFilter, countsOf, statusFilterOptions, type MonitorFilter } from './filterRules';

const truck = (vin: string, vehicleStatus: number, more: Partial<OnlineVehicleInfo> = {}) => ({
  vin,
  vehicleStatus,
  longitude: 104,
  latitude: 30,
  deptId: 7,
  deptName: '',
  ...more,
});
/**
 * ODD has a state outside 0 to 2 and LOST has latitude 0, so both count as offline, though LOST
 * reports 1. The department '8' is text to show that ids are compared as strings.
 */
const fleet = [
  truck('ONLINE', 0, { plateNumber: '川A12345D' }),
  truck('DRIVES', 1, { deptId: '8' }),
  truck('PARKED', 2, { customNumbering: '9号车' }),
  truck('ODD', 4),
  truck('LOST', 1, { latitude: 0 }),
];
/**
 * Differs from the five trucks on purpose: a total of 50 proves that the cloud's numbers were
 * taken, and the absent offline count must become 0.
 */
const reply = { totalVehicleCount: 50, inMotionVehicleNumber: 20, parkingVehicleNumber: 25 };
const statusOf = (label: string) => statusFilterOptions.find((option) => option.label === label)!.value1;

// toMatchObject checks just the counts named in a row. '全部状态' passes all four states, which hides
// nothing and leaves the total at 50, not 5.
test.each<[string, MonitorFilter, string[], object]>([
  ['nothing', {}, ['ONLINE', 'DRIVES', 'PARKED', 'ODD', 'LOST'], { total: 50, driving: 20, offline: 0 }],
  [
    '全部状态',
    { status: statusOf('全部状态') },
    ['ONLINE', 'DRIVES', 'PARKED', 'ODD', 'LOST'],
    { total: 50 },
  ],
  ['行驶', { status: statusOf('行驶') }, ['ONLINE', 'DRIVES'], { total: 2, driving: 2, parking: 0 }],
  ['离线', { status: statusOf('离线') }, ['ODD', 'LOST'], { total: 2, driving: 0, offline: 2 }],
  ['a department', { deptId: 8 }, ['DRIVES'], { total: 1, driving: 1 }],
  ['both', { status: statusOf('停车'), deptId: '7' }, ['PARKED'], { parking: 1 }],
  ['a plate', { searchText: '川a123' }, ['ONLINE'], { total: 1 }],
  ['an own number, whatever else is chosen', { searchText: '9号', deptId: 8 }, ['PARKED'], { total: 1 }],
])('filtered by %s', (_, filter, vins, counts) => {
  const shown = applyFilter(fleet, filter);
  expect(shown.map(({ vin }) => vin)).toEqual(vins);
  expect(countsOf(reply, filter, shown)).toMatchObject(counts);
});
