/*
 * Checks that a driver loses the Bluetooth key of a truck once the captain takes the right or the
 * truck away. Each test first connects the driver's phone, then withdraws the right from the
 * captain's side, waits for the phone to notice, and presses the doors again. The journal of
 * `desk` must then hold no radio traffic and the doors must be as they were. Both repeat the press
 * after a reload without a network, when the phone has only what it keeps itself.
 */
import type { Page } from '@playwright/test';
import {
  accountOf,
  connectFirst,
  expect,
  openScreen,
  press,
  skipStartPicture,
  tab,
  test,
  type Desk,
} from './fixtures';

const captain = '13800000002';
const driver = '13800000003';
/** The record of the current vehicle is loaded anew every 20 to 40 s. */
const RECORD_MS = 45000;

const pressDoors = (page: Page) => press(page, /^门锁/);
/** What has gone between phone and truck since then. */
const radioSince = async (desk: Desk, since: number) =>
  (await desk.get<{ kind: string }[]>(`/journal?since=${since}`)).filter(({ kind }) =>
    ['bluetooth', 'key'].includes(kind),
  );

test.use({ expectedProblems: [/Failed to load resource|WebSocket connection/] });

test('a driver’s key opens his truck without an answer of the cloud, and no more once his captain has taken the right', async ({
  page,
  desk,
  openApp,
  otherPhone: other,
}) => {
  // Two phones start here, and one of them waits for its next record.
  test.slow();
  const { name, vehicles } = await accountOf(desk, driver);
  const { vin } = vehicles[0];
  const doors = async () => (await desk.get(`/vehicles/${vin}`)).doors;
  await skipStartPicture(desk);
  // The truck has to be in range before the app starts and connects to it.
  await desk.patch(`/vehicles/${vin}`, { inBluetoothRange: true });
  await openApp(driver);
  await connectFirst(page, '下载');

  await desk.post('/faults', { match: 'GET /fleet-info/vehicle/detail', status: 503 });
  await tab(page, '我的').click();
  await tab(page, '爱车').click();
  await pressDoors(page);
  await expect.poll(doors).toBe('open');

  await openApp(captain, other);
  await openScreen(other, desk, 'VehicleManager', { data: { vin } }, captain);
  await other.getByText(name).click();
  await other.getByRole('switch', { name: '车辆远控权限' }).click();
  const levels = async () =>
    (await accountOf(desk, driver)).vehicles.find((vehicle) => vehicle.vin === vin)?.permission;
  // Polled, because the switch on the captain's phone takes effect in the account some time after
  // the click.
  await expect.poll(levels).toEqual(['1', '2']);
  await other.context().close();

  // Nothing on the driver's phone is touched here: it learns of the change with its next record,
  // which may take most of the timeout.
  await expect(page.getByLabel('蓝牙已连接')).toBeHidden({ timeout: RECORD_MS });
  const since = Date.now();
  const refusal = page.getByText('暂无控车权限，请联系车主或车队长');
  await pressDoors(page);
  await expect(refusal).toBeVisible();

  // With no network and a fresh start the refusal must come from what the phone has stored.
  await desk.post('/phone', { network: false });
  await page.reload();
  await pressDoors(page);
  await expect(refusal).toBeVisible();
  expect(await radioSince(desk, since)).toEqual([]);
  // The doors were left open by the first press, so a command that slipped through would have shut
  // them.
  expect(await doors()).toBe('open');
});

test('a truck that was taken away stays shut for its former driver, also when he ends the app at the news', async ({
  page,
  desk,
  openApp,
}) => {
  const [{ vin, plate }] = (await accountOf(desk, driver)).vehicles;
  await skipStartPicture(desk);
  // Shut from the outset, so that the last check can tell whether the press after the reload
  // opened them.
  await desk.patch(`/vehicles/${vin}`, { inBluetoothRange: true, doors: 'close' });
  await openApp(driver);
  await connectFirst(page, '下载');

  // The captain acts through a session and a plain request here, without a second phone.
  const { token } = await desk.post('/session', { phone: captain });
  await page.request.delete('/app/app-vehicle-manager/v1.0/fleet-info/driver/cancel', {
    headers: { Authorization: `Bearer ${token}` },
    data: { inviteePhone: driver, vin },
  });
  await expect(page.getByText(`您对${plate}的用车权限已结束 当前车辆：`)).toBeVisible({ timeout: RECORD_MS });
  await expect(page.getByLabel('蓝牙已连接')).toBeHidden();

  const since = Date.now();
  await desk.post('/phone', { network: false });
  await page.reload();
  await pressDoors(page);
  // Absence cannot be awaited, so a fixed time is given in which a key or a Bluetooth message
  // would have reached the journal.
  await page.waitForTimeout(5000);
  expect(await radioSince(desk, since)).toEqual([]);
  expect((await desk.get(`/vehicles/${vin}`)).doors).toBe('close');
});
