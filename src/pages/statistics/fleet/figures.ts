import type {
  EnergyLinePoint,
  FleetEnergyData,
  FleetEnergyLine,
  FleetEnergyQuery,
  FleetEnergyTotals,
  FleetEnergyVehicle,
} from '@/api/energy';
import { energyUnit, type Fuel } from '../report/fuels';

export type PeriodType = FleetEnergyQuery['type'] | 'custom';

interface FuelFigures {
  totals?: FleetEnergyTotals;
  line?: FleetEnergyLine;
  vehicles: FleetEnergyVehicle[];
}

/** One fuel's part of the reply. */
export const figuresOf = (data: FleetEnergyData, fuel: Fuel): FuelFigures =>
  fuel === 'electric'
    ? { totals: data.totalE, line: data.lineE, vehicles: data.listE }
    : { totals: data.totalH, line: data.lineH, vehicles: data.listH };

export const shouldShowVehicleTypeSelector = ({ hasE, hasH }: FleetEnergyData) => !!hasE && !!hasH;

/** The fuel on view stays where the reply has figures for it. */
export function fuelIn({ hasE, hasH }: FleetEnergyData, fuel: Fuel): Fuel {
  if (fuel === 'electric' ? hasE : hasH) return fuel;
  return !hasE && hasH ? 'hydrogen' : 'electric';
}

const MOST_DECIMALS = 3;

/** A figure as short as it can be written; one with many decimals is rounded to two. */
export function formatNumber(value?: number) {
  if (value === undefined) return '-';
  const decimals = String(value).split('.')[1]?.length ?? 0;
  return decimals > MOST_DECIMALS ? value.toFixed(2) : String(value);
}

const periodWords = { day: '日', month: '月', year: '年', custom: '月' };

export function chartTitle(line: FleetEnergyLine | undefined, fuel: Fuel, period: PeriodType) {
  const title = `${periodWords[period]}${fuel === 'electric' ? '耗电' : '耗氢'}总量`;
  return line?.lines.length ? `${title}: ${formatNumber(line.energy ?? 0)} ${energyUnit(fuel)}` : title;
}

/** How a vehicle is known on this screen, also one whose VIN is missing. */
export const idOf = ({ vin }: FleetEnergyVehicle, place: number) => vin || `vehicle_${place}`;

const wide = (text: string) =>
  [...text].reduce((columns, character) => columns + (character.charCodeAt(0) > 255 ? 2 : 1), 0);

const NAME_COLUMNS = 20;
/** Names of any length, with the values behind them in one column. */
export const padded = (name: string) => name + ' '.repeat(Math.max(0, NAME_COLUMNS - wide(name)));

export const valuesOf = (points: EnergyLinePoint[] = []) => points.map(({ value = 0 }) => value);
