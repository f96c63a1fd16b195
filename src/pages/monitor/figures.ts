import dayjs from 'dayjs';
import type { OnlineVehicleInfo } from '@/api/fleet';
import { Utils } from '@/components/vehicle/Utils';
import { fullTime } from '@/core/fullTime';

export const NONE = '--';
const DAY_S = 86400;

/** kWh per 100 km of today. */
export function consumptionOf({ energyConsumption, todayMileage }: Partial<OnlineVehicleInfo> = {}) {
  return energyConsumption && todayMileage && todayMileage > 0
    ? ((energyConsumption / todayMileage) * 100).toFixed(1)
    : NONE;
}

/** The charge in percent as lists and details write it: a 0 of the vehicle's own computer counts. */
export const chargeOf = ({ vcuSoc, soc }: OnlineVehicleInfo) => Utils.getSoc(vcuSoc ?? soc ?? 0);

function secondsSince(time: OnlineVehicleInfo['lastUpdateTime'], now: number) {
  const seconds = Math.floor((now - dayjs(time ?? '').valueOf()) / 1000);
  return seconds >= 0 ? seconds : undefined;
}

/** How long a vehicle has been as it is. */
export function durationText(since: OnlineVehicleInfo['lastUpdateTime'], now = Date.now()) {
  const total = secondsSince(since, now);
  if (total === undefined) return NONE;
  const [hours, minutes, seconds] = [Math.floor(total / 3600), Math.floor(total / 60) % 60, total % 60];
  if (hours) return `持续${hours}小时${minutes}分${seconds}秒`;
  return minutes ? `持续${minutes}分${seconds}秒` : `持续${seconds}秒`;
}

/** Whole days without a report, told of offline vehicles alone. */
export function offlineDays({ vehicleStatus, lastUpdateTime }: OnlineVehicleInfo, now = Date.now()) {
  const seconds = vehicleStatus === 3 ? secondsSince(lastUpdateTime, now) : undefined;
  return seconds === undefined ? NONE : String(Math.floor(seconds / DAY_S));
}

export const reportTime = (time: OnlineVehicleInfo['timestamp']) => (time ? fullTime(time) : NONE);
