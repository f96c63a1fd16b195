import dayjs from 'dayjs';
import type { VehiclePermission } from '@/store/models/bleKeyModel';
import { permissionsFor, tick } from './permissionChoice';
import { cleanPhone, shareFault, shareRequest, type ShareForm } from './shareRequest';
import { choose, until, validFor } from './validity';

const masksOf = (permissions: VehiclePermission[]) =>
  permissions.filter(({ isChoice }) => isChoice).map(({ permissionMask }) => permissionMask);

test.each([
  ['without unlocking there is no starting', [], '0001', ['0001', '0002']],
  ['who may start may unlock', ['0001', '0002'], '0002', []],
  ['starting alone', [], '0002', ['0002']],
  ['the air conditioner alone', ['0001', '0002'], '0003', ['0001', '0002', '0003']],
])('%s', (_name, unticked, mask, after) => expect(tick(unticked, mask)).toEqual(after));

test('what the owner has unticked stays so when the vehicle offers other permissions', () => {
  const offered = ['0005', '0003', '0003'].map((permissionMask) => ({ permissionMask }) as VehiclePermission);
  expect(masksOf(permissionsFor([], ['0003']))).toEqual(['0001', '0002', '0004']);
  expect(masksOf(permissionsFor(offered, ['0003']))).toEqual(['0005']);
  expect(permissionsFor(offered)).toHaveLength(2);
});

test.each([
  ['138 0000 0001', '13800000001'],
  ['+86 138-0000-0001', '13800000001'],
  ['8613800000001', '13800000001'],
  ['138😀0000', '1380000'],
])('the number "%s" reads %s', (given, phone) => expect(cleanPhone(given)).toBe(phone));

const now = new Date('2026-06-01T12:00:00');
const form: ShareForm = {
  vin: 'VIN1',
  name: ' 小雨 ',
  phone: '13800000005',
  permissions: permissionsFor([], ['0002', '0003', '0004']),
  endTime: '2026-06-01 12:00:01',
};

test.each<[Partial<ShareForm>, string | undefined]>([
  [{}, undefined],
  [{ vin: ' ' }, '车辆信息获取失败，请重试'],
  [{ name: '  ' }, '请输入姓名和手机号'],
  [{ phone: '' }, '请输入姓名和手机号'],
  [{ phone: '12800000005' }, '请输入正确的手机号格式'],
  [{ phone: '1380000000' }, '请输入正确的手机号格式'],
  [{ permissions: permissionsFor([], ['0001', '0002', '0003', '0004']) }, '请至少选择一个权限'],
  [{ endTime: '2026-06-01 12:00:00' }, '到期时间需晚于当前时间'],
])('%j is answered with %s', (fields, fault) => expect(shareFault({ ...form, ...fields }, now)).toBe(fault));

test('the request names the holder as entered, and welcomes him with every key', () => {
  const request = shareRequest(form, now);
  expect(request).toMatchObject({
    vin: 'VIN1',
    sharePhoneNumber: '13800000005',
    shareUserName: ' 小雨 ',
    keyType: 1,
    times: 0,
    startTime: '2026-06-01 12:00:00',
    endTime: '2026-06-01 12:00:01',
  });
  expect(masksOf(request.permissionBean.permissionList)).toEqual(['0000', '0001']);
});

test('a validity is reckoned when it is chosen, and a time of one’s own when it is picked', () => {
  const day = validFor('day', dayjs('2026-01-31T23:30:10'));
  expect(day).toMatchObject({ endTime: '2026-02-01 23:30:59', opensAt: '2026-02-01' });
  expect(choose(day, 'day')).toBe(day);
  expect(choose(day, 'custom')).toEqual({ ...day, duration: 'custom' });
  expect(choose(day, 'forEver')).toMatchObject({
    endTime: '2106-01-01 00:00:00',
    opensAt: '2106-01-01 00:00',
  });
  expect(until('2026-03-01 08:30')).toMatchObject({ duration: 'custom', endTime: '2026-03-01 08:30:00' });
});
