/*
 * Plays a captain's dealings with his fleet against the local cloud: a visitor joins by a scanned
 * card, a driver's role changes, and a truck is taken from three drivers. The tests act through
 * the screens, while the desk opens pages, plants delays and refusals, and tells what the cloud
 * itself holds. What the screen shows and what the cloud has stored are checked apart, because the
 * app may run ahead of the answers.
 */
import {
  accountOf,
  button,
  expect,
  homeSettled,
  openScreen,
  press,
  skipStartPicture,
  tab,
  test,
  type Account,
} from './fixtures';

const captain = '13800000002';
const visitor = '13800000006';

test.beforeEach(({ desk }) => skipStartPicture(desk));

test('a visitor scans the captain’s card, is approved as a driver, and finds his trucks', async ({
  page,
  desk,
  openApp,
  otherPhone: phone,
  baseURL,
}) => {
  // Two phones, one after the other.
  test.slow();
  await openApp(captain);
  await homeSettled(page);
  await tab(page, '我的').click();
  await page.getByText('邀请二维码').click();
  // The first time a notice stands in for the action.
  await press(page, '保存图片');
  await press(page, '好的');
  // The wait begins before the press; a download that started at once would otherwise be missed.
  // The same goes for the file chooser below.
  const download = page.waitForEvent('download');
  await press(page, '保存图片');
  const card = await (await download).path();
  await press(page, '返回');

  await openApp(visitor, phone);
  await tab(phone, '我的').click();
  await phone.getByText('加入企业').click();
  await press(phone, '扫描二维码加入');
  await press(phone, '好的');
  const chooser = phone.waitForEvent('filechooser');
  await press(phone, '从相册选择');
  await (await chooser).setFiles(card);
  await expect(phone.getByText('车队长')).toBeVisible();
  await phone.getByPlaceholder('请输入姓名').fill('王新');
  await press(phone, '确认');
  await expect(phone.getByText('申请提交成功')).toBeVisible();

  // A session of the captain's own, to read his messages over HTTP. The first record is the
  // visitor's application, and the screen opened below gets it as its data.
  const { token } = await desk.post<{ token: string }>('/session', { phone: captain });
  const list = await fetch(`${baseURL}/app/app-foundation/v1.0/cus/message/listV2`, {
    headers: { Authorization: `Bearer ${token}` },
  });
  const [data] = (await list.json()).data.records;
  // Two phones are open, so the captain's number says which of them shows the screen.
  await desk.post('/phone', { kind: 'open', phone: captain, route: 'BusinessJoinFiling', params: { data } });
  await expect(page.getByText('王新', { exact: true })).toBeVisible();
  await press(page, '允许加入');
  await press(page, '确认');
  await press(page, '立即授权');
  const trucks = page.getByRole('checkbox').filter({ visible: true });
  await trucks.nth(0).click();
  await trucks.nth(1).click();
  await press(page, '保存');
  await expect(page.getByText('授权车辆成功！')).toBeVisible();

  const { vehicles } = await accountOf(desk, visitor);
  expect(vehicles).toHaveLength(2);
  await phone.getByText('我的车辆').click();
  for (const { vin } of vehicles) await expect(phone.getByTestId(`vehicle-${vin}`)).toBeVisible();
  await press(phone, '返回');
  await tab(phone, '爱车').click();
  await expect(phone.getByRole('button', { name: new RegExp(vehicles[0].plate) })).toBeVisible();
});

test('a captain sees his fleet’s day, and changes a driver; a refusal changes nothing', async ({
  page,
  desk,
  openApp,
}) => {
  await openApp(captain);
  await homeSettled(page);
  await tab(page, '我的').click();
  await page.getByRole('button', { name: '车队管理' }).filter({ visible: true }).last().click();
  await expect(page.getByText(/^\d+\/\d+$/)).toBeVisible();
  await press(page, /^人员\(/);
  await page.getByPlaceholder('请输入姓名').fill('冬');
  await page.getByRole('button', { name: /详情$/ }).first().click();
  await press(page, /^角色/);
  await page.getByRole('radio', { name: '车队长' }).click();
  await press(page, '确认');
  // Only the first save meets this refusal; the same press repeated below succeeds, with nothing
  // entered again.
  await desk.post('/faults', { match: 'PUT /fleet-info/driver', body: { code: 500, msg: '' } });
  await press(page, '保存');
  await expect(page.getByText('信息保存失败！')).toBeVisible();
  await expect(page.getByText('信息保存失败！')).toBeHidden();
  await press(page, '保存');
  await expect(page.getByText('信息保存成功！')).toBeVisible();
  await expect(page.getByPlaceholder('请输入姓名')).toHaveValue('冬');
});

test('a captain takes a truck from three drivers in a row on a slow network, leaves, and reads who still has it', async ({
  page,
  desk,
  openApp,
}) => {
  const { vehicles } = await accountOf(desk, captain);
  const { vin } = vehicles[0];
  const drivers = ['赵铁柱', '蒋文博', '韩冬生'];
  // Asks the cloud anew at each call, so the same function serves before, during and after the
  // withdrawals.
  const holders = async () =>
    (await desk.get<(Account & { appIdentity: number })[]>('/accounts'))
      .filter(({ appIdentity, vehicles: own }) => appIdentity === 1 && own.some((truck) => truck.vin === vin))
      .map(({ name }) => name);
  expect(await holders()).toEqual(drivers);
  const refusal = { body: { code: 500, msg: '该司机正在行车', data: null } };
  // The faults are used up in order. The first and third only delay the request, the second also
  // refuses it, so the refusal falls on 蒋文博, second among the drivers.
  for (const answer of [{}, refusal, {}]) {
    await desk.post('/faults', { match: 'DELETE /fleet-info/driver/cancel', delayMs: 8000, ...answer });
  }

  await openApp(captain);
  await openScreen(page, desk, 'VehicleManager', { data: { vin } });
  for (const name of drivers) {
    const driver = button(page, new RegExp(`^${name}`));
    await driver.click();
    await press(page, '取消权限');
    await press(page, '确认');
    await press(page, '返回');
    // The driver leaves the list although his request is still held back for 8 seconds.
    await expect(driver).toBeHidden();
  }
  await press(page, '返回');
  await expect(tab(page, '我的')).toBeVisible();
  // True only while the first request is still waiting: steps added above must fit into its 8000
  // ms.
  expect(await holders()).toEqual(drivers);

  // The refusal arrives after its screen was left, so Home has to show it; 15 seconds leave room
  // for the delay.
  await expect(page.getByText('取消蒋文博的用车权限失败：该司机正在行车')).toBeVisible({ timeout: 15000 });
  await expect.poll(holders).toEqual(['蒋文博']);
});
