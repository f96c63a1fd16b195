/*
 * Counts the frames that take longer than 50 ms while the annual report is swiped through, from
 * its first page until the share button shows. Opening the report, agreeing to its terms and a
 * pause of 5 seconds come before the recording, so that only the swipes are measured.
 */
import { say } from '../scripts/lib.mjs';
import { openScreen, pause, threadTimes } from './tools.mjs';

const LONG_MS = 50;

export default async function measure(browser, cloud) {
  say('Measuring swipes through all pages of an annual report: about half a minute');
  const page = await openScreen(browser, cloud, 'TeamReport');
  await page.getByRole('checkbox', { name: '同意协议' }).click();
  await page.getByRole('button', { name: '同意并开启年度报告' }).click();
  await page.getByText('感谢您一年的辛勤管理！').waitFor();
  await pause(5000);
  const card = page.getByRole('button', { name: '分享我的年度报告' });
  const times = await threadTimes(browser, page, async () => {
    // Twelve swipes at most, so that a share button that fails to appear ends the loop instead of
    // hanging it.
    for (let turn = 0; turn < 12 && !(await card.isVisible()); turn++) {
      await page.mouse.move(180, 600);
      await page.mouse.down();
      await page.mouse.move(180, 200, { steps: 12 });
      await page.mouse.up();
      await pause(900);
    }
  });
  await page.context().close();
  return [
    {
      what: `frames over ${LONG_MS} ms while swiping through an annual report, the longest ${Math.max(...times).toFixed()} ms`,
      value: times.filter((time) => time > LONG_MS).length,
      goal: 3,
      unit: 'frames',
    },
  ];
}
