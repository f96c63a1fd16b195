import { fork } from 'node:child_process';
import { test as base, expect, type Page } from '@playwright/test';

export { expect };

/** The local cloud's desk: looks at trucks and messages, and makes things go wrong. */
export interface Desk {
  get<T = any>(path: string): Promise<T>;
  post<T = any>(path: string, body?: unknown): Promise<T>;
  patch<T = any>(path: string, body: unknown): Promise<T>;
}

function deskAt(url: string): Desk {
  const send = async (method: string, path: string, body?: unknown) => {
    const reply = await fetch(`${url}/sim${path}`, {
      method,
      ...(method === 'GET'
        ? {}
        : { headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(body ?? {}) }),
    });
    if (!reply.ok) throw new Error(`${method} /sim${path}: ${reply.status} ${await reply.text()}`);
    return reply.json();
  };
  return {
    get: (path) => send('GET', path),
    post: (path, body) => send('POST', path, body),
    patch: (path, body) => send('PATCH', path, body),
  };
}

interface Options {
  /** Failures that a journey brings about itself and therefore expects in the console. */
  expectedProblems: RegExp[];
}

interface Fixtures extends Options {
  desk: Desk;
  /** A second phone, for journeys of two users. */
  otherPhone: Page;
  /** Begins as a user who has accepted the notice, signed in when a phone number is given; also on a second phone. */
  openApp: (phone?: string, other?: Page) => Promise<void>;
}

export const test = base.extend<Fixtures, { cloudUrl: string }>({
  cloudUrl: [
    async ({}, use) => {
      const cloud = fork('cloud/main.ts', {
        execArgv: ['--import', 'tsx'],
        env: { ...process.env, PORT: '0', HOST: '127.0.0.1' },
        stdio: ['ignore', 'ignore', 'inherit', 'ipc'],
      });
      const url = await new Promise<string>((resolve, reject) => {
        cloud.once('message', (message: { url: string }) => resolve(message.url));
        cloud.once('exit', (code) => reject(new Error(`The local cloud ended with ${code}`)));
      });
      await use(url);
      cloud.removeAllListeners('exit');
      cloud.kill('SIGTERM');
    },
    { scope: 'worker' },
  ],
  baseURL: async ({ cloudUrl }, use) => use(cloudUrl),
  expectedProblems: [[], { option: true }],

  // Whatever a journey is about: nothing leaves the machine, and the console stays clean.
  page: async ({ page, cloudUrl, expectedProblems }, use) => {
    const problems: string[] = [];
    const host = new URL(cloudUrl).host;
    page.on('request', (request) => {
      const { protocol, host: asked } = new URL(request.url());
      if (/^(https?|wss?):$/.test(protocol) && asked !== host)
        problems.push(`left the machine: ${request.url()}`);
    });
    page.on('pageerror', (error) => problems.push(String(error)));
    page.on('console', (message) => {
      // A machine without a graphics card says how slow that makes a map.
      const isAboutDriver = message.text().includes('GL Driver Message');
      if (['error', 'warning'].includes(message.type()) && !isAboutDriver) {
        problems.push(`${message.text()} ${message.location().url}`);
      }
    });
    await use(page);
    expect(problems.filter((problem) => !expectedProblems.some((known) => known.test(problem)))).toEqual([]);
  },

  desk: async ({ cloudUrl }, use) => {
    const desk = deskAt(cloudUrl);
    await desk.post('/reset');
    await use(desk);
  },

  otherPhone: async ({ browser, baseURL, viewport, locale }, use) => {
    const context = await browser.newContext({ baseURL, viewport, locale });
    await use(await context.newPage());
    await context.close();
  },

  openApp: async ({ page, desk }, use) => {
    await use(async (phone, other = page) => {
      const session = phone
        ? await desk.post<{ token: string; refreshToken: string }>('/session', { phone })
        : undefined;
      await other.addInitScript((stored) => {
        // Only before the first page: a reload finds what the app itself has left, and framed pages have no storage.
        if (window !== window.top || sessionStorage.getItem('prepared')) return;
        sessionStorage.setItem('prepared', 'true');
        localStorage.setItem('SecurityTip', 'false');
        localStorage.setItem('AcquisitionLocation', 'true');
        // Answered before: the vehicle tab's question about the phone's position stands in nobody's way.
        for (const name of ['fineLocation', 'coarseLocation']) {
          localStorage.setItem(`permission:${name}`, 'granted');
        }
        if (!stored) return;
        localStorage.setItem('AuthorizationToken', stored.token);
        localStorage.setItem('RefreshToken', stored.refreshToken);
        localStorage.setItem('AxpireTime', String(Date.now() + 604800000));
      }, session);
      await other.goto('/');
    });
  },
});

