import type { AppIdentity } from '@/core/flags';
import type { Account, CloudPart } from '../context';
import { fail, ok, paged } from '../reply';
import { textTime } from '../time';

interface Message {
  id: number;
  /** 3 for every system notice */
  type: number;
  title: string;
  content: string;
  createTime: string;
  isRead: 0 | 1;
  /** Somebody's wish to join; shared by all who may decide on it. */
  appJoinVo?: JoinRequest;
}

interface JoinRequest {
  userId: number;
  deptId: number;
  /** 0: undecided, 1: approved, 2: turned down. */
  status: 0 | 1 | 2;
}

interface Box {
  system: Message[];
  vehicle: Message[];
}

const JOIN_REQUEST = 6;
const CAPTAIN = 2;

const MINUTE = 60 * 1000;
const DAY = 24 * 60 * MINUTE;

const notices = [
  {
    title: '数字钥匙使用提示',
    content: '靠近车辆时请保持手机蓝牙开启，即可自动连接并解锁车门。',
    age: 3 * DAY,
  },
  { title: '冬季用车提醒', content: '气温较低，出车前 30 分钟预约电池预热，可减少续航损失。', age: 9 * DAY },
];
const reminders = [
  {
    type: 1,
    title: '充电完成',
    content: (plate: string) => `您的车辆${plate}已充电完成，请及时拔枪。`,
    age: 26 * MINUTE,
  },
  {
    type: 2,
    title: '胎压提醒',
    content: (plate: string) => `您的车辆${plate}左前轮胎压偏低，请检查。`,
    age: 2 * DAY,
  },
];

const message: CloudPart = (app, cloud) => {
  const boxes = new Map<number, Box>();
  cloud.onReset(() => boxes.clear());

  function newBox({ currentVin }: Account): Box {
    let id = 1;
    const plate = currentVin && cloud.trucks.get(currentVin)?.plateNumber;
    const entry = (type: number, title: string, content: string, age: number): Message => ({
      id: id++,
      type,
      title,
      content,
      createTime: textTime(Date.now() - age),
      isRead: age > 7 * DAY ? 1 : 0,
    });
    return {
      system: notices.map(({ title, content, age }) => entry(3, title, content, age)),
      vehicle: plate
        ? reminders.map(({ type, title, content, age }) => entry(type, title, content(plate), age))
        : [],
    };
  }

  function boxOf(account: Account) {
    const box = boxes.get(account.id) ?? newBox(account);
    boxes.set(account.id, box);
    return box;
  }

  const family = '/app/app-foundation/v1.0';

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
      const isWaiting = leaders.some((leader) =>
        boxOf(leader).vehicle.some(
          ({ appJoinVo }) => appJoinVo?.userId === applicant.id && !appJoinVo.status,
        ),
      );
      if (isWaiting) return fail('您已提交申请，请等待审核');
      const appJoinVo: JoinRequest = { userId: applicant.id, deptId: department.id, status: 0 };
      for (const { vehicle, system } of leaders.map(boxOf)) {
        vehicle.unshift({
          id: Math.max(0, ...[...vehicle, ...system].map(({ id }) => id)) + 1,
          type: JOIN_REQUEST,
          title: '加入企业申请',
          content: `${nickName}申请加入【${department.name}】企业`,
          createTime: textTime(Date.now()),
          isRead: 0,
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
      const wish = boxOf(judge).vehicle.find(({ id }) => String(id) === String(messageId))?.appJoinVo;
      if (!wish || !leads(judge, wish.deptId)) return fail('暂无审批权限');
      if (wish.status) return fail('该申请已处理');
      if (status !== 1 && status !== 2) return fail('审批结果不正确');
      if (status === 1) {
        if (!appIdentity || appIdentity > judge.appIdentity) return fail('角色设置不正确');
        const applicant = cloud.company.accounts.find(({ id }) => id === wish.userId);
        if (applicant) cloud.company.place(applicant, appIdentity, wish.deptId);
      }
      wish.status = status;
      return ok(null);
    },
  );

  app.get(`${family}/message/non-readV2`, async (request) => {
    const { system, vehicle } = boxOf(cloud.requireAccount(request));
    const noReadList = [...vehicle, ...system].filter(({ isRead }) => !isRead);
    return ok({ noReadList, totalCount: noReadList.length });
  });

  const lists = { v2Sys: 'system', cus: 'vehicle' } as const;
  for (const [part, kind] of Object.entries(lists)) {
    app.get<{ Querystring: { current?: string; pageSize?: string; typeId?: string } }>(
      `${family}/${part}/message/listV2`,
      async (request) => {
        const { typeId } = request.query;
        const messages = boxOf(cloud.requireAccount(request))[kind];
        return ok(
          paged(typeId ? messages.filter(({ type }) => String(type) === typeId) : messages, request.query),
        );
      },
    );
    app.post<{ Body: { messageId?: number | string } }>(`${family}/${part}/message/read`, async (request) => {
      const messages = boxOf(cloud.requireAccount(request))[kind];
      const found = messages.find(({ id }) => String(id) === String(request.body?.messageId));
      if (found) found.isRead = 1;
      return ok(null);
    });
  }
};
export default message;
