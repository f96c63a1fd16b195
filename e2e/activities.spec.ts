/*
 * Two walks through the activity screens, one for daily check-in points and one for the contest
 * ranking. Each reads a value early (the points before checking in, the label of the driver's own
 * row) and looks for it again on other screens, so the reading has to come before the step that
 * changes or leaves the screen. The swipe helper serves the ranking walk, once with mouse events
 * and once with touch events.
 */
import type { Page } from '@playwright/test';
import { expect, press, skipStartPicture, test } from './fixtures';

const owner = '13800000004';
const driver = '13800000003';

/** Pulls the instalments sideways, with the mouse or a finger. */
async function swipe(page: Page, byFinger: boolean) {
  const card = page.getByRole('tab', { name: /活动时间/, selected: true });
  // A screen that has just opened takes no touch for a moment.
  await card.hover();
  const { x, y } = (await card.boundingBox())!;
  // Offsets count from the card's left edge, so the pull runs 180 pixels to the right, 70 pixels
  // below the card's top. Pulling right leads to the instalment before: index 3 to 2, then 2 to 1.
  const steps = [20, 60, 120, 200].map((across) => ({ x: x + across, y: y + 70 }));
  if (!byFinger) {
    await page.mouse.move(steps[0].x, steps[0].y);
    await page.mouse.down();
    for (const step of steps) await page.mouse.move(step.x, step.y);
    return page.mouse.up();
  }
  // Playwright's own touchscreen can only tap, so the drag is sent through a DevTools session,
  // which works in Chromium alone.
  const touch = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: typeof steps) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints });
  await send('touchStart', [steps[0]]);
  for (const step of steps) await send('touchMove', [step]);
  await send('touchEnd', []);
}

test('a driver checks in once a day, and his points are the same everywhere', async ({
  page,
  desk,
  openApp,
}) => {
  await skipStartPicture(desk);
  await openApp(owner);
  await page.getByRole('tab', { name: '我的' }).click();
  // The digit from 1 to 9 makes the locator wait for a loaded, non-zero balance. A label such as
  // "我的积分 120" then splits at the space and gives 120.
  const panel = page.getByRole('button', { name: /^我的积分 [1-9]/ });
  const before = Number((await panel.getAttribute('aria-label'))!.split(' ')[1]);
  await press(page, /签到/);
  // The second click must not earn anything more: below, the balance has to be exactly 10 higher.
  await page.getByRole('button', { name: '立即签到' }).dblclick();
  await expect(page.getByText('已连续签到3天，再连续签到4天有惊喜')).toBeVisible();
  await press(page, '知道了');
  await press(page, '已签到');
  await expect(page.getByText('今天已完成签到，明天再来吧！')).toBeVisible();

  await press(page, '积分详情');
  await expect(page.getByText('当前可用积分')).toBeVisible();
  await expect(page.getByText(String(before + 10), { exact: true }).last()).toBeVisible();
  await page.getByRole('tab', { name: '收入' }).click();
  await expect(page.getByText('每日签到')).toHaveCount(4);
  await press(page, '返回');
  await press(page, '返回');
  await expect(page.getByRole('button', { name: `我的积分 ${before + 10}` })).toBeVisible();
});

test('a driver finds his truck in a contest, with one rank in both lists', async ({ page, openApp }) => {
  await openApp(driver);
  // The start picture leads to the activities.
  await press(page, '查看详情');
  await expect(page.getByText('活动中心')).toBeVisible();
  await page.getByRole('button', { name: '查看详情' }).first().click();
  await expect(page.frameLocator('iframe').getByText('如何参加')).toBeVisible();
  await press(page, '分享');
  await press(page, '朋友圈');
  await expect(page.getByText(/分享到朋友圈/)).toBeVisible();

  const hasTitleFace = () =>
    page.evaluate(() => {
      // The font set lists registered faces, loaded or not. The face must be missing before the
      // ranking opens and present soon after.
      const families: string[] = [];
      document.fonts.forEach(({ family }) => families.push(family));
      return families.some((family) => family.includes('AlimamaShuHeiTi-Bold'));
    });
  expect(await hasTitleFace()).toBe(false);
  await press(page, '排行榜');
  await expect.poll(hasTitleFace).toBe(true);
  const cards = page.getByRole('tab', { name: /活动时间/ });
  await expect(cards.nth(3)).toHaveAttribute('aria-selected', 'true');
  await swipe(page, false);
  await expect(cards.nth(2)).toHaveAttribute('aria-selected', 'true');
  await swipe(page, true);
  await expect(cards.nth(1)).toHaveAttribute('aria-selected', 'true');
  await press(page, '比赛规则');
  await expect(page.frameLocator('iframe').last().getByText('名次随行驶数据实时更新')).toBeVisible();
  await press(page, '关闭');

  await press(page, '我的排行');
  await page.getByRole('tab', { name: '第二期' }).click();
  // Screens underneath may still be in the document, so only visible rows count. The label starts
  // with the rank, which is why finding the same label in the full list proves the same rank.
  const own = page.getByLabel(/^第\d+名/).filter({ visible: true });
  // Until the answer comes, the rows are those of the instalment before.
  await expect(page.locator('[aria-busy=true]')).toHaveCount(0);
  await expect(page.getByRole('button', { name: '我的排行' })).toBeHidden();
  const label = (await own.first().getAttribute('aria-label'))!;
  const group = page.getByRole('tab', { name: /^(纯电动|氢燃料).+车$/, selected: true });
  // Both fuel names have three characters: "纯电动牵引车" gives "纯电动" and "牵引车", the names of the two
  // tabs pressed in the full list.
  const [, fuel, kind] = (await group.textContent())!.match(/^(...)(.+)$/)!;
  await press(page, '返回');
  await expect(page.getByRole('button', { name: '我的排行' })).toBeVisible();
  await page.getByRole('tab', { name: fuel, exact: true }).click();
  await page.getByRole('tab', { name: kind, exact: true }).click();
  // The wheel scrolls whatever lies under the pointer, so the pointer has to be over the list
  // first.
  await page.mouse.move(180, 600);
  await expect(async () => {
    await page.mouse.wheel(0, 200);
    await expect(page.getByLabel(label)).toBeVisible({ timeout: 200 });
  }).toPass({ timeout: 10000 });
});
