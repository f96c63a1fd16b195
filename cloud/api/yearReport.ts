/*
 * Sums up a year of driving, once for a driver with one truck and once for the fleet of a manager.
 * Both reports take the year's days from yearOf, read the counters from the trucks' history or
 * from shifts, and turn them into totals, averages, best values and a closing text. The driver's
 * report rests on his shifts with the truck asked for, while his rank counts all his shifts. The
 * fleet's report has one row for each truck plus a total over all of them. Values that cannot be
 * told are left undefined.
 */
import { readFile } from 'node:fs/promises';
import path from 'node:path';
import type { ReportSummary } from '@/api/yearReport';
import { nameOf } from '../company';
import { shiftsOf } from '../company/shifts';
import type { Account, CloudPart } from '../context';
import { regionTree } from '../regions';
import { Denial, ok, oneDecimal } from '../reply';
import { daysBetween, textDate, textTime } from '../time';
import { chance } from '../vehicles/chance';
import type { Counters } from '../vehicles/history';
import { addressAt } from '../vehicles/roads';
import type { Truck } from '../vehicles/types';
import { for100Km, recoveredShare } from './energy';
import { fleetTrucksOf } from './fleet';
import { isFleetDriver } from './vehicle';

/** The reports are about this year, whichever it is by now. */
const FIRST = '2025-01-01';
const LAST = '2025-12-31';
const HOUR = 3600000;
const CAPTAIN = 2;

const EQUATOR_KM = 40075;
/** What a diesel truck would have given off besides, kg a kilometre, and what a tree takes up in a year. */
const CARBON_A_KM = 0.32;
const CARBON_A_TREE = 18;
/** What an air conditioner needs in an hour, kWh. */
const COOLING_KWH = 0.9;

/** The longest texts that a report has to show: this truck went round the country for a while. */
const FAR_TRAVELLER = 12;
const FAR_CITIES = 40;
const LONG_ADDRESS = '栎川物流集团西部运输公司东区智慧物流园三号装卸平台北侧';

/**
 * Adds up one counter, or any figure made from the counters, over shifts or other parts that carry
 * them. An empty list gives 0.
 */
const sumOf = (parts: { did: Counters }[], valueOf: (did: Counters) => number) =>
  parts.reduce((total, { did }) => total + valueOf(did), 0);
/** The reports know energy as electricity alone: of what runs on hydrogen they say nothing. */
const electricity = (kWh: number) => (kWh ? Math.round(kWh) : undefined);
/**
 * 73 days driven out of 365 give 20; with nothing to compare to the answer is 0, not NaN.
 */
const percentOf = (part: number, whole: number) => (whole ? oneDecimal((100 * part) / whole) : 0);

/**
 * Flattens the provinces into one list in which each city knows its province. A missing coordinate
 * counts as 0.
 */
const cities = regionTree.flatMap(({ name: province, children = [] }) =>
  children.map(({ name, longitude = 0, latitude = 0 }) => ({ province, name, longitude, latitude })),
);

interface Place {
  longitude: number;
  latitude: number;
}

/** Puts the nearer of two cities first. */
const nearerTo = ({ longitude, latitude }: Place) => {
  // East to west counts for less than north to south: a city one degree east comes to 0.87 and is
  // nearer than one a degree north, at 1. The result is in degrees and good for comparing only,
  // not for kilometres.
  const distance = (city: Place) => Math.hypot(0.87 * (city.longitude - longitude), city.latitude - latitude);
  return (a: Place, b: Place) => distance(a) - distance(b);
};

const nearestCity = (place: Place) => {
  const order = nearerTo(place);
  // Goes through the list once instead of sorting it. It needs at least one city, since reduce has
  // no starting value here; of two equally near the earlier stays.
  return cities.reduce((best, city) => (order(city, best) < 0 ? city : best));
};

