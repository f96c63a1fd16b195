/*
 * Calls the functions that hand a destination to a map app and checks the address they open or the
 * toast they show instead. The phone is replaced by `mockPhone`, which says whether an app is
 * installed and records what is opened. The calls aren't awaited, so each test lets them finish
 * with `settle`.
 */
import { toastShown } from '@/core/toast';
import { baiDuMap, gaoDeMap, navigateTo, navigateToVehicle, tencentMap } from './mapHandoff';

jest.mock('@/core/phone', () => ({ isAndroid: false, isIos: true }));
const mockPhone = { installed: true, openUrl: jest.fn(async (_url: string) => {}) };
// The methods look up `mockPhone` only when called: this factory may run before that constant has
// its value.
jest.mock('@/platform/systemSettings', () => ({
  systemSettings: {
    canOpenUrl: async () => mockPhone.installed,
    openUrl: (url: string) => mockPhone.openUrl(url),
  },
}));

const settle = () => new Promise(setImmediate);
/**
 * Unescaped, the `&` would begin another parameter and the `#` would cut off the rest as the hash.
 */
const place = { latitude: 30.5, longitude: 104.1, address: '天府大道 1&2号#东门' };

// One test takes the app away, so it is put back for the next.
beforeEach(() => (mockPhone.installed = true));

test.each([
  [gaoDeMap, 'dname', 'dlat', '30.5'],
  [baiDuMap, 'title', 'location', '30.5,104.1'],
  [tencentMap, 'to', 'tocoord', '30.5,104.1'],
])('an address with signs of its own arrives whole', async (open, nameField, pointField, point) => {
  open(place);
  await settle();
  const { searchParams, hash } = new URL(mockPhone.openUrl.mock.lastCall![0]);
  expect(searchParams.get(nameField)).toBe(place.address);
  expect(searchParams.get(pointField)).toBe(point);
  expect(hash).toBe('');
});

test('a missing map app is named, a missing address has a stand-in', async () => {
  const toasts: string[] = [];
  toastShown.on((text) => toasts.push(text));
  gaoDeMap({ ...place, address: '' });
  await settle();
  expect(decodeURI(mockPhone.openUrl.mock.lastCall![0])).toContain('dname=未知地址');
  mockPhone.installed = false;
  tencentMap(place);
  await settle();
  expect(toasts).toEqual(['请先安装腾讯地图！']);
});

// A longitude of 0 counts as missing, just like absent coordinates or no target at all.
test.each([
  [{ ...place, longitude: 0 }, '位置信息错误，请稍后再试！'],
  [{ address: '成都市' }, '位置信息错误，请稍后再试！'],
  [undefined, '位置信息错误，请稍后再试！'],
])('%o is no place to go to, and a truck is told apart', async (target, text) => {
  const toasts: string[] = [];
  const end = toastShown.on((shown) => toasts.push(shown));
  // Forgets the addresses opened by earlier tests, or the last expectation would fail.
  mockPhone.openUrl.mockClear();
  navigateTo(2, target);
  navigateToVehicle(3, target);
  await settle();
  end();
  expect(toasts).toEqual([text, `车辆${text}`]);
  expect(mockPhone.openUrl).not.toHaveBeenCalled();
});

test('the chosen app leads the way, and one that fails to start is named', async () => {
  const toasts: string[] = [];
  toastShown.on((shown) => toasts.push(shown));
  navigateTo(2, place);
  await settle();
  expect(mockPhone.openUrl.mock.lastCall![0]).toMatch(/^baidumap:/);
  // The app counts as installed here but opening it is refused once, which gives another text than
  // a missing app does.
  mockPhone.openUrl.mockRejectedValueOnce(new Error('no activity'));
  navigateToVehicle(1, place);
  await settle();
  expect(toasts).toEqual(['导航失败，请检查是否安装高德地图APP']);
});
