/*
 * Handles an account's messages: requests to join a company and their approval, the unread panel,
 * the two message lists and the subscriptions. Boxes and subscriptions belong to `cloud.messages`;
 * nothing is kept here. A join request is delivered to each leader of the department, and the
 * answer is found again through the leader's own box, which then leads to placing the applicant
 * and notifying him. `/sim/messages` lets a message arrive from outside, together with the event
 * on the phone.
 */
import type { AppIdentity } from '@/core/flags';
import type { Account, CloudPart } from '../context';
import { nameOf } from '../company';
import { JOIN_REQUEST, messageTypes, SYSTEM_NOTICE, type JoinRequest } from '../company/messages';
import { fail, ok, paged, Refusal } from '../reply';

const CAPTAIN = 2;
/** The unread panel of the app has room for so many. */
const NEWEST = 3;

const message: CloudPart = (app, cloud) => {
  const { messages } = cloud;
  const family = '/app/app-foundation/v1.0';

  // Rank alone isn't enough: the department must also be among those that `departmentsOf` gives
  // for the account.
  const leads = (account: Account, deptId: number) =>
    account.appIdentity >= CAPTAIN && cloud.company.departmentsOf(account).some(({ id }) => id === deptId);

  app.post<{ Body: { nickName?: string; deptId?: number | string } }>(
    `${family}/v2Sys/message/join-dept`,
    async (request) => {
      const applicant = cloud.requireAccount(request);
      const { nickName = '', deptId } = request.body ?? {};
      const department = cloud.company.departments.find(({ id }) => id === Number(deptId));
      if (!department) return fail('企业不存在，请重新获取二维码');
      if (!nickName) return fail('请输入姓名');
      if (applicant.deptId !== undefined) return fail('您已加入企业，无需重复申请');
      const leaders = cloud.company.accounts.filter((account) => leads(account, department.id));
      // Requests have no list of their own, so an open one is looked for in the leaders' boxes.
      // Status 0 is open; once answered with 1 or 2, it no longer blocks a new request.
      const isWaiting = leaders.some((leader) =>
        messages
          .boxOf(leader)
          .vehicle.some(({ appJoinVo }) => appJoinVo?.userId === applicant.id && !appJoinVo.status),
      );
      if (isWaiting) return fail('您已提交申请，请等待审核');
      // One object goes to all the leaders, not one each, so a status set on it shows to whoever
      // holds that same object.
      const appJoinVo: JoinRequest = { userId: applicant.id, deptId: department.id, status: 0 };
      applicant.joinedAs = nickName;
      for (const leader of leaders) {
        messages.deliver(leader, 'vehicle', {
          type: JOIN_REQUEST,
          title: '加入企业申请',
          content: `${nameOf(applicant)}申请加入【${department.name}】企业`,
          appJoinVo,
        });
      }
      return ok(null);
    },
  );

  app.post<{ Body: { messageId?: number | string; status?: number; appIdentity?: AppIdentity } }>(
    `${family}/v2Sys/message/join-dept-audit`,
    async (request) => {
      const judge = cloud.requireAccount(request);
      const { messageId, status, appIdentity } = request.body ?? {};
      // Looked up in the judge's own box: the id of a message in somebody else's finds nothing.
      const wish = messages
        .boxOf(judge)
        .vehicle.find(({ id }) => String(id) === String(messageId))?.appJoinVo;
      // Asked again at the time of the answer, as the judge may have lost his rank or department
      // since the message came.
      if (!wish || !leads(judge, wish.deptId)) return fail('暂无审批权限');
      if (wish.status) return fail('该申请已处理');
      if (status !== 1 && status !== 2) return fail('审批结果不正确');
      const isApproved = status === 1;
      // Nobody grants more than he has: a judge with identity 2 can give 1 or 2, but not 3. A
      // refusal needs no role.
      if (isApproved && (!appIdentity || appIdentity > judge.appIdentity)) return fail('角色设置不正确');
      // Set before the applicant is looked up, so the request is closed even if his account is
      // gone.
      wish.status = status;
      const { accounts, departments, place } = cloud.company;
      const applicant = accounts.find(({ id }) => id === wish.userId);
      if (!applicant) return ok(null);
      // Placed before the notice goes out, so that the membership it announces already holds.
      if (isApproved) place(applicant, appIdentity!, wish.deptId);
      const fleet = departments.find(({ id }) => id === wish.deptId)?.name;
      messages.notify(
        applicant,
        isApproved ? '加入企业申请已通过' : '加入企业申请未通过',
        isApproved ? `您已加入【${fleet}】。` : `【${fleet}】没有通过您的加入申请。`,
      );
      return ok(null);
    },
  );

  app.get(`${family}/message/non-readV2`, async (request) => {
    const account = cloud.requireAccount(request);
    // Both kinds share one panel. Comparing as text gives newest first as long as `createTime`
    // runs from year to second with fixed widths.
    const unread = [...messages.of(account, 'vehicle'), ...messages.of(account, 'system')]
      .filter(({ isRead }) => !isRead)
      .sort((a, b) => b.createTime.localeCompare(a.createTime));
    // The count covers all unread messages, not just those sent: with 8 unread, the app gets 3 and
    // the number 8.
    return ok({ noReadList: unread.slice(0, NEWEST), totalCount: unread.length });
  });

  const lists = { v2Sys: 'system', cus: 'vehicle' } as const;
  // The same two routes, list and read, are registered under each path part, with `kind` choosing
  // the box.
  for (const [part, kind] of Object.entries(lists)) {
    app.get<{ Querystring: { current?: string; pageSize?: string; typeId?: string } }>(
      `${family}/${part}/message/listV2`,
      async (request) => {
        const { typeId } = request.query;
        const all = messages.of(cloud.requireAccount(request), kind);
        // Filtered before paging, so pages are cut from the chosen type alone.
        return ok(paged(typeId ? all.filter(({ type }) => String(type) === typeId) : all, request.query));
      },
    );
    app.post<{ Body: { messageId?: number | string } }>(`${family}/${part}/message/read`, async (request) => {
      const found = messages
        .boxOf(cloud.requireAccount(request))
        [kind].find(({ id }) => String(id) === String(request.body?.messageId));
      // An unknown id changes nothing and is still answered with ok.
      if (found) found.isRead = 1;
      return ok(null);
    });
  }

  app.get(`${family}/message-type/subscribe/list`, async (request) => {
    const account = cloud.requireAccount(request);
    const records = messageTypes.map((type) => ({ ...type, subscribe: messages.wants(account, type.id) }));
    return ok({ records });
  });
  app.post<{ Body: { typeId?: number | string; status?: number } }>(
    `${family}/message/subscribe`,
    async (request) => {
      const account = cloud.requireAccount(request);
      const { typeId, status } = request.body ?? {};
      const type = messageTypes.find(({ id }) => String(id) === String(typeId));
      if (!type) return fail('消息类型不存在');
      // 0 or a missing status unsubscribes, any other number subscribes.
      messages.subscribe(account, type.id, !!status);
      return ok(null);
    },
  );

  app.post<{ Body: { phone?: string; type?: number; title?: string; content?: string; tapped?: boolean } }>(
    '/sim/messages',
    async ({ body }) => {
      const { phone = '', type = 1, title, content, tapped = true } = body ?? {};
      const account = cloud.company.byPhone(phone);
      if (!account) throw new Refusal(404, `No account with the phone ${phone}: see GET /sim/accounts`);
      if (!content) throw new Refusal(400, 'content is the text of the message');
      // An account that doesn't want this type gets neither message nor phone event, and the reply
      // says so with `isDelivered` false.
      const isDelivered = messages.wants(account, type);
      if (isDelivered) {
        // Delivered before the event, so that an app that fetches its messages on the event finds
        // this one.
        messages.deliver(account, type === SYSTEM_NOTICE ? 'system' : 'vehicle', { type, title, content });
        const notificationEventType = tapped ? 'notificationOpened' : 'notificationArrived';
        cloud.phone.emit({ kind: 'notification', notificationEventType, extras: { type: 'local' } });
      }
      return { isDelivered };
    },
  );
};
export default message;
