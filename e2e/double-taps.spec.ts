/*
 * Presses buttons twice in quick succession and checks that the second press does no harm,
 * wherever it lands. The helper measures a button once and clicks that point twice, so a sheet or
 * screen that opens in between receives the second click. The results are judged by the truck's
 * state, by counts of requests at the desk and by what is left on the screen.
 */
import type { Locator, Page } from '@playwright/test';
import {
  accountOf,
  button,
  expect,
  homeSettled,
  openScreen,
  press,
  requestsTo,
  skipStartPicture,
  tab,
  test,
} from './fixtures';

const captain = '13800000002';
const giver = '13800000007';

// Here the buttons of the air conditioner lie under those of its sheet.
test.use({
  viewport: { width: 375, height: 667 },
  // The map's library reads pixels back where there is no graphics card.
  expectedProblems: [/GPU stall/],
});

test.beforeEach(({ desk }) => skipStartPicture(desk));

/** As a cold hand does it: twice on the same spot, whatever lies there by then. */
async function doubleTap(page: Page, target: Locator) {
  // The trial run waits until the button can be clicked and scrolls it into view, but does not
  // click. Only then does the measured box hold for both clicks.
  await target.click({ trial: true });
  const { x, y, width, height } = (await target.boundingBox())!;
  // The second click follows after 120 milliseconds, and nothing is waited for after it.
  for (const pause of [120, 0]) {
    await page.mouse.click(x + width / 2, y + height / 2);
    await page.waitForTimeout(pause);
  }
}

test('double taps through sheets and back leave the truck as single ones would', async ({
  page,
  desk,
  openApp,
}) => {
  const [{ vin, controlCode }] = (await accountOf(desk, captain)).vehicles;
  await openApp(captain);
  await homeSettled(page);
  await doubleTap(page, button(page, '空调'));
  await button(page, '开启空调').click();
  await page.getByLabel('控车码第1位').click();
  await page.keyboard.type(controlCode);
  await expect(button(page, '关闭空调')).toBeVisible();
  // This state, taken once the air conditioner is on, is the reference for the end: none of the
  // double taps after it may change the air, its mode or the doors.
  const { air, airMode, doors } = await desk.get(`/vehicles/${vin}`);

  for (const answer of ['取消', '确定']) {
    await doubleTap(page, button(page, /^运行时间/));
    await doubleTap(page, button(page, answer));
    await expect(button(page, answer)).toBeHidden();
  }
  await doubleTap(page, button(page, '返回'));
  for (const card of [/^位置/, /^电池信息/, '控车记录']) {
    await doubleTap(page, button(page, card));
    // The tab has to be gone after a double tap on a card, which shows that the second tap did not
    // lead straight back.
    await expect(tab(page, '爱车')).toBeHidden();
    await doubleTap(page, button(page, '返回'));
    await expect(tab(page, '爱车')).toBeVisible();
  }
  expect(await desk.get(`/vehicles/${vin}`)).toMatchObject({ air, airMode, doors });
});

test('a key that is shared with double taps is given whole, and stays given', async ({
  page,
  desk,
  openApp,
}) => {
  await desk.post('/phone', { contacts: 30 });
  await openApp(giver);
  await page.getByText('数字钥匙', { exact: true }).click();
  await doubleTap(page, button(page, '分享数字钥匙'));
  await expect(button(page, /^撤销/)).toBeVisible();
  await doubleTap(page, button(page, '新增分享'));
  await doubleTap(page, button(page, '从通讯录选择'));
  await doubleTap(page, page.getByText(/^1\d{10}$/).first());
  // All four permissions must still be ticked, so the second tap on the contact has not unticked
  // one that came up under it.
  for (const name of ['解闭锁', '启动车辆', '空调', '寻车']) {
    await expect(page.getByRole('checkbox', { name })).toBeChecked();
  }
  const name = await page.getByLabel('姓名').inputValue();
  await doubleTap(page, button(page, '确认分享'));
  await doubleTap(page, button(page, '返回'));
  await expect(button(page, `撤销${name}的钥匙`)).toBeVisible();
  // Exactly one share and no withdrawal: the second tap on the confirm button may neither send the
  // key again nor take it back.
  expect(await requestsTo(desk, '/shareDigitalKey')).toHaveLength(1);
  expect(await requestsTo(desk, '/repealShareDigitalKey')).toEqual([]);
});

