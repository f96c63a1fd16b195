import { say } from '../scripts/lib.mjs';
import { openPage, openScreen, pause, startCloud } from './tools.mjs';

/** His trucks stand still today. */
const OWNER = '13800000004';
const REST_MS = 180000;
const LOOK_MS = 10000;

/** What the app has asked of the cloud while nobody touched it; `phone` says how the phone lies there. */
async function requestsAtRest(browser, phone) {
  // What the desk does to a phone, it does to all that its cloud serves.
  const cloud = await startCloud(60);
  const page = await openPage(browser, cloud, OWNER);
  await page.goto(cloud.url);
  await page.getByText('续航').waitFor();
  await pause(10000);
  if (phone) await cloud.desk('/phone', phone);
  await pause(2000);
  let count = 0;
  page.on('request', (request) => {
    if (['fetch', 'xhr'].includes(request.resourceType()) && !request.url().includes('/sim/')) count++;
  });
  await pause(REST_MS);
  await page.context().close();
  return count;
}

/** How often the page has asked for a frame in ten seconds. */
async function redraws(page) {
  const count = await page.evaluate(async (ms) => {
    const request = window.requestAnimationFrame;
    let frames = 0;
    window.requestAnimationFrame = (draw) => request(draw, frames++);
    await new Promise((resolve) => setTimeout(resolve, ms));
    return frames;
  }, LOOK_MS);
  await page.context().close();
  return count;
}

/** The first feed, whose banner and passing truck are scrolled away. */
async function feed(browser, cloud) {
  const page = await openPage(browser, cloud, OWNER);
  await page.goto(cloud.url);
  await page.getByRole('tab', { name: '发现' }).click();
  await page.getByText('栎澄资讯').waitFor();
  await page.mouse.move(180, 400);
  for (let turn = 0; turn < 8; turn++) {
    await page.mouse.wheel(0, 200);
    await pause(100);
  }
  await pause(3000);
  return redraws(page);
}

/** A visitor's first truck, with its drifting pictures further down. */
async function showroom(browser, cloud) {
  const page = await openPage(browser, cloud);
  await page.goto(cloud.url);
  await page.getByRole('button', { name: '预约试用' }).first().waitFor();
  await pause(5000);
  return redraws(page);
}

/** The fleet as a list, over its map. */
async function fleetList(browser, cloud) {
  const page = await openScreen(browser, cloud, 'LocationMonitor');
  await pause(5000);
  await cloud.desk('/phone', { kind: 'open', route: 'LocationMonitorList' });
  await pause(5000);
  return redraws(page);
}

export default async function measure(browser, cloud) {
  say('Leaving phones alone: three minutes and a half');
  const resting = Promise.all([
    requestsAtRest(browser),
    requestsAtRest(browser, { network: false }),
    requestsAtRest(browser, { kind: 'background' }),
  ]);
  const inFeed = await feed(browser, cloud);
  const inShowroom = await showroom(browser, cloud);
  const inList = await fleetList(browser, cloud);
  const [shown, offline, behind] = await resting;
  const requests = (what, value, goal) => ({ what, value, goal, unit: 'requests' });
  const frames = (what, value) => ({ what, value, goal: 0, unit: 'redraws' });
  return [
    requests('three minutes on the vehicle tab, untouched', shown, 48),
    requests('the same without a network', offline, 54),
    requests('the same behind other apps', behind, 0),
    frames('ten seconds of the first feed, its banner scrolled away', inFeed),
    frames('ten seconds of the showroom, its pictures further down', inShowroom),
    frames('ten seconds of the fleet’s list, over its map', inList),
  ];
}
