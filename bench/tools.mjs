import { giveUp, start } from '../scripts/lib.mjs';

export const median = (values) => [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)];

export const pause = (ms) => new Promise((resolve) => setTimeout(resolve, ms));

/** A local cloud with so many trucks, and its desk. */
export async function startCloud(trucks = 5000) {
  const cloud = start(process.execPath, ['--import', 'tsx', 'cloud/main.ts'], {
    env: { HOST: '127.0.0.1', PORT: '0', FLEET: String(trucks) },
    stdio: ['ignore', 'ignore', 'inherit', 'ipc'],
  });
  const url = await new Promise((resolve) => cloud.once('message', (message) => resolve(message.url)));
  const desk = async (path, body) => {
    const reply = await fetch(`${url}/sim${path}`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
    });
    return reply.json();
  };
  return { url, desk };
}

/** A page that the user has already accepted the notice in, signed in when a phone number is given. */
export async function openPage(browser, { desk }, phoneNumber) {
  const context = await browser.newContext({ viewport: { width: 375, height: 812 }, locale: 'zh-CN' });
  const page = await context.newPage();
  const session = phoneNumber ? await desk('/session', { phone: phoneNumber }) : undefined;
  await page.addInitScript((stored) => {
    // Only test builds write them, and with an inspector attached each costs milliseconds.
    console.info = console.debug = () => {};
    localStorage.setItem('SecurityTip', 'false');
    localStorage.setItem('AcquisitionLocation', 'true');
    // Answered before: no question stands in the way.
    for (const name of ['fineLocation', 'coarseLocation'])
      localStorage.setItem(`permission:${name}`, 'granted');
    if (!stored) return;
    localStorage.setItem('AuthorizationToken', stored.token);
    localStorage.setItem('RefreshToken', stored.refreshToken);
    localStorage.setItem('AxpireTime', String(Date.now() + 604800000));
  }, session);
  return page;
}

/** Has the page note the moment of the first frame after `isReady` (a function's text) has come true. */
export const noteReady = (page, isReady) =>
  page.addInitScript(`(() => {
    const look = () => requestAnimationFrame((${isReady})() ? () => (window.readyAt = performance.now()) : look);
    look();
  })()`);

export async function readyAt(page) {
  const time = await page.waitForFunction(() => window.readyAt, undefined, { timeout: 30000 });
  return time.jsonValue();
}

/** The captain's app with this screen of the route table on top. */
export async function openScreen(browser, cloud, route, params) {
  const page = await openPage(browser, cloud, '13800000001');
  await page.goto(cloud.url);
  await page.getByRole('tab').first().waitFor();
  await pause(1500);
  await cloud.desk('/phone', { kind: 'open', route, params });
  return page;
}

/** Milliseconds from a press on this to the frame that has an element of the selector. */
export const timeToShow = (button, selector) =>
  button.evaluate(
    (element, selector) =>
      new Promise((resolve) => {
        const start = performance.now();
        const look = () =>
          requestAnimationFrame(
            document.querySelector(selector) ? () => resolve(performance.now() - start) : look,
          );
        element.click();
        look();
      }),
    selector,
  );

const PRESSES = 15;

/** Milliseconds of the page's own work for a press, by the median of several. */
export async function pressTime(rowOf) {
  const times = [];
  for (let press = 0; press < PRESSES; press++) {
    times.push(
      await rowOf(press).evaluate(async (row) => {
        const start = performance.now();
        row.click();
        // React draws before the next task.
        await new Promise((resolve) => setTimeout(resolve));
        const worked = performance.now() - start;
        await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve, 30)));
        return worked;
      }),
    );
  }
  return median(times);
}

/** Each piece of work that the page's thread does during this, in ms of processor time. */
export async function threadTimes(browser, page, act) {
  await browser.startTracing(page, { categories: ['disabled-by-default-devtools.timeline', '__metadata'] });
  await act();
  const { traceEvents } = JSON.parse(await browser.stopTracing());
  const threads = traceEvents.filter(
    ({ name, args }) => name === 'thread_name' && args.name === 'CrRendererMain',
  );
  const isOfPage = ({ pid, tid }) => threads.some((thread) => thread.pid === pid && thread.tid === tid);
  const tasks = traceEvents.filter((event) => event.name === 'RunTask' && isOfPage(event));
  if (!tasks.length) giveUp('The trace names no work of the page');
  return tasks.map(({ dur = 0, tdur = dur }) => tdur / 1000);
}

/** Moves the list or page around this by a finger's way each frame, down to its end, however far that moves, and up again. */
export const scrollThrough = (heading) =>
  heading.evaluate(async (element) => {
    let list = element;
    while (list.scrollHeight <= list.clientHeight + 1 || getComputedStyle(list).overflowY === 'visible')
      list = list.parentElement;
    const frame = () => new Promise((resolve) => requestAnimationFrame(resolve));
    for (; list.scrollTop + list.clientHeight < list.scrollHeight - 1; list.scrollTop += 25) await frame();
    for (; list.scrollTop > 0; list.scrollTop -= 25) await frame();
  });

/**
 * Scrolls the list that holds this text from page to page, and gives how long each took from the list's end to the
 * screen, by its number.
 */
export const pageTimes = (page, text, last) =>
  page.evaluate(
    async ([text, last]) => {
      const list = [...document.querySelectorAll('div')].findLast(
        (element) => element.scrollHeight > element.clientHeight + 300 && element.innerText.includes(text),
      );
      const found = {};
      for (let number = 2; number <= last; number++) {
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
    },
    [text, last],
  );

const PAGING_RUNS = 3;

/** How much longer a list's last page takes than its second one; `timesOf` scrolls through them all with `pageTimes`. */
export async function comparePages(list, last, timesOf) {
  const runs = [];
  for (let run = 0; run < PAGING_RUNS; run++) runs.push(await timesOf());
  const [early, late] = [2, last].map((number) => median(runs.map((times) => times[number])));
  return {
    what: `page ${last} of the ${list} (${late.toFixed(0)} ms, page 2 ${early.toFixed(0)} ms)`,
    value: late / early,
    goal: 1.5,
    unit: '×',
  };
}
