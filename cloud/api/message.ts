import type { Account, CloudPart } from '../context';
import { ok, paged } from '../reply';
import { textTime } from '../time';

interface Message {
  id: number;
  /** 3 for every system notice */
  type: number;
  title: string;
  content: string;
  createTime: string;
  isRead: 0 | 1;
}

interface Box {
  system: Message[];
  vehicle: Message[];
}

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
