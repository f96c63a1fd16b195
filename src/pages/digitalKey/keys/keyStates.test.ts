import type { DigitalKeyRecord, DigitalKeyVehicle } from '@/store/models/bleKeyModel';
import { entriesOf, listFault } from './carEntries';
import { givenKeyStatus } from './ownKeyStatus';

const key = (dkId: string, isDownLoaded: 0 | 1, status: number) =>
  ({ dkId, isDownLoaded, status }) as DigitalKeyRecord;

test.each([
  ['not fetched yet', [key('K1', 0, 1)], 5],
  ['to be fetched again', [key('K1', 1, 5)], 5],
  ['usable', [key('K1', 1, 1)], 1],
  ['gone', [key('K1', 0, 5)], 0],
  ['frozen', [key('K1', 1, 2)], 0],
  ['its own record counts', [key('K0', 0, 1), key('K1', 1, 1)], 1],
  ['else the first one', [key('K0', 0, 1), key('K2', 1, 1)], 5],
  ['none', [], 0],
])('a shared key: %s', (_name, keys, status) => expect(givenKeyStatus(keys, 'K1')).toBe(status));

test('activated keys come first on their page, each with a number to know it by', () => {
  const vehicle = (vin: string, dkStatus: number, vehicleNumber = '') =>
    ({ vin, dkStatus, vehicleNumber, dkType: 0, dkId: '' }) as DigitalKeyVehicle;
  const page = [
    vehicle('LQC2026TRK00001AB', 3),
    vehicle('B', 1, '川B'),
    vehicle('C', 0, '川C'),
    vehicle('D', 1),
  ];
  expect(entriesOf(page).map(({ plateNumber }) => plateNumber)).toEqual(['川B', 'D', 'K00001AB', '川C']);
});

test.each([
  ['请求超时，请检查网络连接或稍后重试', '请求超时，请检查网络连接后重试'],
  ['SDK获取车辆列表异常', 'SDK异常，请稍后重试或联系技术支持'],
  ['网络连接失败', '网络连接失败'],
  ['', '请求车辆列表失败!'],
])('the failure "%s" reads "%s"', (message, text) => expect(listFault(new Error(message))).toBe(text));
