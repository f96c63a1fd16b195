/**
 * Films the clips of art/clips for the local cloud, with the reports' music under them. Only whoever changes a clip
 * runs it; it takes ffmpeg and a few minutes.
 *
 *     node scripts/clips.mjs                      both
 *     node scripts/clips.mjs check                one
 *     node scripts/clips.mjs --sheet OUT.png check  its pictures, one for each second, on a sheet
 */
import { Buffer } from 'node:buffer';
import { spawn } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import { chromium } from '@playwright/test';
import { artParts, ensureBrowser, root } from './lib.mjs';

const RATE = 24;
const art = path.join(root, 'art');
const target = path.join(root, 'cloud/pictures/app-image/clips');
const song = path.join(root, 'src/assets/music/year_report_background.mp3');

const words = process.argv.slice(2);
const sheet = words[0] === '--sheet' ? words.splice(0, 2)[1] : undefined;
const names = words.length ? words : ['check', 'kelm'];

const browser = await chromium.launch({ executablePath: (await ensureBrowser()) || undefined });

async function open(name) {
  const page = await browser.newPage({ deviceScaleFactor: 2 });
  page.on('pageerror', (error) => console.error(name, error));
  await page.route('http://art/**', (route) => {
    const { pathname } = new URL(route.request().url());
    return pathname === '/'
      ? route.fulfill({
          contentType: 'text/html; charset=utf-8',
          body: `<!doctype html><style>body { margin: 0; font-family: 'Noto Sans CJK SC' } svg { display: block }
            svg.parts { position: absolute; width: 0; height: 0 }</style>${artParts()}<svg id="clip"></svg>`,
        })
      : route.fulfill({ path: path.join(art, pathname), contentType: 'text/javascript; charset=utf-8' });
  });
  await page.goto('http://art/');
  const clip = await page.evaluate(async (file) => {
    const { default: build, ...about } = await import(`/clips/${file}.js`);
    const svg = document.getElementById('clip');
    svg.setAttribute('viewBox', `0 0 ${about.width} ${about.height}`);
    globalThis.draw = build(svg);
    return about;
  }, name);
  await page.setViewportSize({ width: clip.width, height: clip.height });
  const frame = async (t, quality = 96) => {
    await page.evaluate((at) => globalThis.draw(at), t);
    return page.screenshot({ type: 'jpeg', quality });
  };
  return { ...clip, frame, close: () => page.close() };
}

async function look(file) {
  const pictures = [];
  for (const name of names) {
    const clip = await open(name);
    for (let t = 0.5; t < clip.seconds; t++) pictures.push(await clip.frame(t, 80));
    await clip.close();
  }
  const page = await browser.newPage({ viewport: { width: 1640, height: 400 } });
  const row = pictures.map(
    (bytes) => `<img width="400" src="data:image/jpeg;base64,${bytes.toString('base64')}">`,
  );
  await page.setContent(`<body style="margin:0">${row.join(' ')}`);
  await page.screenshot({ path: file, fullPage: true });
}

const flags = (text) => text.split(' ');

function ffmpeg(args) {
  const child = spawn('ffmpeg', [...flags('-hide_banner -loglevel error -y'), ...args], {
    stdio: ['pipe', 'inherit', 'inherit'],
  });
  const ended = new Promise((resolve, reject) => {
    child.on('error', reject);
    child.on('exit', (code) => (code ? reject(new Error(`ffmpeg ended with ${code}`)) : resolve()));
  });
  return { input: child.stdin, ended };
}

async function film(name) {
  const clip = await open(name);
  fs.mkdirSync(target, { recursive: true });
  const [master, still, video, copy] = ['mkv', 'jpg', 'mp4', 'h264.mp4'].map((end) =>
    path.join(target, `${name}.${end}`),
  );
  fs.writeFileSync(still, await clip.frame(clip.poster, 84));

  const colours =
    '-vf scale=out_color_matrix=bt709:out_range=tv,format=yuv420p -colorspace bt709 -color_range tv';
  const drawn = ffmpeg([
    ...flags(`-f mjpeg -framerate ${RATE} -i - -ss ${clip.music} -i`),
    song,
    ...flags(`${colours} -t ${clip.seconds} -c:v libx264 -preset veryfast -qp 6 -c:a flac -af`),
    `afade=t=in:d=0.4,afade=t=out:st=${clip.seconds - 2}:d=2,volume=0.7`,
    master,
  ]);
  for (let i = 0; i < RATE * clip.seconds; i++) {
    const bytes = await clip.frame(i / RATE);
    if (!drawn.input.write(Buffer.from(bytes))) await new Promise((go) => drawn.input.once('drain', go));
  }
  drawn.input.end();
  await drawn.ended;
  await clip.close();

  const end = '-map_metadata -1 -movflags +faststart';
  const vp9 = '-c:v libvpx-vp9 -crf 34 -b:v 0 -g 120 -row-mt 1 -threads 3 -cpu-used 2 -c:a libopus -b:a 64k';
  await ffmpeg(['-i', master, ...flags(`${vp9} ${end}`), video]).ended;
  // The players of iPhones know no VP9.
  const h264 = '-c:v libx264 -preset slow -crf 24 -g 120 -threads 3 -c:a aac -b:a 80k';
  await ffmpeg(['-i', master, ...flags(`${h264} ${end}`), copy]).ended;
  fs.rmSync(master);
  for (const file of [still, video, copy])
    console.log(`${(fs.statSync(file).size / 1024).toFixed(0).padStart(6)} KB  ${path.relative(root, file)}`);
}

if (sheet) await look(sheet);
else for (const name of names) await film(name);
await browser.close();
