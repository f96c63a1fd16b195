import dayjs from 'dayjs';

export type Period = 'once' | 'everyDay';

/** When a preheat is to begin, as far as it has been chosen. */
export interface Start {
  period: Period;
  /** "YYYY-MM-DD"; of a daily one the first day. */
  date: string;
  /** "HH:mm" */
  time: string;
}

export const TOO_SOON = '未来5分钟内不可预约';
const LEAST_MINUTES = 5;
const DATE = 'YYYY-MM-DD';

const momentOf = ({ date, time }: Start) => dayjs(`${date} ${time}`);
const isChosen = ({ date, time }: Start) => !!date && !!time;

/** Whole minutes from now to a moment; one that has begun counts. */
const minutesTo = (moment: dayjs.Dayjs) => Math.trunc(moment.diff(dayjs()) / 60000) + 1;

/** The vehicle needs some minutes to be told: a daily start that is nearer counts for the day after. */
const isNear = (moment: dayjs.Dayjs) => moment.isBefore(dayjs().add(4, 'minute'));

export const isTooSoon = (start: Start) =>
  start.period === 'once' && isChosen(start) && minutesTo(momentOf(start)) < LEAST_MINUTES;

export const mayReserve = (start: Start) => isChosen(start) && !isTooSoon(start);

const firstDay = (moment: dayjs.Dayjs) =>
  dayjs()
    .add(isNear(moment) ? 1 : 0, 'day')
    .format(DATE);

export function withPeriod(start: Start, period: Period): Start {
  const isDaily = period === 'everyDay' && isChosen(start);
  return { ...start, period, date: isDaily ? firstDay(momentOf(start)) : start.date };
}

export function withTime(start: Start, time: string): Start {
  const today = dayjs().format(DATE);
  const date = start.period === 'everyDay' ? firstDay(momentOf({ ...start, date: today, time })) : start.date;
  return { ...start, time, date };
}

/** The time left until the start. */
export function getTimeToStart(start: Start) {
  if (!isChosen(start)) return '--';
  const moment = momentOf(start);
  const minutes = minutesTo(start.period === 'everyDay' && isNear(moment) ? moment.add(1, 'day') : moment);
  if (minutes <= 0) return '已过期';
  const hours = Math.floor(minutes / 60);
  return `${hours ? `${hours}小时` : ''}${minutes % 60}分钟`;
}

/** The first start as the cloud takes it, epoch seconds: a form left open for days still names one that is to come. */
export function startToSend(start: Start) {
  let moment = momentOf(start);
  while (start.period === 'everyDay' && moment.isBefore(dayjs())) moment = moment.add(1, 'day');
  return moment.valueOf() / 1000;
}

const twoDigits = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, index) => String(from + index).padStart(2, '0'));

/** The hours and their minutes on offer; today's begin five minutes from now. */
export function timesFrom(isToday: boolean) {
  const first = isToday ? dayjs().add(5, 'minute') : undefined;
  const option = (text: string) => ({ label: text, value: text });
  return twoDigits(first?.hour() ?? 0, 23).map((hour) => ({
    ...option(hour),
    children: twoDigits(first && Number(hour) === first.hour() ? first.minute() : 0, 59).map(option),
  }));
}
