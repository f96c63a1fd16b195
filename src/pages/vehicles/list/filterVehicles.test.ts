import type { OnlineVehicleInfo } from '@/api/fleet';
import type { FleetVehicleRecord } from '@/api/vehicle';
import { filterVehicles, indexVehicles, type VehicleFilter } from './filterVehicles';

const vehicles = [
  { vin: 'LZTA1', plateNumber: '川A1', customNumbering: '1号', deptId: 1 },
  { vin: 'LZTB2', plateNumber: '川A2', deptId: '2' },
  { vin: 'LZTC3', deptId: 3 },
  { vin: 'LZTD4', plateNumber: '陕A4', deptId: 3 },
] as FleetVehicleRecord[];
const live = new Map(
  [
    { vin: 'LZTA1', vehicleStatus: 1, soc: 12 },
    { vin: 'LZTB2', vehicleStatus: 2, soc: 100 },
    { vin: 'LZTC3', vehicleStatus: 7 },
  ].map((vehicle) => [vehicle.vin, vehicle as OnlineVehicleInfo]),
);
const index = indexVehicles(vehicles);

test.each<[string, Partial<VehicleFilter>, (number | string)[], string[]]>([
  ['nothing asked', {}, [], ['LZTA1', 'LZTB2', 'LZTC3', 'LZTD4']],
  ['a plate', { searchText: '川A' }, [], ['LZTA1', 'LZTB2']],
  ['a custom number', { searchText: '1号' }, [], ['LZTA1']],
  ['the case of a VIN', { searchText: 'lzt' }, [], []],
  ['no text across two fields', { searchText: 'A1L' }, [], []],
  ['departments by their id, number or text', {}, ['1', 2], ['LZTA1', 'LZTB2']],
  ['offline: an unknown state, and no live record', { status: [3] }, [], ['LZTC3', 'LZTD4']],
  ['driving', { status: [0, 1] }, [], ['LZTA1']],
  ["a band's lower bound", { battery: { min: 12, max: 40 } }, [], ['LZTA1']],
  ["not a band's upper bound", { battery: { min: 0, max: 12 } }, [], []],
  ['a full charge in the top band', { battery: { min: 80, max: 100 } }, [], ['LZTB2']],
  ['everything at once', { searchText: '川', status: [2] }, [1], []],
])('%s', (_, filter, deptIds, found) => {
  expect(filterVehicles(index, { searchText: '', ...filter }, deptIds, live).map(({ vin }) => vin)).toEqual(
    found,
  );
});
