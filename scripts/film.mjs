/**
 * Films what the annual reports show: the scenes of art/film as loops for the local cloud, and their first frames
 * as pictures for the app. Only whoever changes a scene runs it; it takes ffmpeg and some minutes a scene.
 *
 *     node scripts/film.mjs                       every scene
 *     node scripts/film.mjs yard home             these scenes
 *     node scripts/film.mjs --stills              only the first frames
 *     node scripts/film.mjs --sheet OUT.png yard  five small frames of each on one sheet, to look at
 *     node scripts/film.mjs --sheet OUT.png yard --at 0,0.3  these moments in full size
 */
import { Buffer } from 'node:buffer';
import { spawn } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { chromium } from '@playwright/test';
import { artParts, ensureBrowser, root } from './lib.mjs';

const art = path.join(root, 'art');
const videos = path.join(root, 'cloud/pictures/app_video');
const pictures = path.join(root, 'src/assets/images/yearReport');
const sharedPictures = path.join(root, 'cloud/pictures/app-image/year-report');
const [width, height, rate, seconds] = [375, 812, 24, 8];

/** The loop's and the still's names; some scenes are a still alone. */
const scenes = {
  yard: ['yaer_report_start_new', 'background_start'],
  departure: ['yaer_report_one_new', 'background_second'],
  highway: ['yaer_report_two_two', 'background_thread'],
  night: ['yaer_report_three_new', 'background_four'],
  cities: ['yaer_report_four_new', 'background_five'],
  longDay: ['yaer_report_five_new', 'background_six'],
  wind: ['yaer_report_three_two', 'background_seven'],
  descent: ['yaer_report_seven_new', 'background_eight'],
  charger: ['yaer_report_eight_new', 'background_nine'],
  home: ['yaer_report_nine_new', 'background_ten'],
  trails: [undefined, 'loading_background'],
  morning: [undefined, 'background_end'],
  cover: [undefined, 'share_cover'],
};

const words = process.argv.slice(2);
const stills = words[0] === '--stills' && !!words.shift();
const option = words.indexOf('--at');
const moments = option < 0 ? undefined : words.splice(option, 2)[1].split(',').map(Number);
const sheet = words[0] === '--sheet' ? words.splice(0, 2)[1] : undefined;
const chosen = words.length
  ? words
  : Object.keys(scenes).filter((name) => fs.existsSync(path.join(art, 'film/scenes', `${name}.js`)));

const browser = await chromium.launch({ executablePath: (await ensureBrowser()) || undefined });

