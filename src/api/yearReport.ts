import { httpClient } from '@/core/http';
import { asSent, list, optional, read, record, text, type Read } from '@/core/read';

/**
 * A driver's or a fleet's past year. Anything may be missing; a figure is a number or its text, and a field that the
 * cloud has sent as null is there without a value.
 */
const reportSummary = record({
  baseInfo: record({
    username: text,
    plateNumber: text,
    deptName: text,
    userDays: asSent,
    vehicleNumber: asSent,
    driverNumber: asSent,
    firstLoginDay: asSent,
  }),
  mileageInfo: record({
    totalMileage: asSent,
    numberAroundEarth: asSent,
    mileagePerDay: asSent,
    mileagePerDayVehicle: asSent,
    /** A driver's longest day; of a fleet the whole year of `maxVehicle`. */
    maxMileage: asSent,
    maxMileageDay: asSent,
    maxVehicle: text,
    firstDay: text,
    firstAddress: text,
    lastDay: text,
    lastAddress: text,
    provinces: optional(list(text)),
    cities: optional(list(text)),
    /** The driver's place among his colleagues. */
    number: asSent,
    percent: asSent,
  }),
  timeInfo: record({
    workingTime: asSent,
    day: asSent,
    timePerDay: asSent,
    maxWorkingDay: asSent,
    workingTimePerVehicle: asSent,
    attendanceRate: asSent,
    attendanceRateMaxVehicle: text,
    attendanceRateMaxMileage: asSent,
  }),
  greenContribution: record({
    energy: asSent,
    carbonEmissions: asSent,
    tree: asSent,
    energy100km: asSent,
    bestEnergy: asSent,
    bestRoute: text,
    bestTime: asSent,
    regeneratedPower: asSent,
    airConditioner: asSent,
    regeneratedPowerPercent: asSent,
    energyPerDay: asSent,
    bestVehicle: text,
    bestEnergy100km: asSent,
  }),
  chargeInfo: record({
    chargeTimes: asSent,
    charge: asSent,
    station: text,
    chargePerVehicle: asSent,
    chargeMaxVehicle: text,
    chargeMaxCharge: asSent,
  }),
  /** The names of the badges that the year has earned. */
  keywords: optional(list(text)),
  content: text,
});
export type ReportSummary = Read<typeof reportSummary>;

const FAMILY = '/app/app-foundation/v1.0/summary';

export const reqSummaryDriver = ({ vin }: { vin: string }) =>
  read(httpClient.get(`${FAMILY}/driver`, { vin }), reportSummary);

export const reqSummaryManager = () => read(httpClient.get(`${FAMILY}/manager`), reportSummary);
