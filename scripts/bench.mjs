// Speed, measured in one run: where a goal is a ratio, both sides of it, so that the machine's own speed doesn't count.
// `npm run bench -- longLists` runs the measures of that file of bench/ alone.
import fs from 'node:fs';
import path from 'node:path';
import { ensureBrowser, ensureBrowserApp, ensurePackages, root } from './lib.mjs';

await ensurePackages();
const executablePath = (await ensureBrowser()) || undefined;
await ensureBrowserApp();

const { chromium } = await import('@playwright/test');
const { startCloud } = await import('../bench/tools.mjs');
const files = fs
  .readdirSync(path.join(root, 'bench'))
  .filter((file) => file.endsWith('.mjs') && file !== 'tools.mjs')
  .map((file) => path.parse(file).name)
  .filter((name) => process.argv.length < 3 || process.argv.includes(name));

const cloud = await startCloud();
const browser = await chromium.launch({
  executablePath,
  args: ['--disable-background-networking', '--disable-component-update', '--disable-sync'],
});

/** Longer than any measure takes, even where it looks for minutes on purpose. */
const LONGEST_MS = 300000;
const withinLimit = (measure) =>
  Promise.race([
    measure,
    new Promise((_, fail) => setTimeout(() => fail(new Error('did not end in five minutes')), LONGEST_MS)),
  ]);

const rows = [];
const broken = [];
for (const file of files) {
  const { default: measure } = await import(`../bench/${file}.mjs`);
  try {
    rows.push(...(await withinLimit(measure(browser, cloud))));
  } catch (error) {
    broken.push(`${file}: ${error.message}`);
    await Promise.all(browser.contexts().map((context) => context.close()));
  }
}
await browser.close();

console.log();
for (const { what, value, goal, unit } of rows) {
  const shown = value.toFixed(unit === '×' ? 2 : 1);
  console.log(`${value <= goal ? '✓' : '✗'} ${shown} ${unit} (goal: at most ${goal} ${unit})  ${what}`);
}
for (const reason of broken) console.log(`✗ ${reason}`);
process.exit(broken.length || rows.some(({ value, goal }) => value > goal) ? 1 : 0);
