import { phoneReg, typedPhone } from '@/core/phoneNumber';
import { getLocalTimeString } from '@/core/time';
import type { ShareDkEntity, VehiclePermission } from '@/store/models/bleKeyModel';
import { WELCOME } from './permissionChoice';

export interface ShareForm {
  vin: string;
  name: string;
  phone: string;
  permissions: VehiclePermission[];
  endTime: string;
}

/** A number as typed, pasted or picked, without what can't belong to it. */
export const cleanPhone = (text: string) => typedPhone(text.replace(/[\s\u{1F600}-\u{1F64F}]/gu, ''));

/** Why the key can't be shared so, if so. */
export function shareFault({ vin, name, phone, permissions, endTime }: ShareForm, now = new Date()) {
  if (!vin.trim()) return '车辆信息获取失败，请重试';
  if (!name.trim() || !phone.trim()) return '请输入姓名和手机号';
  if (!phoneReg.test(phone)) return '请输入正确的手机号格式';
  if (!permissions.some(({ isChoice }) => isChoice)) return '请至少选择一个权限';
  // Texts of one form compare like the moments they stand for.
  if (endTime <= getLocalTimeString(now)) return '到期时间需晚于当前时间';
  return undefined;
}

export const shareRequest = (form: ShareForm, now = new Date()): ShareDkEntity => ({
  vin: form.vin,
  permissionBean: { permissionList: [WELCOME, ...form.permissions.filter(({ isChoice }) => isChoice)] },
  sharePhoneNumber: form.phone,
  shareUserName: form.name,
  keyType: 1,
  startTime: getLocalTimeString(now),
  times: 0,
  endTime: form.endTime,
});
