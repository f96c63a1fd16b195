import dayjs from 'dayjs';
import { colors } from '@/core/colors';
import type { DigitalKeyRecord } from '@/store/models/bleKeyModel';

interface Badge {
  text: string;
  ground: string;
  color: string;
}

const grey = { ground: '#F3F4F6', color: colors.textFaint };
const badges: Partial<Record<number, Badge>> = {
  1: { text: '正常', ground: '#DCFCE7', color: '#16A34A' },
  2: { text: '冻结', ...grey },
  3: { text: '已撤销', ground: '#FFE7E8', color: colors.alarm },
  4: { text: '已过期', ...grey },
  5: { text: '未激活', ...grey },
};

/** What a shared key's card says of its state; nothing for a state that has no name. */
export function badgeOf({ status, isDownLoaded, endTime }: DigitalKeyRecord, now = Date.now()) {
  if (status !== 1) return badges[status];
  // A key without an end never runs out.
  if (dayjs(endTime).valueOf() < now) return badges[4];
  return badges[isDownLoaded ? 1 : 5];
}

/** The day of a time that the key service has written; "--" without one. */
export function dayOf(time: string) {
  const day = dayjs(time);
  return day.isValid() ? day.format('YYYY-MM-DD') : '--';
}

/** A mobile number without its middle; any other as it stands. */
export function maskPhone(phoneNumber: string) {
  const digits = phoneNumber.replace(/\D/g, '');
  return digits.length === 11 ? `${digits.slice(0, 3)}****${digits.slice(-4)}` : phoneNumber;
}
