/*
 * Checks that actions at the desk show up in the running app. One test reserves a preheat through
 * the app's interface and moves it along with two calls to the desk; the other opens a screen by
 * its route and goes back. Both wait for the home screen's vehicle button first.
 */
import { accountOf, expect, test } from './fixtures';

const owner = '13800000004';

test('a reserved preheat starts when its time is brought forward, and the vehicle tab shows it', async ({
  page,
  desk,
  openApp,
  baseURL,
}) => {
  const [{ vin, plate }] = (await accountOf(desk, owner)).vehicles;
  await openApp(owner);
  await page.getByRole('button', { name: /跳过/ }).click();
  await expect(page.getByRole('button', { name: new RegExp(`^选择车辆.*${plate}`) })).toBeVisible();

  const { token } = await desk.post<{ token: string }>('/session', { phone: owner });
  const reply = await fetch(`${baseURL}/app/vehicle-operate-v2/v1.0/operate-task`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` },
    body: JSON.stringify({
      type: 'veh_preheat',
      cycle: -1,
      startTime: Math.floor(Date.now() / 1000) + 3600,
      batchType: 0,
      vinList: [vin],
      extendParam: { temp: 5 },
    }),
  });
  expect(await reply.json()).toMatchObject({ code: 200 });
  // The first call starts the reserved preheat and the second one ends it, so the text has to be
  // checked between them.
  await desk.post('/tasks');
  await expect(page.getByText('电池预热中')).toBeVisible();
  await desk.post('/tasks');
  await expect(page.getByText('电池预热中')).toBeHidden();
});

test('the desk opens any screen with its parameters', async ({ page, desk, openApp }) => {
  await openApp(owner);
  await page.getByRole('button', { name: /跳过/ }).click();
  await expect(page.getByRole('button', { name: /^选择车辆/ })).toBeVisible();
  // Takes the second truck, whereas the test above finds the first one on the home screen's
  // vehicle button.
  const [, { vin, plate }] = (await accountOf(desk, owner)).vehicles;
  await desk.post('/phone', { kind: 'open', route: 'ChargeRecord', params: { vin, plateNumber: plate } });
  await expect(page.getByText(plate).last()).toBeVisible();
  await desk.post('/phone', { kind: 'back' });
  await expect(page.getByRole('button', { name: /^选择车辆/ })).toBeVisible();
});
