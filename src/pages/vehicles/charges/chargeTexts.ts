import type { ChargingRecord } from '@/api/chargeRecords';
import { Utils } from '@/components/vehicle/Utils';
import { fullTime } from '@/core/fullTime';

const NONE = '--';
const FULL = 100;

/** A state of charge that says something: vehicles send 0 or 255 where they can't tell it. */
function socOf(value: number | undefined) {
  return value && value > 0 && value <= FULL ? value : undefined;
}

export function socText(value: number | undefined) {
  const soc = socOf(value);
  return soc === undefined ? NONE : `${Utils.getSoc(soc)}%`;
}

export function socDifference({ startSoc, endSoc }: ChargingRecord) {
  const [start, end] = [socOf(startSoc), socOf(endSoc)];
  return start === undefined || end === undefined ? NONE : `${Number((end - start).toFixed(1))}%`;
}

export const timeText = (time: ChargingRecord['startTime']) => (time ? fullTime(time) : NONE);

export const distanceText = (km: number | undefined) => `${km ?? NONE} km`;
