import { permissions } from '../permissions';
import { simulator } from '../simulator';
import type { Contact, Contacts } from './types';

const person = (name: string, ...phones: string[]): Contact => ({ name, phones, hasThumbnail: false });

/** Invented people, numbers as phones really keep them: with blanks, dashes and country codes. */
const sample: Contact[] = [
  person('陈建国', '138 0000 0003'),
  person('赵敏', '+86 139-0000-0021', '028-8555 0021'),
  person('李师傅（夜班）', '13700000022'),
  person('王小雨', '136 0000 0023'),
  person('Andy 周', '+8613500000024'),
  person('成都配件仓库', '028-8555 0025'),
  person('没有号码的人'),
];

export const contacts: Contacts = {
  async getAll() {
    const readable = simulator.available && (await permissions.check('contacts')) === 'granted';
    if (!readable) throw new Error('没有通讯录权限');
    return sample;
  },
};
