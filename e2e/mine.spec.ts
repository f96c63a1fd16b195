import type { Page } from '@playwright/test';
import {
  betweenPresses,
  button,
  expect,
  openScreen,
  openSettings,
  press,
  requestsTo,
  skipStartPicture,
  tab,
  test,
} from './fixtures';

const administrator = '13800000001';
const owner = '13800000004';
const picture = {
  name: 'me.png',
  mimeType: 'image/png',
  buffer: Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8BQDwAEhQGAhKmMIQAAAABJRU5ErkJggg==',
    'base64',
  ),
};

const toast = (page: Page, text: string) =>
  expect(page.getByText(text, { exact: true }).last()).toBeVisible();

test.beforeEach(({ desk }) => skipStartPicture(desk));

test.describe('without a network', () => {
  test.use({ expectedProblems: [/Failed to load resource|ERR_|WebSocket/] });

  test('a new name and picture are right everywhere, also at the next start', async ({
    page,
    desk,
    openApp,
  }) => {
    await openApp(owner);
    await tab(page, '我的').click();
    await press(page, /^个人中心/);
    await press(page, '头像');
    await press(page, '好的');
    const chooser = page.waitForEvent('filechooser');
    await press(page, '从手机相册选择');
    await (await chooser).setFiles(picture);
    await page.getByLabel('昵称').fill('峰哥');
    await press(page, /^城市/);
    await page.getByRole('radio', { name: '四川省' }).click();
    await press(page, '确定');
    await desk.post('/phone', { network: false });
    await press(page, '保存');
    await toast(page, '网络错误');
    await expect(page.getByLabel('昵称')).toHaveValue('峰哥');
    await desk.post('/phone', { network: true });
    await betweenPresses(page);
    await press(page, '保存');
    await toast(page, '修改成功');
    await expect(button(page, /^个人中心/)).toContainText('峰哥');
    await expect(button(page, /^个人中心/).locator('img[src*="/static/headImage/"]')).toBeVisible();

    await desk.post('/phone', { network: false });
    await page.reload();
    await tab(page, '我的').click();
    await expect(button(page, /^个人中心/)).toContainText('峰哥');
  });

  test('the cache goes; user and truck stay', async ({ page, desk, openApp }) => {
    await openApp(owner);
    await openSettings(page);
    await press(page, /^清除缓存/);
    await press(page, '确定');
    await toast(page, '清除成功');
    await press(page, /^版本更新/);
    await toast(page, '当前版本是最新版本');
    await desk.post('/phone', { network: false });
    await page.reload();
    await expect(page.getByRole('button', { name: /^门锁/ })).toBeVisible();
    await expect(page.getByRole('button', { name: '立即登录' })).toBeHidden();
  });
});

test('an address is added, changed and deleted', async ({ page, openApp }) => {
  await openApp(owner);
  await tab(page, '我的').click();
  await press(page, /^个人中心/);
  await press(page, '我的地址');
  await press(page, '添加地址');
  await page.getByLabel('收货人').fill('何晓峰');
  await page.getByLabel('手机号').fill('13800000004');
  await press(page, /所在地区/);
  await press(page, '广东省');
  await press(page, '东莞市');
  await press(page, '确认');
  await expect(button(page, /所在地区/)).toContainText('广东省 东莞市');
  await page.getByLabel('详细地址').fill('沙田镇12\n3栋');
  await press(page, '确认');
  await expect(page.getByText('沙田镇12 3栋')).toBeVisible();

  await page.getByRole('button', { name: '编辑地址' }).first().click();
  await page.getByLabel('详细地址').fill('沙田镇4栋');
  await press(page, '确认');
  await expect(page.getByText('沙田镇4栋')).toBeVisible();
  await page.getByRole('button', { name: '删除地址' }).first().click();
  await press(page, '确定');
  await expect(page.getByText('沙田镇4栋')).toBeHidden();
  await expect(page.getByRole('button', { name: '编辑地址' })).toHaveCount(2);
});

