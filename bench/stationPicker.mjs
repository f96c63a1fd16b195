/*
 * Times the service station picker from the press to its first row, with 10 and with 1,000
 * stations, and reports the ratio of the medians. The lists are fetched from the cloud beforehand
 * and handed back to it as the answer to the app's own request. So both sizes run on the same
 * page.
 */
import { say } from '../scripts/lib.mjs';
import { median, openPage, pause, timeToShow } from './tools.mjs';

const RUNS = 9;
const DRIVER = '13800000003';
const LIST = '/app/app-foundation/v1.0/vehicle-station/list';

/** So many stations, as the cloud sends them. */
async function stationsOf(cloud, size) {
  // This request is made outside the page, so it needs a token of its own.
  const { token } = await cloud.desk('/session', { phone: DRIVER });
  const reply = await fetch(`${cloud.url}${LIST}?longitude=104.06&latitude=30.66&current=1&size=${size}`, {
    headers: { Authorization: `Bearer ${token}` },
  });
  return reply.json();
}

export default async function measure(browser, cloud) {
  say('Measuring the picker of service stations: about half a minute');
  const page = await openPage(browser, cloud, DRIVER);
  await page.goto(cloud.url);
  await page.getByRole('tab').first().waitFor();
  await pause(1500);
  await page.getByRole('button', { name: '预约维保' }).click();
  // Waits until the button names a station as well as its label.
  await page.getByRole('button', { name: /服务站.*栎澄/ }).waitFor();

  const row = page.getByRole('button', { name: /服务站/ });
  const times = {};
  for (const size of [10, 1000]) {
    const body = await stationsOf(cloud, size);
    times[size] = [];
    for (let run = 0; run < RUNS; run++) {
      // Set anew before each press.
      await cloud.desk('/faults', { match: `GET ${LIST}`, body });
      times[size].push(await timeToShow(row, '[role=dialog] [role=radio]'));
      await page.getByRole('dialog').getByText('取消', { exact: true }).click();
      // A dialog still closing would hold the old rows, and the next timing would end at once on
      // them.
      await page.getByRole('dialog').waitFor({ state: 'detached' });
    }
  }
  await page.context().close();
  const [few, many] = [median(times[10]), median(times[1000])];
  return [
    {
      what: `press to the first of 1,000 stations (${many.toFixed(0)} ms, of 10 ${few.toFixed(0)} ms)`,
      value: many / few,
      goal: 1.5,
      unit: '×',
    },
  ];
}
