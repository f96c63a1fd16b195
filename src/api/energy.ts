import { httpClient } from '@/core/http';
import { asSent, flag, list, number, or, read, record, text, type Read } from '@/core/read';

/** One day or month of a vehicle, shown as it comes. */
const detailRow = record({
  date: text,
  /** km */
  mileage: asSent,
  /** kWh, or kg of hydrogen */
  energy: asSent,
  avgEnergy: asSent,
  /** kWh given back by braking, and its share in % */
  mcuRecoversPower: asSent,
  energyRecoveryProportion: asSent,
  /** km/h */
  avgSpeed: asSent,
});
export type EnergyDetailRow = Read<typeof detailRow>;

const linePoint = record({ label: or(text, ''), value: number });
export type EnergyLinePoint = Read<typeof linePoint>;

const vehicleEnergy = record({
  /** 1 is hydrogen: the energy is in kg, not in kWh. */
  fuelType: number,
  energy: number,
  /** For 100 km. */
  avgEnergy: number,
  mileage: asSent,
  /** h */
  online: number,
  recoverEnergy: number,
  /** Energy for 100 km, by day, or by month as "YYYY-MM". */
  charts: list(linePoint),
  ls: list(detailRow),
});
export type EnergyStatisticsData = Read<typeof vehicleEnergy>;

/** A day's driving in hours or km, and how much of it was with the air conditioner on. */
const airUsageRow = record({ date: or(text, ''), val: number, air: number });
export type AirUsageRow = Read<typeof airUsageRow>;

interface AirQuery {
  vin: string;
  /** 0 hours, 1 km */
  type: 0 | 1;
  /** "YYYY-MM-DD" */
  start: string;
  end: string;
}

const VEHICLE = '/app/app-vehicle-manager/v1.0/vehicle';
const TIMEOUT_MS = 30000;

export const getEnergyStatisticsMonth = (query: { vin: string; startDate: string; endDate: string }) =>
  read(httpClient.get(`${VEHICLE}/energy-month`, query, TIMEOUT_MS), vehicleEnergy);

/** The last twelve months. */
export const getEnergyStatisticsYear = (query: { vin: string }) =>
  read(httpClient.get(`${VEHICLE}/energy-year`, query, TIMEOUT_MS), vehicleEnergy);

export const getEnergyStatisticsAir = (query: AirQuery) =>
  read(httpClient.get(`${VEHICLE}/air-conditioning-usage-record`, query, TIMEOUT_MS), list(airUsageRow));

const fleetTotals = record({
  /** km */
  mileage: number,
  energyOf100Km: number,
  /** h */
  runTime: number,
  /** kWh */
  recovery: number,
});
export type FleetEnergyTotals = Read<typeof fleetTotals>;

/** The energy of the period, and the energy for 100 km in each of its steps. */
const fleetLine = record({ energy: number, lines: list(linePoint) });
export type FleetEnergyLine = Read<typeof fleetLine>;

const fleetVehicle = record({
  vin: text,
  plateNumber: text,
  energy: number,
  energyOf100Km: number,
  /** kWh given back by braking, and its share in % */
  recerve: number,
  recerveRate: number,
  chargeCount: number,
  /** h */
  operateTime: number,
  stopTime: number,
  /** How much more energy for 100 km it was than in the period before. */
  energyOf100KmCompare: number,
  lines: list(linePoint),
});
export type FleetEnergyVehicle = Read<typeof fleetVehicle>;

/** E are the electric vehicles, H those that run on hydrogen. */
const fleetEnergy = record({
  hasE: flag,
  hasH: flag,
  totalE: fleetTotals,
  totalH: fleetTotals,
  lineE: fleetLine,
  lineH: fleetLine,
  listE: list(fleetVehicle),
  listH: list(fleetVehicle),
});
export type FleetEnergyData = Read<typeof fleetEnergy>;

export interface FleetEnergyQuery {
  /** "YYYY-MM-DD" */
  startTime: string;
  endTime: string;
  type: 'day' | 'month' | 'year';
}

/** The cloud adds up every vehicle of the fleet. */
const FLEET_TIMEOUT_MS = 60000;

export const getFleetEnergyStatistics = (query: FleetEnergyQuery) =>
  read(
    httpClient.post('/app/app-vehicle-managerV2/v1.0/behavior/energy', query, { timeout: FLEET_TIMEOUT_MS }),
    fleetEnergy,
  );
