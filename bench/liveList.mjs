import { spawnSync } from 'node:child_process';
import { giveUp, root, say } from '../scripts/lib.mjs';
import { median, openPage, pause } from './tools.mjs';

const RUNS = 9;
const MONITOR = '/app/app-vehicle-manager/v1.0/fleet-info/monitor';

/** The time in ms that a file in this folder prints. */
function timeOf(file) {
  const run = spawnSync(process.execPath, ['--import', 'tsx', `bench/${file}`], {
    cwd: root,
    encoding: 'utf8',
  });
  return run.status ? giveUp(run.stderr) : Number(run.stdout);
}

/**
 * How long the app keeps its one thread busy with the live positions of 5,000 trucks: reading, merging, drawing. The
 * trace tells it from what the browser itself spends on handing such an answer to the tool that watches it.
 */
async function workTime(browser, cloud) {
  const page = await openPage(browser, cloud, '13800000001');
  await page.clock.install();
  await page.goto(cloud.url);
  // Until Home has settled the rows of the next tab move, and a press may miss its own.
  await page.getByText('蓝牙钥匙', { exact: true }).waitFor();
  await page.getByRole('tab', { name: '我的' }).click();
  await page.getByText('我的车辆').click();
  await page.getByText('总里程(km)').first().waitFor();
  await pause(3000);

  const times = [];
  for (let run = 0; run < RUNS; run++) {
    await browser.startTracing(page, { categories: ['devtools.timeline'] });
    await Promise.all([
      page.waitForResponse((reply) => reply.url().endsWith(MONITOR)),
      page.clock.fastForward(20000),
    ]);
    await pause(1000);
    const { traceEvents } = JSON.parse(await browser.stopTracing());
    const answers = traceEvents.filter(
      ({ name, args }) => name === 'XHRLoad' && args.data.url.endsWith(MONITOR),
    );
    // Its own processor time, whatever else the machine does.
    times.push(...answers.map(({ dur, tdur }) => (tdur ?? dur) / 1000));
  }
  await page.context().close();
  return median(times);
}

export default async function measure(browser, cloud) {
  say('Measuring the live positions of 5,000 trucks: about half a minute');
  return [
    {
      what: 'the local cloud sums up a year of 5,000 trucks',
      value: timeOf('fleetYear.ts'),
      goal: 200,
      unit: 'ms',
    },
    { what: '5,000 live positions merged', value: timeOf('positions.ts'), goal: 16, unit: 'ms' },
    {
      what: '5,000 live positions read, merged and drawn',
      value: await workTime(browser, cloud),
      goal: 50,
      unit: 'ms',
    },
  ];
}
