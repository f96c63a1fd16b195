/**
 * Prints the manuals of cloud/manuals into PDF files for the local cloud. Only whoever changes one runs it, with a font
 * that a PDF file can hold in parts:
 *
 *     npm install --no-save @fontsource/noto-sans-sc
 *     node --import tsx scripts/manuals.mjs
 *
 * Beside HTML a manual may hold `<part name="…"/>`, what several have in common; `<contents/>`, `<lights/>` and
 * `<faults/>`; and in a picture `<marks at="x y, x y"/>`, numbers in circles.
 */
import fs from 'node:fs';
import path from 'node:path';
import { chromium } from '@playwright/test';
import { getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs';
import { faults } from '../cloud/guides/faults.ts';
import { lights } from '../cloud/guides/lights.ts';
import { driveOnWords } from '../cloud/guides/table.ts';
import { artParts, ensureBrowser, root } from './lib.mjs';

const read = (...names) => fs.readFileSync(path.join(root, ...names), 'utf8');
const target = path.join(root, 'cloud/pages/manuals');

const mark = (driveOn) => `<span class="mark ${driveOn}-word">${driveOnWords[driveOn]}</span>`;
const table = (kind, rows) => `<table class="${kind}">${rows.join('')}</table>`;

const lightRow = ({ picture, name, driveOn, meaning, advice }) =>
  `<tr><td>${read('art/cloud/app-image/lights', `${picture}.svg`)}</td>` +
  `<td><b>${name}</b>　${mark(driveOn)}<br>${meaning}${advice === '无须处理。' ? '' : advice}</td></tr>`;
const faultRow = ({ spn, fmi, node, driveOn, description, scheme }) =>
  `<tr><td><span class="code">SPN ${spn}　FMI ${fmi}</span>　${mark(driveOn)}<br>` +
  `<b>${node}</b>：${description}。${scheme}</td></tr>`;
const bySpn = (one, other) => one.spn - other.spn || one.fmi - other.fmi;

const marks = (places) =>
  places
    .split(',')
    .map((place, index) => {
      const [x, y] = place.trim().split(' ').map(Number);
      return `<circle cx="${x}" cy="${y}" r="6" fill="#2468F2" stroke="#fff"/><text class="number" x="${x}" y="${y + 2.6}">${index + 1}</text>`;
    })
    .join('');

/** `pages` tells by title where each chapter stands, once that is known. */
const contents = (html, pages = {}) =>
  `<section class="contents"><h2>目录</h2>${[...html.matchAll(/<h2>(.*?)<\/h2>/g)]
    .map(
      ([, title], index) =>
        `<a href="#chapter${index}" data-page="${pages[title] ?? ''}">${title}<i></i></a>`,
    )
    .join('')}</section>`;

function write(name, pages) {
  let chapter = 0;
  const html = read('cloud/manuals', `${name}.html`)
    .replace(/<part name="(\w+)"\/>/g, (_, part) => read('cloud/manuals/parts', `${part}.html`))
    .replace('<lights/>', () => table('lights', lights.map(lightRow)))
    .replace('<faults/>', () => table('faults', [...faults].sort(bySpn).map(faultRow)))
    .replace(/<marks at="(.*?)"\/>/g, (_, places) => marks(places));
  return html
    .replace(/<h2>/g, () => `<h2 id="chapter${chapter++}">`)
    .replace('<contents/>', () => contents(html, pages));
}

/** On which page each chapter has come to stand. */
async function pagesOf(pdf) {
  const document = await getDocument({ data: new Uint8Array(pdf), verbosity: 0 }).promise;
  const entries = (await document.getOutline()).flatMap((entry) => [entry, ...entry.items]);
  const pages = {};
  for (const { title, dest } of entries) {
    const [page] = typeof dest === 'string' ? await document.getDestination(dest) : dest;
    pages[title] = (await document.getPageIndex(page)) + 1;
  }
  return pages;
}

const font = (part, weight) => {
  const file = `node_modules/@fontsource/noto-sans-sc/files/noto-sans-sc-${part}-${weight}-normal.woff2`;
  const data = fs.readFileSync(path.join(root, file), 'base64');
  return `@font-face{font-family:${part};font-weight:${weight};src:url(data:font/woff2;base64,${data})}`;
};
const fonts = [400, 700].flatMap((weight) => [font('latin', weight), font('chinese-simplified', weight)]);

const style = `${fonts.join('')}${read('cloud/manuals/page.css')} svg.parts{position:absolute;width:0;height:0}`;

const browser = await chromium.launch({ executablePath: (await ensureBrowser()) || undefined });
const page = await browser.newPage();
async function print(name, pages) {
  const html = write(name, pages);
  await page.setContent(`<!doctype html><html lang="zh"><style>${style}</style>${artParts()}${html}</html>`);
  await page.evaluate(() => document.fonts.ready);
  // The outline, which tells the pages, doubles the file.
  return page.pdf({ preferCSSPageSize: true, printBackground: true, outline: !pages, tagged: !pages });
}

fs.mkdirSync(target, { recursive: true });
for (const file of fs
  .readdirSync(path.join(root, 'cloud/manuals'))
  .filter((name) => name.endsWith('.html'))) {
  const name = path.basename(file, '.html');
  const pages = await pagesOf(await print(name));
  const pdf = await print(name, pages);
  fs.writeFileSync(path.join(target, `${name}.pdf`), pdf);
  console.log(`${(pdf.length / 1024).toFixed(0).padStart(6)} KB  ${name}.pdf  ${JSON.stringify(pages)}`);
}
await browser.close();