/** A page that draws one scene; `frame(t)` gives a JPEG without visible loss. */
async function open(name, scale) {
  const page = await browser.newPage({ viewport: { width, height } });
  page.on('pageerror', (error) => console.error(name, error));
  await page.route('http://art/**', (route) => {
    const { pathname } = new URL(route.request().url());
    if (pathname === '/title.png')
      return route.fulfill({ path: path.join(pictures, 'background_start_top.png') });
    return pathname === '/'
      ? route.fulfill({ contentType: 'text/html', body: '<!doctype html>' })
      : route.fulfill({ path: path.join(art, pathname), contentType: 'text/javascript' });
  });
  await page.goto('http://art/');
  const parts = artParts().replace(/<!--[^]*?-->/g, '');
  const texts = await page.evaluate(
    async ([scene, size, shapes, w, h]) => {
      const load = (file) => import(`/film/${file}.js`);
      const { createStage, textEnd } = await load('stage');
      const { default: build, texts: own, limit, tall = h } = await load(`scenes/${scene}`);
      const stage = createStage(size, shapes);
      const areas = own ?? [[0, textEnd]];
      const scenery = await build(stage);
      const draw = (to, t) => {
        scenery(to, t);
        stage.holdBack(to, areas, limit);
      };
      const canvas = new OffscreenCanvas(w * size, tall * size);
      const ctx = canvas.getContext('2d', { willReadFrequently: true });
      globalThis.frame = async (t, type) => {
        ctx.setTransform(size, 0, 0, size, 0, 0);
        draw(ctx, t);
        const blob = await canvas.convertToBlob({ type, quality: type === 'image/webp' ? 0.9 : 0.98 });
        const reader = new FileReader();
        reader.readAsDataURL(blob);
        await new Promise((resolve) => (reader.onload = resolve));
        return reader.result.split(',')[1];
      };
      /** The brightest point under a text: how much white text stands out from it, and where it is. */
      globalThis.brightest = (t) => {
        ctx.setTransform(size, 0, 0, size, 0, 0);
        draw(ctx, t);
        const linear = (value) => (value > 10 ? ((value / 255 + 0.055) / 1.055) ** 2.4 : value / 3294.6);
        let [most, place] = [0, ''];
        for (const [from, to] of areas) {
          const { data } = ctx.getImageData(0, from * size, w * size, (to - from) * size);
          for (let i = 0; i < data.length; i += 4) {
            if (data[i] + data[i + 1] + data[i + 2] < 240) continue;
            const light =
              0.2126 * linear(data[i]) + 0.7152 * linear(data[i + 1]) + 0.0722 * linear(data[i + 2]);
            if (light <= most) continue;
            most = light;
            place = `${Math.round(((i / 4) % (w * size)) / size)}, ${Math.round(i / 4 / w / size / size + from)}`;
          }
        }
        return [1.05 / (most + 0.05), place];
      };
      return areas;
    },
    [name, scale, parts, width, height],
  );
  return {
    texts,
    frame: async (t, type = 'image/jpeg') =>
      Buffer.from(await page.evaluate(([at, kind]) => globalThis.frame(at, kind), [t, type]), 'base64'),
    brightest: async (count) => {
      let least = [22, ''];
      for (let i = 0; i < count; i++) {
        const [ratio, place] = await page.evaluate((t) => globalThis.brightest(t), i / count);
        if (ratio < least[0]) least = [ratio, `${place} (t = ${(i / count).toFixed(2)})`];
      }
      return least;
    },
    close: () => page.close(),
  };
}

async function look(file) {
  const times = moments ?? [0, 0.2, 0.4, 0.6, 0.8];
  const rows = [];
  for (const name of chosen) {
    const scene = await open(name, moments ? 1 : 0.75);
    const frames = [];
    for (const t of scenes[name][0] ? times : [0]) frames.push(await scene.frame(t));
    const [ratio, place] = await scene.brightest(scenes[name][0] ? 24 : 1);
    console.log(`${name}: white text at ${ratio.toFixed(1)} : 1 or more, least at ${place}`);
    rows.push(
      frames.map((frame) => `<img src="data:image/jpeg;base64,${frame.toString('base64')}">`).join(''),
    );
    await scene.close();
  }
  const page = await browser.newPage({ viewport: { width: 1500, height: 620 } });
  await page.setContent(`<body style="margin:0">${rows.join(moments ? '' : '<br>')}`);
  await page.screenshot({ path: file, fullPage: true });
}

const flags = (text) => text.split(' ');

const ffmpeg = (args, options) =>
  new Promise((resolve, reject) => {
    const child = spawn('ffmpeg', [...flags('-hide_banner -loglevel error -y'), ...args], {
      stdio: ['ignore', 'pipe', 'inherit'],
      ...options,
    });
    child.on('error', reject);
    child.on('exit', (code) => (code ? reject(new Error(`ffmpeg ended with ${code}`)) : resolve()));
    child.stdout.on('data', (bytes) => options?.read?.(bytes));
  });

