/*
 * Turns the state of one truck into the entries that the app's vehicle socket types describe: one
 * with driving data and position, one with tyre pressures, and a list that answers a status query.
 * The functions only read the truck they are given and keep nothing between calls. Two things
 * depend on the clock at the moment of the call: the timestamps and the cabin temperature, which
 * goes into the hvac entry.
 */
import type { LiveVehicleEntry, StatusEntry } from '@/api/vehicleSocket';
import { oneDecimal } from '../reply';
import { textTime } from '../time';
import type { Truck } from './types';

/**
 * The cabin has this temperature while the air is off, and each approach to the set one begins
 * here.
 */
const OUTSIDE_TEMPERATURE = 29;
const COOLING_MS = 300000;

/** The cabin comes to the set temperature within some minutes. */
export function cabinTemperature({ air, airSince, airTemperature }: Truck) {
  // Switching off takes effect at once: the cabin does not drift back, and airSince plays no part.
  if (air === 'close') return OUTSIDE_TEMPERATURE;
  // The cap at 1 holds the cabin at the set temperature once five minutes have passed.
  const share = Math.min((Date.now() - airSince) / COOLING_MS, 1);
  // Works for cooling and heating alike. Set to 21 and on for 150000 ms, the share is 0.5 and the
  // cabin reads 29 - 8 * 0.5 = 25.
  return Math.round(OUTSIDE_TEMPERATURE + (airTemperature - OUTSIDE_TEMPERATURE) * share);
}

/** Its top view, by axle layout; a 6x2 looks like a 6x4 from above. */
const topViews = ['4x2', '6x4', '6x4', '8x2', '8x4', '8x8'];

/** Used today on 100 km: kWh or kg. */
const per100Km = ({ todayEnergy, todayMileage }: Truck) =>
  todayMileage > 0 ? oneDecimal((todayEnergy / todayMileage) * 100) : 0;

/** A truck as the live data of the vehicle line shows it. */
export const liveEntry = (truck: Truck): LiveVehicleEntry => ({
  vin: truck.vin,
  information: {
    vin: truck.vin,
    plateNumber: truck.plateNumber,
    customNumbering: truck.customNumbering,
    modelType: truck.modelName,
    modelVersion: truck.modelVersion,
    modelImage: `tire_press/icon_${topViews[truck.axleLayout] ?? '6x4'}.png`,
    vehicleStatus: truck.vehicleStatus,
    speed: truck.speed,
    soc: truck.soc,
    vcuSoc: truck.vcuSoc,
    endurance: truck.endurance,
    mileage: truck.mileage,
    todayMileage: truck.todayMileage,
    ...(truck.fuel === 'hydrogen'
      ? { residualHydrogen: truck.residualHydrogen, todayHydrogen: per100Km(truck) }
      : { todayElectricity: per100Km(truck) }),
    rechargeStatus: truck.rechargeStatus,
    voltage: truck.voltage,
    current: truck.current,
    tempAble: truck.tempAble,
  },
  location: {
    longitude: truck.longitude,
    latitude: truck.latitude,
    address: truck.address,
    gpsAngle: truck.gpsAngle,
    locationStatus: 0,
    timestamp: textTime(Date.now()),
  },
});

/**
 * The axle layout comes first in the same array, so the pressures begin at index 1.
 */
export const tireEntry = ({ vin, axleLayout, tirePressures }: Truck): LiveVehicleEntry => ({
  vin,
  tirePressure: [axleLayout, ...tirePressures],
  timestamp: textTime(Date.now()),
});

/** What a truck answers to a status query. */
export const statusEntries = (truck: Truck): StatusEntry[] => [
  { type: 'door', main: truck.doors, copilot: truck.doors },
  {
    type: 'hvac',
    status: truck.air,
    temp: truck.airTemperature,
    ward: `gear${truck.airGear}`,
    roomTemp: cabinTemperature(truck),
    cold: truck.airMode,
  },
  { type: 'preheat', status: truck.preheat },
  { type: 'batteryStatus', rechargeStatus: truck.topUp, switchStatus: truck.autoTopUp },
  { type: 'vcu_bat_shut_off_soc', vcuBatShutOffSoc: truck.chargeLimit },
  { type: 'batteryInfo', batteryStateCharge: truck.lowVoltageCharge, batteryVoltage: truck.lowVoltage },
  {
    type: 'pto_set',
    handBrkAssociationSts: truck.ptoHandBrake,
    ptoPwrSts: truck.ptoPower,
    ptoActSpd: String(truck.ptoSpeed),
  },
];
