import { say } from '../scripts/lib.mjs';
import { comparePages, openScreen, pageTimes, pause, startCloud } from './tools.mjs';

const LAST = 40;

/** Scrolls to the last page of the administrator's reminders, and gives how long each page took from the list's end to the screen. */
async function timesOf(browser, cloud) {
  const page = await openScreen(browser, cloud, 'ScreenNews');
  await page.getByText('查看详情').first().waitFor();
  await pause(1000);

  const times = await pageTimes(page, '查看详情', LAST);
  await page.context().close();
  return times;
}

export default async function measure(browser) {
  say('Measuring how further pages of messages are added: about half a minute');
  const cloud = await startCloud(15);
  return [await comparePages('reminders', LAST, () => timesOf(browser, cloud))];
}
