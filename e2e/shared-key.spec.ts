import { accountOf, connectFirst, expect, skipStartPicture, test } from './fixtures';

const owner = '13800000004';
const holder = '13800000006';

test('a colleague opens the truck with a shared key until its owner takes it back', async ({
  page,
  desk,
  openApp,
  otherPhone: other,
}) => {
  // Two phones start here.
  test.slow();
  const { vin } = (await accountOf(desk, owner)).vehicles[0];
  const doors = async () => (await desk.get(`/vehicles/${vin}`)).doors;
  await skipStartPicture(desk);
  await openApp(owner);
  await connectFirst(page, '激活');

  await page.getByText('数字钥匙', { exact: true }).click();
  await page.getByRole('button', { name: '分享数字钥匙' }).click();
  await expect(page.getByText('暂无分享数字钥匙')).toBeVisible();
  await page.getByRole('button', { name: '新增分享' }).click();
  await page.getByLabel('姓名').fill('新朋友');
  await page.getByLabel('手机号').fill(holder);
  for (const name of ['启动车辆', '空调', '寻车']) await page.getByRole('checkbox', { name }).click();
  await page.getByRole('button', { name: '确认分享' }).click();
  await expect(page.getByText('您的数字钥匙已成功分享！')).toBeVisible();
  await page.getByText('返回', { exact: true }).click();
  await expect(page.getByText('手机号：138****0006')).toBeVisible();

  await openApp(holder, other);
  await other.getByRole('button', { name: '下载' }).click();
  await other.getByRole('button', { name: '好的' }).click();
  await other.getByRole('button', { name: '我知道了' }).click();
  await expect(other.getByLabel('蓝牙已连接')).toBeVisible();
  await other.getByRole('button', { name: /^门锁/ }).click();
  await expect.poll(doors).toBe('open');
  await other.getByRole('button', { name: '打开空调' }).click();
  await expect(other.getByText(/权限/)).toBeVisible();
  expect(await desk.get(`/vehicles/${vin}`)).toMatchObject({ air: 'close' });

  await page.getByRole('button', { name: '撤销新朋友的钥匙' }).click();
  await expect(page.getByText('撤销分享成功')).toBeVisible();
  await expect(page.getByText('暂无分享数字钥匙')).toBeVisible();
  await expect(other.getByLabel('蓝牙已连接')).toBeHidden();
  await other.getByRole('button', { name: /^门锁/ }).click();
  await expect(other.getByText(/暂无控车权限/)).toBeVisible();

  for (const title of ['数字钥匙管理', '数字钥匙']) {
    await expect(page.getByRole('heading', { name: title, exact: true })).toBeVisible();
    await page.goBack();
  }
  expect(await doors()).toBe('open');
  await page.getByRole('button', { name: /^门锁/ }).click();
  await expect.poll(doors).toBe('close');
  await other.context().close();
});

test('a key among the user’s is activated, and its pairing code shows', async ({ page, desk, openApp }) => {
  await skipStartPicture(desk);
  await openApp(owner);
  await expect(page.getByRole('button', { name: '激活' })).toBeVisible();
  await desk.post('/phone', { kind: 'open', route: 'DigitalCarList' });
  await page.getByRole('button', { name: /未激活/ }).click();
  await page.getByRole('button', { name: '激活' }).last().click();
  await expect(page.getByText('蓝牙连接配对码')).toBeVisible();
  await page.getByRole('button', { name: '我知道了' }).click();
  await expect(page.getByText('校准解闭锁距离')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('button', { name: /已激活/ })).toHaveCount(2);
});

test('a colleague is found in the contacts by a finger drawn along the letters', async ({
  page,
  desk,
  openApp,
}) => {
  const { vin } = (await accountOf(desk, owner)).vehicles[0];
  await skipStartPicture(desk);
  await desk.post('/phone', { contacts: 500 });
  await openApp(owner);
  await expect(page.getByRole('button', { name: /^门锁/ })).toBeVisible();
  await desk.post('/phone', { kind: 'open', route: 'DigitalShare', params: { vin } });
  await page.getByRole('button', { name: '从通讯录选择' }).click();
  const letters = page.getByLabel('字母索引');
  // A screen that has just opened takes no touch for a moment.
  await letters.hover();
  const { x, y, width, height } = (await letters.boundingBox())!;
  const toLetter = (letter: string) =>
    [x + width / 2, y + (height * (letter.charCodeAt(0) - 64.5)) / 27] as const;
  await page.mouse.move(...toLetter('B'));
  await page.mouse.down();
  await page.mouse.move(...toLetter('W'), { steps: 10 });
  await page.mouse.up();
  await page.getByRole('button', { name: /^王/ }).first().click();
  await expect(page.getByLabel('姓名')).toHaveValue(/^王/);
  await expect(page.getByLabel('手机号')).toHaveValue(/^139\d{8}$/);
});
