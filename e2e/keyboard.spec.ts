import type { Locator, Page } from '@playwright/test';
import { accountOf, expect, openScreen, skipStartPicture, test } from './fixtures';

const captain = '13800000002';

/** Opens a dialog with a button and leaves it by one of its own; in between the tab key finds nothing else. */
async function passThrough(page: Page, opener: Locator, name: string, way: Locator) {
  await opener.focus();
  await page.keyboard.press('Enter');
  const dialog = page.getByRole('dialog', { name });
  await expect(dialog).toBeFocused();
  const isWithin = () =>
    dialog.evaluate((element) => {
      const focused = document.activeElement;
      // Beyond its last button the browser's own come, and then the page as a whole.
      return element.contains(focused) || focused === document.body;
    });
  const count = await dialog.locator('[tabindex="0"]').count();
  expect(count).toBeGreaterThan(1);
  for (let press = 0; press < count + 3; press++) {
    await page.keyboard.press('Tab');
    expect(await isWithin()).toBe(true);
  }
  await way.focus();
  await page.keyboard.press('Enter');
  await expect(dialog).toHaveCount(0);
}

test('by keyboard nothing behind a sheet, a dialog or a menu is reached, and the focus returns', async ({
  page,
  desk,
  openApp,
}) => {
  await skipStartPicture(desk);
  await openApp(captain);
  const vehicle = page.getByRole('button', { name: /^选择车辆/ });
  await passThrough(page, vehicle, '选择车辆', page.getByRole('button', { name: '收起' }));
  await expect(vehicle).toBeFocused();

  const why = page.getByRole('button', { name: '数据更新说明' });
  await passThrough(page, why, '数据更新不及时原因', page.getByRole('button', { name: '知道了' }));
  await expect(why).toBeFocused();

  // Who presses with a finger and then types sees no frame around the button.
  const [{ controlCode }] = (await accountOf(desk, captain)).vehicles;
  const lock = page.getByRole('button', { name: /^门锁/ });
  await lock.click();
  await expect(page.getByLabel('控车码第1位')).toBeFocused();
  await page.keyboard.type(controlCode);
  await expect(lock).toBeFocused();
  expect(await lock.evaluate((element) => element.matches(':focus-visible'))).toBe(false);

  await openScreen(page, desk, 'VehicleList');
  const state = page.getByRole('button', { name: /^车辆状态/ });
  await passThrough(page, state, '车辆状态', page.getByRole('menuitem', { name: '停车' }));
  await expect(state).toBeFocused();
});