test('a changed address goes back without what else the cloud has sent with it', async ({
  page,
  desk,
  openApp,
}) => {
  const address = {
    id: 1,
    name: '何晓峰',
    phone: owner,
    city: '广东省 东莞市',
    address: '沙田镇4栋',
    isDefault: false,
  };
  await openApp(owner);
  await openScreen(page, desk, 'AddressEdit', { ...address, zip: '523000' });
  const [request] = await Promise.all([page.waitForRequest(/address-manage\/edit/), press(page, '确认')]);
  expect(request.postDataJSON()).toEqual(address);
});

test('a notification leads to the wish to join that it tells of, and a read message counts no more', async ({
  page,
  desk,
  openApp,
}) => {
  // Of sixty trucks one may end its charge at any moment.
  const { token } = await desk.post('/session', { phone: administrator });
  await page.request.post('/app/app-foundation/v1.0/message/subscribe', {
    headers: { Authorization: `Bearer ${token}` },
    data: { typeId: 1, status: 0 },
  });
  await openApp(administrator);
  await tab(page, '我的').click();
  await expect(page.getByText('2未读')).toBeVisible();
  await desk.post('/phone', { kind: 'notification' });
  await press(page, /^加入企业申请/);
  await expect(page.getByText('待审核')).toBeVisible();
  await press(page, /罗大勇/);
  await press(page, '拒绝加入');
  await expect(page.getByText('待审核')).toBeHidden();

  // Tapped over an open message, the next one leaves it where it is.
  await desk.post('/messages', { phone: administrator, type: 2, content: '右后轮胎压偏低' });
  await expect(button(page, /右后轮胎压偏低/)).toBeVisible();
  await press(page, '返回');
  await expect(page.getByText('消息详情')).toBeVisible();
  await press(page, '返回');
  await press(page, '返回');
  // One is read, another has come.
  await expect(page.getByText('2未读')).toBeVisible();

  await openSettings(page);
  await press(page, '消息通知');
  await page.getByRole('switch', { name: '胎压提醒' }).click();
  await expect(page.getByRole('switch', { name: '胎压提醒' })).not.toBeChecked();
  await press(page, '返回');
  await press(page, '返回');
  await expect(page.getByText('1未读')).toBeVisible();
});

test('the message centre rests under an open message, and still reaches its last page', async ({
  page,
  desk,
  openApp,
}) => {
  const phone = '13800000002';
  const texts = Array.from({ length: 60 }, (_, index) => `第${index}条`);
  for (const content of texts) await desk.post('/messages', { phone, type: 2, content, tapped: false });
  await skipStartPicture(desk);
  await openApp(phone);
  await tab(page, '我的').click();
  await press(page, /消息中心/);
  const asked = async () =>
    (await requestsTo(desk, '/cus/message/listV2')).filter(({ query }) => !query?.typeId).length;
  await page.getByRole('button', { name: texts.at(-1) }).click();
  await expect(page.getByText('消息详情')).toBeVisible();
  const before = await asked();
  await page.waitForTimeout(1500);
  expect(await asked()).toBe(before);

  await page.goBack();
  await expect(async () => {
    await page.mouse.move(180, 500);
    await page.mouse.wheel(0, 3000);
    await expect(page.getByText(texts[0], { exact: true })).toBeVisible({ timeout: 500 });
  }).toPass();
});

test('a permission given in the phone’s settings shows when the app starts again', async ({
  page,
  desk,
  openApp,
}) => {
  await openApp(owner);
  await openSettings(page);
  await press(page, '权限管理');
  await press(page, '相机 去设置');
  await desk.post('/phone', { granted: ['camera'] });
  await page.reload();
  await expect(button(page, '相机 已授权')).toBeVisible();
  await press(page, '返回');
  await page.reload();
  await expect(tab(page, '爱车')).toHaveAttribute('aria-selected', 'true');
});
