import type { Page } from '@playwright/test';
import { accountOf, expect, homeSettled, skipStartPicture, tab, test } from './fixtures';

const driver = '13800000003';
const visitor = '13800000006';
const manager = '/app/app-vehicle-manager/v1.0';
const licence = 'cloud/pictures/app-image/icon_driving_card-v3.png';

/** The topmost of that name: a dialog that is leaving still has its buttons. */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click();
const toast = (page: Page, text: string) => expect(page.getByText(text, { exact: true })).toBeVisible();

async function openVehicles(page: Page) {
  await tab(page, '我的').click();
  await press(page, '我的车辆 查看车辆信息');
}

async function choosePicture(page: Page) {
  const chooser = page.waitForEvent('filechooser');
  await press(page, '从手机相册选择');
  await (await chooser).setFiles(licence);
}

test.beforeEach(({ desk }) => skipStartPicture(desk));

test('a driver binds a truck with photos of his licences, and has it once it is approved', async ({
  page,
  desk,
  openApp,
}) => {
  const [truck] = await desk.get<{ vin: string; plate: string }[]>('/unbound');
  await openApp(visitor);
  await openVehicles(page);

  // Without a vehicle the list leads straight on to the search.
  const search = page.getByPlaceholder('请输入车架号（VIN后8位）');
  await search.fill('00000000');
  await press(page, '确定');
  await expect(page.getByText('暂无搜索结果')).toBeVisible();
  await search.fill(truck.vin.slice(-8).toLowerCase());
  await press(page, '确定');
  await press(page, '确定添加');
  await press(page, '我是司机');

  await press(page, '提交');
  await toast(page, '请上传行驶证！');
  await page.getByRole('button', { name: /将行驶证正页/ }).click();
  await press(page, '好的');
  await choosePicture(page);
  await expect(page.getByLabel('车牌号')).toHaveValue(truck.plate);
  await press(page, '提交');
  await toast(page, '请上传驾驶证！');
  await page.getByRole('button', { name: /将驾驶证正页/ }).click();
  await choosePicture(page);
  await expect(page.getByLabel('身份证')).toHaveValue('510104199203150017');

  await page.getByLabel('VIN码').fill(truck.vin.toLowerCase());
  await press(page, '提交');
  await toast(page, '车辆VIN码不一致，请检查后重试！');
  await page.getByLabel('VIN码').fill(truck.vin);
  await press(page, '提交');
  await expect(page.getByText('您的绑定申请已提交，请耐心等待审核')).toBeVisible();
  const [application] = await desk.get('/applications');
  expect(application).toMatchObject({ phone: visitor, vin: truck.vin, name: '李晓明', isAdmin: 0 });
  expect((await page.request.get(application.driverPermit)).ok()).toBe(true);

  await page.getByText('返回', { exact: true }).click();
  await expect(page.getByText('审核中', { exact: true })).toBeVisible();
  await desk.post('/applications', { phone: visitor, vin: truck.vin });
  await expect(page.getByText('审核中', { exact: true })).toBeHidden();
  await press(page, '返回');
  await tab(page, '爱车').click();
  await expect(page.getByRole('button', { name: truck.plate })).toBeVisible();
  await openVehicles(page);
  await press(page, '车辆信息');
  await expect(page.getByText(truck.vin, { exact: true })).toBeVisible();
});

test.describe('charge records', () => {
  test.use({ expectedProblems: [/Failed to load resource/] });

  test('stay when their places can’t be told, and a failed load is no empty day', async ({
    page,
    desk,
    openApp,
  }) => {
    // An electric truck that drives every day.
    const { plate } = (await accountOf(desk, driver)).vehicles[0];
    await openApp(driver);
    await homeSettled(page);
    await openVehicles(page);
    await page.getByPlaceholder('请输入车牌号、自编号或车辆VIN').fill(plate);
    // Before today's charges, if there are any, have told them.
    await desk.post('/faults', {
      match: 'POST /app/fms-foundation/v1.0/info/regeo',
      status: 500,
      times: 100,
    });
    await press(page, '充电记录');
    await press(page, '上一日');
    await expect(page.getByText('充电位置：未知位置').first()).toBeVisible();

    await desk.post('/faults', { match: `GET ${manager}/vehicle/ele-list-v2`, status: 500 });
    await press(page, '上一日');
    await expect(page.getByText('抱歉页面加载失败了')).toBeVisible();
    await press(page, '重新加载');
    await expect(page.getByText('充电位置：未知位置').first()).toBeVisible();
  });
});

test('a changed number and an unbound vehicle show in the list at once', async ({ page, desk, openApp }) => {
  const { vin, plate } = (await accountOf(desk, driver)).vehicles[2];
  await openApp(driver);
  await homeSettled(page);
  await openVehicles(page);
  const list = page.getByPlaceholder('请输入车牌号、自编号或车辆VIN');
  await list.fill(plate);
  await press(page, '车辆信息');

  await press(page, '修改自编号');
  await page.getByRole('textbox', { name: '自编号' }).fill('夜班三十六');
  await press(page, '确定');
  await toast(page, '自编号修改成功');
  expect((await desk.get(`/vehicles/${vin}`)).customNumbering).toBe('夜班三十六');

  await press(page, '解绑车辆');
  await press(page, '确定');
  await toast(page, '车辆解绑成功');
  await expect(page.getByText('车辆基础信息')).toBeHidden();
  await expect(page.getByText(vin)).toBeHidden();
});
