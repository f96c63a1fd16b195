import type { Cloud } from '../context';

/** Ends as the text itself does: what tells two apart is often the last of a long one. */
const before = (text: string, filler: string, length: number) =>
  filler.slice(0, Math.max(0, length - text.length)) + text;

/** Gives everything that has a name the longest that its field takes, or that fleets have been seen to give. */
export function lengthenTexts({ trucks, company }: Cloud) {
  for (const { vin, id, plateNumber, software } of trucks.all()) {
    trucks.change(vin, {
      plateNumber: `临时牌照 ${plateNumber} 挂`,
      customNumbering: before(`${id}号`, '西南冷链干线备用牵引', 10),
      address: '新疆维吾尔自治区克孜勒苏柯尔克孜自治州阿合奇县南大街与团结路交叉口以东三百米物流园北门',
      software: { ...software, build: '-20250310_RC1' },
    });
  }
  for (const department of company.departments) {
    department.name = before(department.name, '成都市龙泉驿区干线零担与冷链运输联合', 20);
  }
  for (const account of company.accounts) {
    if (account.name) account.name = `${account.name}·阿卜杜热合曼吐尔逊`.slice(0, 12);
    account.nickName = `${account.nickName}（西南干线夜班替班）`.slice(0, 12);
    for (const address of account.addresses) {
      address.name = '阿卜杜热合曼';
      address.city = '新疆维吾尔自治区 克孜勒苏柯尔克孜自治州 阿合奇县';
      address.address = before(address.address, '南大街与团结路交叉口以东三百米物流园北门二号楼五单元', 30);
    }
  }
}

export const longMessage = {
  title: '关于调整冬季高寒地区电池预约加热与远程空调开启时长的通知',
  content:
    '各位车友：进入冬季后，高寒地区车辆请在出车前一小时预约电池加热；远程空调每次运行时长由十分钟调整为二十分钟。如有疑问，请致电服务热线或前往就近的服务网点咨询。',
};
