import { say } from '../scripts/lib.mjs';
import { median, openScreen, pause, startCloud } from './tools.mjs';

const RUNS = 3;

/** Scrolls to page 40 of the administrator's reminders, and gives how long each page took from the list's end to the screen. */
async function pageTimes(browser, cloud) {
  const page = await openScreen(browser, cloud, 'ScreenNews');
  await page.getByText('查看详情').first().waitFor();
  await pause(1000);

  const times = await page.evaluate(async () => {
    const list = [...document.querySelectorAll('div')].findLast(
      (element) =>
        element.scrollHeight > element.clientHeight + 300 && element.innerText.includes('查看详情'),
    );
    const found = {};
    for (let number = 2; number <= 40; number++) {
      const height = list.scrollHeight;
      const start = performance.now();
      list.scrollTop = height;
      while (list.scrollHeight < height + 500) {
        if (performance.now() - start > 10000) throw new Error(`page ${number} did not come`);
        await new Promise(requestAnimationFrame);
      }
      found[number] = performance.now() - start;
      await new Promise((resolve) => setTimeout(resolve, 80));
    }
    return found;
  });
  await page.context().close();
  return times;
}

export default async function measure(browser) {
  say('Measuring how further pages of messages are added: about half a minute');
  const cloud = await startCloud(15);
  const runs = [];
  for (let run = 0; run < RUNS; run++) runs.push(await pageTimes(browser, cloud));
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
