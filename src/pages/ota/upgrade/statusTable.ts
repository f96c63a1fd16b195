import type { OTAUpgradeInfo } from '@/api/ota';
import { PageType, type Notice } from './pageStates';

const { DEFAULT, SCHEDULED, IMMEDIATE, INSTALLING, SUCCESS, CONDITIONS_NOT_MET, FAILED } = PageType;

/** A command whose effect is waited for. */
export type Command = 'schedule' | 'cancel' | 'install';

export interface Situation {
  page: PageType;
  /** The result that the user has seen last. */
  seen?: string | null;
  /** The time of the scheduled installation has come. */
  isDue: boolean;
}

/** What an answer brings about; without a page the present one stays. */
export interface Outcome {
  page?: PageType;
  toast?: string;
  alert?: Notice;
  /** The versions have to be asked for again. */
  rechecks?: boolean;
}

type Judge = (info: OTAUpgradeInfo, situation: Situation) => Outcome | undefined;

/** Names a result, so that it is shown once. */
export const resultOf = ({ taskId }: OTAUpgradeInfo, page: PageType) =>
  `${taskId}_${page === SUCCESS ? 4 : 5}`;

export const firstError = ({ upgradeErrInfo }: OTAUpgradeInfo) => upgradeErrInfo[0]?.msg;

const follows = ({ page }: Situation) => page === SCHEDULED || page === INSTALLING;

const to =
  (page: PageType, toast?: string): Judge =>
  () => ({ page, toast });

/** On a page that follows a task the result is new, even if an earlier try has ended alike. */
const result =
  (page: PageType): Judge =>
  (info, now) =>
    follows(now) || (now.page !== page && now.seen !== resultOf(info, page)) ? { page } : undefined;

const refusal = (info: OTAUpgradeInfo): Notice => ({
  title: '升级失败',
  content: firstError(info) || '升级失败，请稍后重试',
});

const taskGone: Judge = (info, now) => {
  if (!follows(now)) return undefined;
  const hasBegun = now.page === INSTALLING || now.isDue;
  if (hasBegun && info.upgradeErrInfo.length) return { page: FAILED, alert: refusal(info) };
  return { page: DEFAULT, rechecks: true, toast: hasBegun ? undefined : '预约已取消' };
};

const calledOff: Judge = (_, now) =>
  follows(now)
    ? { page: DEFAULT, rechecks: true, toast: now.page === SCHEDULED ? '预约已取消' : undefined }
    : undefined;

const NOT_SCHEDULED = '预约升级失败，请重试';

const notBegun: Judge = (info) => {
  if (info.conditionsNotMetVos.length) return { page: CONDITIONS_NOT_MET };
  return info.upgradeErrInfo.length ? { page: IMMEDIATE, alert: refusal(info) } : undefined;
};

const cancelled: Judge = () => ({ page: DEFAULT, rechecks: true, toast: '已取消预约' });

type Row = { page: Judge } & Partial<Record<Command, Judge>>;

const scheduled: Row = { page: to(SCHEDULED), schedule: to(SCHEDULED, '预约升级成功') };
const installing: Row = { page: to(INSTALLING), install: to(INSTALLING), cancel: to(INSTALLING) };

/**
 * The whole course of an upgrade: what each upgrade status means for the page on view and, after a command, for the
 * wait until it shows. Where nothing stands, the wait goes on.
 */
export const statusTable: Record<number, Row | undefined> = {
  0: { page: taskGone, install: notBegun, cancel: cancelled },
  1: scheduled,
  2: {
    page: (_, now) => (follows(now) ? { page: DEFAULT, toast: NOT_SCHEDULED } : undefined),
    schedule: to(DEFAULT, NOT_SCHEDULED),
  },
  3: installing,
  4: { page: result(SUCCESS), install: result(SUCCESS) },
  5: {
    page: result(FAILED),
    install: (info) => (info.upgradeErrInfo.length ? { page: FAILED } : undefined),
  },
  6: installing,
  7: scheduled,
  8: { page: calledOff, cancel: cancelled },
};
