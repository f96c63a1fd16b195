/*
 * Leads a user from the search for a truck to its binding, and lets the simulation decide on the
 * application. The search remembers a truck for the user, and the licence recognition answers from
 * that truck. A binding request is compared with the same licence data and then waits in
 * account.underReview. Approval through /sim/applications turns it into rights, and for an owner
 * into a key as well; a refusal just removes it. The user is told of either outcome.
 */
import type {
  DriverLicense,
  DrivingLicense,
  VehicleBaseRecord,
  VehicleBindingRequest,
} from '@/api/vehicleBinding';
import { photographedPerson } from '../company/people';
import { giveVehicle } from '../company/tenure';
import type { CloudPart } from '../context';
import { fail, ok, Refusal } from '../reply';
import { isUploaded } from '../uploads';
import type { Truck } from '../vehicles/types';

const FAMILY = '/app/app-vehicle-manager/v1.0/fleet-info';
const VISITOR = 0;
const DRIVER = 1;

/**
 * The engine number follows from the id: truck 42 gets TZ40000042. The recognition and the check
 * of a binding both use this function, so what the user was shown is what is accepted.
 */
const licenceOf = ({ id, vin, plateNumber }: Truck): Required<DrivingLicense> => ({
  vin,
  plateNumber,
  engineNo: `TZ400${String(id).padStart(5, '0')}`,
  owner: photographedPerson.name,
});

const vehicleBinding: CloudPart = (app, cloud) => {
  const { company, trucks, keys } = cloud;
  /** The truck that each user has searched last: its licence is the one he photographs. */
  const searched = new Map<number, Truck>();
  cloud.onReset(() => searched.clear());

  app.get<{ Querystring: { vinSuf?: string } }>(`${FAMILY}/vehicle-base`, async (request) => {
    const account = cloud.requireAccount(request);
    const { vinSuf = '' } = request.query;
    if (!/^[0-9A-Z]{8}$/.test(vinSuf)) return fail('请输入车架号后8位');
    const found = trucks.all().filter(({ vin }) => vin.endsWith(vinSuf));
    // Of several trucks with the same ending the first is remembered. A search that finds none
    // leaves the earlier choice in place.
    if (found.length) searched.set(account.id, found[0]);
    return ok(
      found.map(({ vin, modelName, modelVersion }): VehicleBaseRecord => ({
        vin,
        model: modelName,
        modelVersion,
      })),
    );
  });

  app.post<{ Body: { drivingPermit?: string } }>(`${FAMILY}/driving/permit`, async (request) => {
    const truck = searched.get(cloud.requireAccount(request).id);
    // The picture is not read: it has to be an upload, and the data come from the last search.
    // Without a search before it the recognition fails.
    if (!truck || !isUploaded(cloud, request.body?.drivingPermit)) return fail('行驶证识别失败');
    return ok<DrivingLicense>(licenceOf(truck));
  });

  app.post<{ Body: { driverLicense?: string } }>(`${FAMILY}/driving/license`, async (request) => {
    cloud.requireAccount(request);
    if (!isUploaded(cloud, request.body?.driverLicense)) return fail('驾驶证识别失败');
    return ok<DriverLicense>({ name: photographedPerson.name, number: photographedPerson.idCard });
  });

  app.post<{ Body: Partial<VehicleBindingRequest> }>(`${FAMILY}/vehicle`, async (request) => {
    const account = cloud.requireAccount(request);
    // isAdmin is split off so that it can be stored below as a plain 1 or 0, whatever was sent.
    const { isAdmin, ...entries } = request.body ?? {};
    const truck = trucks.get(entries.vin ?? '');
    if (!truck) return fail('车辆不存在');
    if (account.vehicles.has(truck.vin)) return fail('该车辆已绑定');
    if (account.underReview.has(truck.vin)) return fail('该车辆正在审核中');
    if (!isUploaded(cloud, entries.drivingPermit)) return fail('请上传行驶证');
    if (entries.plateNumber !== truck.plateNumber) return fail('车牌号与行驶证不一致');
    // An administrator shows that he knows the truck's licence, by engine number and owner.
    // Anybody else shows his own driving licence with name and card number instead.
    if (isAdmin === 1) {
      const { engineNo, owner } = licenceOf(truck);
      if (entries.engineNumber !== engineNo) return fail('发动机号与行驶证不一致');
      if (entries.owner !== owner) return fail('所有人与行驶证不一致');
    } else {
      if (!isUploaded(cloud, entries.driverPermit)) return fail('请上传驾驶证');
      if (!entries.name || !entries.idCardNumber) return fail('请填写驾驶员信息');
    }
    // No right is given yet. The entry also blocks a second application for the same truck until
    // it has been decided.
    account.underReview.set(truck.vin, { ...entries, isAdmin: isAdmin === 1 ? 1 : 0 });
    return ok(null);
  });

  app.delete<{ Body: { vin?: string } }>(`${FAMILY}/unbind`, async (request) => {
    const account = cloud.requireAccount(request);
    const { vin } = cloud.requireVehicle(request, request.body?.vin);
    keys.release(account, [vin]);
    return ok(null);
  });

  app.get('/sim/unbound', async () => {
    // Only granted vehicles count as bound, so a truck with an open application still appears as
    // unbound.
    const bound = new Set(company.accounts.flatMap(({ vehicles }) => [...vehicles.keys()]));
    return trucks
      .all()
      .filter(({ vin }) => !bound.has(vin))
      .map(({ vin, plateNumber }) => ({ vin, plate: plateNumber }));
  });

  app.get('/sim/applications', async () =>
    company.accounts.flatMap(({ phone, underReview }) =>
      [...underReview.values()].map((application) => ({ phone, ...application })),
    ),
  );
  app.post<{ Body: { phone?: string; vin?: string; approved?: boolean } }>(
    '/sim/applications',
    async ({ body }) => {
      // A body with just a phone and a vin approves; a refusal has to send approved as false.
      const { phone = '', vin = '', approved = true } = body ?? {};
      const account = company.byPhone(phone);
      const application = account?.underReview.get(vin);
      if (!account || !application) throw new Refusal(404, `No application of ${phone} for ${vin}`);
      // Goes in both cases: after a refusal a leftover entry would stop the user from applying
      // again.
      account.underReview.delete(vin);
      if (approved) {
        // Only a visitor rises to driver; whoever stands higher keeps his place.
        if (account.appIdentity === VISITOR) account.appIdentity = DRIVER;
        // Level '4' is the difference between an administrator and a driver: the routes for
        // inviting drivers and moving a truck ask for it.
        const levels = application.isAdmin ? ['1', '2', '3', '4'] : ['1', '2', '3'];
        // Whoever only drives a fleet's truck has it from the fleet, which may take it back.
        const isFleets = !application.isAdmin && trucks.get(vin)?.deptId !== undefined;
        // A driver on a truck with a department gets it as 'given'. An administrator, or a driver
        // on a truck without a department, gets it as 'own'.
        giveVehicle(account, vin, levels, isFleets ? 'given' : 'own');
        // One that he had before is good again.
        if (application.isAdmin && !keys.ownerKey(account, vin)) {
          keys.issue(account, { vin, kind: 'owner', state: 'inactive', rights: account.rights.own });
        }
      }
      const plate = trucks.get(vin)?.plateNumber;
      cloud.messages.notify(
        account,
        approved ? '车辆绑定申请已通过' : '车辆绑定申请未通过',
        approved ? `您现在可以使用${plate}。` : `${plate}没有通过审核，请核对资料后重新提交。`,
      );
      return { done: true };
    },
  );
};
export default vehicleBinding;
