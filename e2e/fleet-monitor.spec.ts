import type { Page } from '@playwright/test';
import { accountOf, drag, expect, openScreen, skipStartPicture, test } from './fixtures';

const captain = '13800000002';

const button = (page: Page, name: string | RegExp) =>
  page
    .getByRole('button', { name, exact: typeof name === 'string' })
    .filter({ visible: true })
    .last();
const press = (page: Page, name: string | RegExp) => button(page, name).click();

// The map's library reads pixels back where there is no graphics card.
test.use({ expectedProblems: [/GPU stall/] });
test.beforeEach(({ desk }) => skipStartPicture(desk));

test('a captain finds a driving truck on the map, replays its day and follows it from the list', async ({
  page,
  desk,
  openApp,
}) => {
  const { vehicles } = await accountOf(desk, captain);
  const [{ vin, plate }, other] = vehicles;
  // Alone in the far west, so that no group hides it.
  const west = { position: { longitude: 100.2, latitude: 33.1 }, vehicleStatus: 1, speed: 66 };
  const truck = await desk.patch(`/vehicles/${vin}`, { ...west, charge: 77 });
  // One that reports nonsense harms no other.
  await desk.patch(`/vehicles/${other.vin}`, { position: { longitude: 999, latitude: 999 } });
  await openApp(captain);
  await openScreen(page, desk, 'LocationMonitor');

  await press(page, /^行驶\d+辆/);
  await press(page, `${plate} 行驶 66km/h`);
  await expect(page.getByRole('heading', { name: plate })).toBeVisible();
  await expect(page.getByText('77%', { exact: true }).last()).toBeVisible();
  await expect(page.getByText(truck.address).last()).toBeVisible();

  await press(page, '轨迹回放');
  await page.getByRole('radio', { name: '昨天' }).click();
  await expect(page.getByText('行程数据')).toBeVisible();
  await press(page, '播放');
  await expect(button(page, '暂停')).toBeVisible();
  const progress = page.getByRole('slider', { name: '播放进度' });
  const played = async () => Number(await progress.getAttribute('aria-valuenow'));
  await expect.poll(played).toBeGreaterThan(0);
  await progress.click();
  await expect.poll(played).toBeGreaterThan(45);
  await press(page, '暂停');
  // The map shows the whole track again; its ends have nothing to tell.
  await page.waitForTimeout(600);
  await button(page, '起点').click({ force: true });
  await expect(button(page, '展开轨迹详情')).toBeVisible();

  await press(page, '返回');
  // Far away from the truck, which the list then finds again.
  const found = button(page, `${plate} 行驶 66km/h`);
  await expect(async () => {
    await drag(page, [100, 300], [280, 300]);
    await expect(found).not.toBeInViewport({ timeout: 100 });
  }).toPass();
  await press(page, '列表模式');
  await press(page, '全部状态');
  const driving = page.getByRole('menuitem', { name: '行驶' });
  await expect(driving).toBeVisible();
  // Beside it, wherever: the list goes, and what lies there isn't pressed.
  await expect(async () => {
    await page.mouse.click(180, 640);
    await expect(driving).toBeHidden({ timeout: 100 });
  }).toPass();
  await press(page, '全部状态');
  await driving.click();
  await page.getByRole('button', { name: '实时跟踪' }).filter({ visible: true }).first().click();
  await expect(page.getByRole('heading', { name: plate })).toBeVisible();
  await expect(button(page, '地图模式')).toBeHidden();
  await expect(found).toBeInViewport();
});
