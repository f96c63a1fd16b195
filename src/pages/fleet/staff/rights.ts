import type { AppIdentity } from '@/core/flags';

const ADMINISTRATOR: AppIdentity = 3;

/** An administrator changes everybody, others only whoever stands below them; who has no known role changes nobody. */
export const mayEdit = (own: AppIdentity | undefined, member: AppIdentity) =>
  own === ADMINISTRATOR || (own !== undefined && member < own);

/** Numbers of the mobile networks; others are not worth a call. */
export const isMobilePhone = (phone = '') =>
  /^1(3\d|4[014-9]|5[0-35-9]|6[2567]|7[0-8]|8\d|9[0-35-9])\d{8}$/.test(phone);
