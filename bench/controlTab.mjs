import { say } from '../scripts/lib.mjs';
import { median, noteReady, openPage, pause, readyAt } from './tools.mjs';

const RUNS = 9;
const DRIVER = '13800000003';
const CONTROL_CODE = '135790';
/** As the page first shows it: the truck's range, which only stored or live state can give. */
const HAS_STATE = `() => /[1-9]\\d*\\s*km\\s*续航/.test(document.body?.innerText ?? '')`;

/** From the start of the navigation to the truck's last known state on screen, without a network. */
async function fromStoredState(page, cloud) {
  await noteReady(page, HAS_STATE);
  await page.goto(cloud.url);
  await readyAt(page);
  await pause(3000);
  await cloud.desk('/phone', { network: false });
  const times = [];
  for (let run = 0; run < RUNS; run++) {
    await page.reload();
    times.push(await readyAt(page));
  }
  await cloud.desk('/phone', { network: true });
  return median(times);
}

/** The cloud takes commands without the control code only from who has entered it lately. */
async function enterControlCode(page) {
  await page.getByRole('button', { name: /^门锁/ }).click();
  await page.getByLabel('控车码第1位').click();
  await page.keyboard.type(CONTROL_CODE);
  await page.getByText('车门已解锁').waitFor();
  await pause(3000);
}

/** The app's own work between the press on the door button and the command on the line. */
async function pressToFrame(page) {
  await page.evaluate(() => {
    const send = WebSocket.prototype.send;
    WebSocket.prototype.send = function (data) {
      if (String(data).includes('"type":"door"')) window.frameAt = performance.now();
      return send.call(this, data);
    };
    // From here on it is the app's work; what comes before is the browser's.
    addEventListener('click', () => (window.pressedAt = performance.now()), true);
  });
  const times = [];
  for (let run = 0; run < RUNS; run++) {
    // As if the control code had just been entered: what is measured is no dialog.
    await page.evaluate(() => {
      window.frameAt = undefined;
      localStorage.setItem('saveTime', String(Date.now()));
    });
    await page.getByRole('button', { name: /^门锁/ }).click();
    await page.waitForFunction(() => window.frameAt);
    times.push(await page.evaluate(() => window.frameAt - window.pressedAt));
    await pause(3000);
  }
  return median(times);
}

export default async function measure(browser, cloud) {
  say('Measuring the vehicle tab: about a minute');
  const page = await openPage(browser, cloud, DRIVER);
  await page.goto(cloud.url);
  await page.getByText('续航').waitFor();
  await pause(4000);
  await enterControlCode(page);
  const press = await pressToFrame(page);
  await page.context().close();
  const stored = await openPage(browser, cloud, DRIVER);
  const frame = await fromStoredState(stored, cloud);
  await stored.context().close();
  return [
    { what: 'press on the door button to the command on the line', value: press, goal: 5, unit: 'ms' },
    {
      what: 'last known state of the truck on screen, without a network',
      value: frame,
      goal: 3000,
      unit: 'ms',
    },
  ];
}
