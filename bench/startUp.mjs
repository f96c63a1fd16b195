/*
 * Compares the app's start with that of a nearly empty app on the same libraries, so the results
 * are ratios and not bare times. The empty app is built once, served from a small local server and
 * loaded in turn with the app. Each load notes its own moment of readiness in the page. The sizes
 * of the first scripts are read from the two builds on disk.
 */
import fs from 'node:fs';
import http from 'node:http';
import path from 'node:path';
import { gzipSync } from 'node:zlib';
import { browserBuild, giveUp, root, runBin, say } from '../scripts/lib.mjs';
import { median, noteReady, openPage, readyAt } from './tools.mjs';

const RUNS = 9;
const emptyApp = path.join(root, 'bench/empty-app');
const emptyDir = path.join(emptyApp, 'dist');

/** One screen with one word, on the libraries that every screen of the app stands on. */
async function buildEmptyApp() {
  // An earlier build is used again. After a change to the empty app or its libraries, delete its
  // dist folder, or the old one is measured.
  if (fs.existsSync(path.join(emptyDir, 'index.html'))) return;
  say('Building an empty app on the same libraries: about half a minute');
  const code = await runBin('expo', ['export', '--platform', 'web', '--output-dir', emptyDir], {
    env: { ...browserBuild, CI: '1' },
    stdio: 'ignore',
    cwd: emptyApp,
  });
  if (code) giveUp('The empty app could not be built.');
}

function serveEmptyApp() {
  const server = http.createServer((request, response) => {
    const { pathname } = new URL(request.url, 'http://localhost');
    // "/" becomes dist/index.html; other paths are looked up under dist as they are.
    const file = path.join(emptyDir, path.normalize(pathname === '/' ? '/index.html' : pathname));
    if (!fs.existsSync(file)) return response.writeHead(404).end();
    const type = file.endsWith('.html') ? 'text/html' : 'text/javascript';
    response.writeHead(200, { 'Content-Type': type }).end(fs.readFileSync(file));
  });
  // Port 0 lets the system choose a free one, which is known only once the server listens.
  return new Promise((resolve) => server.listen(0, '127.0.0.1', () => resolve(server)));
}

/**
 * Adds up the gzipped scripts of index.html in KB. A src such as /a.js is joined to the folder and
 * read as dir/a.js. Only tags that begin with exactly `<script src="` count.
 */
function firstScriptSize(dir) {
  const page = fs.readFileSync(path.join(dir, 'index.html'), 'utf8');
  const scripts = [...page.matchAll(/<script src="([^"]+)"/g)].map(([, src]) => path.join(dir, src));
  return scripts.reduce((sum, file) => sum + gzipSync(fs.readFileSync(file)).length, 0) / 1024;
}

/** Milliseconds from the start of the navigation, with nothing in the browser's cache. */
async function coldLoad(browser, cloud, url, isReady) {
  // Each load gets a fresh browser context, hence the empty cache. noteReady must come before
  // goto, because an init script runs only in navigations that follow it.
  const page = await openPage(browser, cloud);
  await noteReady(page, isReady);
  await page.goto(url);
  const time = await readyAt(page);
  await page.context().close();
  return time;
}

export default async function measure(browser, cloud) {
  await buildEmptyApp();
  const server = await serveEmptyApp();
  const emptyUrl = `http://127.0.0.1:${server.address().port}/`;
  // A start picture holds Home back on purpose: what is measured is a start without one.
  await cloud.desk('/faults', {
    match: 'GET /app/app-foundation/v1.0/brand/start',
    body: { code: 200, msg: '成功', data: null },
    times: 1000,
  });

  say('Measuring cold loads: about half a minute');
  // The three kinds take turns within each run, so a slowdown of the machine touches them all and
  // not just one.
  const times = { app: [], showroom: [], empty: [] };
  for (let run = 0; run < RUNS; run++) {
    times.app.push(
      await coldLoad(
        browser,
        cloud,
        cloud.url,
        `() => document.querySelectorAll('[role="tab"]').length >= 5`,
      ),
    );
    // Without a vehicle Home opens with the maker's.
    times.showroom.push(
      await coldLoad(
        browser,
        cloud,
        cloud.url,
        `() => [...document.images].some(({ src, naturalWidth }) => src.includes('/showroom/') && naturalWidth)`,
      ),
    );
    // The check already runs before the document has a body, hence the `?.`.
    times.empty.push(
      await coldLoad(browser, cloud, emptyUrl, `() => document.body?.innerText.includes('ready')`),
    );
  }
  server.close();

  // With 460 ms for the app and 400 ms for the empty one the value is 1.15.
  const compare = (what, app, empty, unit, goal) => ({
    what: `${what} (${app.toFixed(0)} ${unit}, an empty app ${empty.toFixed(0)} ${unit})`,
    value: app / empty,
    goal,
    unit: '×',
  });
  // The app's own build must already be in dist under the root: nothing here makes it.
  return [
    compare('cold load to a usable Home', median(times.app), median(times.empty), 'ms', 1.15),
    compare(
      'cold load to the first truck that a visitor sees',
      median(times.showroom),
      median(times.empty),
      'ms',
      2,
    ),
    compare(
      'first script, compressed',
      firstScriptSize(path.join(root, 'dist')),
      firstScriptSize(emptyDir),
      'KB',
      1,
    ),
  ];
}
