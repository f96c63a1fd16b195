/*
 * Drives the driver's report from its cover on, with fake timers and a faked HTTP client that
 * stands for the cloud. A test sets `vehicles` before it opens the screen, since the list is
 * requested on opening, and then works the cover by its labels. What came of it shows in whether
 * the loading text is there and in which vins have landed in `asked`. Storage, toasts and `asked`
 * are emptied before each test, so no consent or remembered vehicle carries over.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { httpClient } from '@/core/http';
import type { AppNavigation } from '@/core/navigation';
import { DataStorage } from '@/core/storage';
import { pass, press, show, toasts } from '@/testing/screen';
import DriverReport from './DriverReport';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true }));
jest.mock('@/components/pictures/LoopingVideo', () => ({
  LoopingVideo: ({ children }: { children: React.ReactNode }) => children,
}));
jest.mock('@/platform/music', () => ({
  openMusic: () => ({ play() {}, pause() {}, close() {}, seekTo() {} }),
}));

const vehicle = (vin: string, isAudit = 1) => ({ vin, plateNumber: `川${vin}`, isAudit });

/** What the cloud says of the user's vehicles, and after how long. */
let vehicles: { after: number; data: object[] };
/**
 * The vins of the summary requests in their order, repeats included.
 */
const asked: string[] = [];

beforeEach(async () => {
  jest.useFakeTimers();
  toasts.length = 0;
  asked.length = 0;
  await DataStorage.clear();
  jest.spyOn(httpClient, 'get').mockImplementation(async (path, params) => {
    // The path tells the requests apart: a summary is noted and answered at once, anything else
    // counts as the vehicle list. The list waits on the fake clock even with `after: 0`, so it
    // arrives only once a test lets time pass.
    if (!path.includes('/summary/')) {
      await new Promise((resolve) => setTimeout(resolve, vehicles.after));
      return { code: 200, msg: '', data: vehicles.data };
    }
    asked.push((params as { vin: string }).vin);
    return { code: 200, msg: '', data: { baseInfo: { username: '赵铁柱' } } };
  });
});
afterEach(() => jest.useRealTimers());

async function open() {
  const navigation = { isFocused: () => true } as unknown as AppNavigation;
  show(<DriverReport navigation={navigation} route={{ key: '', name: 'DriverReport' }} />);
  // The report mounts its pager only with a height above zero, so the test has to report a size
  // itself.
  fireEvent(screen.getByTestId('report'), 'layout', { nativeEvent: { layout: { width: 375, height: 812 } } });
  await pass(100);
}
const start = () => press('同意并开启年度报告');
const isLoading = () => !!screen.queryByText('正在为您加载运营报告');

test('starts only with the consent, whose last state the sign-in finds', async () => {
  vehicles = { after: 0, data: [vehicle('A')] };
  await open();
  await start();
  expect([toasts, isLoading()]).toEqual([['请同意用户协议和隐私政策后继续'], false]);
  await press('同意协议');
  await press('同意协议');
  expect(await DataStorage.get('agree')).toBe('{"agree":false}');
});

test('goes straight on with the only vehicle that is approved, and opens after just under three seconds', async () => {
  vehicles = { after: 0, data: [vehicle('A'), vehicle('B', 0)] };
  await open();
  await press('同意协议');
  await start();
  expect(isLoading()).toBe(true);
  await pass(2600);
  expect(screen.getByText('100%')).toBeTruthy();
  // 2600 + 300 = 2900 ms still load and 2930 ms no longer do, which pins the opening to a window
  // of 30 ms.
  await pass(300);
  expect(isLoading()).toBe(true);
  await pass(30);
  expect(isLoading()).toBe(false);
  expect(asked).toEqual(['A', 'A']);
});

test('asks for one of several, and stays on the cover without an answer', async () => {
  vehicles = { after: 0, data: [vehicle('A'), vehicle('B')] };
  await open();
  await press('同意协议');
  await start();
  await press('关闭');
  await pass(400);
  expect(isLoading()).toBe(false);
  await start();
  await press('川B');
  expect([isLoading(), asked]).toEqual([true, ['B']]);
});

test('waits three seconds for a slow list, then takes the vehicles that the phone remembers', async () => {
  vehicles = { after: 9000, data: [] };
  await DataStorage.save('vehicleList', JSON.stringify([vehicle('C')]));
  await open();
  await press('同意协议');
  await start();
  // The limit of 3000 ms runs from the start, not from the request: 2800 ms falls short of it,
  // 3100 ms is past it, and the list would need 9000.
  await pass(2800);
  expect(isLoading()).toBe(false);
  await pass(300);
  expect([isLoading(), asked]).toEqual([true, ['C']]);
});