const yearReport: CloudPart = (app, cloud) => {
  const { company, trucks } = cloud;
  const { history } = trucks;
  const family = '/app/app-foundation/v1.0/summary';
  // Gives the list of days together with the bounds of the whole span, from the start of the first
  // entry to the end of the last.
  const yearOf = () => {
    const days = daysBetween(FIRST, LAST);
    return { days, from: days[0].from, to: days[days.length - 1].to };
  };

  const addressOf = ({ id, vin }: Truck, time: number) => {
    // Where the history knows no place for the time, the address is that of the coordinates 0, 0.
    const { longitude = 0, latitude = 0 } = history.whereabouts(vin, time) ?? {};
    return addressAt(longitude, latitude) + (id === FAR_TRAVELLER ? LONG_ADDRESS : '');
  };

  /** Where a truck always charges, on the road that its charge records name. */
  function stationOf({ vin }: Truck) {
    const { from, to } = yearOf();
    // The first charge of the year stands for all the others. A truck without one has no station,
    // and the field stays undefined.
    const [charge] = history.charges(vin, from, to);
    const address = charge && addressAt(charge.longitude, charge.latitude);
    // Cuts off the province in front and the kilometre mark behind, so an address such as
    // '某省G4高速120公里处' becomes 'G4高速重卡超充站'.
    return address && `${address.replace(/^.+省|\d+公里处$/g, '')}重卡超充站`;
  }

  /** The cities that a truck has come by. */
  function citiesOf({ id, vin }: Truck, times: number[]) {
    // Every time passed in must have a known place, because the coordinates are read below without
    // a check. The driver's report passes the ends of his drives.
    const places = times.map((time) => history.whereabouts(vin, time)!);
    if (id === FAR_TRAVELLER && places.length) {
      // sort works in place, so it gets a copy: the list of cities is shared by all reports. The
      // result is the 40 cities nearest to the first stop.
      return [...cities].sort(nearerTo(places[0])).slice(0, FAR_CITIES);
    }
    // Looks up stops 0, 9, 18 and so on, which saves most of the searches: 20 stops need three.
    // The Set drops doubles because nearestCity returns the same object from the list for the same
    // city.
    return [...new Set(places.filter((_, index) => index % 9 === 0).map(nearestCity))];
  }

  /** On how many days of the year he opened the app; whoever has come since did so on none. */
  const usedDays = ({ id, registered }: Account) =>
    registered ? undefined : 150 + Math.round(200 * chance(id, 1));
  const departmentOf = (account: Account) => company.departmentsOf(account)[0]?.name;

  /** A driver's place among all of his department who drove then, whichever truck it was. */
  function rankOf(driver: Account) {
    // Without a department, or without any kilometres, the result is empty, and spreading it into
    // the report adds neither place nor percentage.
    if (driver.deptId === undefined) return {};
    const distances = company.accounts
      .filter(({ deptId }) => deptId === driver.deptId)
      .map((other) => ({ other, km: sumOf(shiftsOf(cloud, other, yearOf().days), ({ km }) => km) }))
      .filter(({ km }) => km > 0);
    const own = distances.find(({ other }) => other === driver);
    if (!own) return {};
    // With five drivers, three of them behind him, he is number 2 and ahead of 75 per cent of the
    // others. Equal distances are not behind each other, so those drivers share the lower place. A
    // driver alone gets number 1 and 0 per cent.
    const behind = distances.filter(({ km }) => km < own.km).length;
    return {
      number: distances.length - behind,
      percent: Math.round((100 * behind) / Math.max(1, distances.length - 1)),
    };
  }

  function driverSummary(account: Account, truck: Truck): ReportSummary {
    // Narrowed to the truck asked for, so a driver with two trucks has two different reports.
    const shifts = shiftsOf(cloud, account, yearOf().days).filter(({ vin }) => vin === truck.vin);
    const baseInfo = {
      username: nameOf(account),
      plateNumber: truck.plateNumber,
      deptName: departmentOf(account),
      userDays: usedDays(account),
    };
    // He had another truck then, or none.
    if (!shifts.length) return { baseInfo, keywords: [] };
    const sum = (valueOf: (did: Counters) => number) => sumOf(shifts, valueOf);
    const [km, hours, energy] = [sum((did) => did.km), sum((did) => did.hours), sum(({ kWh }) => kWh)];
    const recovered = sum((did) => did.recovered);
    // The strict comparison keeps the earlier shift when two are equally long.
    const longest = shifts.reduce((best, shift) => (shift.did.km > best.did.km ? shift : best));
    // Drives of half an hour or less are left out, so that a short hop cannot be the most
    // economical trip. The counters are read again for each drive, as a shift has them for its
    // whole length. A trip with a consumption of 0 is dropped too, since it would beat every real
    // one.
    const trips = shifts
      .flatMap(({ drives }) => drives)
      .filter(({ start, end }) => end - start > HOUR / 2)
      .map((drive) => ({ ...drive, did: history.between(truck.vin, drive.start, drive.end) }))
      .map((trip) => ({ ...trip, used: for100Km(trip.did.kWh, trip.did.km) }))
      .filter(({ used }) => used);
    // Starting from trips[0] gives undefined for an empty list, where reduce alone would throw;
    // the report then leaves the best trip out.
    const best = trips.reduce((best, trip) => (trip.used < best.used ? trip : best), trips[0]);
    let row = 0;
    // Counts days in a row: shifts on days 3, 4, 5, 9 and 10 give 1, 2, 3, 1, 2, and the report
    // takes the greatest, 3. This needs the shifts in order of day and one for each day.
    const rows = shifts.map(({ day }, index) => (row = shifts[index - 1]?.day === day - 1 ? row + 1 : 1));
    // Relies on every shift having at least one drive and on the shifts being in order of time;
    // the last departure below does the same.
    const first = shifts[0].drives[0].start;
    const last = shifts[shifts.length - 1].drives.at(-1)!.start;
    const visited = citiesOf(
      truck,
      shifts.flatMap(({ drives }) => drives.map(({ end }) => end)),
    );
    const rank = rankOf(account);
    // With 1000 kWh used, 180 recovered earn both energy titles, as the limit is 170, and 160 earn
    // just the second. A driver without a rank counts as 0 per cent and misses the first title.
    const keywords = [
      ...((rank.percent ?? 0) >= 50 ? ['里程贡献高手'] : []),
      ...(recovered > 0.17 * energy ? ['零碳先锋高手'] : []),
      ...(recovered > 0 ? ['节能控电高手'] : []),
    ];
    // Carbon and trees follow from the distance alone: 56250 km make 18000 kg, which is 1000
    // trees. Each value is rounded from the unrounded sums, so the fields need not agree to the
    // last digit.
    return {
      baseInfo,
      mileageInfo: {
        totalMileage: Math.round(km),
        numberAroundEarth: oneDecimal(km / EQUATOR_KM),
        mileagePerDay: oneDecimal(km / shifts.length),
        maxMileage: Math.round(longest.did.km),
        maxMileageDay: longest.date,
        firstDay: textTime(first),
        firstAddress: addressOf(truck, first),
        lastDay: textTime(last),
        lastAddress: addressOf(truck, last),
        provinces: [...new Set(visited.map(({ province }) => province))],
        cities: visited.map(({ name }) => name),
        ...rank,
      },
      timeInfo: {
        workingTime: Math.round(hours),
        day: Math.round(hours / 24),
        timePerDay: oneDecimal(hours / shifts.length),
        maxWorkingDay: Math.max(...rows),
      },
      greenContribution: {
        energy: electricity(energy),
        carbonEmissions: Math.round(km * CARBON_A_KM),
        tree: Math.round((km * CARBON_A_KM) / CARBON_A_TREE),
        energy100km: for100Km(energy, km) || undefined,
        bestEnergy: best?.used,
        bestRoute: best && `${addressOf(truck, best.start)}至${addressOf(truck, best.end)}`,
        bestTime: best && textDate(best.start),
        regeneratedPower: Math.round(recovered),
        airConditioner: Math.round(recovered / COOLING_KWH),
      },
      chargeInfo: {
        chargeTimes: sum(({ charges }) => charges),
        charge: Math.round(sum(({ charged }) => charged)),
        station: stationOf(truck),
      },
      keywords,
      content: [
        `${nameOf(account)}，这一年`,
        `您把${Math.round(km)}公里的路，走成了一条绿色的线。`,
        '清晨的车场、深夜的高速，',
        '风里的每一棵树，都记得您来过。',
        '愿新的一年，出车平安，归途有灯。',
      ].join('\n'),
    };
  }

  function fleetSummary(account: Account): ReportSummary {
    const own = fleetTrucksOf(cloud, account);
    const { days, from, to } = yearOf();
    // Each truck keeps its raw counters here; rounding waits until the report is put together,
    // apart from the attendance, which is already a percentage.
    const rows = own.map((truck) => ({
      name: truck.plateNumber,
      did: history.between(truck.vin, from, to),
      attendance: percentOf(history.daysDriven(truck.vin, from, to), days.length),
    }));
    // Given a list of vins, the history answers with one set of counters for the whole fleet, so
    // the rows need not be added up.
    const whole = history.between(
      own.map(({ vin }) => vin),
      from,
      to,
    );
    type Row = (typeof rows)[number];
    // Trucks that used no kWh stay out of the questions about charging and consumption; their 0
    // would otherwise win as the thriftiest.
    const electric = rows.filter(({ did }) => did.kWh);
    // Finds the row with the greatest value. The first row as starting value makes an empty fleet
    // give undefined instead of an error, and on a tie the earlier truck stays.
    const most = (valueOf: (row: Row) => number, among = rows): Row | undefined =>
      among.reduce((best, row) => (valueOf(row) > valueOf(best) ? row : best), among[0]);
    // The divisor for averages per truck and day: 4 trucks over 365 days make 1460. The lower
    // bound of 1 keeps an empty fleet from dividing by zero.
    const vehicleDays = Math.max(1, own.length * days.length);
    const usedFor100Km = ({ did }: Row) => for100Km(did.kWh, did.km);
    const farthest = most(({ did }) => did.km);
    const steadiest = most(({ attendance }) => attendance);
    const charged = most(({ did }) => did.charges, electric);
    // The least is found as the greatest negative value: of 120 and 135 kWh, -120 is the greater,
    // so the truck with 120 wins.
    const thriftiest = most((row) => -usedFor100Km(row), electric);
    // Drivers are counted over all departments of the account, though the report names just the
    // first one. The Set makes the test for each member a single lookup.
    const departments = new Set(company.departmentsOf(account).map(({ id }) => id));
    // The attendance rate is the plain mean of the trucks' percentages, so each truck weighs the
    // same however far it drove. The title depends on the account's id modulo 3 and so stays the
    // same from one request to the next.
    return {
      baseInfo: {
        username: nameOf(account),
        deptName: departmentOf(account),
        userDays: usedDays(account),
        vehicleNumber: own.length,
        driverNumber: company.accounts.filter(
          (member) => isFleetDriver(member) && departments.has(member.deptId!),
        ).length,
        firstLoginDay: account.registered ? undefined : days[Math.floor(9 * chance(account.id, 2))].date,
      },
      mileageInfo: {
        totalMileage: Math.round(whole.km),
        numberAroundEarth: oneDecimal(whole.km / EQUATOR_KM),
        mileagePerDay: Math.round(whole.km / days.length),
        mileagePerDayVehicle: oneDecimal(whole.km / vehicleDays),
        maxVehicle: farthest?.name,
        maxMileage: farthest && Math.round(farthest.did.km),
        firstDay: textTime(from),
      },
      timeInfo: {
        workingTime: Math.round(whole.hours),
        workingTimePerVehicle: oneDecimal(whole.hours / vehicleDays),
        attendanceRate: oneDecimal(
          rows.reduce((total, { attendance }) => total + attendance, 0) / Math.max(1, rows.length),
        ),
        attendanceRateMaxVehicle: steadiest?.name,
        attendanceRateMaxMileage: steadiest?.attendance,
      },
      greenContribution: {
        energy: electricity(whole.kWh),
        carbonEmissions: Math.round(whole.km * CARBON_A_KM),
        tree: Math.round((whole.km * CARBON_A_KM) / CARBON_A_TREE),
        regeneratedPower: Math.round(whole.recovered),
        regeneratedPowerPercent: recoveredShare(whole),
        energyPerDay: electricity(whole.kWh / days.length),
        bestVehicle: thriftiest?.name,
        bestEnergy100km: thriftiest && usedFor100Km(thriftiest),
      },
      chargeInfo: {
        chargeTimes: whole.charges,
        chargePerVehicle: Math.round(whole.charges / Math.max(1, electric.length)),
        chargeMaxVehicle: charged?.name,
        chargeMaxCharge: charged?.did.charges,
      },
      keywords: [['金牌调度指挥官', '车队洞察先驱', '管车运维高手'][account.id % 3]],
      content: [
        `${own.length}辆车，${Math.round(whole.km)}公里`,
        '每一次平安归队的背后，都有您的安排与牵挂。',
        '愿新的一年，车队一路绿灯，人人平安回家。',
      ].join('\n'),
    };
  }

  app.get<{ Querystring: { vin?: string } }>(`${family}/driver`, async (request) => {
    // The right to the truck is checked before any figures are gathered.
    const truck = cloud.requireVehicle(request, request.query.vin);
    return ok(driverSummary(cloud.requireAccount(request), truck));
  });

  app.get(`${family}/manager`, async (request) => {
    const account = cloud.requireAccount(request);
    // Drivers and visitors are turned away here; fleetSummary itself does not look at the caller's
    // role.
    if (account.appIdentity < CAPTAIN) throw new Denial('您还没有管理的车队', 403);
    return ok(fleetSummary(account));
  });

  // What somebody sees who opens the link that a user has sent him.
  app.get('/dv207/', async (_request, reply) =>
    reply
      .type('text/html; charset=utf-8')
      .send(await readFile(path.resolve('cloud/pages/dv207/index.html'), 'utf8')),
  );
};
export default yearReport;
