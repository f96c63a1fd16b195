import { accountOf, connectFirst, expect, openScreen, press, skipStartPicture, tab, test } from './fixtures';

const captain = '13800000002';
const driver = '13800000003';
/** The record of the current vehicle is loaded anew every 20 to 40 s. */
const RECORD_MS = 45000;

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
  const pressDoors = () => press(page, /^门锁/);
  await skipStartPicture(desk);
  await desk.patch(`/vehicles/${vin}`, { inBluetoothRange: true });
  await openApp(driver);
  await connectFirst(page, '下载');

  await desk.post('/faults', { match: 'GET /fleet-info/vehicle/detail', status: 503 });
  await tab(page, '我的').click();
  await tab(page, '爱车').click();
  await pressDoors();
  await expect.poll(doors).toBe('open');

  await openApp(captain, other);
  await openScreen(other, desk, 'VehicleManager', { vin }, captain);
  await other.getByText(name).click();
  await other.getByRole('switch', { name: '车辆远控权限' }).click();
  const levels = async () =>
    (await accountOf(desk, driver)).vehicles.find((vehicle) => vehicle.vin === vin)?.permission;
  await expect.poll(levels).toEqual(['1', '2']);
  await other.context().close();

  await expect(page.getByLabel('蓝牙已连接')).toBeHidden({ timeout: RECORD_MS });
  const since = Date.now();
  const refusal = page.getByText('暂无控车权限，请联系车主或车队长');
  await pressDoors();
  await expect(refusal).toBeVisible();

  await desk.post('/phone', { network: false });
  await page.reload();
  await pressDoors();
  await expect(refusal).toBeVisible();
  const sent = await desk.get<{ kind: string }[]>(`/journal?since=${since}`);
  expect(sent.filter(({ kind }) => kind === 'bluetooth' || kind === 'key')).toEqual([]);
  expect(await doors()).toBe('open');
});
