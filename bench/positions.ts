/*
 * Merges 101 successive answers for 5,000 trucks, each into the result of the one before, and
 * prints the median time. liveList.mjs turns the whole output into a number, so nothing else may
 * be printed.
 */
import type { FleetMonitorInfo, OnlineVehicleInfo } from '@/api/fleet';
import { updateVehicleInfo } from '../src/services/mergePositions';

/** Prints the median time in ms that merging the live positions of 5,000 trucks takes. */
const TRUCKS = 5000;
const RUNS = 101;

/**
 * Run 0 alone carries addresses; each later run moves every truck by 0.0001 degrees of longitude.
 */
const answer = (run: number): FleetMonitorInfo => ({
  totalVehicleCount: TRUCKS,
  onlineVehicleInfoList: Array.from({ length: TRUCKS }, (_, index) => ({
    vin: `LZTEV6R02026${String(index).padStart(5, '0')}`,
    plateNumber: `陕A${index}D`,
    deptId: index % 40,
    deptName: '干线一队',
    vehicleStatus: index % 4,
    longitude: 104 + index / 1000 + run / 10000,
    latitude: 30,
    speed: 60,
    soc: 80,
    address: run ? undefined : `路${index}`,
  })) as OnlineVehicleInfo[],
});

let held = answer(0);
const times = Array.from({ length: RUNS }, (_, run) => {
  // Built before the clock starts, so only the merge counts.
  const next = answer(run + 1);
  const start = performance.now();
  held = updateVehicleInfo(held, next);
  return performance.now() - start;
}).sort((a, b) => a - b);

if (held.onlineVehicleInfoList?.[4999].address !== '路4999') throw new Error('The addresses were lost');
console.log(times[Math.floor(RUNS / 2)].toFixed(2));
