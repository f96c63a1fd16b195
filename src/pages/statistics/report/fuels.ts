import type { AnalysisSeriesRow } from '@/api/analysis';

export type Fuel = 'electric' | 'hydrogen';

/** Which fuels a fleet's figures hold, and the one on view. */
export interface Fuels {
  has: Fuel | 'both';
  shown: Fuel;
}

export const fuelNames = ['纯电', '燃电'];
export const fuelList: Fuel[] = ['electric', 'hydrogen'];

type Row = Omit<AnalysisSeriesRow, 'label'>;

export const valueOf = (row: Row, fuel: Fuel) => (fuel === 'hydrogen' ? row.valueH : row.value) ?? 0;

export const sumOf = (rows: Row[], fuel: Fuel) => rows.reduce((sum, row) => sum + valueOf(row, fuel), 0);

/** After new figures; a period in which nothing was used says nothing about the fleet. */
export function fuelsAfter(before: Fuels, rows: Row[]): Fuels {
  const [electric, hydrogen] = fuelList.map((fuel) => sumOf(rows, fuel) > 0);
  if (electric) return { has: hydrogen ? 'both' : 'electric', shown: 'electric' };
  return hydrogen ? { has: 'hydrogen', shown: 'hydrogen' } : before;
}

export const energyUnit = (fuel: Fuel) => (fuel === 'hydrogen' ? 'kg' : 'kWh');
