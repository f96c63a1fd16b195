import { baiDuMap, gaoDeMap, tencentMap } from './mapHandoff';
import { toastShown } from './toast';

jest.mock('./phone', () => ({ isAndroid: false, isIos: true }));
const mockPhone = { installed: true, openUrl: jest.fn(async (_url: string) => {}) };
jest.mock('@/platform/systemSettings', () => ({
  systemSettings: {
    canOpenUrl: async () => mockPhone.installed,
    openUrl: (url: string) => mockPhone.openUrl(url),
  },
}));

const settle = () => new Promise(setImmediate);
const place = { latitude: 30.5, longitude: 104.1, address: '天府大道 1&2号#东门' };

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
