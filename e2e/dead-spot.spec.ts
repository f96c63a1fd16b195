/*
 * Compares twelve screens as they look with a network against the same screens opened without one.
 * The first pass opens each screen alone and records its text and pictures by route. After a
 * reload the screens are opened on top of each other offline, and once the network is back they
 * are compared and closed from the top down. No press is made in between, so the screens have to
 * recover by themselves.
 */
import type { Page } from '@playwright/test';
import { accountOf, expect, homeSettled, openScreen, skipStartPicture, test } from './fixtures';

const owner = '13800000007';

test.use({ expectedProblems: [/Failed to load resource|WebSocket connection/] });

/** All that can be read or heard on the screen on top, but for times of day, and which of its pictures are there. */
async function whatShows(page: Page) {
  const texts = await page.locator('body').ariaSnapshot();
  const pictures = await page.evaluate(() =>
    Array.from(document.images)
      .filter(
        (picture) => picture.checkVisibility({ visibilityProperty: true }) && picture.src.startsWith('http'),
      )
      .map(({ src, naturalWidth }) => `${naturalWidth ? 'picture' : 'no picture'} ${new URL(src).pathname}`)
      .sort(),
  );
  // Both "08:15" and "08:15:30" become "hh:mm", so time passing between the two passes makes no
  // difference.
  return [texts.replace(/\d\d:\d\d(:\d\d)?/g, 'hh:mm'), ...pictures].join('\n');
}

test('screens opened in a dead spot are complete within five seconds of its end, without a press', async ({
  page,
  desk,
  openApp,
}) => {
  // Triples the time limit, as the waits in the first pass alone take 36 seconds.
  test.slow();
  const [{ vin, plate: plateNumber }] = (await accountOf(desk, owner)).vehicles;
  const key = { vin, plateNumber, keyType: 0, status: 1, dkId: '' };
  const screens: [route: string, params?: object][] = [
    ['DigitalKeyManagement', key],
    ['BleKeyManagement'],
    ['BleKeyShareList', key],
    ['VehicleCharge'],
    ['OTAUpgrade'],
    ['VehicleList', { carType: 'mine' }],
    ['AssistantScreen'],
    ['ActivityCenter'],
    ['PowerTakeOffs'],
    ['VehicleStatus'],
    ['BookATrial'],
    ['CheckIn'],
  ];
  await skipStartPicture(desk);
  await desk.patch(`/vehicles/${vin}`, { doors: 'open', speed: 0 });
  const { token } = await desk.post('/session', { phone: owner });
  // Other settings than those that the app begins with.
  await page.request.post('/app/app-vehicle-manager/v1.0/battery-config', {
    headers: { Authorization: `Bearer ${token}` },
    data: { vin, maxLimitSoc: 60, chargeWarnFlag: false },
  });
  const back = () => desk.post('/phone', { kind: 'back' });

  await openApp(owner);
  await homeSettled(page);
  const complete: Record<string, string> = {};
  for (const [route, params] of screens) {
    await openScreen(page, desk, route, params);
    await page.waitForTimeout(3000);
    complete[route] = await whatShows(page);
    await back();
  }

  await page.reload();
  await openScreen(page, desk, 'Settings');
  await desk.post('/phone', { network: false });
  for (const [route, params] of screens) {
    await desk.post('/phone', { kind: 'open', route, params });
    await page.waitForTimeout(700);
  }
  await desk.post('/phone', { network: true });
  // The last screen opened lies on top, so the order is turned round. The copy is needed because
  // reversing would change the list itself.
  for (const [route] of [...screens].reverse()) {
    await expect.poll(() => whatShows(page), { message: route, timeout: 5000 }).toBe(complete[route]);
    await back();
  }
});
