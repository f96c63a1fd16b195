import { httpClient } from '@/core/http';
import { asSent, list, number, or, read, record, text, type Read, type Reader } from '@/core/read';

export interface ReportPeriod {
  reportType?: 'day' | 'week' | 'month';
  /** "YYYY-MM-DD", both included. */
  startDate?: string;
  endDate?: string;
}

export interface AnalysisQuery extends ReportPeriod {
  /** 1 the user's fleet, 2 one vehicle. */
  type: 1 | 2;
  vin?: string;
}

/** Only the number 2 means hydrogen. */
export const HYDROGEN = 2;

/** Figures of the panels show as they come, so a text keeps its zeros. */
const fleetBasics = record({
  /** km */
  sumMileage: number,
  vehicleNumber: asSent,
  todayRunVehicleNumber: asSent,
  fleetDriverNumber: asSent,
  todayTotalMileage: number,
  type: asSent,
  /** kWh, and kg of hydrogen */
  todayTotalEnergy: asSent,
  todayTotalEnergyH: asSent,
  energy100km: asSent,
  energy100kmH: asSent,
  time: text,
});
export type FleetBasicAnalysis = Read<typeof fleetBasics>;

const vehicleBasics = record({
  /** km */
  mileage: asSent,
  /** h */
  runTime: asSent,
  type: asSent,
  /** kWh, and kg of hydrogen */
  energy: asSent,
  energyH: asSent,
  /** km/h */
  avgSpeed: asSent,
  maxSpeed: asSent,
  energyOf100km: asSent,
  energyOf100kmH: asSent,
});
export type VehicleAnalysisBasic = Read<typeof vehicleBasics>;

/** One point or bar. `value` is in km, h or kWh; `valueH` in kg of hydrogen. */
const seriesRow = record({ label: or(text, ''), value: number, valueH: number });
export type AnalysisSeriesRow = Read<typeof seriesRow>;

const rankingRow = record({ label: or(text, ''), value: asSent });
export type RankingRow = Read<typeof rankingRow>;

const speeds = record({
  /** "0-20" km/h, and how much of the driving it was. */
  speeds: list(record({ label: or(text, ''), value: or(number, 0) })),
  avgSpeed: asSent,
  maxSpeed: asSent,
});
export type SpeedDistribution = Read<typeof speeds>;

/** "急加速", "急减速" and "超速", in this order. */
const behaviourRow = record({ label: or(text, ''), value: asSent });
export type BehaviourCountRow = Read<typeof behaviourRow>;

/** "当前行程能耗" and "历史平均能耗", for 100 km. */
const comparisonRow = record({ label: or(text, ''), value: asSent, valueH: asSent });
export type EnergyComparisonRow = Read<typeof comparisonRow>;

const TIMEOUT_MS = 10000;

const report =
  <T>(name: string, reader: Reader<T>) =>
  (query: AnalysisQuery) =>
    read(
      httpClient.get(`/app/app-vehicle-managerV2/v1.0/behavior/${name}`, { ...query }, TIMEOUT_MS),
      reader,
    );

/** The totals of the user's fleet, and those of today. */
export const reqFleetAnalysisBasic = () =>
  read(httpClient.get('/app/app-vehicle-manager/v1.0/fleet-analysis/basic', {}, TIMEOUT_MS), fleetBasics);

/** One vehicle's totals. */
export const reqVehicleAnalysisBasic = report('analyze', vehicleBasics);

/** Of each day: energy, energy for 100 km, mileage and driving time. */
export const reqFleetAnalysisEnergyDate = report('analyze-energy-date', list(seriesRow));
export const reqFleetAnalysis100Energy = report('analyze-energy-avg', list(seriesRow));
export const reqFleetAnalysisMileage = report('analyze-driver-mileage', list(seriesRow));
export const reqFleetAnalysisRunTime = report('analyze-driver-runtime', list(seriesRow));

/** The fleet's vehicles by energy in kWh, by hydrogen in kg, by mileage and by driving time. */
export const reqFleetAnalysisEnergySort = report('analyze-energy-sort', list(rankingRow));
export const reqFleetAnalysisEnergyHSort = report('analyze-energy-sort-h', list(rankingRow));
export const reqFleetAnalysisMileageSort = report('analyze-mileage-sort', list(rankingRow));
export const reqFleetAnalysisRunTimeSort = report('analyze-time-sort', list(rankingRow));

export const reqFleetAnalysisSpeed = report('analyze-speed', speeds);
export const reqFleetAnalysisBehavior = report('analyze-behavior-count', list(behaviourRow));
export const reqFleetAnalysisEnergy = report('analyze-energy', list(comparisonRow));
