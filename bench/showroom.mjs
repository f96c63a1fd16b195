/*
 * Opens the app signed out and traces the page's main thread twice, once under the mouse wheel and
 * once under drags. The longest task of each trace is a result of its own, so a slow drag can't
 * hide behind the scrolling.
 */
import { say } from '../scripts/lib.mjs';
import { openPage, pause, threadTimes } from './tools.mjs';

const SCROLLS = 24;

/** The longest piece of work while a visitor scrolls through the showroom and back, and while he turns its trucks. */
export default async function measure(browser, cloud) {
  say('Measuring the showroom: a few seconds');
  // Without a phone number no session is stored, which makes this a visitor.
  const page = await openPage(browser, cloud);
  await page.goto(cloud.url);
  const trial = page.getByRole('button', { name: '预约试用' });
  await trial.first().waitFor();
  await pause(5000);

  // Wheel events go to whatever lies under the pointer, so it is placed first.
  await page.mouse.move(180, 300);
  const scrolling = await threadTimes(browser, page, async () => {
    for (let scroll = 0; scroll < SCROLLS; scroll++) {
      // Twelve steps down and twelve up: 1,200 px each way.
      await page.mouse.wheel(0, scroll < SCROLLS / 2 ? 100 : -100);
      await pause(50);
    }
  });
  const turning = await threadTimes(browser, page, async () => {
    for (let turn = 0; turn < 4; turn++) {
      await page.mouse.move(300, 300);
      await page.mouse.down();
      // The drag of 220 px arrives as 12 separate moves.
      await page.mouse.move(80, 300, { steps: 12 });
      await page.mouse.up();
      await pause(400);
    }
  });
  await page.context().close();
  return [
    { what: 'longest frame while the showroom scrolls', value: Math.max(...scrolling), goal: 50, unit: 'ms' },
    { what: 'longest frame while its trucks are turned', value: Math.max(...turning), goal: 50, unit: 'ms' },
  ];
}
