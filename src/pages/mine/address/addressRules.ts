import type { NewAddress } from '@/api/deliveryAddress';
import { phoneReg } from '@/core/phoneNumber';

/** The first thing that is missing or wrong, in the words for the user. */
export function faultIn({ name, phone, city, address }: NewAddress) {
  if (!name.trim()) return '请输入收货人姓名！';
  if (phone.trim().length !== 11) return '请输入收货人电话！';
  if (!phoneReg.test(phone)) return '请输入正确的手机号！';
  if (!city.trim()) return '请选择所在地区！';
  return address.trim() ? undefined : '请输入详细地址！';
}

/** A new address's lines run together, but no two numbers: "12" and "3栋" is not "123栋". */
export const joined = (address: string) =>
  address
    .trim()
    .replace(/(\d)[\r\n]+(?=\d)/g, '$1 ')
    .replace(/[\r\n]+/g, '');

/** A known address keeps a blank for each line's end. */
export const spaced = (address: string) => address.trim().replace(/\r?\n/g, ' ');
