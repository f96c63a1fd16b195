/*
 * Lists a user's trucks, sets the current one and decides which drivers of the fleet may use a
 * truck. Rights hang on the account, keyed by vin, in two groups: those given by a fleet and the
 * user's own. The list therefore turns the accounts round into drivers by truck, while the
 * assignment of drivers writes back into each driver's given rights. The current truck is
 * remembered on the account and marked in the records.
 */
import type { BoundDriver, FleetVehicleRecord } from '@/api/vehicle';
import { pictureAddress } from '../addresses';
import { levelsOf, nameOf } from '../company';
import { giveVehicle, takeVehicles } from '../company/tenure';
import type { Account, CloudPart } from '../context';
import { fail, ok } from '../reply';
import type { Truck } from '../vehicles/types';

const FAMILY = '/app/app-vehicle-manager/v1.0/fleet-info';
const DRIVER = 1;

/** Members of a fleet who drive; an owner outside any fleet is nobody's driver. */
export const isFleetDriver = ({ appIdentity, deptId }: Account) =>
  appIdentity === DRIVER && deptId !== undefined;

const vehicle: CloudPart = (app, cloud) => {
  const { company, trucks, messages } = cloud;

  // One pass over the accounts builds the whole index, so the vehicle list needs a single lookup
  // for each truck. A truck without drivers has no entry, and the reader puts in an empty list.
  function driversByVehicle() {
    const drivers = new Map<string, BoundDriver[]>();
    for (const account of company.accounts.filter(isFleetDriver)) {
      const driver = { userId: account.id, nickName: nameOf(account) };
      // Rights of a driver's own do not count here: a truck that he holds himself does not make
      // him its driver for the fleet.
      for (const vin of account.rights.given.keys()) {
        const others = drivers.get(vin);
        if (others) others.push(driver);
        else drivers.set(vin, [driver]);
      }
    }
    return drivers;
  }

  const recordOf = (truck: Truck, account: Account): Omit<FleetVehicleRecord, 'userList'> => ({
    id: truck.id,
    vin: truck.vin,
    plateNumber: truck.plateNumber,
    customNumbering: truck.customNumbering,
    vehicleModelName: truck.modelName,
    deptId: truck.deptId ?? '',
    isAudit: account.vehicles.has(truck.vin) ? 1 : 0,
    defaul: account.currentVin === truck.vin,
    vehicleStatus: truck.vehicleStatus,
    totalMileage: truck.mileage,
    todayMileage: truck.todayMileage,
    isCharging: truck.rechargeStatus === 1,
    address: truck.address,
    tempAble: truck.tempAble,
    soc: truck.soc,
    vcuSoc: truck.vcuSoc,
    longitude: truck.longitude,
    latitude: truck.latitude,
  });

  app.get(`${FAMILY}/vehicle`, async (request) => {
    const account = cloud.requireAccount(request);
    const drivers = driversByVehicle();
    // Trucks whose application is still open are listed too; recordOf marks them with isAudit 0
    // because account.vehicles lacks them.
    const own = new Set([...account.vehicles.keys(), ...account.underReview.keys()]);
    return ok(
      trucks
        .all()
        .filter(({ vin }) => own.has(vin))
        .map((truck) => ({
          ...recordOf(truck, account),
          img: pictureAddress(request, truck.image),
          userList: drivers.get(truck.vin) ?? [],
        })),
    );
  });

  /** Owned is what the user has every right on and no fleet has a part in. */
  app.get(`${FAMILY}/owner/vehicle`, async (request) => {
    const { vehicles } = cloud.requireAccount(request);
    return ok(
      [...vehicles]
        .filter(([vin, levels]) => levels.includes('4') && trucks.get(vin)?.deptId === undefined)
        .map(([vin]) => vin),
    );
  });

  app.post<{ Params: { id: string } }>(`${FAMILY}/default-vehicle/:id`, async (request) => {
    const account = cloud.requireAccount(request);
    // The path carries the truck's id as text, while rights are checked by vin, so the id is
    // translated first. An unknown id hands undefined to requireVehicle.
    const chosen = trucks.all().find(({ id }) => String(id) === request.params.id);
    const truck = cloud.requireVehicle(request, chosen?.vin);
    account.currentVin = truck.vin;
    return ok(recordOf(truck, account));
  });

  app.post<{ Body: { vin?: string; userIds?: (number | string)[] } }>(
    `${FAMILY}/addDriver`,
    async (request) => {
      const { vin, userIds } = request.body ?? {};
      const account = cloud.requireAccount(request);
      const truck = cloud.requireVehicle(request, vin);
      const mayInvite = account.vehicles.get(truck.vin)?.includes('4');
      // The caller must stand above a driver and hold level '4' on this very truck; one of the two
      // is not enough.
      if (account.appIdentity <= DRIVER || !mayInvite) return fail('暂无绑定驾驶员的权限');
      if (!Array.isArray(userIds)) return fail('请选择司机');
      // Numbers and texts may be mixed, and doubles fall together: [7, '7'] asks for one driver.
      const wanted = new Set(userIds.map(String));
      const drivers = company.accounts.filter(isFleetDriver);
      // If three are wanted and two are found, the request fails here, before any right has
      // changed.
      if (drivers.filter(({ id }) => wanted.has(String(id))).length !== wanted.size)
        return fail('司机不存在');
      messages.tellChanges(truck, () => {
        // The list sent is the complete new set, not an addition. With A and B on the truck and B
        // and C wanted, A loses it, B is skipped and C gets it; an empty list takes it from all
        // drivers.
        for (const driver of drivers) {
          const isWanted = wanted.has(String(driver.id));
          if (isWanted === driver.rights.given.has(truck.vin)) continue;
          if (isWanted) giveVehicle(driver, truck.vin, levelsOf(driver), 'given');
          else takeVehicles(driver, [truck.vin], 'given');
        }
      });
      return ok(null);
    },
  );
};
export default vehicle;
