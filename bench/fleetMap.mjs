import { say } from '../scripts/lib.mjs';
import { median, openScreen, pause } from './tools.mjs';

const ADMINISTRATOR = '13800000001';
const RUNS = 5;

/**
 * The longest that the app keeps its one thread busy at a stretch, in the thread's own processor time. Tasks as a whole
 * don't tell: the browser hands each answer to the tool that watches it, which takes longer than all else.
 */
async function longestStretch(browser, page, ms) {
  await browser.startTracing(page, { categories: ['devtools.timeline', '__metadata'] });
  await pause(ms);
  const { traceEvents } = JSON.parse(await browser.stopTracing());
  const main = traceEvents.find(({ name, args }) => name === 'thread_name' && args.name === 'CrRendererMain');
  const work = traceEvents.filter(
    ({ name, pid, tid }) => name !== 'RunTask' && pid === main.pid && tid === main.tid,
  );
  return Math.max(...work.map(({ dur = 0, tdur = dur }) => tdur / 1000));
}

async function liveFleet(browser, cloud) {
  const page = await openScreen(browser, cloud, 'LocationMonitor');
  await page
    .getByRole('button', { name: /^\d+辆车$/ })
    .first()
    .waitFor();
  await pause(3000);
  const longest = await longestStretch(browser, page, 10000);
  await page.context().close();
  return longest;
}

/** Milliseconds from the press on a period to its line on the map. */
const loadTime = (page, period) =>
  page.getByRole('radio', { name: period }).evaluate(async (chip) => {
    const frame = () => new Promise(requestAnimationFrame);
    // Hidden tabs may be loading too: only what shows counts.
    const isLoading = () => document.body.innerText.includes('加载中');
    const start = performance.now();
    chip.click();
    await frame();
    while (isLoading()) await frame();
    await frame();
    return performance.now() - start;
  });

async function week(browser, cloud) {
  const accounts = await (await fetch(`${cloud.url}/sim/accounts`)).json();
  const [{ vin }] = accounts.find(({ phone }) => phone === ADMINISTRATOR).vehicles;
  const page = await openScreen(browser, cloud, 'DrivingTrack', { vin });
  await page.getByText('行程数据').waitFor();
  const times = { 昨天: [], 近7天: [] };
  for (let run = 0; run < RUNS; run++) {
    for (const period of Object.keys(times)) {
      times[period].push(await loadTime(page, period));
      await pause(700);
    }
  }
  await page.getByRole('button', { name: '播放', exact: true }).click();
  await pause(2000);
  // What the loads have left behind is no part of the playback.
  await page.requestGC();
  const longest = await longestStretch(browser, page, 10000);
  await page.context().close();
  return { longest, day: median(times['昨天']), week: median(times['近7天']) };
}

export default async function measure(browser, cloud) {
  say('Measuring the fleet on the map and a week of one truck: about a minute');
  const fleet = await liveFleet(browser, cloud);
  const track = await week(browser, cloud);
  return [
    { what: '5,000 live trucks on the map: the longest busy stretch', value: fleet, goal: 50, unit: 'ms' },
    { what: 'a week plays: the longest busy stretch', value: track.longest, goal: 50, unit: 'ms' },
    {
      what: `the track of a week (${track.week.toFixed()} ms, of a day ${track.day.toFixed()} ms)`,
      value: track.week / track.day,
      goal: 4,
      unit: '×',
    },
  ];
}
