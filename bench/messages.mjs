import { say } from '../scripts/lib.mjs';
import { median, openScreen, pageTimes, pause, startCloud } from './tools.mjs';

const RUNS = 3;

/** Scrolls to page 40 of the administrator's reminders, and gives how long each page took from the list's end to the screen. */
async function timesOf(browser, cloud) {
  const page = await openScreen(browser, cloud, 'ScreenNews');
  await page.getByText('查看详情').first().waitFor();
  await pause(1000);

  const times = await pageTimes(page, '查看详情', 40);
  await page.context().close();
  return times;
}

export default async function measure(browser) {
  say('Measuring how further pages of messages are added: about half a minute');
  const cloud = await startCloud(15);
  const runs = [];
  for (let run = 0; run < RUNS; run++) runs.push(await timesOf(browser, cloud));
  const [early, late] = [2, 40].map((number) => median(runs.map((times) => times[number])));
  return [
    {
      what: `page 40 of the reminders (${late.toFixed(0)} ms, page 2 ${early.toFixed(0)} ms)`,
      value: late / early,
      goal: 1.5,
      unit: '×',
    },
  ];
}
