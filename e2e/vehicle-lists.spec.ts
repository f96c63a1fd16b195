/*
 * Checks three vehicle lists: the captain's fleet with its filters, search and driver binding, the
 * administrator's list while another screen covers it, and the driver's own trucks with the choice
 * of the current one. The helpers at the top find cards by the VIN in their test id, so a test can
 * take a vehicle from `desk` and look for the same one on screen. What the app changes is read
 * back from `desk`, either from the accounts or from the journal of requests. Faults and a cut
 * network are set through `desk` before the step that has to meet them.
 */
import type { Page } from '@playwright/test';
import {
  accountOf,
  betweenPresses,
  expect,
  homeSettled,
  openScreen,
  press,
  skipStartPicture,
  tab,
  test,
  type Account,
  type Desk,
} from './fixtures';

const administrator = '13800000001';
const captain = '13800000002';
const driver = '13800000003';

/**
 * Works backwards from the accounts: it keeps those of identity 1 that list the truck, and gives
 * their names in the order of the accounts. Comparisons with `toEqual` rely on that order staying
 * the same.
 */
const driversOf = async (desk: Desk, vin: string) =>
  (await desk.get<(Account & { appIdentity: number })[]>('/accounts'))
    .filter(
      ({ appIdentity, vehicles }) => appIdentity === 1 && vehicles.some((vehicle) => vehicle.vin === vin),
    )
    .map(({ name }) => name);

const card = (page: Page, vin: string) => page.getByTestId(`vehicle-${vin}`);
const cards = (page: Page) => page.getByTestId(/^vehicle-/);
/**
 * Without a tile the button leads straight to the list, with one there is a page between. Waiting
 * for the first card lets callers hover or scroll at once.
 */
const openList = async (page: Page, title: string, tile?: RegExp) => {
  await homeSettled(page);
  await tab(page, '我的').click();
  await page.getByRole('button', { name: title }).filter({ visible: true }).last().click();
  if (tile) await page.getByRole('button', { name: tile }).click();
  await expect(cards(page).first()).toBeVisible();
};

/** A list that still glides closes what was opened over it. */
const choose = (page: Page, name: string, option: string) =>
  expect(async () => {
    await page.getByRole('button', { name }).click();
    // The short limit makes an attempt fail soon when the menu has closed again, so that the next
    // one starts with opening it.
    await page.getByRole('menuitem', { name: option }).click({ timeout: 1000 });
  }).toPass();

test.beforeEach(({ desk }) => skipStartPicture(desk));

