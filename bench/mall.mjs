/*
 * Measures whether the mall's later pages take longer to add than its second one. The page's own
 * product requests are answered here with made-up gifts, so the list's length doesn't depend on
 * the local cloud, which serves the rest. comparePages repeats the whole scroll and compares the
 * medians.
 */
import { say } from '../scripts/lib.mjs';
import { comparePages, openPage, pageTimes, pause, startCloud } from './tools.mjs';

const LAST = 20;

/** Scrolls to the last page of a mall with 200 gifts, and gives how long each took from the grid's end to the screen. */
async function timesOf(browser, cloud) {
  const page = await openPage(browser, cloud, '13800000001');
  await page.route('**/product/list*', async (route) => {
    // Page 3 gets the ids 30 to 39, so no id comes twice.
    const current = Number(new URL(route.request().url()).searchParams.get('current'));
    const records = Array.from({ length: 10 }, (_, index) => ({
      productId: current * 10 + index,
      name: `礼品 ${current}-${index}`,
      image: `${cloud.url}/pictures/app-image/mall/thermos.webp`,
      requiredPoints: 100,
      stock: 9,
    }));
    // The total of 200 tells the app that pages go on up to LAST.
    await route.fulfill({ json: { code: 200, msg: '', data: { records, total: LAST * 10 } } });
  });
  await page.goto(cloud.url);
  await page.getByRole('tab', { name: '商城' }).click();
  await page.getByText('礼品 1-0').waitFor();
  await pause(1000);

  const times = await pageTimes(page, '库存', LAST);
  await page.context().close();
  return times;
}

export default async function measure(browser) {
  say('Measuring how further pages of gifts are added: about half a minute');
  const cloud = await startCloud(15);
  return [await comparePages('gifts', LAST, () => timesOf(browser, cloud))];
}
