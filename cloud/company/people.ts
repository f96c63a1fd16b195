/*
 * Holds the fixed data from which the company is built anew on each reset: a tree of departments,
 * the people with their places in it, and the password that they share. The reset copies each
 * department and spreads each person into a new account, so later changes to an account's own
 * fields don't reach these lists. Trucks are not named here: a person's own ones are given by
 * place in the truck list, those of the fleet follow from the department. Addresses are derived
 * from a person too, with ids of ten times his own and one more, so 1001 gets 10010 and 10011.
 */
import type { DeliveryAddress } from '@/api/deliveryAddress';
import type { Account, Department, SampleKey } from '../context';

/** Every sample account starts with it; the accounts themselves hold only its digest. */
export const samplePassword = 'Oak2026';

/** Who is on every identity card and driver's licence that is photographed here. */
export const photographedPerson = { name: '李晓明', idCard: '510104199203150017' };

/**
 * Departments without children are the teams that get trucks, and their order counts: the last
 * one, 123, takes the sweepers, while 111, 112, 121 and 122 share the rest. The first entry is the
 * one that the sample's wishes to join name. A parentId must never lead back to its own
 * department, or the search for what lies under it would not end.
 */
export const departments: Department[] = [
  { id: 100, name: '栎川物流集团', parentId: null },
  { id: 110, name: '西部运输公司', parentId: 100 },
  { id: 111, name: '干线一队', parentId: 110 },
  { id: 112, name: '西北二队', parentId: 110 },
  { id: 120, name: '东南运输公司', parentId: 100 },
  { id: 121, name: '港口车队', parentId: 120 },
  { id: 122, name: '冷链车队', parentId: 120 },
  { id: 123, name: '市政环卫队', parentId: 120 },
];

/**
 * An index must exist in the truck list, or the reset throws. A 'shared' key gives rights as a key
 * holder, anything else as an owner.
 */
interface Person extends Pick<
  Account,
  | 'id'
  | 'phone'
  | 'name'
  | 'nickName'
  | 'appIdentity'
  | 'authStatus'
  | 'idCardNumber'
  | 'sex'
  | 'description'
  | 'deptId'
  | 'levels'
> {
  /** Vehicles outside the fleet, by their place in the sample's list, with what is special about their key. */
  ownVehicles?: { index: number; levels: string[]; key?: SampleKey }[];
}

/** Home and depot of whoever has said his name. */
export const addressesOf = ({ id, name, phone }: Person): DeliveryAddress[] =>
  name
    ? [
        {
          id: id * 10,
          name,
          phone,
          city: '广东省 东莞市',
          address: '沙田镇港口大道18号 港口车队',
          isDefault: false,
        },
        {
          id: id * 10 + 1,
          name,
          phone,
          city: '四川省 成都市 龙泉驿区',
          address: '成龙大道二段88号3栋1204室',
          isDefault: true,
        },
      ]
    : [];

/**
 * Ids stay below 2001, where those of newly registered users begin. The order also decides who
 * chooses a truck first when drivers take turns.
 */
export const people: Person[] = [
  {
    id: 1001,
    phone: '13800000001',
    name: '周明远',
    nickName: '老周',
    appIdentity: 3,
    authStatus: 1,
    idCardNumber: '510104198203150019',
    deptId: 100,
    sex: 1,
    description: '车辆安全，准点到达',
  },
  {
    id: 1002,
    phone: '13800000002',
    name: '林秋云',
    nickName: '林队',
    appIdentity: 2,
    authStatus: 1,
    idCardNumber: '510105198907220028',
    deptId: 111,
    sex: 0,
    description: '干线一队',
  },
  {
    id: 1003,
    phone: '13800000003',
    name: '赵铁柱',
    nickName: '柱子',
    appIdentity: 1,
    authStatus: 1,
    idCardNumber: '51010619900105003X',
    deptId: 111,
    sex: 1,
    description: '十二年驾龄',
  },
  {
    id: 1004,
    phone: '13800000004',
    name: '何晓峰',
    nickName: '晓峰',
    appIdentity: 1,
    authStatus: 1,
    idCardNumber: '510107198611080034',
    sex: 1,
    description: '自己的车，自己的路',
    ownVehicles: [
      { index: 0, levels: ['1', '2', '3', '4'], key: 'activate' },
      { index: 1, levels: ['1', '2', '3', '4'], key: 'download' },
    ],
  },
  {
    id: 1005,
    phone: '13800000005',
    name: '孙小雨',
    nickName: '小雨',
    appIdentity: 1,
    authStatus: 1,
    idCardNumber: '510108199405160041',
    sex: 0,
    description: '替班司机',
    ownVehicles: [{ index: 2, levels: ['1', '3'], key: 'shared' }],
  },
  {
    id: 1006,
    phone: '13800000006',
    name: '',
    nickName: '新朋友',
    appIdentity: 0,
    authStatus: 0,
    sex: 1,
    description: '',
  },
  {
    id: 1007,
    phone: '13800000007',
    name: '罗大勇',
    nickName: '罗老板',
    appIdentity: 1,
    authStatus: 1,
    idCardNumber: '510110197904180052',
    sex: 1,
    description: '一台车，两班倒',
    ownVehicles: [{ index: 2, levels: ['1', '2', '3', '4'], key: 'download' }],
  },
  ...[
    ['高建国', 1, 112],
    ['陈玉兰', 2, 112],
    ['马长江', 1, 121],
    ['吴海涛', 2, 121],
    ['郑雪梅', 1, 122],
    ['冯志强', 1, 123],
    ['蒋文博', 1, 111],
    ['韩冬生', 1, 111],
    ['许志远', 2, 123],
  ].map(([name, appIdentity, deptId], index): Person => ({
    id: 1011 + index,
    phone: `138000000${11 + index}`,
    name: name as string,
    nickName: name as string,
    appIdentity: appIdentity as Account['appIdentity'],
    authStatus: 1,
    idCardNumber: `5101091985${String(index + 1).padStart(2, '0')}15005${index}`,
    deptId: deptId as number,
    sex: index % 3 === 1 ? 0 : 1,
    description: '',
    // He drives, and gives no commands from afar.
    ...(name === '韩冬生' && { levels: ['1', '2'] }),
  })),
];
