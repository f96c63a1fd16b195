import type { PermissionLevel, VehicleMember } from '@/api/fleet';
import type { AppIdentity } from '@/core/flags';
import type { FastifyRequest } from 'fastify';
import { nameOf } from '../company';
import { giveVehicle, takeVehicles } from '../company/tenure';
import type { Account, CloudPart } from '../context';
import { fail, ok, Refusal } from '../reply';
import { isMobile } from './signIn';

const FAMILY = '/app/app-vehicle-manager/v1.0/fleet-info';
const CAPTAIN = 2;
const ADMINISTRATOR = 3;
const roles = [undefined, '司机', '车队长', '管理员'];

interface Invitation {
  name?: string;
  inviteePhone?: string;
  permission?: PermissionLevel[];
  vin?: string;
}

/** Who may do what on the fleet's vehicles. */
const fleetMembers: CloudPart = (app, cloud) => {
  const { company, messages, keys } = cloud;
  const tell = (member: Account, content: string) => messages.notify(member, '用车权限变更', content);

  /** Rights as they are kept, or nothing when the list is no valid one for this role. */
  function levelsFrom(permission: unknown, highest: PermissionLevel) {
    if (!Array.isArray(permission) || permission[0] !== 1) return undefined;
    const isValid = permission.every(
      (level, index) => level <= highest && level > (permission[index - 1] ?? 0),
    );
    return isValid ? permission.map(String) : undefined;
  }

  /** The signed-in captain's own people; answers 403 for anybody else. */
  function requireMember(request: FastifyRequest, userId: unknown) {
    const account = cloud.requireAccount(request);
    const member = company.accounts.find(({ id }) => String(id) === String(userId));
    const isOwn =
      account.appIdentity >= CAPTAIN &&
      company.departmentsOf(account).some(({ id }) => id === member?.deptId);
    const isBelow =
      account.appIdentity === ADMINISTRATOR || Number(member?.appIdentity) < account.appIdentity;
    if (!member || !isOwn || !isBelow) {
      throw new Refusal(403, '暂无该成员的管理权限');
    }
    return { account, member };
  }

  /** A captain's new levels come without his name: they are for the vehicle whose people the caller has seen last. */
  const seenLast = new Map<number, string>();
  cloud.onReset(() => seenLast.clear());

  app.get<{ Querystring: { vin?: string } }>(`${FAMILY}/permission`, async (request) => {
    const { vin } = cloud.requireVehicle(request, request.query.vin);
    seenLast.set(cloud.requireAccount(request).id, vin);
    return ok(
      company.accounts
        .filter(({ vehicles }) => vehicles.has(vin))
        .map((member): VehicleMember => ({
          userId: member.id,
          name: nameOf(member),
          phone: member.phone,
          isCaptain: member.appIdentity >= CAPTAIN,
          headImage: member.headImage,
          permission: member.vehicles.get(vin)!.join(','),
        })),
    );
  });

  const invite = (role: AppIdentity, highest: PermissionLevel) => async (request: FastifyRequest) => {
    const { name = '', inviteePhone = '', permission, vin } = (request.body ?? {}) as Invitation;
    const truck = cloud.requireVehicle(request, vin, '4');
    const inviter = cloud.requireAccount(request);
    if (role > inviter.appIdentity) return fail('暂无邀请权限');
    if (!isMobile(inviteePhone)) return fail('请输入正确的手机号码');
    const levels = levelsFrom(permission, highest);
    if (!levels) return fail('权限设置不正确');
    const invitee = company.register(inviteePhone);
    if (invitee.deptId !== undefined && invitee.rights.given.has(truck.vin)) return fail('该用户已在车队中');
    invitee.joinedAs ??= name || undefined;
    invitee.appIdentity = Math.max(invitee.appIdentity, role) as AppIdentity;
    invitee.deptId ??= truck.deptId;
    giveVehicle(invitee, truck.vin, levels, 'given');
    tell(invitee, `${nameOf(inviter)}邀请您使用${truck.plateNumber}。`);
    return ok(null);
  };
  app.post(`${FAMILY}/captain`, invite(CAPTAIN, 4));
  app.post(`${FAMILY}/driver`, invite(1, 3));

  app.put<{ Body: unknown }>(`${FAMILY}/captain/permission`, async (request) => {
    const caller = cloud.requireAccount(request);
    const { vin, plateNumber } = cloud.requireVehicle(request, seenLast.get(caller.id), '4');
    const levels = levelsFrom(request.body, 4);
    if (!levels) return fail('权限设置不正确');
    const others = company.accounts.filter(
      (account) => account !== caller && account.appIdentity === CAPTAIN && account.rights.given.has(vin),
    );
    if (caller.appIdentity !== ADMINISTRATOR) return fail('暂无该成员的管理权限');
    if (others.length !== 1) return fail('无法确定要修改的车队长');
    giveVehicle(others[0], vin, levels, 'given');
    tell(others[0], `您对${plateNumber}的用车权限有变化。`);
    return ok(null);
  });

  app.put<{ Body: Invitation }>(`${FAMILY}/driver/permission`, async (request) => {
    const { inviteePhone = '', permission, vin } = request.body ?? {};
    const truck = cloud.requireVehicle(request, vin, '4');
    const levels = levelsFrom(permission, 3);
    const driver = company.byPhone(inviteePhone);
    if (!levels) return fail('权限设置不正确');
    if (!driver?.vehicles.has(truck.vin)) return fail('该用户未被授权此车辆');
    if (!driver.rights.given.has(truck.vin)) return fail('该用户凭数字钥匙或本人绑定用车，不能在此修改权限');
    giveVehicle(driver, truck.vin, levels, 'given');
    tell(driver, `您对${truck.plateNumber}的用车权限有变化。`);
    return ok(null);
  });

  app.delete<{ Body: Invitation }>(`${FAMILY}/driver/cancel`, async (request) => {
    const { inviteePhone = '', vin } = request.body ?? {};
    const truck = cloud.requireVehicle(request, vin, '4');
    const driver = company.byPhone(inviteePhone);
    if (!driver?.vehicles.has(truck.vin)) return fail('该用户未被授权此车辆');
    keys.release(driver, [truck.vin]);
    tell(driver, `您对${truck.plateNumber}的用车权限已结束。`);
    return ok(null);
  });

  app.delete<{ Body: { userId?: number | string } }>(`${FAMILY}/captain/cancel`, async (request) => {
    const { account, member } = requireMember(request, request.body?.userId);
    if (member.appIdentity !== CAPTAIN || member === account) return fail('该用户不是车队长');
    takeVehicles(member, [...account.vehicles.keys()], 'given');
    tell(member, '您的车队长权限已结束。');
    return ok(null);
  });

  app.put<{
    Body: {
      userId?: number | string;
      appIdentity?: AppIdentity;
      deptId?: number | string;
      vinList?: string[];
    };
  }>(`${FAMILY}/driver`, async (request) => {
    const { userId, appIdentity, deptId, vinList } = request.body ?? {};
    const { account, member } = requireMember(request, userId);
    if (appIdentity === undefined || appIdentity > account.appIdentity) return fail('角色设置不正确');
    const isOwnDepartment = company.departmentsOf(account).some(({ id }) => id === Number(deptId));
    if (deptId !== undefined && !isOwnDepartment) return fail('暂无该部门的管理权限');
    // What he can't give he can't take either: it isn't in the list that he has chosen from.
    const others = [...member.rights.given.keys()].filter((vin) => !account.vehicles.get(vin)?.includes('4'));
    const isOpen = (vin: string) => account.vehicles.get(vin)?.includes('4') || others.includes(vin);
    if (vinList && !vinList.every(isOpen)) return fail('暂无该车辆的操作权限');

    company.place(
      member,
      appIdentity,
      deptId === undefined ? member.deptId : Number(deptId),
      // Another role alone changes nothing of his trucks. Who leaves has none.
      vinList ? [...vinList, ...others] : appIdentity ? undefined : others,
    );
    const role = roles[appIdentity];
    tell(member, role ? `您现在是${role}，可使用${member.vehicles.size}辆车。` : '您已不在车队中。');
    return ok(null);
  });
};
export default fleetMembers;
