/*
 * Answers the charts about driving and energy, for one vehicle or for the user's fleet.
 * `trucksFor` decides whose trucks count, and the dates of the query become a span of time. Most
 * figures come from the counters that `history.between` gives for those trucks and that span.
 * `daily` and `ranking` each register a route of a common shape and take a function for the figure
 * that differs; the other routes combine several figures in one reply.
 */
import type { FastifyRequest } from 'fastify';
import type {
  AnalysisQuery,
  AnalysisSeriesRow,
  BehaviourCountRow,
  EnergyComparisonRow,
  FleetBasicAnalysis,
  RankingRow,
  SpeedDistribution,
  VehicleAnalysisBasic,
} from '@/api/analysis';
import type { Account, CloudPart } from '../context';
import { ok, oneDecimal } from '../reply';
import { daysBetween, midnight, textTime, type Day } from '../time';
import type { Counters } from '../vehicles/history';
import { speedBands } from '../vehicles/plan';
import type { Truck } from '../vehicles/types';
import { for100Km } from './energy';
import { fleetTrucksOf } from './fleet';
import { isFleetDriver } from './vehicle';

type Query = Omit<AnalysisQuery, 'type'> & { type?: string };
type Asked = FastifyRequest<{ Querystring: Query }>;

const FAMILY = '/app/app-vehicle-managerV2/v1.0/behavior';
/**
 * The `type` of a reply about hydrogen, where 1 means electricity. The `type` of a query is
 * another matter: there '2' asks for a single vehicle.
 */
const HYDROGEN = 2;
const RANKED = 10;

