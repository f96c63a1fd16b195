import type { Account, Company } from '../context';
import { DAY, textTime } from '../time';
import type { Truck, Trucks } from '../vehicles/types';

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

type News = Pick<Message, 'type' | 'content'> & Partial<Message>;

export interface Box {
  system: Message[];
  vehicle: Message[];
}

const CHARGE = 1;
const TYRES = 2;
export const SYSTEM_NOTICE = 3;
export const PREHEAT_REPORT = 4;
const LOW_VOLTAGE = 5;
export const JOIN_REQUEST = 6;

/** The kinds of message, each of which a user can switch off. */
export const messageTypes = [
  { id: CHARGE, name: '充电提醒' },
  { id: TYRES, name: '胎压提醒' },
  { id: PREHEAT_REPORT, name: '电池预热提醒' },
  { id: LOW_VOLTAGE, name: '蓄电池提醒' },
  { id: JOIN_REQUEST, name: '加入企业申请' },
  { id: SYSTEM_NOTICE, name: '系统通知' },
];

const HOUR = 3600000;

const notices = [
  {
    title: '数字钥匙使用提示',
    content: '靠近车辆时请保持手机蓝牙开启，即可自动连接并解锁车门。',
    age: 3 * DAY,
    isRead: 0,
  },
  {
    title: '冬季用车提醒',
    content: '气温较低，出车前 30 分钟预约电池预热，可减少续航损失。',
    age: 9 * DAY,
    isRead: 1,
  },
] as const;

/** A user's box begins with what his trucks have reported lately; all but the newest he has read. */
const KEPT = 500;
const LONGEST_DAYS = 60;
const UNREAD_MS = 3 * HOUR;
/** Gets the wishes of those who want to join. */
const ADMINISTRATOR = '13800000001';
/** No charge takes longer. */
const LONGEST_CHARGE = 3 * HOUR;

/** bar and V: a truck reports when it falls below them. */
const LOWEST_PRESSURE = 2.5;
const LOWEST_VOLTAGE = 24.3;

const byTime = (a: Message, b: Message) => b.createTime.localeCompare(a.createTime);

