import type { EnergyStatisticsData } from '@/api/energy';
import type { VehicleParams } from '@/core/routeParams';
import { DefaultPlateNumber, DefaultVIN, vehicleModel } from '@/store/models/vehicleModel';
import { getEndDate, getStartDate } from '../periods/months';
import { todayLess } from '../periods/rangeRules';

export const DAY = 0;
export const MONTH = 1;
export const YEAR = 2;
export const CUSTOM = 3;

export interface EnergyPeriod {
  /** The place of the period's tab. */
  type: number;
  startDate: string;
  endDate: string;
  /** Tells one press on a tab from the next: its switcher then begins anew, and the figures load again. */
  presses: number;
  /** How often the switcher was confirmed: the same days load again as well. */
  confirms: number;
}

/** What a period's tab begins with; the last year needs no dates. */
export function periodOf(type: number, presses = 0): EnergyPeriod {
  const today = todayLess(0, 'day');
  const month = today.slice(0, 7);
  const dates = [
    [today, today],
    [getStartDate(month), getEndDate(month)],
    ['', ''],
    [todayLess(1, 'month'), today],
  ][type];
  return { type, startDate: dates[0], endDate: dates[1], presses, confirms: 0 };
}

/** The vehicle that the screen begins with: without a usable one of its own the current or the demo one. */
export function vehicleAtOpening(params: Partial<VehicleParams & { type: 1 | 2 }> = {}): VehicleParams {
  const { type, vin = '', plateNumber = '', customNumbering = '' } = params;
  const isUsable = vin && vin !== DefaultVIN && plateNumber && plateNumber !== DefaultPlateNumber;
  if (type === 2 || isUsable) return { vin, plateNumber, customNumbering };

  const { mock, currentCar, mockInformation } = vehicleModel.getState();
  if (!mock) {
    const { vin: currentVin = '', plateNumber: plate, customNumbering: number } = currentCar ?? {};
    return { vin: currentVin, plateNumber: plate, customNumbering: number };
  }
  return {
    vin: mockInformation.vin || DefaultVIN,
    plateNumber: mockInformation.plateNumber || DefaultPlateNumber,
    customNumbering: mockInformation.customNumbering ?? '',
  };
}

export const hasFigures = (vin: string) => !!vin && vin !== DefaultVIN;

export const isHydrogen = (data?: EnergyStatisticsData) => data?.fuelType === 1;

/** A half is rounded away from zero, as one does on paper. */
export const oneDecimal = (value = 0) => (Math.round(value * 10) / 10).toFixed(1);
