import { say } from '../scripts/lib.mjs';
import { median, openPage, pageTimes, pause, startCloud } from './tools.mjs';

const RUNS = 3;
const LAST = 20;

/** Scrolls to the last page of a mall with 200 gifts, and gives how long each took from the grid's end to the screen. */
async function timesOf(browser, cloud) {
  const page = await openPage(browser, cloud, '13800000001');
  await page.route('**/product/list*', async (route) => {
    const current = Number(new URL(route.request().url()).searchParams.get('current'));
    const records = Array.from({ length: 10 }, (_, index) => ({
      productId: current * 10 + index,
      name: `礼品 ${current}-${index}`,
      image: `${cloud.url}/pictures/app-image/mall/thermos.webp`,
      requiredPoints: 100,
      stock: 9,
    }));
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
  const runs = [];
  for (let run = 0; run < RUNS; run++) runs.push(await timesOf(browser, cloud));
  const [early, late] = [2, LAST].map((number) => median(runs.map((times) => times[number])));
  return [
    {
      what: `page ${LAST} of the gifts (${late.toFixed(0)} ms, page 2 ${early.toFixed(0)} ms)`,
      value: late / early,
      goal: 1.5,
      unit: '×',
    },
  ];
}
