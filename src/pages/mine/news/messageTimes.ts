import { dateOf, twoDigits } from '@/core/time';

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

function passed(time: string, otherwise: (date: Date) => string) {
  const date = dateOf(time);
  if (Number.isNaN(date.getTime())) return time;
  const seconds = Math.floor((Date.now() - date.getTime()) / 1000);
  if (seconds < MINUTE) return '刚刚';
  if (seconds < HOUR) return `${Math.floor(seconds / MINUTE)}分钟前`;
  if (seconds < DAY) return `${Math.floor(seconds / HOUR)}小时前`;
  return otherwise(date);
}

/** When a message came, as short as a list wants it. */
export const formatMessageTime = (time: string) =>
  passed(time, (date) => `${date.getMonth() + 1}月${date.getDate()}日`);

/** The same to the minute. */
export const formatMessageInfoTime = (time: string) =>
  passed(
    time,
    (date) =>
      `${twoDigits(date.getMonth() + 1)}月${twoDigits(date.getDate())}日 ${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`,
  );
