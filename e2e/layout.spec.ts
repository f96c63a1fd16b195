import type { Locator } from '@playwright/test';
import { accountOf, expect, skipStartPicture, tab, test } from './fixtures';

const captain = '13800000002';

// The smallest phone: what lies over something does it there first.
test.use({ viewport: { width: 320, height: 568 } });
test.beforeEach(({ desk }) => skipStartPicture(desk));

async function overlap(one: Locator, other: Locator) {
  const [a, b] = [await one.boundingBox(), await other.boundingBox()];
  if (!a || !b) throw new Error('Both must be on screen');
  return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}

test('the way to the fleet never rests over a control', async ({ page, openApp }) => {
  await openApp(captain);
  const fleet = page.getByRole('button', { name: '车队管理' });
  await expect(fleet).toBeInViewport({ ratio: 1 });
  const find = page.getByRole('button', { name: /^寻车/ });
  await find.hover();
  // As far as brings the control to where the button stands.
  await page.mouse.wheel(0, (await find.boundingBox())!.y - (await fleet.boundingBox())!.y);
  await expect(fleet).not.toBeInViewport();
  await page.mouse.wheel(0, -2000);
  await expect(fleet).toBeInViewport({ ratio: 1 });
});

test('a toast never covers the dialog that it belongs to', async ({ page, openApp }) => {
  await openApp(captain);
  await tab(page, '我的').click();
  await page.getByRole('button', { name: '车队管理' }).filter({ visible: true }).last().click();
  await page.getByRole('button', { name: /^车辆\(/ }).click();
  await page.getByRole('button', { name: '绑定驾驶员' }).first().click();
  const confirm = page.getByRole('button', { name: '确认' });
  await confirm.click();
  const toast = page.getByText('未检测到司机信息变更');
  await expect(toast).toBeVisible();
  expect(await overlap(toast, page.getByRole('heading', { name: '绑定驾驶员' }))).toBe(false);
  expect(await overlap(toast, confirm)).toBe(false);
});

test('a toast leaves the agreements of the sign-in to be read', async ({ page, desk, openApp }) => {
  await openApp();
  await expect(tab(page, '爱车')).toBeVisible();
  await desk.post('/phone', { kind: 'open', route: 'CodeLogin' });
  await page.getByRole('button', { name: '密码登录' }).click();
  await page.getByPlaceholder('请输入手机号').fill('13800000004');
  await page.getByRole('button', { name: '登录', exact: true }).click();
  const toast = page.getByText('请勾选同意协议!');
  await expect(toast).toBeVisible();
  expect(await overlap(toast, page.getByText(/登录即同意/))).toBe(false);
});

test('the chosen truck stands first, and in view', async ({ page, desk, openApp }) => {
  const { vehicles } = await accountOf(desk, captain);
  const chosen = vehicles[vehicles.length - 1];
  await openApp(captain);
  const picker = page.getByRole('button', { name: /^选择车辆/ });
  await picker.click();
  await page.getByRole('button', { name: '搜索车辆' }).click();
  await page.getByPlaceholder('请输入车牌号、VIN或自编号').fill(chosen.vin.slice(-6));
  await page.getByText(chosen.vin).click();
  await expect(page.getByRole('button', { name: new RegExp(`^选择车辆.*${chosen.plate}`) })).toBeVisible();
  await picker.click();
  await expect(page.getByRole('radio', { name: chosen.plate })).toBeInViewport({ ratio: 1 });
});