test('far down among the keys one is taken back, and its neighbours stay where they were', async ({
  page,
  desk,
  openApp,
}) => {
  await openApp(giver);
  await page.getByText('数字钥匙', { exact: true }).click();
  await button(page, '分享数字钥匙').click();
  const keys = page.getByRole('button', { name: /^撤销.*的钥匙$/ });
  const onView = () =>
    keys.evaluateAll((all) =>
      all
        .map((key) => ({ name: key.ariaLabel!, top: key.getBoundingClientRect().top }))
        .filter(({ top }) => top > 100 && top < innerHeight - 100)
        .sort((a, b) => a.top - b.top),
    );
  const list = '/key-service/getOwnerAuthorizationDigitalKeyList';
  await expect(keys.first()).toBeVisible();
  await page.mouse.move(180, 400);
  await expect(async () => {
    await page.mouse.wheel(0, 200);
    await page.waitForTimeout(200);
    expect(await requestsTo(desk, list)).toHaveLength(2);
  }).toPass();
  // The second page has come, and goes on below.
  await page.mouse.wheel(0, 200);
  // The same rows at the same heights, read 200 milliseconds apart, mean that scrolling has come
  // to rest. More than two are needed, as the next step takes three.
  await expect(async () => {
    const before = await onView();
    await page.waitForTimeout(200);
    expect(await onView()).toEqual(before);
    expect(before.length).toBeGreaterThan(2);
  }).toPass();

  const [above, chosen, next] = await onView();
  // The list is asked for twice more after the withdrawal, taking the count from 2 to 4. Both
  // answers are held back for 500 milliseconds, so a list that empties or jumps while reloading
  // would be noticed.
  await desk.post('/faults', { match: `POST ${list}`, delayMs: 500, times: 2 });
  await doubleTap(page, button(page, chosen.name));
  await expect(button(page, chosen.name)).toBeHidden();
  await expect.poll(async () => (await requestsTo(desk, list)).length).toBe(4);
  // Outlasts the delay, so the positions are read after the late answers have come.
  await page.waitForTimeout(600);
  // With rows at 200, 280 and 360, withdrawing the middle one must leave the first at 200 and
  // bring the third up to 280.
  expect((await onView()).slice(0, 2)).toEqual([above, { ...next, top: chosen.top }]);
  expect(await requestsTo(desk, '/repealShareDigitalKey')).toHaveLength(1);
});

test('what takes the place of a pressed button gets no second tap', async ({ page, desk, openApp }) => {
  await desk.post('/phone', { carrier: { possible: false } });
  await openApp();
  await doubleTap(page, button(page, '关闭登录提示'));
  await expect(button(page, '立即登录')).toBeVisible();
  await button(page, '立即登录').click();
  await doubleTap(page, button(page, '密码登录'));
  // The button offers the other way to sign in, so seeing it means that the password form is still
  // open. A second tap that counted would have switched back.
  await expect(button(page, '验证码登录')).toBeVisible();
});

test('a tap that moves the days or the map takes the day and the truck that it was meant for', async ({
  page,
  desk,
  openApp,
}) => {
  const { vehicles } = await accountOf(desk, captain);
  const [{ vin, plate }] = vehicles;
  // South of all others, where a button of its panel comes up.
  const south = { longitude: 107.4, latitude: 22 };
  await desk.patch(`/vehicles/${vin}`, { position: south, vehicleStatus: 2, speed: 0 });
  await openApp(captain);
  await openScreen(page, desk, 'VehicleDrivingAnalysis', { vin });
  const days = page.getByRole('tab', { name: /^\d+月\d+日$/ });
  // The first tap can move the row of days, putting another day under the same point. The day
  // first pressed must stay selected.
  for (const place of [2, 3]) {
    await doubleTap(page, days.nth(place));
    await expect(days.nth(place)).toHaveAttribute('aria-selected', 'true');
  }

  await desk.post('/phone', { kind: 'open', route: 'LocationMonitor' });
  // A digit from 1 to 9 after the name means that the trucks have been counted, so the press waits
  // for them.
  await press(page, /^所有车[1-9]/);
  await doubleTap(page, button(page, `${plate} 停车 0km/h`));
  await expect(page.getByRole('heading', { name: plate })).toBeVisible();
  // No other screen has come over the map.
  await press(page, /^所有车/);
  await expect(page.getByRole('heading', { name: plate })).toBeHidden();
});