/** What users are told. Reports follow from what trucks have done, and go to everybody who had the truck then. */
export function createMessages(company: Company, trucks: Trucks) {
  const boxes = new Map<number, Box & { until: number }>();
  /** By user, the types that he doesn't want. */
  const unwanted = new Map<number, Set<number>>();
  /** Trucks whose last report of a kind still holds. */
  const reported = new Set<string>();
  let nextId = 1;

  const wants = ({ id }: Account, type: number) => !unwanted.get(id)?.has(type);

  const messageOf = (news: News, time = Date.now()): Message => ({
    id: nextId++,
    createTime: textTime(time),
    isRead: 0,
    ...news,
  });

  /** The charges that have ended since a moment, newest first: only trucks that were to tell of it then do. */
  const chargesSince = ({ tenures }: Account, since: number) =>
    tenures
      .filter(({ to }) => to > since)
      .flatMap(({ vin, from, to }) => {
        const { plateNumber, chargeWarnFlag, chargeWarnSince = 0 } = trucks.get(vin) ?? {};
        const content = `您的车辆${plateNumber}已充电完成，请及时拔枪。`;
        return trucks.history
          .charges(vin, since - LONGEST_CHARGE, Date.now())
          .filter(({ end }) => end > since && end >= from && end < to)
          .filter(({ end }) => end >= chargeWarnSince === chargeWarnFlag)
          .map(({ end }) => messageOf({ type: CHARGE, title: '充电完成', content }, end));
      })
      .sort(byTime);

  /** The sample's wishes to join: one is open, the others are decided. */
  const sampleWishes = () =>
    ['罗大勇', '蒋文博', '方远'].map((name, status) => {
      const { id: deptId, name: fleet } = company.departments[0];
      const userId = company.accounts.find((account) => account.name === name)?.id ?? 0;
      const content = `${name}申请加入【${fleet}】企业`;
      const appJoinVo = { userId, deptId, status } as JoinRequest;
      const news = { type: JOIN_REQUEST, title: '加入企业申请', content, appJoinVo };
      return messageOf(news, Date.now() - (3 + 40 * status) * HOUR);
    });

  function firstBox(account: Account) {
    const { registered = 0, phone, vehicles } = account;
    const now = Date.now();
    const days = Math.min(LONGEST_DAYS, Math.ceil(KEPT / Math.max(1, vehicles.size)));
    const charges = chargesSince(account, Math.max(registered, now - days * DAY)).slice(0, KEPT);
    const box = {
      until: now,
      system: notices
        .filter(({ age }) => now - age > registered)
        .map(({ age, ...notice }) => messageOf({ type: SYSTEM_NOTICE, ...notice }, now - age)),
      vehicle: [...charges, ...(phone === ADMINISTRATOR ? sampleWishes() : [])].sort(byTime),
    };
    const unreadFrom = textTime(now - UNREAD_MS);
    for (const message of box.vehicle) {
      if (message.createTime < unreadFrom && message.appJoinVo?.status !== 0) message.isRead = 1;
    }
    return box;
  }

  function boxOf(account: Account) {
    let box = boxes.get(account.id);
    if (!box) boxes.set(account.id, (box = firstBox(account)));
    const charges = wants(account, CHARGE) ? chargesSince(account, box.until) : [];
    box.until = Date.now();
    if (charges.length) box.vehicle.unshift(...charges);
    return box;
  }

  const deliver = (account: Account, kind: keyof Box, news: News) =>
    void boxOf(account)[kind].unshift(messageOf(news));

  /** To everybody who has the truck and wants to hear of such things. */
  function report({ vin, plateNumber }: Truck, type: number, title: string, content: string) {
    for (const account of company.accounts) {
      if (!account.vehicles.has(vin) || !wants(account, type)) continue;
      deliver(account, 'vehicle', { type, title, content: `您的车辆${plateNumber}${content}` });
    }
  }

  /** Once when it becomes so, and again only after it had ended. */
  function watch(truck: Truck, type: number, isSo: boolean, title: string, content: string) {
    const mark = `${type} ${truck.vin}`;
    if (isSo && !reported.has(mark)) report(truck, type, title, content);
    reported[isSo ? 'add' : 'delete'](mark);
  }
  trucks.onChange((truck) => {
    const { tirePressures, lowVoltage } = truck;
    const isSoft = tirePressures.some((pressure) => pressure < LOWEST_PRESSURE);
    watch(truck, TYRES, isSoft, '胎压提醒', '有轮胎胎压偏低，请检查。');
    watch(truck, LOW_VOLTAGE, lowVoltage < LOWEST_VOLTAGE, '蓄电池低电', '蓄电池电压低，请尽快启动车辆。');
  });

  const notify = (account: Account, title: string, content: string) =>
    deliver(account, 'system', { type: SYSTEM_NOTICE, title, content });

  return {
    boxOf,
    deliver,
    report,
    wants,

    /** A system notice; the app then loads the user and his vehicle anew. */
    notify,

    /** Tells everybody whose rights on a truck are others after this change. */
    tellChanges({ vin, plateNumber }: Truck, change: () => void) {
      const levels = () => company.accounts.map(({ vehicles }) => vehicles.get(vin)?.join());
      const before = levels();
      change();
      levels().forEach((now, place) => {
        if (now === before[place]) return;
        const isNew = now && !before[place];
        notify(
          company.accounts[place],
          '用车权限变更',
          isNew
            ? `您现在可以使用${plateNumber}。`
            : `您对${plateNumber}的用车权限${now ? '有变化' : '已结束'}。`,
        );
      });
    },

    /** A user's messages of one kind, newest first, without those that he has switched off. */
    of: (account: Account, kind: keyof Box) =>
      boxOf(account)[kind].filter(({ type }) => wants(account, type)),

    subscribe(account: Account, type: number, isWanted: boolean) {
      // What has happened until now still goes by the former wish.
      boxOf(account);
      const types = unwanted.get(account.id) ?? new Set();
      unwanted.set(account.id, types);
      types[isWanted ? 'delete' : 'add'](type);
    },

    clear() {
      [boxes, unwanted, reported].forEach((all) => all.clear());
      nextId = 1;
    },
  };
}

export type Messages = ReturnType<typeof createMessages>;