/** A user of the sample company, with the trucks that he may see. */
export interface Account {
  phone: string;
  name: string;
  vehicles: { vin: string; plate: string; controlCode: string; permission: string[] }[];
}

export const accountOf = async (desk: Desk, phone: string) =>
  (await desk.get<Account[]>('/accounts')).find((account) => account.phone === phone)!;

interface AppRequest {
  path?: string;
  query?: Record<string, string>;
  body?: object;
  token?: string;
}
/** What the app has asked of an address so far; the end of its path will do. */
export const requestsTo = async (desk: Desk, path: string) =>
  (await desk.get<AppRequest[]>('/journal')).filter((entry) => entry.path?.split('?')[0].endsWith(path));

/** Straight to Home: neither the start picture nor the tip for users without a fleet. */
export const skipStartPicture = (desk: Desk) =>
  desk.post('/faults', {
    match: 'GET /app/app-foundation/v1.0/brand/start',
    body: { code: 200, msg: '成功', data: null },
    times: 100,
  });

/** The browser's note of a request that was on its way when its user signed out. */
export const REFUSED_AFTER_SIGN_OUT = /status of 401/;

/** The tab bar's item of that title. */
export const tab = (page: Page, title: string) => page.getByRole('tab', { name: title });

/** The button of that name on the screen on top: those below have buttons of the same name. */
export const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last();
export const press = (page: Page, name: string | RegExp) => button(page, name).click();
/** Turns a wheel to the row of that name. */
export async function turn(page: Page, wheel: string, name: string) {
  const row = page.getByRole('radiogroup', { name: wheel }).getByRole('radio', { name, exact: true });
  await row.click();
  await expect(row).toBeChecked();
}
/** Sooner a second press on the same button is the second tap of a double tap. */
export const betweenPresses = (page: Page) => page.waitForTimeout(400);

/** Tried on the tab bar: to reach anything on the page, the browser's driver would scroll it. */
export const homeTakesTaps = (page: Page) => tab(page, '爱车').click({ trial: true });

/**
 * For who has yet to get the key of his truck. Its card is the last thing to come: until then the controls are still to
 * move, a tap may be held off, and the next screen may know neither truck nor position.
 */
export async function homeSettled(page: Page) {
  await expect(page.getByText('蓝牙钥匙', { exact: true })).toBeVisible();
  await homeTakesTaps(page);
}

/** Brings the first key onto the phone, by the button of that name, and connects to its truck. */
export async function connectFirst(page: Page, name: '激活' | '下载') {
  for (const next of [name, '好的', '我知道了']) await press(page, next);
  await expect(page.getByLabel('蓝牙已连接')).toBeVisible();
}

/** With the mouse, from one point of the page to another. */
export async function drag(page: Page, from: [number, number], to: [number, number]) {
  await page.mouse.move(...from);
  await page.mouse.down();
  await page.mouse.move(...to, { steps: 6 });
  await page.mouse.up();
}

/** From Home to the settings, where a user finds his account and the way out. */
export async function openSettings(page: Page) {
  await tab(page, '我的').click();
  await page.getByRole('button', { name: '设置', exact: true }).click();
}

/** Puts a screen on top of Home by its name, as a notification would; of several phones on that of one user. */
export async function openScreen(page: Page, desk: Desk, route: string, params?: object, phone?: string) {
  await expect(tab(page, '我的')).toBeVisible();
  await expect(async () => {
    // The app hears the desk soon after its start.
    await desk.post('/phone', { kind: 'open', route, params, phone });
    await expect(tab(page, '我的')).toBeHidden({ timeout: 2000 });
  }).toPass();
}
