/*
 * Compares a tick in a list of 1,500 trucks with one in a list of 15 and reports the ratio for two
 * screens. As both are timed on the same machine, its speed largely cancels out.
 */
import { say } from '../scripts/lib.mjs';
import { openScreen, pause, pressTime, startCloud } from './tools.mjs';

const screens = { VehicleSelect: 'trucks to preheat', VehicleSelectScreen: 'a driver’s trucks' };

/** Milliseconds of the page's own work for one tick among the captain's vehicles. */
async function tickTime(browser, cloud, route) {
  const page = await openScreen(browser, cloud, route);
  // Leaves out checkboxes whose name begins with 全 ("all"), so that first() is the row of one
  // vehicle.
  const rows = page.getByRole('checkbox', { name: /^[^全]/ });
  await rows.first().waitFor();
  await pause(1000);

  // Each press goes to the same first row.
  const time = await pressTime(() => rows.first());
  await page.context().close();
  return time;
}

export default async function measure(browser) {
  say('Measuring a tick among 15 and among 1,500 trucks: about half a minute');
  const [few, many] = [await startCloud(15), await startCloud(1500)];
  const rows = [];
  for (const [route, what] of Object.entries(screens)) {
    const [short, long] = [await tickTime(browser, few, route), await tickTime(browser, many, route)];
    rows.push({
      what: `${what}: a tick among 1,500 trucks (${long.toFixed(1)} ms, among 15 ${short.toFixed(1)} ms)`,
      value: long / short,
      goal: 1.5,
      unit: '×',
    });
  }
  return rows;
}
