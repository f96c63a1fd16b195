import type { VehicleInformation } from '@/api/vehicleSocket';
import { GetDistance } from '@/core/distance';
import { isPlace, type Place } from '@/core/place';

/** What the truck has used on 100 km today, and how far it went. */
interface TodayFigures {
  energy?: number;
  unit: 'kWh' | 'kg';
  mileage?: number;
}

export const noFigures: TodayFigures = { unit: 'kWh' };

/** A message without a figure leaves the last one; a truck that has once reported hydrogen runs on it. */
export function todayFigures(last: TodayFigures, information: VehicleInformation): TodayFigures {
  const { todayHydrogen, todayElectricity, todayMileage } = information;
  const unit = typeof todayHydrogen === 'number' ? 'kg' : last.unit;
  const energy = (unit === 'kg' ? todayHydrogen : todayElectricity) ?? last.energy;
  const mileage = todayMileage ?? last.mileage;
  const isSame = unit === last.unit && energy === last.energy && mileage === last.mileage;
  return isSame ? last : { unit, energy, mileage };
}

/** Stands for the address of a truck that has no position. */
export const NOWHERE = '暂未获取到车辆位置';

/** From the phone to the truck. */
export function distanceText(truck: Partial<Place> | undefined, phone: Partial<Place>) {
  if (!isPlace(truck) || !isPlace(phone)) return '--';
  const metres = GetDistance(truck.latitude, truck.longitude, phone.latitude, phone.longitude);
  return `${(metres / 1000).toFixed(1)} km`;
}
