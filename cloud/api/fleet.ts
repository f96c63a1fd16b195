import type {
  DeptNode,
  FleetDayInfo,
  FleetMember,
  FleetMonitorInfo,
  FleetProfile,
  OnlineVehicleInfo,
} from '@/api/fleet';
import { nameOf } from '../company';
import { dutiesAt } from '../company/shifts';
import type { Account, Cloud, CloudPart, Department } from '../context';
import { fail, ok, oneDecimal } from '../reply';
import { daysBetween, textTime } from '../time';
import { isFleetDriver } from './vehicle';

const FAMILY = '/app/app-vehicle-manager/v1.0/fleet-info';
const CAPTAIN = 2;
/** What a kilogram of hydrogen holds. */
const KWH_PER_KG = 33.3;

/** The trucks of the user's fleet. */
export const fleetTrucksOf = ({ trucks }: Cloud, { vehicles }: Account) =>
  trucks.all().filter(({ vin, deptId }) => deptId !== undefined && vehicles.has(vin));

const fleet: CloudPart = (app, cloud) => {
  const { company, trucks } = cloud;
  const trucksOf = (account: Account) => fleetTrucksOf(cloud, account);

  const membersOf = (account: Account) => {
    const within = new Set(company.departmentsOf(account).map(({ id }) => id));
    return company.accounts.filter(({ deptId }) => deptId !== undefined && within.has(deptId));
  };

  const treeFrom = ({ id, name }: Department): DeptNode => ({
    id,
    label: name,
    deptName: name,
    children: company.departments.filter(({ parentId }) => parentId === id).map(treeFrom),
  });

  app.get<{ Querystring: { deptId?: string } }>('/app/fms-sys/v1.0/all-dept', async (request) => {
    const account = cloud.requireAccount(request);
    const wanted = Number(request.query.deptId ?? account.deptId);
    return ok(
      company
        .departmentsOf(account)
        .filter(({ id }) => id === wanted)
        .map(treeFrom),
    );
  });

  app.get(`${FAMILY}/fleet`, async (request) => {
    const account = cloud.requireAccount(request);
    const departments = company.departmentsOf(account);
    const [department] = departments;
    if (!department) return ok(null);
    const within = new Set(departments.map(({ id }) => id));
    const leader = company.accounts
      .filter(
        ({ appIdentity, deptId }) => appIdentity >= CAPTAIN && deptId !== undefined && within.has(deptId),
      )
      .sort((a, b) => b.appIdentity - a.appIdentity)[0];
    const own = trucksOf(account);
    const profile: FleetProfile = {
      id: department.id,
      fleetName: department.name,
      carCaptainName: leader ? nameOf(leader) : '',
      phone: leader?.phone ?? '',
      permission: account.appIdentity >= CAPTAIN ? '1,2,3,4' : '1,2,3',
      vinList: own.map(({ vin }) => vin),
    };
    return ok(profile);
  });

  app.get<{ Querystring: { date?: string } }>(`${FAMILY}/query-by-date`, async (request) => {
    const account = cloud.requireAccount(request);
    const [day] = daysBetween(request.query.date, request.query.date);
    if (!day) return fail('日期不正确');
    const own = trucksOf(account);
    const { history } = trucks;
    const vins = own.map(({ vin }) => vin);
    const { km, kWh, kg } = history.between(vins, day.from, day.to);
    const info: FleetDayInfo = {
      totalVehicle: own.length,
      onlineVehicle: vins.filter((vin) => history.between(vin, day.from, day.to).km > 0).length,
      mileage: oneDecimal(km),
      energyE: oneDecimal(kWh),
      // The app shows hydrogen in place of electricity.
      ...(own.every(({ fuel }) => fuel === 'hydrogen') && { energyH: oneDecimal(kg) }),
    };
    return ok(info);
  });

  app.get(`${FAMILY}/monitor`, async (request) => {
    const account = cloud.requireAccount(request);
    const names = new Map(company.departments.map(({ id, name }) => [id, name]));
    const drivers = new Map([
      ...company.accounts
        .filter(isFleetDriver)
        .flatMap((driver) => [...driver.vehicles.keys()].map((vin) => [vin, driver] as const)),
      // Of several it is the one whose turn it is.
      ...dutiesAt(company.accounts, Date.now()),
    ]);
    const contactOf = (driver?: Account) => driver && { driverName: nameOf(driver), phone: driver.phone };
    const own = trucks.all().filter(({ vin }) => account.vehicles.has(vin));
    const onlineVehicleInfoList = own.map((truck): OnlineVehicleInfo => ({
      vin: truck.vin,
      plateNumber: truck.plateNumber,
      customNumbering: truck.customNumbering,
      deptId: truck.deptId ?? '',
      deptName: names.get(truck.deptId ?? -1) ?? '',
      vehicleStatus: truck.vehicleStatus,
      longitude: truck.longitude,
      latitude: truck.latitude,
      gpsAngle: truck.gpsAngle,
      speed: truck.speed,
      soc: truck.soc,
      vcuSoc: truck.vcuSoc,
      totalMileage: truck.mileage,
      todayMileage: truck.todayMileage,
      energyConsumption:
        truck.fuel === 'hydrogen' ? oneDecimal(truck.todayEnergy * KWH_PER_KG) : truck.todayEnergy,
      rangeMileage: truck.endurance,
      rechargeStatus: truck.rechargeStatus,
      lastUpdateTime: textTime(Math.min(truck.online ? truck.since : truck.seen, truck.seen)),
      timestamp: textTime(truck.seen),
      driverInfo: contactOf(drivers.get(truck.vin)),
    }));
    const count = (...states: number[]) =>
      own.filter(({ vehicleStatus }) => states.includes(vehicleStatus)).length;
    const info: FleetMonitorInfo = {
      onlineVehicleInfoList,
      totalVehicleCount: own.length,
      inMotionVehicleNumber: count(1),
      parkingVehicleNumber: count(0, 2),
      offlineVehicleCount: count(3),
      userCount: membersOf(account).length,
    };
    return ok(info);
  });

  app.get<{ Querystring: { deptId?: string } }>(`${FAMILY}/driver`, async (request) => {
    const account = cloud.requireAccount(request);
    const asked = Number(request.query.deptId);
    const wanted = asked ? new Set(company.departmentsUnder(asked).map(({ id }) => id)) : undefined;
    return ok(
      membersOf(account)
        .filter(({ deptId }) => !wanted || wanted.has(deptId!))
        .map((member): FleetMember => ({
          userId: member.id,
          nickName: nameOf(member),
          phone: member.phone,
          appIdentity: member.appIdentity,
          deptId: member.deptId,
          vinList: [...member.rights.given.keys()],
        })),
    );
  });
};
export default fleet;
