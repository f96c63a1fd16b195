/*
 * Checks on a very small screen that controls, notices and texts are neither covered, cut off nor
 * out of view. Some tests compare the boxes of two elements, some ask for an element to be wholly
 * in the viewport, and others poll unreadable until it reports nothing. Where long names matter,
 * the desk brings them in before the app is opened, so that the first load has them already. Most
 * screens are then opened by name instead of being reached by taps.
 */
import type { Locator } from '@playwright/test';
import {
  accountOf,
  button,
  expect,
  homeSettled,
  openScreen,
  press,
  skipStartPicture,
  tab,
  test,
} from './fixtures';
import { unreadable } from './readable';

const administrator = '13800000001';
const captain = '13800000002';
const owner = '13800000004';

// The smallest phone: what lies over something does it there first.
test.use({ viewport: { width: 320, height: 568 } });
test.beforeEach(({ desk }) => skipStartPicture(desk));

/**
 * Boxes that merely touch don't overlap, since the comparisons are strict: one from y 0 to 40 and
 * another from y 40 to 80 fail at 40 < 40. An element without a box throws, so that a vanished
 * toast can't pass as one that covers nothing.
 */
async function overlap(one: Locator, other: Locator) {
  const [a, b] = [await one.boundingBox(), await other.boundingBox()];
  if (!a || !b) throw new Error('Both must be on screen');
  return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}

test('the way to the fleet never rests over a control', async ({ page, openApp }) => {
  await openApp(captain);
  await homeSettled(page);
  const fleet = page.getByRole('button', { name: '车队管理' });
  await expect(fleet).toBeInViewport({ ratio: 1 });
  const find = page.getByRole('button', { name: /^寻车/ });
  // The wheel scrolls what lies under the mouse, so the pointer goes onto the control first.
  // Hovering may itself scroll, which is why the distance is measured afterwards: a control at 500
  // and a button at 420 give a turn of 80.
  await find.hover();
  // As far as brings the control to where the button stands.
  await page.mouse.wheel(0, (await find.boundingBox())!.y - (await fleet.boundingBox())!.y);
  await expect(fleet).not.toBeInViewport();
  await page.mouse.wheel(0, -2000);
  await expect(fleet).toBeInViewport({ ratio: 1 });
});