/** The least contrast that white text has on any pixel of the areas (from, to, in points), over all frames. */
async function contrast(file, areas) {
  const linear = Array.from({ length: 256 }, (_, i) =>
    i > 10 ? ((i / 255 + 0.055) / 1.055) ** 2.4 : i / 3294.6,
  );
  const share = [0.2126, 0.7152, 0.0722].map((weight) =>
    Float64Array.from(linear, (value) => value * weight),
  );
  const [wide, tall] = [2 * width, 2 * height];
  const frame = Buffer.alloc(wide * tall * 3);
  let [filled, frames, brightest] = [0, 0, 0];
  const look = () => {
    frames++;
    for (const [from, to] of areas) {
      for (let i = from * 2 * wide * 3; i < to * 2 * wide * 3; i += 3) {
        const light = share[0][frame[i]] + share[1][frame[i + 1]] + share[2][frame[i + 2]];
        if (light > brightest) brightest = light;
      }
    }
  };
  const read = (bytes) => {
    for (let at = 0; at < bytes.length;) {
      const taken = bytes.copy(frame, filled, at);
      at += taken;
      filled += taken;
      if (filled === frame.length) {
        look();
        filled = 0;
      }
    }
  };
  await ffmpeg(['-i', file, '-f', 'rawvideo', '-pix_fmt', 'rgb24', '-'], { read });
  return { frames, ratio: 1.05 / (brightest + 0.05) };
}

async function film(name) {
  const [loop, picture] = scenes[name];
  const scene = await open(name, 2);
  const still = path.join(name === 'cover' ? sharedPictures : pictures, `${picture}.webp`);
  fs.writeFileSync(still, await scene.frame(0, 'image/webp'));
  report(still);
  if (loop && !stills) {
    const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'film-'));
    const frames = path.join(folder, 'frames.mjpeg');
    const out = fs.openSync(frames, 'w');
    for (let i = 0; i < rate * seconds; i++) fs.writeSync(out, await scene.frame(i / (rate * seconds)));
    fs.closeSync(out);

    fs.mkdirSync(videos, { recursive: true });
    const file = path.join(videos, `${loop}.mp4`);
    const source = [...flags(`-f mjpeg -framerate ${rate} -i`), frames];
    const colours = flags(
      '-vf scale=in_color_matrix=bt601:in_range=full:out_color_matrix=bt709:out_range=tv:' +
        // Otherwise all of it comes out a little darker than the still it follows.
        'flags=accurate_rnd+full_chroma_int+full_chroma_inp,format=yuv420p ' +
        '-color_range tv -colorspace bt709 -color_primaries bt709 -color_trc bt709',
    );
    const vp9 = flags('-c:v libvpx-vp9 -crf 26 -b:v 430k -g 240 -row-mt 1 -threads 3 -passlogfile');
    const log = path.join(folder, 'pass');
    await ffmpeg([...source, ...colours, ...vp9, log, ...flags('-cpu-used 4 -pass 1 -f null -')]);
    await ffmpeg([
      ...source,
      ...colours,
      ...vp9,
      log,
      ...flags('-cpu-used 1 -pass 2 -movflags +faststart'),
      file,
    ]);
    report(file);
    // The player of iPhones knows no VP9.
    const copy = path.join(videos, `${loop}.h264.mp4`);
    const h264 = flags(
      '-c:v libx264 -preset slower -crf 27 -maxrate 400k -bufsize 1200k -threads 3 -movflags +faststart',
    );
    await ffmpeg([...source, ...colours, ...h264, copy]);
    report(copy);
    fs.rmSync(folder, { recursive: true });

    for (const made of [file, copy]) {
      const { frames: count, ratio } = await contrast(made, scene.texts);
      console.log(
        `           white text at ${ratio.toFixed(1)} : 1 or more in ${count} frames${ratio < 4.5 ? '  TOO BRIGHT' : ''}`,
      );
    }
  }
  await scene.close();
}

const report = (file) =>
  console.log(`${(fs.statSync(file).size / 1024).toFixed(1).padStart(7)} KB  ${path.relative(root, file)}`);

if (sheet) await look(sheet);
else for (const name of chosen) await film(name);
await browser.close();
