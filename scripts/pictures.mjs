/**
 * Draws the pictures of art/ into the app and the local cloud. Only whoever changes a picture runs it:
 *
 *     node scripts/pictures.mjs            every picture
 *     node scripts/pictures.mjs home/ car  those whose path holds one of the words
 *
 * A source's root element says the size on the 375-wide design and, in data-scale and data-format, the
 * pixels a point and the file type; png24 keeps every colour, for faint gradients, and ts is a data address. A
 * picture that moves says in data-seconds how long it does; its loops are put beside its first frame, with ffmpeg.
 * What several pictures show stands once in art/parts/.
 */
import { Buffer } from 'node:buffer';
import { spawnSync } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { chromium } from '@playwright/test';
import { artParts, ensureBrowser, root } from './lib.mjs';

const targets = { app: 'src/assets/images', cloud: 'cloud/pictures' };
const words = process.argv.slice(2);

const read = (file) => fs.readFileSync(path.join(root, 'art', file), 'utf8');
const sourcesIn = (folder) =>
  fs
    .readdirSync(path.join(root, 'art', folder), { recursive: true })
    .filter((file) => file.endsWith('.svg'))
    .map((file) => path.join(folder, file))
    .sort();

/** Fewer colours make a picture a third of its size; without the tool it is only larger. */
function squeeze(png) {
  const { status, stdout } = spawnSync('pngquant', ['--quality=70-98', '--speed=1', '--strip', '-'], {
    input: png,
    maxBuffer: 1e8,
  });
  return status === 0 ? stdout : png;
}

/** Chromium writes WebP only from a canvas. */
async function toWebp(page) {
  const png = await page.screenshot({ omitBackground: true });
  const address = await page.evaluate(
    async (source) => {
      const picture = new Image();
      picture.src = source;
      await picture.decode();
      const canvas = Object.assign(document.createElement('canvas'), {
        width: picture.width,
        height: picture.height,
      });
      canvas.getContext('2d').drawImage(picture, 0, 0);
      return canvas.toDataURL('image/webp', 0.86);
    },
    `data:image/png;base64,${png.toString('base64')}`,
  );
  return Buffer.from(address.split(',')[1], 'base64');
}

const writers = {
  png: async (page) => squeeze(await page.screenshot({ omitBackground: true })),
  png24: (page) => page.screenshot({ omitBackground: true }),
  jpg: (page) => page.screenshot({ type: 'jpeg', quality: 82 }),
  webp: toWebp,
  // For whoever takes a picture only as an address.
  ts: async (page) => {
    const png = await page.screenshot({ omitBackground: true });
    return `export default 'data:image/png;base64,${png.toString('base64')}';\n`;
  },
};

/** Lettering stands in the title face, whether this machine has it or not. */
async function letter(page) {
  const face = fs.readFileSync(path.join(root, 'src/assets/fonts/DingTalk-JinBuTi.ttf'), 'base64');
  const source = `url(data:font/ttf;base64,${face})`;
  await page.addStyleTag({ content: `@font-face{font-family:DingTalk-JinBuTi;src:${source}}` });
  await page.evaluate(() => document.fonts.load('20px DingTalk-JinBuTi', '年'));
}

const FRAMES_A_SECOND = 25;
/** Every browser plays the first, and iPhones the second. */
const loops = {
  mp4: ['libvpx-vp9', '-crf', '42', '-b:v', '0', '-row-mt', '1'],
  'h264.mp4': ['libx264', '-crf', '27', '-preset', 'veryslow', '-movflags', '+faststart'],
};

const showAt = (page, second) =>
  page.evaluate((at) => {
    const picture = document.querySelector('body > svg:last-of-type');
    picture.pauseAnimations();
    picture.setCurrentTime(at);
  }, second);

/** The frames go to a folder first: each coder wants them all. */
async function film(page, seconds, file) {
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'loop-'));
  for (let frame = 0; frame < seconds * FRAMES_A_SECOND; frame++) {
    await showAt(page, frame / FRAMES_A_SECOND);
    await page.screenshot({ type: 'jpeg', quality: 95, path: path.join(folder, `${frame}.jpg`) });
  }
  for (const [type, coder] of Object.entries(loops)) {
    const source = ['-framerate', String(FRAMES_A_SECOND), '-i', path.join(folder, '%d.jpg')];
    const picture = ['-vf', 'scale=trunc(iw/2)*2:trunc(ih/2)*2', '-pix_fmt', 'yuv420p', '-an'];
    spawnSync(
      'ffmpeg',
      ['-y', '-loglevel', 'error', ...source, ...picture, '-c:v', ...coder, `${file}.${type}`],
      {
        stdio: 'inherit',
      },
    );
  }
  fs.rmSync(folder, { recursive: true });
}

const parts = artParts();
const browser = await chromium.launch({ executablePath: (await ensureBrowser()) || undefined });

for (const [folder, target] of Object.entries(targets)) {
  for (const source of sourcesIn(folder)) {
    if (words.length && !words.some((word) => source.includes(word))) continue;
    const picture = read(source);
    const attribute = (name) => picture.match(new RegExp(`<svg[^>]*\\s${name}="([^"]*)"`))?.[1];
    const format = attribute('data-format') ?? 'png';

    const page = await browser.newPage({
      viewport: { width: Number(attribute('width')), height: Number(attribute('height')) },
      deviceScaleFactor: Number(attribute('data-scale') ?? 3),
    });
    await page.setContent(`<body style="margin:0">${parts}${picture}</body>`);
    await page.addStyleTag({ content: 'svg{display:block} svg.parts{position:absolute;width:0;height:0}' });
    if (picture.includes('DingTalk-JinBuTi')) await letter(page);
    const seconds = Number(attribute('data-seconds') ?? 0);
    if (seconds) await showAt(page, 0);
    const result = await writers[format](page);

    const name = path.relative(folder, source).replace(/svg$/, format.replace('24', ''));
    const file = path.join(root, target, name);
    fs.mkdirSync(path.dirname(file), { recursive: true });
    fs.writeFileSync(file, result);
    if (seconds) await film(page, seconds, file.slice(0, -path.extname(file).length));
    await page.close();
    console.log(`${(result.length / 1024).toFixed(1).padStart(7)} KB  ${path.relative(root, file)}`);
  }
}
await browser.close();

/** On phones the map is a page that finds no files beside it, so its pictures stand in its code. */
const onMaps = [
  'map/vehicle',
  'map/icon_p1',
  'map/icon_p1_h',
  'map/icon_e1',
  'map/icon_e1_h',
  'fleet/icon_m_loc_online',
  'fleet/icon_m_loc_parking',
  'fleet/icon_m_loc_offline',
  'trajectory/current',
  'trajectory/start_marker',
  'trajectory/end_marker',
];
const inCode = onMaps.map((name) => {
  const png = fs.readFileSync(path.join(root, targets.app, `${name}.png`), 'base64');
  return [name, `data:image/png;base64,${png}`];
});
fs.writeFileSync(
  path.join(root, 'src/components/map/page/pictures.json'),
  `${JSON.stringify(Object.fromEntries(inCode), null, 2)}\n`,
);
