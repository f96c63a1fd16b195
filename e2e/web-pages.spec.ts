/*
 * Shows documents and web pages inside an `iframe` and checks the back key, lost networks, hanging
 * pictures and foreign markup. The contents are supplied by the tests, as faults that replace an
 * answer of the cloud or through a route in the browser. What a screen asks for has to be set up
 * before it opens. The two groups differ in the browser problems they expect: failed loads in the
 * first, blocked content in the second.
 */
import type { Locator } from '@playwright/test';
import { expect, openScreen, skipStartPicture, test, type Desk } from './fixtures';

const driver = '13800000003';

/** The start picture leads to a web page. */
const startPicture = (desk: Desk, detailUrl: string) =>
  desk.post('/faults', {
    match: 'GET /app/app-foundation/v1.0/brand/start',
    body: {
      code: 200,
      msg: '成功',
      data: { startPicture: { imageUrl: '/pictures/app-image/bg_car.png', buttonType: 1, detailUrl } },
    },
  });

/**
 * As somebody writes one who knows nothing of phones, with a picture that hangs, a script from elsewhere and an order to
 * move on to another page.
 */
const article = (host: string) => `
<meta http-equiv="refresh" content="0;url=${host}/static/app-image/activity/mileage.html">
<h3>里程达人赛</h3>
<p>日均里程前十名有礼。<img src="${host}/pictures/app-image/empty/normal.png" width="40">
规则见<a href="${host}/static/app-image/activity/mileage.html">活动页面</a>。</p>
<img src="${host}/pictures/app-image/bg_car.png" style="width: 200px">
<p>报名截止后，排名每天更新一次。</p>
<img src="${host}/pictures/app-image/never.png">
<p>最后一行。</p>
<script>document.body.textContent = '外来脚本';</script>`;

test.describe(() => {
  test.use({ expectedProblems: [/Failed to load resource|WebSocket connection/] });

  test('the back key walks back through the links of a document, also from one that leads nowhere', async ({
    page,
    desk,
  }) => {
    // The link points to a page that does not exist. The first press of the back key must return
    // from the failure view to this text, and the second must leave the document.
    const content = '<h1>协议</h1><a href="/static/nowhere.html">附件</a>';
    await desk.post('/faults', {
      match: 'GET /app-api/privacy/last',
      body: { code: 200, data: { content } },
    });
    await page.goto('/');
    await page.getByText('《栎澄汽车隐私政策》').first().click();
    // A frame locator is resolved anew at each use, so the same one still serves after the frame
    // has gone to another page and back.
    const text = page.frameLocator('iframe');
    await text.getByRole('link').click();
    await expect(page.getByText('抱歉页面加载失败了')).toBeVisible();
    await desk.post('/phone', { kind: 'back' });
    await expect(text.getByRole('heading')).toHaveText('协议');
    await desk.post('/phone', { kind: 'back' });
    await expect(page.getByText('用户须知')).toBeVisible();
  });

  test('a web page without a network shows the failure view until it can be had', async ({
    page,
    desk,
    cloudUrl,
    openApp,
  }) => {
    // Set before the app opens, since the picture is asked for at its start.
    await startPicture(desk, `${cloudUrl}/static/home/no-fleet/fleet-auth.html`);
    await openApp(driver);
    await expect(page.getByText('查看详情')).toBeVisible();
    // The network goes only once the picture is showing, so that the web page behind it is the
    // first thing to fail.
    await desk.post('/phone', { network: false });
    await page.getByText('查看详情').click();
    await expect(page.getByText('抱歉页面加载失败了')).toBeVisible();
    // The hanging picture is arranged while the network is still off. After its return the page
    // has to load without another press, and the loading sign must go although the picture gets no
    // answer.
    await desk.post('/faults', { match: 'GET /long-haul.webp', silent: true });
    await desk.post('/phone', { network: true });
    await expect(page.frameLocator('iframe').getByRole('heading').first()).toBeVisible();
    // A picture that hangs keeps nobody from the text.
    await expect(page.getByText('加载中').filter({ visible: true })).toHaveCount(0);
  });
});

test.describe(() => {
  test.use({ expectedProblems: [/Content Security Policy/] });

  test('a text shows whole though one of its pictures hangs, and neither runs scripts nor moves on', async ({
    page,
    desk,
    openApp,
  }) => {
    await desk.post('/faults', { match: 'GET /pictures/app-image/never.png', silent: true });
    await skipStartPicture(desk);
    await openApp(driver);
    // Comes after the app has opened, because the article needs the origin of the page for its
    // addresses, but before the screen that asks for it.
    await desk.post('/faults', {
      match: 'GET /app/points-mall/v1.0/points/activity-detail',
      body: { code: 200, msg: '', data: article(new URL(page.url()).origin) },
    });
    await openScreen(page, desk, 'ActivityIntroduction', {
      data: { activityId: 1, activityName: '里程达人赛' },
    });
    const frame = page.locator('iframe');
    const text = page.frameLocator('iframe');
    const last = text.getByText('最后一行');
    const widthOf = async (part: Locator) => (await part.boundingBox())?.width;
    // Finding this line shows two things at once: the script has not replaced the text, and the
    // refresh order has not led away from it.
    await last.scrollIntoViewIfNeeded();
    await expect(last).toBeInViewport({ ratio: 1 });
    // The second picture asks for 200 px in its style and is expected at the full width of a
    // paragraph. The first one, set to 40 px inside a sentence, has to keep its size.
    await expect.poll(() => widthOf(text.locator('img').nth(1))).toBe(await widthOf(last));
    await expect.poll(() => widthOf(text.locator('img').first())).toBe(40);
    await expect.poll(async () => (await frame.boundingBox())?.height).toBeLessThan(600);

    // A link that the reader presses does open the next page, unlike the order to move on, and the
    // back key returns to the text.
    await text.getByRole('link').click();
    const next = page.getByRole('heading', { name: '详情信息' });
    await expect(next).toBeVisible();
    await desk.post('/phone', { kind: 'back' });
    await expect(next).toBeHidden();
    await expect(last).toBeVisible();
  });

  test('a text that comes while its screen is covered shows small pictures small', async ({
    page,
    desk,
    openApp,
  }) => {
    await skipStartPicture(desk);
    await openApp(driver);
    const picture = `${new URL(page.url()).origin}/pictures/app-image/bg_car.png`;
    // An empty function at first; the promise on the next line replaces it at once with its own
    // `resolve`, so calling `answer` later lets the held request go.
    let answer = () => {};
    const covered = new Promise<void>((resolve) => (answer = resolve));
    // Any request for the activity waits here until the other screen lies on top. Answered sooner,
    // the text would arrive on a visible screen and the case would not be met.
    await page.route(/activity-detail/, async (route) => {
      await covered;
      await route.fulfill({ json: { code: 200, msg: '', data: `<img src="${picture}" width="40">` } });
    });
    await openScreen(page, desk, 'ActivityIntroduction', { data: { activityId: 1 } });
    await desk.post('/phone', { kind: 'open', route: 'AfterSale' });
    await expect(page.getByText('配件咨询')).toBeVisible();
    answer();
    const small = page.frameLocator('iframe').locator('img');
    // The picture must have finished loading while still covered. Its width is measured only after
    // the return, when it has to be 40 px and not the width of the text.
    await expect.poll(() => small.evaluate((img: HTMLImageElement) => img.complete)).toBe(true);
    await desk.post('/phone', { kind: 'back' });
    await expect.poll(async () => (await small.boundingBox())?.width).toBe(40);
  });
});
