/*
 * Times how long a ranking takes to open with 10 and with 1,000 vehicles, and reports the ratio of
 * the two medians. The desk is given a made-up ranking, then the same button is pressed again and
 * again, with a step back after each opening.
 */
import { say } from '../scripts/lib.mjs';
import { median, openScreen, pause, timeToShow } from './tools.mjs';

const OPENINGS = 9;

/**
 * A length of 10 gives the places 1 to 10, with mileage falling from 50000 to 49991.
 */
const rankingOf = (length) => ({
  code: 200,
  data: Array.from({ length }, (_, index) => ({
    number: index + 1,
    plateNumber: `川A${10000 + index}D`,
    mileage: 50000 - index,
    data: 500 - index / 10,
  })),
});

/** Milliseconds from the press on "排行榜" to the frame that shows the first vehicle of so many. */
async function openingTime(page, { desk }, length) {
  // `times` equals the number of openings in the loop below; the two must change together.
  await desk('/faults', { match: 'GET /points/mileage-rank', body: rankingOf(length), times: OPENINGS });
  const button = page.getByRole('button', { name: '排行榜', exact: true });
  const times = [];
  for (let opening = 0; opening < OPENINGS; opening++) {
    times.push(await timeToShow(button, '[aria-label^="第1名"]'));
    await pause(700);
    await desk('/phone', { kind: 'back' });
    await pause(700);
  }
  return median(times);
}

export default async function measure(browser, cloud) {
  say('Measuring how long rankings of 10 and of 1,000 trucks take to open: about half a minute');
  const instalments = [{ id: 1, title: '四季度赛', status: 2 }];
  const page = await openScreen(browser, cloud, 'ActivityIntroduction', {
    data: { activityId: 1, type: 1, instalments },
  });
  await pause(1000);
  // The result is dropped: whatever only the first openings cost falls here and not on the short
  // ranking.
  await openingTime(page, cloud, 10);
  const [short, long] = [await openingTime(page, cloud, 10), await openingTime(page, cloud, 1000)];
  await page.context().close();
  return [
    {
      what: `a ranking of 1,000 trucks opens (${long.toFixed(0)} ms, of 10 ${short.toFixed(0)} ms)`,
      value: long / short,
      goal: 1.5,
      unit: '×',
    },
  ];
}
