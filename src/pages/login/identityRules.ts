import type { IdentityCard } from '@/api/realName';

export interface IdentityForm {
  name: string;
  idCard: string;
  start: string;
  end: string;
}

/** Public addresses of the card's two uploaded sides; an empty text is a missing one. */
export interface IdentityPictures {
  portrait: string;
  emblem: string;
}

const idCardReg = /^[1-9]\d{5}(19|20)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12][0-9]|3[01])\d{3}[\dxX]$/;

/** YYYY-MM-DD, also with "/", "." or nothing between; the day must exist. */
function isDate(text: string) {
  const [, year, , month, day] = /^(\d{4})([-/.]?)(\d{2})\2(\d{2})$/.exec(text) ?? [];
  if (!year) return false;
  const date = new Date(`${year}-${month}-${day}T00:00:00Z`);
  return !Number.isNaN(date.getTime()) && date.getUTCDate() === Number(day);
}

/** The first thing that keeps the form from being sent. The end may be "长期", so it is no date to check. */
export function identityFault({ name, idCard, start, end }: IdentityForm, pictures: IdentityPictures) {
  if (!name.trim()) return '请输入姓名';
  if (!pictures.portrait) return '请上传身份证人像面';
  if (!pictures.emblem) return '请上传身份证国徽面';
  if (!start) return '请输入起始日期';
  if (!end) return '请输入结束日期';
  if (idCard.length !== 18) return '请输入18位身份证号码';
  if (!idCardReg.test(idCard)) return '请输入正确的身份证号码';
  if (!isDate(start)) return '请输入正确的起始日期';
  return undefined;
}

export const readForm = ({ name, idCard, valid }: IdentityCard): IdentityForm => ({
  name,
  idCard,
  start: valid.slice(0, 10),
  end: valid.slice(11),
});
