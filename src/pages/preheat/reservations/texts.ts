import dayjs from 'dayjs';
import type { PreheatReservation } from '@/api/operateTask';
import { severalVehicles } from '@/components/vehicle/severalVehicles';
import { colors } from '@/core/colors';

const MINUTE = 60000;
const HOUR = 60 * MINUTE;

const momentText = (form: string) => (ms?: number) => (ms ? dayjs(ms).format(form) : '');
export const formatDate = momentText('YYYY-MM-DD');
export const formatTime = momentText('HH:mm');
const formatMoment = momentText('M月D日 HH:mm');

/** When a reservation begins, epoch milliseconds. */
export const startOf = ({ startTime }: PreheatReservation) => (startTime ? startTime * 1000 : undefined);

/** The time left until a start; a minute that has begun counts whole. */
export function getTimeToStart(start?: number) {
  if (!start) return '';
  const left = start - Date.now() + MINUTE;
  if (left <= 0) return '0时0分';
  return `${Math.floor(left / HOUR)}时${Math.floor((left % HOUR) / MINUTE)}分`;
}

interface PreheatStatus {
  text: string;
  /** What the details say, which know no other states. */
  detail: string;
  color: string;
  canCancel?: boolean;
}

const ended: PreheatStatus = { text: '预约结束', detail: '预约结束', color: colors.blue };
const statuses: Record<number, PreheatStatus> = {
  0: { text: '预约成功', detail: '预约成功', color: '#56D9B6', canCancel: true },
  1: ended,
  2: ended,
  3: { text: '预约取消', detail: '预约取消', color: colors.textFaint },
};
const unknown: PreheatStatus = { text: '预约取消', detail: '', color: colors.textFaint };

/** Only a number names a state; the cloud's text "0" is none. */
export const statusOf = ({ taskStatus = 0 }: PreheatReservation) =>
  (typeof taskStatus === 'number' && statuses[taskStatus]) || unknown;

/** Tells a reservation from its neighbours: "川A12345 3月1日 06:00". */
export const nameOf = (reservation: PreheatReservation) =>
  `${severalVehicles(reservation.plateNumber?.split('、') ?? [])} ${formatMoment(startOf(reservation))}`.trim();

export const isOnce = ({ cycle }: PreheatReservation) => cycle === -1;
export const getCycleText = ({ cycle }: PreheatReservation) => (String(cycle) === '1440' ? '每天' : '仅一次');
