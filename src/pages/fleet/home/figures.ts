/*
 * Turns fleet numbers that may be missing into display values, with '--' for an absent one, while
 * a 0 in a count or in the mileage stays 0.
 */
import type { FleetDayFigures } from '@/api/fleet';

const NONE = '--';
const textOf = (value?: number | string | null) =>
  value === undefined || value === null ? NONE : String(value);
const oneDecimal = (value?: number) => (value === undefined ? NONE : Number(value).toFixed(1));

/** What the dashboard says of a day. */
export function dayFigures({ onlineVehicle, totalVehicle, mileage, energyE, energyH }: FleetDayFigures) {
  // Hydrogen is shown only when energyH is neither missing nor 0. With energyH 0 and energyE 12.34
  // the third figure is electricity, "12.3".
  return [
    { value: `${textOf(onlineVehicle)}/${textOf(totalVehicle)}`, label: '运营车辆(辆)' },
    { value: textOf(mileage), label: '日累计里程(km)' },
    energyH
      ? { value: oneDecimal(energyH), label: '氢耗(kg)' }
      : { value: oneDecimal(energyE), label: '电耗(kWh)' },
  ];
}

/** The members beside the user. */
export const otherMembers = (userCount?: number | string) =>
  userCount === undefined ? NONE : Math.max(Number(userCount) - 1, 0);