test('a toast never covers the dialog that it belongs to', async ({ page, openApp }) => {
  await openApp(captain);
  await homeSettled(page);
  await tab(page, '我的').click();
  await page.getByRole('button', { name: '车队管理' }).filter({ visible: true }).last().click();
  await page.getByRole('button', { name: /^车辆\(/ }).click();
  await page.getByRole('button', { name: '绑定驾驶员' }).first().click();
  const confirm = page.getByRole('button', { name: '确认' });
  // Confirmed with no driver chosen: the notice appears and the dialog stays, so both can be
  // measured.
  await confirm.click();
  const toast = page.getByText('未检测到司机信息变更');
  await expect(toast).toBeVisible();
  expect(await overlap(toast, page.getByRole('heading', { name: '绑定驾驶员' }))).toBe(false);
  expect(await overlap(toast, confirm)).toBe(false);
});

test('a toast leaves the agreements of the sign-in to be read', async ({ page, desk, openApp }) => {
  // No phone number, so the app starts signed out.
  await openApp();
  await openScreen(page, desk, 'CodeLogin');
  await page.getByRole('button', { name: '密码登录' }).click();
  await page.getByPlaceholder('请输入手机号').fill('13800000004');
  await page.getByRole('button', { name: '登录', exact: true }).click();
  const toast = page.getByText('请勾选同意协议!');
  await expect(toast).toBeVisible();
  expect(await overlap(toast, page.getByText(/登录即同意/))).toBe(false);
});

test('the chosen truck stands first, and in view', async ({ page, desk, openApp }) => {
  const { vehicles } = await accountOf(desk, captain);
  // The last of the list, so that its place in view later comes from having been chosen.
  const chosen = vehicles[vehicles.length - 1];
  await openApp(captain);
  const picker = page.getByRole('button', { name: /^选择车辆/ });
  await picker.click();
  await page.getByRole('button', { name: '搜索车辆' }).click();
  await page.getByPlaceholder('请输入车牌号、VIN或自编号').fill(chosen.vin.slice(-6));
  await page.getByText(chosen.vin).click();
  // The picker bears the new plate once the choice has been taken over; opened sooner, it could
  // still show the old order.
  await expect(page.getByRole('button', { name: new RegExp(`^选择车辆.*${chosen.plate}`) })).toBeVisible();
  await picker.click();
  await expect(page.getByRole('radio', { name: chosen.plate })).toBeInViewport({ ratio: 1 });
});

test('the last signs of a long plate tell trucks apart where one is chosen', async ({
  page,
  desk,
  openApp,
}) => {
  await desk.post('/long-texts');
  await openApp(captain);
  await page.getByRole('button', { name: /^选择车辆/ }).click();
  const plate = page.getByRole('radio', { name: /挂/ }).first().getByText(/挂$/);
  await expect(plate).toBeVisible();
  // A text of 180 in a box of 120 would give 60; zero means that nothing of the plate is cut off.
  expect(await plate.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBe(0);
});

test('whatever the fleet calls its trucks and people, every text can be read', async ({
  page,
  desk,
  openApp,
}) => {
  // Four minutes, because this one test walks through the tabs and the whole list of screens, and
  // each may poll for up to 15 seconds.
  test.setTimeout(240000);
  await desk.post('/long-texts');
  const { vehicles } = await accountOf(desk, administrator);
  // The eighth truck: the administrator's account must hold at least that many, or the
  // destructuring throws.
  const { vin, plate: plateNumber } = vehicles[7];
  const truck = { vin, plateNumber };
  // One that moves in its yard alone: the label of the whole ring stands below it.
  await desk.post('/faults', {
    match: 'GET /behavior/analyze-speed',
    body: { code: 200, msg: '成功', data: { speeds: [{ label: '0-20', value: 1 }] } },
  });
  await openApp(administrator);
  // Polls, since a layout may still be settling when its first text shows. The second check looks
  // for a focusable element inside another.
  const isReadable = async () => {
    await expect.poll(() => unreadable(page), { timeout: 15000 }).toEqual([]);
    // Who hears an iPhone's screen gets to no button inside another.
    await expect(page.locator('[tabindex="0"] [tabindex="0"]').filter({ visible: true })).toHaveCount(0);
  };
  for (const title of ['爱车', '服务', '商城', '我的']) {
    await tab(page, title).click();
    await isReadable();
  }
  // Each with something that shows once its answers are there.
  const screens: [route: string, shows: string | RegExp, params?: object][] = [
    ['VehicleList', /^VIN码/],
    ['VehicleInfo', '车辆基础信息', { ...truck, type: 2 }],
    ['VehicleCtrlRecords', plateNumber, truck],
    ['VehicleDrivingAnalysis', '车速分析', truck],
    ['BatteryPreheatAdd', '加热温度设定', { ...truck, tempAble: 1 }],
    ['VehicleSelect', '电量', { vehicleSelect: [] }],
    ['OTAUpgrade', /^V3.*RC1$/, truck],
    ['BatchOTAUpgrade', '查看历史记录'],
    ['OTAUpgradeHistory', /^版本号/, truck],
    ['LocationMonitorList', /^剩余电量/],
    ['VehicleDetail', '基础信息', truck],
    ['VehicleManager', /^司机列表（[1-9]/, truck],
    ['DriverInfo', /^手机号/],
    ['OrgSelectScreen', /港口车队$/],
    ['VehicleSelectScreen', /^自编号/],
    ['BusinessJoinInvite', /\.\.\.$/],
    ['InviteDriver', '所属车队', { vin }],
    ['ChargingMonitor', /^充电车辆/],
    ['ScreenNews', '查看详情'],
    ['AddressList', '阿卜杜热合曼'],
    ['RecordDetail', '物流信息', { data: {} }],
  ];
  for (const [route, shows, params] of screens) {
    await test.step(route, async () => {
      await openScreen(page, desk, route, params);
      // A screen still loading has little text to find fault with, so the check waits for
      // something that came with the answers.
      await expect(page.getByText(shows).filter({ visible: true }).first()).toBeVisible();
      await isReadable();
      // openScreen begins by waiting for the tab bar, so each round has to end on Home or the next
      // one would hang.
      await desk.post('/phone', { kind: 'open', route: 'Home' });
    });
  }
});

test('orders of the workshop can be read with the longest texts', async ({ page, desk, openApp }) => {
  await desk.post('/long-texts');
  await openApp(captain);
  await openScreen(page, desk, 'MaintenanceHistory');
  await expect(page.getByText('服务进度').first()).toBeVisible();
  await expect.poll(() => unreadable(page)).toEqual([]);
});

test.describe('without the cloud', () => {
  // Set for this group alone: in the other tests here a 503 in the console still counts as a
  // problem.
  test.use({ expectedProblems: [/status of 503/] });

  test('after a failed load nothing lies over the button that tries again', async ({
    page,
    desk,
    openApp,
  }) => {
    const [{ vin, plate }] = (await accountOf(desk, owner)).vehicles;
    await openApp(owner);
    // Planted after the start and before the screen opens, so that the screen's own first request
    // meets it.
    await desk.post('/faults', { match: 'GET /operate-log/list', status: 503 });
    await openScreen(page, desk, 'VehicleCtrlRecords', { vin, plateNumber: plate });
    const toast = page.getByText('请求控车记录失败!');
    await expect(toast).toBeVisible();
    expect(await overlap(toast, button(page, '重新加载'))).toBe(false);
  });
});

test('the key’s distances are set in sight of the truck', async ({ page, desk, openApp }) => {
  const [{ vin, plate }] = (await accountOf(desk, owner)).vehicles;
  await openApp(owner);
  await press(page, '激活');
  await press(page, '好的');
  await press(page, '我知道了');
  await openScreen(page, desk, 'BleKeyManagement', { vin, plateNumber: plate });
  await page.getByText('无感解闭锁距离调整').click();
  for (const side of ['左解锁', '右解锁']) {
    await expect(page.getByRole('slider', { name: side })).toBeInViewport({ ratio: 1 });
  }
  const start = page.getByRole('tab', { name: '一键启动' });
  // A tab without a box gives NaN, and NaN is not less than 2, so the comparison at the end fails
  // instead of passing by accident.
  const height = async () => (await start.boundingBox())?.y ?? NaN;
  const before = await height();
  await start.click();
  // The second height is taken only when the other tab's slider is there, as before that nothing
  // could have moved.
  await expect(page.getByRole('slider', { name: '一键启动' })).toBeVisible();
  // The page itself may move by a point: so much doesn't fit.
  expect(Math.abs((await height()) - before), 'the tabs stay under the finger').toBeLessThan(2);
});

test('the notes of an upgrade stand as high as their text', async ({ page, desk, openApp }) => {
  const [{ vin, plate }] = (await accountOf(desk, owner)).vehicles;
  await openApp(owner);
  await openScreen(page, desk, 'OTAUpgrade', { vin, plateNumber: plate });
  const notes = page.locator('iframe').first();
  const text = notes.contentFrame().locator('body');
  await expect(text).toContainText('更安心');
  const heightOf = async (part: Locator) => (await part.boundingBox())?.height ?? 0;
  // Frame less text: 300 and 280 give 20 and pass, 300 and 320 give -20 and poll on until the
  // frame has grown.
  await expect.poll(async () => (await heightOf(notes)) - (await heightOf(text))).toBeGreaterThanOrEqual(0);
});
