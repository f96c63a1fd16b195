import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import * as ota from '@/api/ota';
import { later } from '@/testing/fakeCloud';
import { leaveDeadSpot, pass, press, show, toasts } from '@/testing/screen';
import BatchOTAUpgrade from './BatchOTAUpgrade';
import OTAUpgrade from './OTAUpgrade';

jest.mock('@shopify/flash-list', () => ({ FlashList: jest.requireActual('react-native').FlatList }));
jest.mock('react-native-webview', () => ({ WebView: () => null }));

const ok = <T,>(data: T) => ({ code: 200, msg: '', data });
const REFUSED = { code: 500, msg: '车辆正在升级', data: null };
const open = (Screen: ComponentType<any>, params?: object) =>
  show(<Screen navigation={{ isFocused: () => true }} route={{ params }} />);

let answers: ((reply: object) => void)[];
const confirm = jest.spyOn(ota, 'upgradeConfirm');

beforeEach(() => {
  jest.useFakeTimers();
  toasts.length = 0;
  answers = [];
  confirm.mockReset().mockImplementation(() => {
    const { promise, answer } = later<any>();
    answers.push(answer);
    return promise;
  });
});
afterEach(() => jest.useRealTimers());

test.each([
  ['on the screen', () => {}, ['取消预约中...', '车辆正在升级']],
  ['after leaving', () => screen.unmount(), ['取消预约中...', '取消预约川A1的软件升级失败：车辆正在升级']],
])('a cancel that is refused %s', async (_, meanwhile, heard) => {
  const scheduled = { upgradeStatus: 1, installSchduledTime: Date.now() + 3600000 };
  const info = { ...scheduled, upgradeErrInfo: [], conditionsNotMetVos: [] };
  jest.spyOn(ota, 'checkUpgrade').mockResolvedValue(ok(info));
  jest.spyOn(ota, 'getUpgradeDetail').mockResolvedValue(ok(info));
  open(OTAUpgrade, { vin: 'V1', plateNumber: '川A1' });
  await pass(10);
  toasts.length = 0;
  fireEvent.press(screen.getByText('取消预约'));
  await pass(400);
  fireEvent.press(screen.getByText('确定'));
  await pass(10);
  meanwhile();
  await act(async () => answers[0](REFUSED));
  expect(toasts).toEqual(heard);
});

test('a check that failed in a dead spot is made again after it, and its notice closes', async () => {
  const info = { upgradeStatus: 0, upgradeErrInfo: [], conditionsNotMetVos: [] };
  const upgradeVersion = { versionNumber: 'V2.1', taskId: 'T1' };
  const check = jest.spyOn(ota, 'checkUpgrade').mockRejectedValueOnce(new Error('网络错误'));
  check.mockClear().mockResolvedValue(ok({ ...info, upgradeVersion }));
  open(OTAUpgrade, { vin: 'V1', plateNumber: '川A1' });
  await pass(10);
  expect(screen.getByText('版本检测失败')).toBeTruthy();
  await leaveDeadSpot();
  expect(screen.queryByText('版本检测失败')).toBeNull();
  expect(screen.getByText(/V2\.1/)).toBeTruthy();
  await leaveDeadSpot();
  expect(check).toHaveBeenCalledTimes(2);
});

test('bookings of two trucks are cancelled within one slow answer', async () => {
  const trucks = ['V1', 'V2'].map((vin) => ({ vin, plateNumber: `川${vin}`, otaAble: 1 }));
  jest.spyOn(ota, 'batchOTAUpgradeList').mockResolvedValue(ok({ records: trucks, total: 2 }));
  jest.spyOn(ota, 'batchOTAUpgradeRecord').mockResolvedValue(ok({ records: [], total: 0 }));
  open(BatchOTAUpgrade);
  await pass(10);
  for (const { vin } of trucks) {
    await press(`川${vin}`);
    fireEvent.press(screen.getByText('预约记录'));
    await pass(400);
    fireEvent.press(screen.getByText('取消预约'));
    expect(confirm).toHaveBeenLastCalledWith(expect.objectContaining({ vins: [vin] }));
    await pass(400);
    fireEvent.press(screen.getByText('批量预约升级'));
  }
  screen.unmount();
  answers[0](ok(null));
  answers[1](REFUSED);
  await pass(10);
  expect(toasts).toEqual(['取消预约川V2的软件升级失败：车辆正在升级']);
});
