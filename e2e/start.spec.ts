import { expect, tab, test } from './fixtures';

const driver = '13800000003';

test('the first launch asks for consent before anything is sent, the second goes straight on', async ({
  page,
  desk,
}) => {
  const started = Date.now();
  const requests = async () =>
    (await desk.get<{ kind: string }[]>(`/journal?since=${started}`)).filter(
      ({ kind }) => kind === 'request',
    );

  await page.goto('/');
  await expect(page.getByText('用户须知')).toBeVisible();
  await desk.post('/phone', { kind: 'back' });
  await page.mouse.click(180, 40);
  await page.getByRole('button', { name: '不同意' }).click();
  await expect(page.getByText('同意后才能使用栎澄汽车')).toBeVisible();
  await expect(page.getByText('用户须知')).toBeVisible();
  expect(await requests()).toEqual([]);

  await page.getByText('《栎澄汽车隐私政策》').first().click();
  await expect(page.frameLocator('iframe').getByRole('heading').first()).toContainText('隐私政策');
  await page.getByLabel('返回').click();
  await page.getByRole('button', { name: '同意', exact: true }).click();
  await page.getByRole('button', { name: /跳过/ }).click();
  await expect(tab(page, '爱车')).toHaveAttribute('aria-selected', 'true');

  await page.reload();
  await expect(page.getByRole('button', { name: /跳过/ })).toBeVisible();
});

test('a signed-in driver walks through all tabs and leaves with two presses of the back key', async ({
  page,
  desk,
  openApp,
}) => {
  await openApp(driver);
  await page.getByRole('button', { name: /跳过/ }).click();
  for (const title of ['发现', '服务', '商城', '我的', '爱车']) {
    await tab(page, title).click();
    await expect(tab(page, title)).toHaveAttribute('aria-selected', 'true');
  }
  await desk.post('/phone', { kind: 'back' });
  await expect(page.getByText('再按一次退出应用')).toBeVisible();
  await desk.post('/phone', { kind: 'back' });
  await expect(page.getByText('应用已退出')).toBeVisible();
});

test('a visitor meets the sign-in at the tabs that need one', async ({ page, openApp }) => {
  await openApp();
  await page.getByRole('button', { name: /跳过/ }).click();
  await page.getByRole('button', { name: '关闭', exact: true }).click();
  await tab(page, '我的').click();
  await expect(page.getByText('其他方式登录')).toBeVisible();
});

test('a silent cloud does not hold up Home', async ({ page, desk, openApp }) => {
  for (const path of ['brand/start', 'user/info', 'version/check', 'message/non-readV2']) {
    await desk.post('/faults', { match: `GET /app/app-foundation/v1.0/${path}`, silent: true, times: 100 });
  }
  await openApp(driver);
  await expect(tab(page, '爱车')).toBeVisible({ timeout: 5000 });
  await tab(page, '发现').click();
  await expect(tab(page, '发现')).toHaveAttribute('aria-selected', 'true');
});

test.describe('without a network', () => {
  test.use({ expectedProblems: [/Failed to load resource|WebSocket connection/] });
  test('Home shows what the phone remembers, and says that it is not fresh', async ({
    page,
    desk,
    openApp,
  }) => {
    await openApp(driver);
    await page.getByRole('button', { name: /跳过/ }).click();
    const plate = page.getByText(/^[一-龥][A-Z][0-9A-Z]{5,6}$/).first();
    const shown = await plate.innerText();
    await desk.post('/phone', { network: false });
    await page.reload();
    await expect(plate).toHaveText(shown);
    await expect(page.getByText('连不上服务器，云端数据和消息未更新')).toBeVisible();
    await desk.post('/phone', { network: true });
    await expect(page.getByText('连不上服务器')).toBeHidden();
  });
});

test.describe('with a fault in the button of the assistant', () => {
  test.use({ expectedProblems: [/reading 'broken'/] });
  test('Home goes without it', async ({ page, openApp }) => {
    await page.route(/AssistantButton-/, async (route) => {
      const response = await route.fetch();
      const body = (await response.text()).replace('label:"', 'label:undefined.broken+"');
      await route.fulfill({ response, body });
    });
    const fault = page.waitForEvent('console', (message) => message.text().includes("reading 'broken'"));
    await openApp(driver);
    await page.getByRole('button', { name: /跳过/ }).click();
    await fault;
    await expect(tab(page, '爱车')).toBeVisible();
    await expect(page.getByText('页面加载失败了')).toBeHidden();
  });
});

test('a forced update stays until it is loaded, and goes on after a restart', async ({
  page,
  desk,
  openApp,
}) => {
  await desk.post('/release', { version: 'V9.1.0', forcedUpdate: true });
  await openApp(driver);
  await page.getByRole('button', { name: /跳过/ }).click();
  await expect(page.getByText('本次更新涉及重要内容，需更新后使用')).toBeVisible();
  await expect(page.getByText('取消更新')).toBeHidden();
  await desk.post('/phone', { kind: 'back' });
  await page.getByText('立即下载').click();
  await expect(page.getByText(/正在下载：[2-9]\d%/)).toBeVisible();

  await page.reload();
  await page.getByRole('button', { name: /跳过/ }).click();
  await expect(page.getByText(/正在下载：[2-9]\d%/)).toBeVisible();
  await expect(page.getByText('立即下载')).toBeVisible();
});
