import type {
  AirUsageRow,
  EnergyDetailRow,
  EnergyStatisticsData,
  FleetEnergyData,
  FleetEnergyQuery,
  FleetEnergyVehicle,
} from '@/api/energy';
import type { CloudPart } from '../context';
import { fail, ok, oneDecimal } from '../reply';
import { daysBetween, lastMonths, type Day } from '../time';
import type { Counters } from '../vehicles/history';
import type { Truck } from '../vehicles/types';
import { fleetTrucksOf } from './fleet';

/** kWh or kg for 100 km; nothing where nobody drove. */
export const for100Km = (energy: number, km: number) => (km ? oneDecimal((100 * energy) / km) : 0);

const HOUR = 3600000;
const VEHICLE = '/app/app-vehicle-manager/v1.0/vehicle';
const DAY_STEP = 2 * HOUR;

const usedBy = (fuel: Truck['fuel'], { kWh, kg }: Counters) => (fuel === 'electric' ? kWh : kg);
/** Of the energy that the truck would have needed without it, %. */
export const recoveredShare = ({ kWh, recovered }: Counters) =>
  recovered ? oneDecimal((100 * recovered) / (kWh + recovered)) : 0;

const energy: CloudPart = (app, cloud) => {
  const { history } = cloud.trucks;

  function vehicleEnergy({ vin, fuel }: Truck, steps: Day[], labelOf: (step: Day) => string) {
    const done = steps.map((step) => ({
      label: labelOf(step),
      did: history.between(vin, step.from, step.to),
    }));
    const whole = history.between(vin, steps[0].from, steps[steps.length - 1].to);
    const isElectric = fuel === 'electric';
    const data: EnergyStatisticsData = {
      fuelType: isElectric ? 0 : 1,
      energy: oneDecimal(usedBy(fuel, whole)),
      avgEnergy: for100Km(usedBy(fuel, whole), whole.km),
      mileage: oneDecimal(whole.km),
      online: oneDecimal(whole.hours),
      recoverEnergy: oneDecimal(whole.recovered),
      charts: done.map(({ label, did }) => ({ label, value: for100Km(usedBy(fuel, did), did.km) })),
      ls: done
        .map(({ label, did }): EnergyDetailRow => ({
          date: label,
          mileage: oneDecimal(did.km),
          energy: oneDecimal(usedBy(fuel, did)),
          avgEnergy: for100Km(usedBy(fuel, did), did.km),
          ...(isElectric && { mcuRecoversPower: oneDecimal(did.recovered) }),
          energyRecoveryProportion: isElectric ? recoveredShare(did) : 0,
          avgSpeed: did.hours ? oneDecimal(did.km / did.hours) : 0,
        }))
        .reverse(),
    };
    return ok(data);
  }

  app.get<{ Querystring: { vin?: string; startDate?: string; endDate?: string } }>(
    `${VEHICLE}/energy-month`,
    async (request) => {
      const { vin, startDate, endDate } = request.query;
      const truck = cloud.requireVehicle(request, vin, '2');
      const days = daysBetween(startDate, endDate);
      return days.length ? vehicleEnergy(truck, days, ({ date }) => date.slice(5)) : fail('查询时间不正确');
    },
  );

  app.get<{ Querystring: { vin?: string } }>(`${VEHICLE}/energy-year`, async (request) => {
    const truck = cloud.requireVehicle(request, request.query.vin, '2');
    return vehicleEnergy(truck, lastMonths(12), ({ date }) => date);
  });

  app.get<{ Querystring: { vin?: string; type?: string; start?: string; end?: string } }>(
    `${VEHICLE}/air-conditioning-usage-record`,
    async (request) => {
      const { type, start, end } = request.query;
      const { vin } = cloud.requireVehicle(request, request.query.vin, '2');
      return ok(
        daysBetween(start, end).map(({ date, from, to }): AirUsageRow => {
          const { hours, km, airHours, airKm } = history.between(vin, from, to);
          const [val, air] = type === '1' ? [km, airKm] : [hours, airHours];
          return { date: date.slice(5), val: oneDecimal(val), air: oneDecimal(air) };
        }),
      );
    },
  );

  /** The steps of a fleet's curve: hours of a day, days, or the months of a year. Those to come are left out. */
  function stepsOf({ startTime, endTime, type }: Partial<FleetEnergyQuery>): Day[] {
    const days = daysBetween(startTime, endTime || startTime);
    if (!days.length) return [];
    if (type === 'year') return lastMonths(new Date().getMonth() + 1);
    if (type !== 'day') return days.map((day) => ({ ...day, date: day.date.slice(5) }));
    const steps: Day[] = [];
    const { from, to } = days[0];
    for (let time = from; time < Math.min(to, Date.now()); time += DAY_STEP) {
      const hour = String(new Date(time).getHours()).padStart(2, '0');
      steps.push({ date: `${hour}:00`, from: time, to: Math.min(time + DAY_STEP, to) });
    }
    return steps;
  }

  function vehicleIn(truck: Truck, steps: Day[]) {
    const { vin, plateNumber, fuel } = truck;
    const [from, to] = [steps[0].from, steps[steps.length - 1].to];
    const until = Math.min(to, Date.now());
    const did = history.between(vin, from, until);
    // As much time before it.
    const before = history.between(vin, from - (until - from), from);
    const used = for100Km(usedBy(fuel, did), did.km);
    const usedBefore = for100Km(usedBy(fuel, before), before.km);
    const parts = steps.map((step) => history.between(vin, step.from, step.to));
    const vehicle: FleetEnergyVehicle = {
      vin,
      plateNumber,
      energy: oneDecimal(usedBy(fuel, did)),
      energyOf100Km: used,
      recerve: oneDecimal(did.recovered),
      recerveRate: recoveredShare(did),
      chargeCount: did.charges,
      operateTime: oneDecimal(did.hours),
      stopTime: oneDecimal(Math.max(0, (until - from) / HOUR - did.hours)),
      energyOf100KmCompare: used && usedBefore ? oneDecimal(used - usedBefore) : 0,
      lines: parts.map((part, step) => ({
        label: steps[step].date,
        value: for100Km(usedBy(fuel, part), part.km),
      })),
    };
    return { vehicle, parts };
  }

  function figuresOf(own: Truck[], fuel: Truck['fuel'], steps: Day[]) {
    const vehicles = own.filter((truck) => truck.fuel === fuel).map((truck) => vehicleIn(truck, steps));
    const whole = history.between(
      vehicles.map(({ vehicle }) => vehicle.vin!),
      steps[0].from,
      steps[steps.length - 1].to,
    );
    const sum = (step: number, valueOf: (part: Counters) => number) =>
      vehicles.reduce((total, { parts }) => total + valueOf(parts[step]), 0);
    return {
      has: vehicles.length > 0,
      total: {
        mileage: oneDecimal(whole.km),
        energyOf100Km: for100Km(usedBy(fuel, whole), whole.km),
        runTime: oneDecimal(whole.hours),
        recovery: oneDecimal(whole.recovered),
      },
      line: {
        energy: oneDecimal(usedBy(fuel, whole)),
        lines: steps.map(({ date }, step) => ({
          label: date,
          value: for100Km(
            sum(step, (part) => usedBy(fuel, part)),
            sum(step, ({ km }) => km),
          ),
        })),
      },
      list: vehicles.map(({ vehicle }) => vehicle).sort((a, b) => b.energy! - a.energy!),
    };
  }

  app.post<{ Body: Partial<FleetEnergyQuery> }>(
    '/app/app-vehicle-managerV2/v1.0/behavior/energy',
    async (request) => {
      const own = fleetTrucksOf(cloud, cloud.requireAccount(request));
      const steps = stepsOf(request.body ?? {});
      if (!steps.length) return fail('查询时间不正确');
      const [electric, hydrogen] = [figuresOf(own, 'electric', steps), figuresOf(own, 'hydrogen', steps)];
      return ok<FleetEnergyData>({
        hasE: electric.has,
        hasH: hydrogen.has,
        totalE: electric.total,
        totalH: hydrogen.total,
        lineE: electric.line,
        lineH: hydrogen.line,
        listE: electric.list,
        listH: hydrogen.list,
      });
    },
  );
};
export default energy;
