import type { Page } from '@playwright/test';
import { drag, expect, homeTakesTaps, skipStartPicture, test } from './fixtures';

/** Signed in, but without a vehicle. */
const newcomer = '13800000006';
const driver = '13800000003';
const SCRIPT = /ScreenVehicleAcquisition-/;

test.beforeEach(({ desk }) => skipStartPicture(desk));

const Y = 300;
const truck = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

const dragMouse = (page: Page, from: number, to: number) => drag(page, [from, Y], [to, Y]);

async function swipeFinger(page: Page, from: number, to: number) {
  const phone = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number) =>
    phone.send('Input.dispatchTouchEvent', { type, touchPoints: x === undefined ? [] : [{ x, y: Y }] });
  await touch('touchStart', from);
  for (let step = 1; step <= 6; step++) await touch('touchMove', from + ((to - from) * step) / 6);
  await touch('touchEnd');
}

test('the trucks turn past both ends by mouse and finger, and the one in view is booked', async ({
  page,
  desk,
  openApp,
}) => {
  // Refused, they leave the rest of the showroom where it is.
  await desk.post('/faults', { match: 'GET /beloved-car/list', body: { code: 500, msg: '' } });
  await openApp(newcomer);
  await expect(page.getByText(/^最近 栎澄/)).toBeAttached();
  await expect(page.getByRole('button', { name: '绑定车辆' })).toBeVisible();
  await homeTakesTaps(page);
  await page.getByRole('button', { name: '重新加载' }).click();
  await expect(truck(page, '纯电牵引（6x4）')).toBeVisible();
  await homeTakesTaps(page);
  await dragMouse(page, 100, 260);
  await expect(truck(page, '换电牵引（6x4）')).toBeInViewport({ ratio: 0.9 });
  await dragMouse(page, 260, 100);
  await expect(truck(page, '纯电牵引（6x4）')).toBeInViewport({ ratio: 0.9 });
  await swipeFinger(page, 100, 260);
  await expect(truck(page, '换电牵引（6x4）')).toBeInViewport({ ratio: 0.9 });
  // A swipe that begins on the button turns the page and presses nothing.
  await page.getByRole('button', { name: '预约试用' }).first().hover();
  await page.mouse.down();
  await page.mouse.move(300, 600, { steps: 6 });
  await page.mouse.up();
  await expect(truck(page, '氢燃料牵引（6x4）')).toBeInViewport({ ratio: 0.9 });
  await page.getByRole('button', { name: '预约试用' }).first().click();
  await expect(page.getByRole('button', { name: /^试用车系/ })).toContainText('氢燃料牵引（6x4）');
});

test('a film that is scrolled away waits, and goes on from where it stood', async ({ page, openApp }) => {
  // On a small phone the page can be moved until nothing of it is left.
  await page.setViewportSize({ width: 375, height: 667 });
  await openApp(newcomer);
  await expect(truck(page, '纯电牵引（6x4）')).toBeVisible();
  await homeTakesTaps(page);
  await dragMouse(page, 260, 100);
  const film = page.locator('video');
  const state = () => film.evaluate((video: HTMLVideoElement) => [video.paused, video.currentTime] as const);
  await expect.poll(async () => (await state())[1]).toBeGreaterThan(1);
  await page.mouse.wheel(0, 2000);
  await expect.poll(async () => (await state())[0]).toBe(true);
  const [, stoodAt] = await state();
  await page.mouse.wheel(0, -3000);
  await expect.poll(async () => (await state())[0]).toBe(false);
  expect((await state())[1]).toBeGreaterThanOrEqual(stoodAt);
});

test('only who has no vehicle loads the showroom', async ({ page, openApp }) => {
  const scripts: string[] = [];
  page.on('request', (request) => SCRIPT.test(request.url()) && scripts.push(request.url()));
  await openApp(driver);
  await expect(page.getByRole('button', { name: /^选择车辆/ })).toBeVisible();
  await page.waitForLoadState('networkidle');
  expect(scripts).toEqual([]);
});

test.describe('without a network', () => {
  test.use({ expectedProblems: [/Failed to load resource|WebSocket connection/] });
  test('a first start shows the trucks once it is back', async ({ page, desk, openApp }) => {
    await desk.post('/phone', { network: false });
    await openApp();
    await expect(page.getByText('连不上服务器，部分内容未加载')).toBeVisible();
    await expect(page.getByText('加载中')).toBeHidden();
    await desk.post('/phone', { network: true });
    await expect(truck(page, '纯电牵引（6x4）')).toBeVisible({ timeout: 15000 });
    await expect(page.getByText(/^最近 栎澄/)).toBeAttached();
  });
});
