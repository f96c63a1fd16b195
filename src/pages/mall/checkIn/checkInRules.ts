import dayjs from 'dayjs';
import type { PointsTask } from '@/api/points';
import type { TabName } from '@/core/navigation';

/** Once a day: whoever has checked in today, or by a clock that was ahead, comes back tomorrow. */
export function mayCheckIn(signDay: string[] = [], now = Date.now()) {
  const startOfDay = dayjs(now).startOf('day').valueOf();
  return signDay.every((day) => !(dayjs(day).valueOf() >= startOfDay));
}

/** The run of days with today's check-in: it begins anew when yesterday's is missing. */
export function runWithToday(signDay: string[] = [], now = Date.now()) {
  if (signDay.some((day) => dayjs(day).isSame(now, 'day'))) return signDay;
  const yesterday = dayjs(now).subtract(1, 'day');
  const goesOn = signDay.some((day) => dayjs(day).isSame(yesterday, 'day'));
  return [...(goesOn ? signDay : []), dayjs(now).format('YYYY-MM-DD')];
}

const WEEK = 7;

/** What a check-in has brought the user nearer to, after so many days in a row. */
export const streakText = (days: number) =>
  days < WEEK
    ? `已连续签到${days}天，再连续签到${WEEK - days}天有惊喜`
    : `已连续签到${days}天，获得额外积分奖励`;

export const isDone = ({ progress, totalProgress }: PointsTask) =>
  !!totalProgress && progress === totalProgress;

const tabs: readonly string[] = ['discover', 'service', 'car', 'buyACar', 'mine'] satisfies TabName[];

/** Where a task is done: one of Home's tabs or a screen, if this version has it. */
export function placeOf(intent: string | undefined, screens: readonly string[]) {
  if (intent && tabs.includes(intent)) return { tab: intent as TabName };
  return intent && screens.includes(intent) ? { screen: intent } : undefined;
}
