/*
 * Follows the Bluetooth key through lost networks, lost range and a switched-off radio. The desk
 * changes the phone or the truck, and the page's labels must follow; the truck's doors are read
 * from the desk to see what really happened. Both tests first connect the key with a network,
 * since the later steps rely on it being stored.
 */
import { accountOf, connectFirst, expect, test } from './fixtures';

const owner = '13800000004';
const START_MS = 5000;

test.use({ expectedProblems: [/Failed to load resource|WebSocket connection/] });

test('without a network the stored key finds its truck, opens it, and finds it again, however old the sign-in', async ({
  page,
  desk,
  openApp,
}) => {
  const { vin } = (await accountOf(desk, owner)).vehicles[0];
  await openApp(owner);
  await page.getByRole('button', { name: /跳过/ }).click();
  await connectFirst(page, '激活');

  await desk.post('/phone', { network: false });
  await page.evaluate(() => localStorage.setItem('AxpireTime', '1'));
  // The clock starts before the reload, so the limit covers starting the app, connecting and
  // opening the door together.
  const started = Date.now();
  await page.reload();
  await expect(page.getByLabel('蓝牙已连接')).toBeVisible();
  await page.getByRole('button', { name: /^门锁/ }).click();
  // Asking every 50 milliseconds keeps the polling itself from adding much to the measured time.
  await expect.poll(async () => (await desk.get(`/vehicles/${vin}`)).doors, { intervals: [50] }).toBe('open');
  expect(Date.now() - started).toBeLessThan(START_MS);

  await desk.patch(`/vehicles/${vin}`, { inBluetoothRange: false });
  await expect(page.getByLabel('蓝牙已连接')).toBeHidden();
  // Coming back to the tab looks for the truck anew. The icon that says so beats only there.
  const [mine, car] = ['我的', '爱车'].map((name) => page.getByRole('tab', { name }));
  await mine.click();
  await car.click();
  const icon = page.getByLabel('蓝牙连接中');
  await expect(icon).toBeVisible();
  await mine.click();
  await expect(icon).toBeHidden();
  // The opacity is read twice, 300 milliseconds apart, while the tab is hidden. Equal values mean
  // that the animation is at rest.
  const shade = () => icon.evaluate((element) => getComputedStyle(element.parentElement!).opacity);
  const before = await shade();
  await page.waitForTimeout(300);
  expect(await shade()).toBe(before);
  await car.click();
  await desk.patch(`/vehicles/${vin}`, { inBluetoothRange: true });
  await expect(page.getByLabel('蓝牙已连接')).toBeVisible();

  await desk.post('/phone', { bluetooth: false });
  await expect(page.getByText('蓝牙未开启，已切换到4G连接')).toBeVisible();
  await desk.post('/phone', { bluetooth: true });
  await expect(page.getByLabel('蓝牙已连接')).toBeVisible();
});

test('a truck that has opened while the link broke off shows it as soon as the link is back', async ({
  page,
  desk,
  openApp,
}) => {
  const { vin } = (await accountOf(desk, owner)).vehicles[0];
  const setRange = (inBluetoothRange: boolean) => desk.patch(`/vehicles/${vin}`, { inBluetoothRange });
  await openApp(owner);
  await page.getByRole('button', { name: /跳过/ }).click();
  await connectFirst(page, '激活');
  // The regular question has just been asked: the next one is a minute away.
  const STATUS_QUERY = 0x11;
  const isAsked = (entries: { bytes?: number[] }[]) =>
    entries.some(({ bytes }) => bytes?.[0] === STATUS_QUERY);
  // Waiting for this query means that the regular one cannot bring the new door state during the
  // checks below.
  await expect.poll(async () => isAsked(await desk.get('/journal'))).toBe(true);
  // Nothing but the key's link can tell the state.
  await desk.post('/phone', { network: false });

  // The delay of one second leaves time to cut the link while the command is under way. The busy
  // state is awaited first, because cutting the link before the press is taken would test
  // something else.
  await desk.post('/faults', { match: 'key', delayMs: 1000 });
  const door = page.getByRole('button', { name: /^门锁/ });
  await door.click();
  await expect(door).toHaveAttribute('aria-busy', 'true');
  await setRange(false);
  await expect(page.getByText('车门解锁超时')).toBeVisible();
  // Here the two sides differ on purpose: the truck is open, while the app has reported a timeout
  // and still shows it locked.
  await expect.poll(async () => (await desk.get(`/vehicles/${vin}`)).doors).toBe('open');
  await expect(door).toHaveAccessibleName(/已闭锁/);
  await page.waitForTimeout(3000);
  await setRange(true);
  // Five seconds is far less than the minute between regular queries, so the state has to come
  // from the link's return.
  await expect(door).toHaveAccessibleName(/已解锁/, { timeout: 5000 });
});
