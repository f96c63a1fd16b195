/*
 * Signs in, opens the discover tab and reports the longest task of the page's main thread while
 * the feed scrolls to its end and back.
 */
import { say } from '../scripts/lib.mjs';
import { openPage, pause, scrollThrough, threadTimes } from './tools.mjs';

export default async function measure(browser, cloud) {
  say('Measuring the discover tab: about 15 seconds');
  const page = await openPage(browser, cloud, '13800000001');
  await page.goto(cloud.url);
  await page.getByRole('tab', { name: '发现' }).click();
  const heading = page.getByText('栎澄资讯');
  await heading.waitFor();
  await pause(2000);
  // The heading is only a handle: scrollThrough climbs from it to the ancestor that scrolls.
  const times = await threadTimes(browser, page, () => scrollThrough(heading));
  await page.context().close();
  return [
    {
      what: 'the longest frame while the first feed scrolls through its pages',
      value: Math.max(...times),
      goal: 50,
      unit: 'ms',
    },
  ];
}
