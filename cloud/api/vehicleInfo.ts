/*
 * Shows a truck's data sheet and changes what its users may set: its number in the fleet, its
 * department, its control code and who else may use it. Requests that name a truck go through
 * cloud.requireVehicle, some with the level they need; those that send the id have it turned into
 * a vin first. Truck fields are written through trucks.change, while display settings and rights
 * belong to the account. The control code has two routes, one for the first code and one for a
 * replacement proved by text message.
 */
import type { VehicleInfoRecord } from '@/api/vehicleInfo';
import { pictureAddress } from '../addresses';
import { nameOf } from '../company';
import { giveVehicle } from '../company/tenure';
import type { CloudPart } from '../context';
import { fail, ok } from '../reply';
import { offerTo, runningVersion } from '../vehicles/software';
import { isMobile } from './signIn';

/**
 * Takes texts only, so that leading zeros survive: '012345' passes, the number 123456 does not. As
 * a type guard it also lets the callers use the value as a string.
 */
const isControlCode = (text: unknown): text is string => typeof text === 'string' && /^\d{6}$/.test(text);

const vehicleInfo: CloudPart = (app, cloud) => {
  const { company, trucks, texts, messages } = cloud;
  const manager = '/app/app-vehicle-manager';
  // Compares as text, since the app may send the id as a number or a string. An unknown or missing
  // id gives undefined, which is passed on to requireVehicle.
  const vinOf = (id: unknown) => trucks.all().find((truck) => String(truck.id) === String(id))?.vin;

  app.get<{ Querystring: { vin?: string } }>(`${manager}/v2.0/fleet-info/vehicle/mes`, async (request) => {
    const truck = cloud.requireVehicle(request, request.query.vin);
    const { battery, curbWeight, towing, wheelbase, tyre } = truck.specification;
    // The description leaves the towing part out, with its separator, when the specification has
    // no such figure. The software version is the running version with the build put directly
    // after it.
    const record: VehicleInfoRecord = {
      vin: truck.vin,
      plateNumber: truck.plateNumber,
      customNumbering: truck.customNumbering,
      img: pictureAddress(request, truck.image),
      modelName: truck.modelName,
      vehicleDesignNum: `${truck.modelName}（${truck.modelVersion}）`,
      vehicleVersion: `${truck.modelName}（${truck.modelVersion}）`,
      vehicleDesc: [`整备质量：${curbWeight}`, ...(towing ? [`最大允许牵引质量：${towing}`] : [])].join(
        ' ////',
      ),
      wheelbase,
      tire: tyre,
      fuelTank: battery,
      ota: { otaVersion: runningVersion(truck) + truck.software.build, hasNewOtaversion: !!offerTo(truck) },
    };
    return ok(record);
  });

  app.put<{ Body: { vin?: string; customNumbering?: string; deptId?: number | string } }>(
    `${manager}/v1.0/fleet-info/vehicle`,
    async (request) => {
      const { vin, customNumbering, deptId } = request.body ?? {};
      const truck = cloud.requireVehicle(request, vin);
      // One route does two jobs. Without deptId it sets the number, and a missing number clears
      // it; with deptId it moves the truck and ignores any number sent along.
      if (deptId === undefined) {
        trucks.change(truck.vin, { customNumbering: customNumbering ?? '' });
        return ok(null);
      }
      const account = cloud.requireAccount(request);
      // The target has to be among the caller's departments. Number() lets '3' and 3 mean the same
      // one.
      const isOwnDepartment = company.departmentsOf(account).some(({ id }) => id === Number(deptId));
      if (account.appIdentity < 2 || !isOwnDepartment) return fail('暂无该部门的管理权限');
      if (!account.vehicles.get(truck.vin)?.includes('4')) return fail('暂无该车辆的管理权限');
      messages.tellChanges(truck, () => company.move(truck.vin, Number(deptId)));
      return ok(null);
    },
  );

  app.get('/app/fms-sys/v1.0/customNumber', async (request) =>
    ok(cloud.requireAccount(request).customNumbers ? 1 : 0),
  );
  app.get<{ Querystring: { isCustomNumbering?: string } }>(
    '/app/fms-sys/v1.0/customNumber-set',
    async (request) => {
      // Only the text '1' switches the numbers on; any other value, or none, switches them off.
      cloud.requireAccount(request).customNumbers = request.query.isCustomNumbering === '1';
      return ok(null);
    },
  );

  app.post<{ Body: { id?: number | string; servicePwd?: string; phoneCode?: string; phone?: string } }>(
    `${manager}/v1.0/vehicle/service-pwd`,
    async (request) => {
      const { id, servicePwd, phoneCode = '', phone } = request.body ?? {};
      const truck = cloud.requireVehicle(request, vinOf(id), '3');
      if (!isControlCode(servicePwd)) return fail('控车密码必须是6位数字');
      // The code must go with the account's own number; otherwise a code sent to some other phone
      // could set the control code.
      if (phone !== cloud.requireAccount(request).phone) return fail('手机号与当前账号不一致');
      // Comes after the checks of format and number, so a mistake in the form is reported before
      // the code is looked at.
      const outcome = texts.use(phone, phoneCode);
      if (!outcome.right) return fail(outcome.reason);
      trucks.change(truck.vin, { controlCode: servicePwd });
      return ok(null);
    },
  );

  // Without a text message only the first code can be set: whoever holds the phone must not replace a known one.
  app.post<{ Body: { id?: number | string; servicePwd?: string } }>(
    `${manager}/v1.0/vehicle/service-pwd-nocode`,
    async (request) => {
      const { id, servicePwd } = request.body ?? {};
      const truck = cloud.requireVehicle(request, vinOf(id), '3');
      if (!isControlCode(servicePwd)) return fail('控车密码必须是6位数字');
      // Any code already set ends this route; from then on the one above is the way to change it.
      if (truck.controlCode) return fail('已设置控车密码，请通过短信验证码重置');
      trucks.change(truck.vin, { controlCode: servicePwd });
      return ok(null);
    },
  );

  app.get<{ Params: { vin: string } }>('/app/app-foundation/v1.0/user-vehicle/:vin', async (request) => {
    const { vin } = cloud.requireVehicle(request, request.params.vin);
    // Goes through all accounts and names everybody who holds the truck, the asking user included.
    return ok(
      company.accounts
        .filter(({ vehicles }) => vehicles.has(vin))
        .map((account) => ({ phone: account.phone, uname: nameOf(account) })),
    );
  });
  app.post<{ Body: { vin?: string; uname?: string; phone?: string } }>(
    '/app/app-foundation/v1.0/user-vehicle/auth',
    async (request) => {
      const { vin, uname = '', phone = '' } = request.body ?? {};
      const truck = cloud.requireVehicle(request, vin, '4');
      if (!isMobile(phone)) return fail('请选择正确的手机号码');
      const account = company.register(phone);
      // A name given earlier stays. An empty one is stored as undefined, not as '', so that a
      // later invitation can still fill it in.
      account.joinedAs ??= uname || undefined;
      // Whoever has the truck already keeps his levels; without this check an owner would be
      // handed level '1' again. A new user gets that level alone, as a given right.
      if (!account.vehicles.has(truck.vin)) giveVehicle(account, truck.vin, ['1'], 'given');
      return ok(null);
    },
  );
};
export default vehicleInfo;
