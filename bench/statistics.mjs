import { giveUp, say } from '../scripts/lib.mjs';
import { openScreen, pause, pressTime, startCloud } from './tools.mjs';

async function openLoaded(browser, cloud, route, shown) {
  const page = await openScreen(browser, cloud, route);
  await page.getByText(shown).first().waitFor();
  await pause(3000);
  return page;
}

/** Moves the page by a finger's way each frame, down past all cards and up again. */
const scrollPast = (heading) =>
  heading.evaluate(async (element) => {
    let page = element;
    while (page.scrollHeight <= page.clientHeight + 1 || getComputedStyle(page).overflowY === 'visible')
      page = page.parentElement;
    const frame = () => new Promise((resolve) => requestAnimationFrame(resolve));
    const end = page.scrollHeight - page.clientHeight;
    for (let top = 0; top < end; top += 25) {
      page.scrollTop = top;
      await frame();
    }
    for (let top = end; top > 0; top -= 25) {
      page.scrollTop = top;
      await frame();
    }
  });

/** The longest piece of work, in ms of the processor's time, that held up a frame while the fleet's report moved. */
async function longestFrame(browser, cloud) {
  const page = await openLoaded(browser, cloud, 'FleetOperation', '百公里能耗统计');
  await browser.startTracing(page, { categories: ['disabled-by-default-devtools.timeline', '__metadata'] });
  await scrollPast(page.getByText('百公里能耗统计'));
  const { traceEvents } = JSON.parse(await browser.stopTracing());
  await page.context().close();
  const main = traceEvents.find(({ name, args }) => name === 'thread_name' && args.name === 'CrRendererMain');
  const times = traceEvents
    .filter(({ name, pid, tid }) => name === 'RunTask' && pid === main?.pid && tid === main?.tid)
    .map(({ dur, tdur }) => (tdur ?? dur) / 1000);
  return times.length ? Math.max(...times) : giveUp('The trace names no work of the page');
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