const analysis: CloudPart = (app, cloud) => {
  const { company, trucks } = cloud;
  const { history } = trucks;

  /** The vehicle that is asked about, or the user's fleet. */
  function trucksFor(request: Asked, type = request.query.type): Truck[] {
    const account = cloud.requireAccount(request);
    const { vin } = request.query;
    // Anything but '2' means the fleet, even if a `vin` comes with it. A '2' without a `vin` gives
    // no trucks rather than the whole fleet.
    if (type !== '2') return fleetTrucksOf(cloud, account);
    return vin ? [cloud.requireVehicle(request, vin, '2')] : [];
  }

  // Without a fuel it gives the vins of all the trucks passed in.
  const vinsOf = (own: Truck[], fuel?: Truck['fuel']) =>
    own.filter((truck) => !fuel || truck.fuel === fuel).map(({ vin }) => vin);

  // The use of each fuel is set against the kilometres of its own trucks. With 100 km by electric
  // trucks and 300 km by hydrogen ones, 120 kWh are 120 for 100 km; over the common 400 km they
  // would look like 30.
  const energyFor100Km = (own: Truck[], from: number, to: number) => {
    const electric = history.between(vinsOf(own, 'electric'), from, to);
    const hydrogen = history.between(vinsOf(own, 'hydrogen'), from, to);
    return { value: for100Km(electric.kWh, electric.km), valueH: for100Km(hydrogen.kg, hydrogen.km) };
  };

  type Values = Omit<AnalysisSeriesRow, 'label'>;
  // Registers a route that gives one row for each day from `startDate` to `endDate`. The label
  // leaves out the year: 2025-03-08 becomes 03-08. Without trucks the reply is an empty list, not
  // a row of zeros for each day.
  const daily = (name: string, valuesOf: (own: Truck[], day: Day) => Values) =>
    app.get<{ Querystring: Query }>(`${FAMILY}/${name}`, async (request) => {
      const own = trucksFor(request);
      const { startDate, endDate } = request.query;
      if (!own.length) return ok<AnalysisSeriesRow[]>([]);
      return ok(
        daysBetween(startDate, endDate).map((day) => ({ label: day.date.slice(5), ...valuesOf(own, day) })),
      );
    });
  const did = (own: Truck[], { from, to }: Day) => history.between(vinsOf(own), from, to);

  daily('analyze-energy-date', (own, day) => {
    const { kWh, kg } = did(own, day);
    return { value: oneDecimal(kWh), valueH: oneDecimal(kg) };
  });
  daily('analyze-energy-avg', (own, { from, to }) => energyFor100Km(own, from, to));
  daily('analyze-driver-mileage', (own, day) => ({ value: oneDecimal(did(own, day).km) }));
  daily('analyze-driver-runtime', (own, day) => ({ value: oneDecimal(did(own, day).hours) }));

  /** From the start of the first day to the end of the last. */
  function periodOf({ startDate, endDate }: Query) {
    const days = daysBetween(startDate, endDate);
    // Without any days the span is empty, so the routes still answer instead of failing on
    // `days[0]`.
    return days.length ? { from: days[0].from, to: days[days.length - 1].to } : { from: 0, to: 0 };
  }

  // The account's own setting decides by which number its trucks are labelled in the rankings.
  const numberOf = ({ customNumbers }: Account, { customNumbering, plateNumber }: Truck) =>
    customNumbers ? customNumbering : plateNumber;

  /** The ten highest, the highest last: a chart draws the last one on top. */
  const ranking = (name: string, valueOf: (counters: Counters) => number) =>
    app.get<{ Querystring: Query }>(`${FAMILY}/${name}`, async (request) => {
      const account = cloud.requireAccount(request);
      const { from, to } = periodOf(request.query);
      // The values are rounded before the filter, so a truck with 0.04 counts as 0 and is left
      // out. As the order is ascending, the highest are at the end: of 12 trucks, the slice below
      // drops the two lowest.
      const rows = trucksFor(request)
        .map((truck) => ({
          label: numberOf(account, truck),
          value: oneDecimal(valueOf(history.between(truck.vin, from, to))),
        }))
        .filter(({ value }) => value > 0)
        .sort((a, b) => a.value - b.value);
      return ok<RankingRow[]>(rows.slice(-RANKED));
    });

  ranking('analyze-energy-sort', ({ kWh }) => kWh);
  ranking('analyze-energy-sort-h', ({ kg }) => kg);
  ranking('analyze-mileage-sort', ({ km }) => km);
  ranking('analyze-time-sort', ({ hours }) => hours);

  app.get<{ Querystring: Query }>(`${FAMILY}/analyze-speed`, async (request) => {
    const own = vinsOf(trucksFor(request));
    if (!own.length) return ok(null);
    const { from, to } = periodOf(request.query);
    const { km, hours, bandHours } = history.between(own, from, to);
    // The hours are matched to the labels by place, so `speedBands` and `bandHours` must keep the
    // same order. The average is distance over hours driven, 150 km in 2.5 hours giving 60;
    // without the check, a period without driving would give NaN.
    return ok<SpeedDistribution>({
      speeds: speedBands.map((label, band) => ({ label, value: oneDecimal(bandHours[band]) })),
      avgSpeed: hours ? oneDecimal(km / hours) : 0,
      maxSpeed: oneDecimal(history.topSpeed(own, from, to)),
    });
  });

  app.get<{ Querystring: Query }>(`${FAMILY}/analyze-behavior-count`, async (request) => {
    const own = vinsOf(trucksFor(request));
    if (!own.length) return ok<BehaviourCountRow[]>([]);
    const { from, to } = periodOf(request.query);
    const { accelerations, brakings, speedings } = history.between(own, from, to);
    return ok<BehaviourCountRow[]>([
      { label: '急加速', value: accelerations },
      { label: '急减速', value: brakings },
      { label: '超速', value: speedings },
    ]);
  });

  app.get<{ Querystring: Query }>(`${FAMILY}/analyze-energy`, async (request) => {
    const own = trucksFor(request);
    if (!own.length) return ok<EnergyComparisonRow[]>([]);
    const { from, to } = periodOf(request.query);
    // The second row ignores the dates asked for and covers everything up to now, so it includes
    // the period of the first row.
    return ok<EnergyComparisonRow[]>([
      { label: '当前行程能耗', ...energyFor100Km(own, from, to) },
      { label: '历史平均能耗', ...energyFor100Km(own, 0, Date.now()) },
    ]);
  });

  app.get<{ Querystring: Query }>(`${FAMILY}/analyze`, async (request) => {
    // The '2' overrides the `type` of the query, as this route is about one vehicle only. Without
    // a `vin` the list is empty and the reply is null.
    const [truck] = trucksFor(request, '2');
    if (!truck) return ok(null);
    const { from, to } = periodOf(request.query);
    const { km, hours, kWh, kg } = history.between(truck.vin, from, to);
    const isHydrogen = truck.fuel === 'hydrogen';
    // Only the energy fields of the truck's own fuel are sent, and `type` tells the app which ones
    // to read.
    return ok<VehicleAnalysisBasic>({
      type: isHydrogen ? HYDROGEN : 1,
      mileage: oneDecimal(km),
      runTime: oneDecimal(hours),
      avgSpeed: hours ? oneDecimal(km / hours) : 0,
      maxSpeed: oneDecimal(history.topSpeed(truck.vin, from, to)),
      ...(isHydrogen
        ? { energyH: oneDecimal(kg), energyOf100kmH: for100Km(kg, km) }
        : { energy: oneDecimal(kWh), energyOf100km: for100Km(kWh, km) }),
    });
  });

  app.get('/app/app-vehicle-manager/v1.0/fleet-analysis/basic', async (request) => {
    const account = cloud.requireAccount(request);
    const own = fleetTrucksOf(cloud, account);
    const now = Date.now();
    // Today as a whole, from the last midnight to the next one.
    const [from, to] = [midnight(now), midnight(now, 1)];
    const today = history.between(vinsOf(own), from, to);
    const { value, valueH } = energyFor100Km(own, from, to);
    // Drivers are counted by these departments. A member without a department is not found in the
    // set and so is not counted.
    const departments = new Set(company.departmentsOf(account).map(({ id }) => id));
    // `sumMileage` is a reading at this moment, while the figures of today cover only the span
    // since midnight. A truck counts as running today once it has covered any distance in that
    // span.
    return ok<FleetBasicAnalysis>({
      sumMileage: oneDecimal(history.read(vinsOf(own), now).km),
      vehicleNumber: own.length,
      todayRunVehicleNumber: own.filter(({ vin }) => history.between(vin, from, to).km > 0).length,
      fleetDriverNumber: company.accounts.filter(
        (member) => isFleetDriver(member) && departments.has(member.deptId!),
      ).length,
      todayTotalMileage: oneDecimal(today.km),
      // Hydrogen stands in place of electricity only where no truck is electric.
      ...(own.length && !vinsOf(own, 'electric').length
        ? { type: HYDROGEN, todayTotalEnergyH: oneDecimal(today.kg), energy100kmH: valueH }
        : { type: 1, todayTotalEnergy: oneDecimal(today.kWh), energy100km: value }),
      time: textTime(now),
    });
  });
};
export default analysis;
