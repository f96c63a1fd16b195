import { say } from '../scripts/lib.mjs';
import { openScreen, pause, pressTime, scrollThrough, startCloud, threadTimes } from './tools.mjs';

async function openLoaded(browser, cloud, route, shown) {
  const page = await openScreen(browser, cloud, route);
  await page.getByText(shown).first().waitFor();
  await pause(3000);
  return page;
}

/** The longest piece of work, in ms of the processor's time, that held up a frame while the fleet's report moved. */
async function longestFrame(browser, cloud) {
  const page = await openLoaded(browser, cloud, 'FleetOperation', '百公里能耗统计');
  const times = await threadTimes(browser, page, () => scrollThrough(page.getByText('百公里能耗统计')));
  await page.context().close();
  return Math.max(...times);
}

/** Milliseconds of the page's own work for marking a truck in the fleet's energy table. */
async function markTime(browser, cloud) {
  const page = await openLoaded(browser, cloud, 'EnergyManagement', '总里程(km)');
  const time = await pressTime((press) =>
    page.getByRole('button', { name: new RegExp(`^第${(press % 5) + 1}名`) }),
  );
  await page.context().close();
  return time;
}

export default async function measure(browser) {
  say("Measuring the fleet's reports: about half a minute");
  const [few, many] = [await startCloud(15), await startCloud(1500)];
  const [short, long] = [await markTime(browser, few), await markTime(browser, many)];
  return [
    {
      what: 'the longest frame while the page moves past the nine cards of a fleet',
      value: await longestFrame(browser, many),
      goal: 50,
      unit: 'ms',
    },
    {
      what: `marking one of 1,500 trucks in the energy table (${long.toFixed(1)} ms, of 15 ${short.toFixed(1)} ms)`,
      value: long / short,
      goal: 1.5,
      unit: '×',
    },
  ];
}
