import { accountOf, button, expect, openScreen, press, skipStartPicture, test, turn } from './fixtures';

const DAY_MS = 86400000;
const owner = '13800000004';
const captain = '13800000002';
const parked = { online: true, vehicleStatus: 2, speed: 0, rechargeStatus: 2, soc: 80 };

test.beforeEach(({ desk }) => skipStartPicture(desk));

test('an owner schedules an upgrade, calls it off, and installs once the truck is parked', async ({
  page,
  desk,
  openApp,
}) => {
  const [{ vin, plate }] = (await accountOf(desk, owner)).vehicles;
  await desk.patch(`/vehicles/${vin}`, { ...parked, vehicleStatus: 1, speed: 62 });
  // The truck's answers are first asked for after seconds: these pass at once.
  await page.clock.install();
  await openApp(owner);
  await openScreen(page, desk, 'OTAUpgrade', { vin, plateNumber: plate });

  await press(page, '预约安装');
  await expect(page.getByText('请先阅读并同意升级服务条款')).toBeVisible();
  await page.getByRole('checkbox').click();
  await press(page, '预约安装');
  await press(page, '知道了');
  await turn(page, '日期', '明天');
  await press(page, '确定');
  await expect(page.getByText('预约中...')).toBeVisible();
  await expect.poll(async () => (await desk.get('/tasks')).length).toBe(1);
  const [{ startTime }] = await desk.get('/tasks');
  expect(new Date(startTime).getDate()).toBe(new Date(Date.now() + DAY_MS).getDate());
  await page.clock.runFor(8000);
  await expect(page.getByText('预约升级成功')).toBeVisible();
  await expect(page.getByText(/^\d\d:\d\d:\d\d$/)).toBeVisible();

  await press(page, '取消预约');
  await press(page, '确定');
  await expect.poll(async () => (await desk.get('/tasks'))[0].state).toBe('cancelled');
  await page.clock.runFor(8000);
  await expect(page.getByText('已取消预约')).toBeVisible();

  const install = async () => {
    await press(page, '立即安装');
    await press(page, '知道了');
    const answered = page.waitForResponse(/ota-task$/);
    await press(page, '确认');
    await answered;
    await expect(page.getByText('车辆状态验证中...')).toBeVisible();
    await page.clock.runFor(7000);
  };
  await install();
  await expect(page.getByText('升级条件不满足')).toBeVisible();
  await expect(page.getByText('实际: 行驶中，62km/h')).toBeVisible();
  await press(page, '知道了');

  await desk.patch(`/vehicles/${vin}`, parked);
  await install();
  await expect(page.getByText(/^正在升级 V/)).toBeVisible();
  await desk.post('/tasks');
  await page.clock.runFor(3000);
  await expect(page.getByText('车辆软件版本升级成功')).toBeVisible();
  await press(page, '知道了');
  await expect(page.getByText('最新版本')).toBeVisible();
  await expect(button(page, '立即安装')).toBeHidden();
});

test('a captain schedules three trucks at once, filters the records and calls all off', async ({
  page,
  desk,
  openApp,
}) => {
  await openApp(captain);
  await openScreen(page, desk, 'BatchOTAUpgrade');
  const trucks = page.getByRole('checkbox', { name: /^[^全]/, disabled: false });
  for (const index of [0, 1, 2]) await trucks.nth(index).click();
  await expect(page.getByText('已选择3辆')).toBeVisible();
  await press(page, '预约安装');
  await press(page, '同意并继续');
  await press(page, '确定');
  await expect(page.getByText('预约成功').first()).toBeVisible();
  await expect(page.getByText(/^预约时间：/)).toHaveCount(3);
  expect(await desk.get('/tasks')).toHaveLength(3);

  await press(page, '筛选：全部');
  await page.getByRole('menuitem', { name: '预约取消' }).click();
  await expect(page.getByText('暂无预约记录')).toBeVisible();
  await press(page, '取消预约');
  await expect(page.getByText('请选择要操作的车辆')).toBeVisible();
  await page.getByRole('checkbox', { name: '全选' }).click();
  await press(page, '取消预约');
  await expect(page.getByText(/^预约时间：/)).toHaveCount(3);
});
