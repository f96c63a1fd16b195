/*
 * Times the way from a press to the truck on the app's map, and sets it against a bare page that
 * loads the same map library and shows one marker. A small local server hands out that page and
 * the library. Both pages go through `fromPress`, and the medians of their runs are divided, so
 * what the library itself costs is in both figures.
 */
import fs from 'node:fs';
import http from 'node:http';
import path from 'node:path';
import { root, say } from '../scripts/lib.mjs';
import { median, openPage, pause } from './tools.mjs';

const RUNS = 7;
const DRIVER = '13800000003';
const library = fs.readFileSync(path.join(root, 'node_modules/maplibre-gl/dist/maplibre-gl.js'));

/** Loads the library at the press, as the app does, and shows one marker on plain land. */
const emptyMap = `<!doctype html><body style="margin:0"><button>位置</button>
<div id="map" style="width:375px;height:600px"></div><script>
document.querySelector('button').onclick = () => {
  const script = document.createElement('script');
  script.src = '/library.js';
  script.onload = () => {
    const layers = [{ id: 'land', type: 'background', paint: { 'background-color': '#EEE' } }];
    const style = { version: 8, sources: {}, layers };
    const map = new maplibregl.Map({ container: 'map', style, center: [104, 30.6], zoom: 16 });
    new maplibregl.Marker().setLngLat([104, 30.6]).addTo(map);
  };
  document.body.append(script);
};
</script>`;

function serveEmptyMap() {
  const server = http.createServer(({ url }, response) => {
    const isLibrary = url === '/library.js';
    response.writeHead(200, { 'Content-Type': isLibrary ? 'text/javascript' : 'text/html; charset=utf-8' });
    response.end(isLibrary ? library : emptyMap);
  });
  // Port 0 lets the system pick a free one; the caller reads it from the server's address and has
  // to close the server.
  return new Promise((resolve) => server.listen(0, '127.0.0.1', () => resolve(server)));
}

/** From the press to the first frame in which `isThere` (a function's text) holds; each run loads everything anew. */
async function fromPress(page, isThere) {
  // `isThere` is pasted in as text and asked once a frame. It returns a width, so a missing
  // picture or one still 0 wide counts as not there. The listener captures, so it runs before the
  // button's own handler, and the click's `timeStamp` shares its clock with `performance.now()`.
  await page.evaluate(`
    addEventListener('click', ({ timeStamp }) => {
      const look = () => requestAnimationFrame(() => {
        if ((${isThere})()) window.tell(performance.now() - timeStamp);
        else look();
      });
      look();
    }, true);
  `);
  // Asked before the press: the question itself runs a script in the page.
  const took = page.evaluate(() => new Promise((resolve) => (window.tell = resolve)));
  // Matches the button of the app as well as the one of the bare page.
  await page.getByRole('button', { name: /^位置/ }).click();
  const time = await took;
  await page.context().close();
  return time;
}

export default async function measure(browser, cloud) {
  say('Measuring the map: about a minute');
  const server = await serveEmptyMap();
  const times = { app: [], empty: [] };
  // The two pages take turns, so a machine that slows down meanwhile burdens both.
  for (let run = 0; run < RUNS; run++) {
    const page = await openPage(browser, cloud, DRIVER);
    await page.goto(cloud.url);
    await page.getByText('续航').waitFor();
    await pause(4000);
    times.app.push(
      await fromPress(
        page,
        `() => document.querySelector('.map-vehicle img')?.getBoundingClientRect().width`,
      ),
    );

    const empty = await openPage(browser, cloud);
    await empty.goto(`http://127.0.0.1:${server.address().port}/`);
    await pause(500);
    times.empty.push(
      await fromPress(
        empty,
        `() => document.querySelector('.maplibregl-marker')?.getBoundingClientRect().width`,
      ),
    );
  }
  server.close();
  say(
    `Truck on the map after ${median(times.app).toFixed()} ms, an empty map after ${median(times.empty).toFixed()} ms`,
  );
  return [
    {
      what: 'press on "位置" to the truck on the map, against an empty map on the same library',
      value: median(times.app) / median(times.empty),
      goal: 1.5,
      unit: '×',
    },
  ];
}
