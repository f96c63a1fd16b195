import { start } from '../scripts/lib.mjs';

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
    localStorage.setItem('SecurityTip', 'false');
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
