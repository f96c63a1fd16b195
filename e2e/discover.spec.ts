/*
 * Covers the discover tab: its banner and entries, the news feed with its articles, and a feed
 * whose first answer is empty. Progress through the feed is measured by counting list requests in
 * the desk's record, alongside what is visible. Where scrolling loads more, the wheel and the
 * checks are repeated together, because rows arrive at their own pace.
 */
import { drag, expect, requestsTo, skipStartPicture, tab, test, type Desk } from './fixtures';

const driver = '13800000003';

test.beforeEach(({ desk }) => skipStartPicture(desk));

const askedPages = async (desk: Desk) => (await requestsTo(desk, '/recommend/list')).length;

test('the banner turns past both ends, its page shows the truck, and the entries take presses all over', async ({
  page,
  desk,
  openApp,
}) => {
  await openApp(driver);
  await tab(page, '发现').click();
  await expect(page.getByText('1/5')).toBeVisible();
  // Pulling right on the first of five banners must wrap round to the last, and pulling left must
  // wrap back.
  await drag(page, [80, 250], [300, 250]);
  await expect(page.getByText('5/5')).toBeVisible();
  await drag(page, [300, 250], [80, 250]);
  await expect(page.getByText('1/5')).toBeVisible();
  // The sideways drags must turn only the banner and leave the selected tab alone.
  await expect(tab(page, '推荐')).toHaveAttribute('aria-selected', 'true');

  await page.getByText('3D看车').click();
  await expect(page.frameLocator('iframe').getByRole('heading', { name: '纯电牵引车' })).toBeVisible();
  await desk.post('/phone', { kind: 'back' });

  // The banner lies under this half.
  await page.getByRole('button', { name: '服务网点', exact: true }).click({ position: { x: 40, y: 8 } });
  await expect(page.getByRole('heading', { name: '网点列表' })).toBeVisible();
});

test('news come page by page; links lead on in an article, and the back key back', async ({
  page,
  desk,
  openApp,
}) => {
  await openApp(driver);
  await tab(page, '发现').click();
  await page.getByText('栎澄资讯').hover();
  await expect(async () => {
    await page.mouse.wheel(0, 1500);
    // The count has to be exactly three, so scrolling on at the end of the list must not ask for a
    // fourth page.
    expect(await askedPages(desk)).toBe(3);
    await expect(page.getByText('写在上线第一天')).toBeInViewport({ timeout: 100 });
  }).toPass();

  await tab(page, '科普').click();
  await page.getByRole('button', { name: '长下坡，让电机替你刹车' }).hover();
  await page.getByRole('button', { name: '冬天出车前，给电池留四十分钟' }).click();
  const article = page.frameLocator('iframe');
  await article.getByRole('link', { name: '这篇报道' }).click();
  await article.getByRole('link', { name: /给电池留四十分钟/ }).click();
  await expect(article.getByRole('heading')).toHaveText('冬天出车前，给电池留四十分钟');
  // The links led from the first article to the report and back to the first, three steps deep.
  // The first back shows the report, the second the first article again, and the third leaves for
  // the list.
  await desk.post('/phone', { kind: 'back' });
  await expect(article.getByRole('heading')).toHaveText(/^冬季续航实测/);
  await desk.post('/phone', { kind: 'back' });
  await desk.post('/phone', { kind: 'back' });
  await expect(tab(page, '科普')).toBeVisible();
});

test('a first answer without news leaves the feed empty, a pull fills it, and the last of eleven comes', async ({
  page,
  desk,
  openApp,
}) => {
  const news = Array.from({ length: 11 }, (_, index) => ({ title: `第${index + 1}条新闻` }));
  for (const records of [[], news.slice(0, 10), news.slice(10)]) {
    // An empty page gives a total of 0, the other two give 11. The three answers are used in turn:
    // none for the opening, ten for the pull, and the eleventh item for scrolling on.
    const data = { records, total: records.length && news.length };
    await desk.post('/faults', { match: 'GET /recommend/list', body: { code: 200, data } });
  }
  await openApp(driver);
  await tab(page, '发现').click();
  // The request must have been made before the heading is checked, or it would be hidden merely
  // because nothing was asked yet.
  await expect.poll(() => askedPages(desk)).toBe(1);
  await expect(page.getByText('栎澄资讯')).toBeHidden();
  await drag(page, [180, 200], [180, 500]);
  await expect(page.getByText('栎澄资讯')).toBeVisible();
  await expect(async () => {
    await page.mouse.wheel(0, 1500);
    await expect(page.getByText('第11条新闻')).toBeInViewport({ timeout: 100 });
  }).toPass();
});