test.describe('the fleet’s archive', () => {
  test.use({ expectedProblems: [/Failed to load resource|WebSocket connection/] });

  test('a captain finds a truck, changes its drivers, and still has the list without a network', async ({
    page,
    desk,
    openApp,
  }) => {
    const { vehicles } = await accountOf(desk, captain);
    // The second truck is the one worked on. The first serves as a marker: it heads the list, so
    // its leaving and entering the viewport tells how far the list is scrolled.
    const { vin } = vehicles[1];
    // Makes this truck answer to the offline filter further down, which has to hide the first one.
    await desk.patch(`/vehicles/${vin}`, { online: false });
    // Taken before anything is changed, because the binding is compared with it at the end.
    const before = await driversOf(desk, vin);
    await openApp(captain);
    await openList(page, '车队管理', /^车辆\(/);

    // However far he has scrolled, what he chooses shows from the top.
    await cards(page).first().hover();
    await page.mouse.wheel(0, 2000);
    await expect(card(page, vehicles[0].vin)).not.toBeInViewport();
    await choose(page, '剩余电量', '全部');
    await expect(card(page, vehicles[0].vin)).toBeInViewport();

    // The first letter of a search brings him there as well, and the others follow.
    await cards(page).first().hover();
    await page.mouse.wheel(0, 2000);
    await expect(card(page, vehicles[0].vin)).not.toBeInViewport();
    const search = page.getByPlaceholder('请输入车牌号、自编号或车辆VIN');
    // Typed key by key with pauses, as the list jumps to the top at the first letter while the
    // rest is still coming. The value is checked afterwards to show that no letter was lost on the
    // way.
    await search.pressSequentially(vin.slice(-8), { delay: 100 });
    await expect(search).toHaveValue(vin.slice(-8));
    await expect(cards(page)).toHaveCount(1);
    await search.clear();

    // One menu makes way for the other at a single touch, and for the list when that is scrolled.
    const band = (await page.getByRole('button', { name: /^剩余电量/ }).boundingBox())!;
    await press(page, '车辆状态');
    await betweenPresses(page);
    await page.mouse.click(band.x + 20, band.y + 20);
    // An array asks for exactly these five entries in this order, so entries left over from the
    // status menu would fail it.
    await expect(page.getByRole('menuitem')).toHaveText(['全部', /12%/, /40%/, /80%/, /100%/]);
    await betweenPresses(page);
    await page.mouse.wheel(0, 100);
    await expect(page.getByRole('menuitem')).toHaveCount(0);

    await choose(page, '车辆状态', '离线');
    await expect(card(page, vin)).toBeVisible();
    await expect(card(page, vehicles[0].vin)).toBeHidden();
    await search.fill(vin.slice(-8));
    await expect(cards(page)).toHaveCount(1);

    // One driver goes, the others stay bound although nobody touched them.
    await card(page, vin).getByRole('button', { name: '绑定驾驶员' }).click();
    // This click takes a tick away, as he is among the drivers already bound; the check of
    // `before` below confirms it.
    await page.getByRole('checkbox', { name: '赵铁柱' }).click();
    await page.getByRole('button', { name: '确认' }).click();
    await expect(page.getByText('绑定成功!')).toBeVisible();
    await expect(card(page, vin).getByText('赵铁柱')).toBeHidden();
    expect(before).toContain('赵铁柱');
    expect(await driversOf(desk, vin)).toEqual(before.filter((name) => name !== '赵铁柱'));
    // The search and the offline filter are still in force after the binding.
    await expect(cards(page)).toHaveCount(1);

    // The reload discards what the page held in memory, so the cards that appear afterwards come
    // from what the phone has kept. The drivers are not had that way, hence the second message.
    await desk.post('/phone', { network: false });
    await page.reload();
    await openScreen(page, desk, 'VehicleList');
    await expect(page.getByText('请求车辆列表失败!')).toBeVisible();
    await card(page, vehicles[0].vin).getByRole('button', { name: '绑定驾驶员' }).click();
    await expect(page.getByText('司机信息加载失败，请稍后重试')).toBeVisible();
  });
});

test('under another screen a list draws only the rows that fit, and keeps its place', async ({
  page,
  desk,
  openApp,
}) => {
  await openApp(administrator);
  await homeSettled(page);
  await openScreen(page, desk, 'VehicleList');
  await cards(page).first().hover();
  await page.mouse.wheel(0, 2000);
  const row = card(page, (await accountOf(desk, administrator)).vehicles[8].vin);
  const records = row.getByRole('button', { name: '充电记录' });
  // The second visit starts from the place the first one returned to, so a shift that shows only
  // on repetition is caught too.
  for (let visit = 0; visit < 2; visit++) {
    // Hovering scrolls the button into view if it has to. Doing so before the measurement keeps
    // the click from moving the row afterwards.
    await records.hover();
    const place = await row.boundingBox();
    await records.click();
    await expect(row).toBeHidden();
    await press(page, '上一日');
    // Counts the cards in the document whether visible or not, which is why it works while another
    // screen covers the list.
    expect(await cards(page).count()).toBeLessThan(15);
    // Nor does anything turn in the tabs below.
    await expect
      .poll(() =>
        page.evaluate(
          () => document.getAnimations().filter(({ playState }) => playState === 'running').length,
        ),
      )
      .toBe(0);
    await press(page, '返回');
    await expect.poll(() => row.boundingBox()).toEqual(place);
  }
});

test('a driver changes the current truck on its card: once, however often he taps, and not when refused', async ({
  page,
  desk,
  openApp,
}) => {
  const { vehicles } = await accountOf(desk, driver);
  const [first, second, third] = vehicles;
  // Entries without a path drop out, since `undefined` is not truthy. The journal is read whole,
  // so the count also covers anything sent before the taps.
  const changes = async () =>
    (await desk.get<{ path?: string }[]>('/journal')).filter(({ path }) =>
      path?.includes('/default-vehicle/'),
    );
  // The request names a truck by its numeric id and not by its VIN, so the id is looked up first.
  const changeOf = async (vin: string) =>
    `POST /app/app-vehicle-manager/v1.0/fleet-info/default-vehicle/${(await desk.get<{ id: number }>(`/vehicles/${vin}`)).id}`;
  const choose = (vin: string) => card(page, vin).getByRole('button', { name: '设为当前车辆' });
  const isCurrent = (vin: string) => card(page, vin).getByLabel('当前车辆', { exact: true });
  await openApp(driver);
  await openList(page, '我的车辆');
  await expect(isCurrent(first.vin)).toBeVisible();

  // Half a second of delay keeps the change to the second truck under way while the third is
  // tapped. That tap must send nothing, which leaves one request in the journal.
  await desk.post('/faults', { match: await changeOf(second.vin), delayMs: 500 });
  await choose(second.vin).click();
  await choose(third.vin).click();
  await expect(isCurrent(second.vin)).toBeVisible();
  expect(await changes()).toHaveLength(1);

  // The refusal stands in the code of the body. The screen has to show its message and leave the
  // second truck marked as current.
  await desk.post('/faults', {
    match: await changeOf(third.vin),
    body: { code: 500, msg: '该车辆暂不可用', data: null },
  });
  await choose(third.vin).click();
  await expect(page.getByText('该车辆暂不可用')).toBeVisible();
  await expect(isCurrent(second.vin)).toBeVisible();

  await page.getByRole('button', { name: '返回' }).click();
  await tab(page, '爱车').click();
  await expect(page.getByRole('button', { name: `选择车辆，当前${second.plate}` })).toBeVisible();
});
