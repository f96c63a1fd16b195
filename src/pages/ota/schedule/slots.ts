import dayjs, { type Dayjs } from 'dayjs';
import type { Option } from '@/components/pickers/OptionWheels';
import { twoDigits } from '@/core/time';

/** The day ("YYYY-MM-DD"), the hour and the minute; what can't be chosen is missing. */
export type Choice = readonly string[];

interface Slot extends Option {
  value: string;
}

const STEP = 10;
const slot = (value: string, children?: Slot[]): Slot => ({
  label: value,
  value,
  children: children as Slot['children'],
});

/** The hours of a day between two moments of it, each with its slots: the outer ones may have none. */
function hoursOf(first: Dayjs, last: Dayjs): Slot[] {
  const hours: Slot[] = [];
  for (let hour = first.hour(); hour <= last.hour(); hour++) {
    const from = hour === first.hour() ? first.minute() : 0;
    const to = hour === last.hour() ? last.minute() : 59;
    const minutes: Slot[] = [];
    for (let minute = Math.ceil(from / STEP) * STEP; minute <= to; minute += STEP)
      minutes.push(slot(twoDigits(minute)));
    hours.push(slot(twoDigits(hour), minutes));
  }
  return hours.some(({ children }) => children?.length) ? hours : [];
}

/** The starts that can be chosen at this moment: in steps of 10 minutes, 10 minutes to 24 hours ahead. */
export function slotsFrom(moment: Dayjs): Slot[] {
  const now = moment.startOf('minute');
  const first = now.add(10, 'minute');
  const tomorrow = now.add(1, 'day');
  const isToday = first.isSame(now, 'day');
  return [
    { label: '今天', day: now, hours: isToday ? hoursOf(first, now.endOf('day')) : [] },
    { label: '明天', day: tomorrow, hours: hoursOf(isToday ? tomorrow.startOf('day') : first, tomorrow) },
  ].map(({ label, day, hours }) => ({ ...slot(day.format('YYYY-MM-DD'), hours), label }));
}

/**
 * What the wheels come to stand on: an hour without slots gives way to the next one, and a minute that the hour doesn't
 * have to its first.
 */
export function settle(days: readonly Slot[], [day, hour, minute]: Choice): Choice {
  const hours = days.find(({ value }) => value === day)?.children ?? [];
  const asked = Math.max(
    0,
    hours.findIndex(({ value }) => value === hour),
  );
  const found = hours.slice(asked).find(({ children }) => children?.length);
  if (!found?.children) return [day];
  const keeps = found.value === hour && found.children.some(({ value }) => value === minute);
  return [day, found.value, keeps ? minute : found.children[0].value];
}

/** The wheels as they open: on the earliest start. */
export function openWheels(moment = dayjs()) {
  const days = slotsFrom(moment);
  const first = days.find(({ children }) => children?.length) ?? days[0];
  return { days, choice: settle(days, [first.value]) };
}

/** The wheels on a new day: around the same moment, if it can still be chosen. */
export function renewWheels(choice: Choice) {
  const wheels = openWheels();
  const isKept = choice.length > 1 && String(settle(wheels.days, choice)) === String(choice);
  return isKept ? { ...wheels, choice } : wheels;
}
