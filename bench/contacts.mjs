/*
 * Finds the longest stretch of work that blocks the page while a finger slides along the letter
 * index and while a number is typed into the search. Both happen on the same open screen, one
 * after the other, with the contacts and the permission given to the phone before it opens.
 */
import { say } from '../scripts/lib.mjs';
import { openScreen, pause, threadTimes } from './tools.mjs';

const CONTACTS = 5000;

/** The longest piece of work that keeps the page from drawing during this. */
const longestTask = async (browser, page, act) =>
  Math.max(
    ...(await threadTimes(browser, page, async () => {
      await act();
      // Work that the last move or key sets off late still counts.
      await pause(1000);
    })),
  );

export default async function measure(browser, cloud) {
  say(`Measuring a search and a finger on the letters of ${CONTACTS} contacts: a few seconds`);
  await cloud.desk('/phone', { contacts: CONTACTS, granted: ['contacts'] });
  const page = await openScreen(browser, cloud, 'ContactPickerScreen');
  const letters = page.getByLabel('字母索引');
  await letters.waitFor();
  await pause(1000);

  const drawn = await longestTask(browser, page, async () => {
    const { x, y, width, height } = await letters.boundingBox();
    // Goes from just inside the top edge to just inside the bottom one in 60 moves, so the finger
    // passes along the whole index.
    await page.mouse.move(x + width / 2, y + 1);
    await page.mouse.down();
    await page.mouse.move(x + width / 2, y + height - 1, { steps: 60 });
    await page.mouse.up();
  });
  const typed = await longestTask(browser, page, () =>
    page.getByPlaceholder('在联系人中搜索').pressSequentially('1391', { delay: 400 }),
  );
  await page.context().close();
  const goal = { goal: 50, unit: 'ms' };
  return [
    {
      what: `the longest frame while a finger is drawn along the letters of ${CONTACTS} contacts`,
      value: drawn,
      ...goal,
    },
    { what: `the longest frame while typing in a search among them`, value: typed, ...goal },
  ];
}
