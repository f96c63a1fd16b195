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

const surnames = [
  ...'王李张刘陈杨黄赵吴周徐孙马朱胡郭何高林罗郑梁谢宋唐许韩冯邓曹彭曾肖田董袁潘于蒋蔡余杜叶程苏魏',
];
const givenNames = [...'伟强磊军勇杰涛明超亮刚平辉鹏华飞鑫波斌宇'];

/** As many as the desk asks for; one in ten has a Latin name. */
const crowd = (count: number) =>
  Array.from({ length: count }, (_, index) => {
    const family = surnames[(index * 7) % surnames.length];
    const given = givenNames[index % givenNames.length] + givenNames[(index * 13) % givenNames.length];
    const name = index % 10 ? family + given : `${String.fromCharCode(65 + (index % 26))}ndrew ${index}`;
    return person(name, `139${String(10000000 + index * 97)}`);
  });

export const contacts: Contacts = {
  async getAll() {
    const isReadable = simulator.available && (await permissions.check('contacts')) === 'granted';
    if (!isReadable) throw new Error('没有通讯录权限');
    const asked = (await simulator.phoneState()).contacts;
    if (asked === 'unreadable') throw new Error('通讯录读取失败');
    return typeof asked === 'number' ? crowd(asked) : sample;
  },
};
