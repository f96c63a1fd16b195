import { expect, homeSettled, openScreen, press, skipStartPicture, tab, test } from './fixtures';

const driver = '13800000007';

test.beforeEach(({ desk }) => skipStartPicture(desk));

test('points become a gift that arrives, and every screen has the same balance', async ({
  page,
  desk,
  openApp,
}) => {
  await openApp(driver);
  const { token } = await desk.post('/session', { phone: driver });
  /** What the records add up to, asked for anew. */
  const sum = async () => {
    const reply = await page.request.get('/app/points-mall/v1.0/points/records?pageSize=1000', {
      headers: { Authorization: `Bearer ${token}` },
    });
    const { records } = (await reply.json()).data;
    return records.reduce((points: number, { changes }: { changes: number }) => points + changes, 0);
  };
  const balance = () => page.getByRole('button', { name: /^我的积分/ }).filter({ visible: true });
  const before = await sum();

  await tab(page, '商城').click();
  await expect(balance()).toHaveAccessibleName(`我的积分 ${before}`);
  await press(page, /防滑手套.*库存520/);
  await expect(page.frameLocator('iframe').getByText('食指可触屏')).toBeVisible();
  await press(page, '立即兑换');
  await press(page, '增加数量');
  await expect(page.getByText('合计：120 积分')).toBeVisible();
  await press(page, '立即兑换');
  await expect(page.getByText('兑换成功', { exact: true })).toBeVisible();

  await press(page, '查看我的订单');
  await desk.post('/orders', { company: '顺丰速运', logisticsId: 'SF1234567890' });
  await page.getByRole('tab', { name: '待收货' }).click();
  await press(page, /防滑手套/);
  await expect(page.getByText('SF1234567890')).toBeVisible();
  await press(page, '确认收货');
  await expect(page.getByRole('button', { name: /防滑手套/ }).filter({ visible: true })).toHaveCount(0);
  await page.getByRole('tab', { name: '已完成' }).click();
  await expect(page.getByRole('button', { name: /防滑手套.*已完成|已完成.*防滑手套/ })).toBeVisible();

  for (const title of ['兑换记录', '积分兑换', '商品详情']) {
    await expect(page.getByRole('heading', { name: title }).first()).toBeVisible();
    await press(page, '返回');
  }
  const after = before - 120;
  await expect(balance()).toHaveAccessibleName(`我的积分 ${after}`);
  await expect(page.getByRole('button', { name: /防滑手套.*库存518/ })).toBeVisible();
  await tab(page, '我的').click();
  await expect(balance()).toHaveAccessibleName(`我的积分 ${after}`);
  await press(page, /^我的积分/);
  await expect(page.getByText('兑换防滑手套 × 2')).toBeVisible();
  await expect(page.getByText(String(after), { exact: true }).last()).toBeVisible();
  expect(await sum()).toBe(after);
});

test('a text whose picture never comes can be read to its end, and its link is opened and left', async ({
  page,
  openApp,
}) => {
  await openApp(driver);
  await tab(page, '商城').click();
  await press(page, /旅行茶具/);
  const link = page.frameLocator('iframe').getByRole('link', { name: '配送与售后说明' });
  // A page that has just come takes no press yet, which the browser's driver doesn't see through its frame.
  await expect(async () => {
    await link.click();
    const opened = page.frameLocator('iframe >> visible=true').getByText('什么时候发货');
    await expect(opened).toBeVisible({ timeout: 2000 });
  }).toPass();
  await press(page, '返回');
  await expect(link).toBeVisible();
  await press(page, '返回');
  await expect(page.getByRole('button', { name: /旅行茶具/ })).toBeInViewport();

  await press(page, /驾驶腰靠/);
  await press(page, '返回');
  // The grid loads anew, and stands where he left it.
  await expect(page.getByRole('button', { name: /驾驶腰靠/ })).toBeInViewport();
});

test.describe('in a dead spot', () => {
  test.use({ expectedProblems: [/Failed to load resource|WebSocket connection/] });

  test('a gift has its short text, and its whole one once the network is back', async ({
    page,
    desk,
    openApp,
  }) => {
    await openApp(driver);
    await homeSettled(page);
    await desk.post('/phone', { network: false });
    await openScreen(page, desk, 'ProductDetail', { productId: 502, description: '掌心加厚' });
    const text = page.frameLocator('iframe');
    await expect(text.getByText('掌心加厚', { exact: true })).toBeVisible();
    await desk.post('/phone', { network: true });
    await expect(text.getByText('食指可触屏')).toBeVisible();
  });
});
