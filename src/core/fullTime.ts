import dayjs from 'dayjs';

/** A time as users read it, to the second; one that can't be read stays as it came. */
export function fullTime(time: string) {
  const moment = dayjs(time);
  return moment.isValid() ? moment.format('YYYY-MM-DD HH:mm:ss') : time;
}
