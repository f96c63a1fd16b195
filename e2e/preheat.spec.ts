import type { Page } from '@playwright/test';
import { accountOf, expect, press, skipStartPicture, test } from './fixtures';

const owner = '13800000004';
const captain = '13800000002';
const CREATE = 'POST /app/vehicle-operate-v2/v1.0/operate-task';

/** The last time that the wheels offer, every day: it always lies ahead. */
async function chooseDaily(page: Page) {
  await press(page, /^周期/);
  await press(page, '每天');
  await press(page, /^开始时间/);
  await page.getByRole('radiogroup', { name: '时' }).getByRole('radio', { name: '23' }).click();
  await press(page, '确定');
  await expect(page.getByRole('button', { name: /^开始时间，23:/ })).toBeVisible();
}

async function submit(page: Page) {
  await press(page, '确认');
  await press(page, '确定');
}

test.beforeEach(({ desk }) => skipStartPicture(desk));

test('an owner reserves a warm battery, the truck warms it, and he calls the next one off', async ({
  page,
  desk,
  openApp,
}) => {
  const [{ plate }] = (await accountOf(desk, owner)).vehicles;
  await openApp(owner);
  await press(page, '电池预约加热');
  await expect(page.getByText('暂无预约')).toBeVisible();
  await press(page, '新增预约');
  await chooseDaily(page);
  await submit(page);
  await expect(page.getByText('预约创建成功')).toBeVisible();
  await expect(page.getByText('预约成功', { exact: true })).toBeVisible();

  await desk.post('/tasks');
  await press(page, '返回');
  await expect(page.getByText('电池预热中')).toBeVisible();
  await desk.post('/tasks');
  await expect(page.getByText('电池预热中')).toBeHidden();

  await press(page, '电池预约加热');
  await press(page, '取消');
  await press(page, '确定');
  await expect(page.getByText('取消预约成功')).toBeVisible();
  await expect(page.getByText('预约取消', { exact: true })).toBeVisible();
  await expect(page.getByText(plate).last()).toBeVisible();
});

test('a captain reserves for all his trucks; a refusal and a lost request keep what he has chosen', async ({
  page,
  desk,
  openApp,
}) => {
  await openApp(captain);
  await expect(page.getByRole('button', { name: /^选择车辆/ })).toBeVisible();
  await desk.post('/phone', { kind: 'open', route: 'BatchBatteryPreheat' });
  await press(page, '新增预约');
  // One without a plate is a choice, too.
  const unnamed = { code: 200, data: [{ vin: 'LZT00000000000001', tempAble: 1 }] };
  await desk.post('/faults', { match: 'GET /fleet-info/vehicle', body: unnamed });
  await press(page, /^车辆/);
  await page.getByRole('checkbox', { name: '全选' }).click();
  await press(page, '确定');
  await expect(page.getByRole('button', { name: '车辆，--' })).toBeVisible();
  await press(page, /^车辆/);
  await page.getByRole('checkbox', { name: '全选' }).click();
  const chosen = Number(/\d+/.exec(await page.getByText(/^已选择/).innerText())![0]);
  expect(chosen).toBeGreaterThan(5);
  await press(page, '确定');
  await expect(page.getByText('选择车辆', { exact: true })).toBeHidden();
  await chooseDaily(page);

  await desk.post('/faults', { match: CREATE, body: { code: 500, msg: '' } });
  await submit(page);
  await expect(page.getByText('批量预约创建失败')).toBeVisible();
  await submit(page);
  await expect(page.getByText('批量预约创建成功')).toBeVisible();
  await expect(page.getByText('预约成功', { exact: true })).toBeVisible();
  const [task] = await desk.get<{ vins: string[] }[]>('/tasks');
  expect(task.vins).toHaveLength(chosen);
});
