import { textTime } from '../time';
import type { Account, Cloud } from '../context';

export interface JoinRequest {
  userId: number;
  deptId: number;
  /** 0: undecided, 1: approved, 2: turned down. */
  status: 0 | 1 | 2;
}

export interface Message {
  id: number;
  /** 3 for every system notice */
  type: number;
  /** Without one the app finds a word for the content. */
  title?: string;
  content: string;
  createTime: string;
  isRead: 0 | 1;
  /** Somebody's wish to join; shared by all who may decide on it. */
  appJoinVo?: JoinRequest;
}

export interface Box {
  system: Message[];
  vehicle: Message[];
}

export const SYSTEM_NOTICE = 3;
export const JOIN_REQUEST = 6;

/** The kinds of message, each of which a user can switch off. */
export const messageTypes = [
  { id: 1, name: '充电提醒' },
  { id: 2, name: '胎压提醒' },
  { id: 4, name: '电池预热提醒' },
  { id: 5, name: '蓄电池提醒' },
  { id: JOIN_REQUEST, name: '加入企业申请' },
  { id: SYSTEM_NOTICE, name: '系统通知' },
];

const MINUTE = 60 * 1000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

const notices = [
  {
    title: '数字钥匙使用提示',
    content: '靠近车辆时请保持手机蓝牙开启，即可自动连接并解锁车门。',
    age: 3 * DAY,
  },
  { title: '冬季用车提醒', content: '气温较低，出车前 30 分钟预约电池预热，可减少续航损失。', age: 9 * DAY },
];

/** What trucks report, over and over. */
const reports: { type: number; title?: string; content: (plate: string) => string }[] = [
  { type: 1, title: '充电完成', content: (plate) => `您的车辆${plate}已充电完成，请及时拔枪。` },
  { type: 2, title: '胎压提醒', content: (plate) => `您的车辆${plate}左前轮胎压偏低，请检查。` },
  { type: 1, content: (plate) => `您的车辆${plate}电池电量已充至80%，预计40分钟后充满。` },
  { type: 4, content: (plate) => `您的车辆${plate}已完成电池预热，可以出发。` },
  { type: 5, content: (plate) => `您的车辆${plate}蓄电池电压低，请尽快启动车辆。` },
  { type: 1, content: (plate) => `您的车辆${plate}已开启智能补电，预计30分钟后完成。` },
];

/** The administrator has had his fleet for long. */
const LONG_LIST = 500;
const RARELY_LOOKS = '13800000001';

/** What lies in a user's box when he first looks. */
export function sampleBox({ phone, currentVin, vehicles }: Account, { trucks, company }: Cloud): Box {
  let id = 1;
  const entry = (
    message: Pick<Message, 'type' | 'content'> & Partial<Message>,
    age: number,
    unreadFor = 7 * DAY,
  ): Message => ({
    id: id++,
    createTime: textTime(Date.now() - age),
    isRead: age > unreadFor ? 1 : 0,
    ...message,
  });
  const plateOf = (vin?: string) => (vin && trucks.get(vin)?.plateNumber) || undefined;
  const system = notices.map(({ title, content, age }) =>
    entry({ type: SYSTEM_NOTICE, title, content }, age),
  );

  const own = plateOf(currentVin);
  if (!own) return { system, vehicle: [] };
  const first = [
    { report: reports[0], age: 26 * MINUTE },
    { report: reports[1], age: 2 * DAY },
  ].map(({ report, age }) => entry({ ...report, content: report.content(own) }, age));
  if (phone !== RARELY_LOOKS) return { system, vehicle: first };

  const vins = [...vehicles.keys()];
  const wishes = (['罗大勇', '蒋文博', '方远'] as const).map((name, status) => {
    const applicant = company.accounts.find((account) => account.name === name);
    const content = `${name}申请加入【${company.departments[0].name}】企业`;
    const appJoinVo = {
      userId: applicant?.id ?? 0,
      deptId: company.departments[0].id,
      status,
    } as JoinRequest;
    return entry(
      { type: JOIN_REQUEST, title: '加入企业申请', content, appJoinVo },
      (3 + 40 * status) * HOUR,
      DAY,
    );
  });
  const others = Array.from({ length: LONG_LIST - first.length - wishes.length }, (_, index) => {
    const report = reports[(index * 5 + (index >> 2)) % reports.length];
    const plate = plateOf(vins[(index * 7) % vins.length]) ?? own;
    return entry({ ...report, content: report.content(plate) }, 5 * HOUR + index * 7 * HOUR, 12 * HOUR);
  });
  const byTime = (a: Message, b: Message) => (a.createTime < b.createTime ? 1 : -1);
  return { system, vehicle: [...first, ...wishes, ...others].sort(byTime) };
}
