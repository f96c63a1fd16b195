// Types, lint, unit tests, every screen on phones, and browser journeys. Words after `npm test --` go to one of them:
//   npm test -- unit src/core     npm test -- e2e sign-in
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import {
  ensureBrowser,
  ensureBrowserApp,
  ensurePackages,
  ensurePhoneBundles,
  run,
  runBin,
  say,
} from './lib.mjs';

const [only, ...rest] = process.argv.slice(2);
/**
 * Each run gets a directory of its own, so a report left by an earlier run can't be counted as
 * this one's.
 */
const reports = fs.mkdtempSync(path.join(os.tmpdir(), 'zorvan-tests-'));
const totals = { passed: 0, failed: 0, skipped: 0 };

/**
 * Gives undefined when the report is missing or isn't valid JSON, as after a tool that died before
 * writing it. The callers then add zero to the totals, and the step's exit code alone tells of the
 * failure.
 */
const readReport = (name) => {
  try {
    return JSON.parse(fs.readFileSync(path.join(reports, name), 'utf8'));
  } catch {
    return undefined;
  }
};

/**
 * The keys are the words accepted on the command line, and their order is the order of running.
 * Each `run` resolves to an exit code, where anything truthy counts as a failure.
 */
const steps = {
  types: {
    title: 'Checking types: about 20 seconds',
    run: () => runBin('tsc', ['-p', '.']),
  },
  lint: {
    title: 'Checking style: about 30 seconds',
    // Prettier starts only when ESLint has returned 0; otherwise ESLint's own code is the result
    // and formatting stays unchecked.
    run: async () =>
      (await runBin('eslint', [
        '.',
        '--max-warnings',
        '0',
        '--cache',
        '--cache-location',
        'node_modules/.zorvan/eslint',
      ])) || (await runBin('prettier', ['--check', '--log-level', 'warn', '--cache', '.'])),
  },
  unit: {
    title: 'Running unit tests: about a minute',
    run: async () => {
      const out = path.join(reports, 'unit.json');
      const code = await runBin('jest', ['--json', `--outputFile=${out}`, ...(only === 'unit' ? rest : [])]);
      const report = readReport('unit.json');
      totals.passed += report?.numPassedTests ?? 0;
      totals.failed += report?.numFailedTests ?? 0;
      totals.skipped += report?.numPendingTests ?? 0;
      return code;
    },
  },
  phones: {
    title: 'Opening every screen as phones get it: about a minute',
    run: async () => {
      const out = path.join(reports, 'phones.json');
      const screens = only === 'phones' ? rest : [];
      const code = await run(process.execPath, ['--import', 'tsx', 'phones/main.ts', ...screens], {
        env: {
          // Phones and the local cloud mean the same day by "today".
          TZ: 'Asia/Shanghai',
          PHONE_BUNDLES: JSON.stringify(await ensurePhoneBundles()),
          PHONES_REPORT: out,
        },
      });
      const report = readReport('phones.json');
      totals.passed += report?.passed ?? 0;
      totals.failed += report?.failed ?? 0;
      return code;
    },
  },
  e2e: {
    title: 'Running browser journeys: a few minutes',
    run: async () => {
      const browser = await ensureBrowser();
      await ensureBrowserApp();
      const code = await runBin('playwright', ['test', ...(only === 'e2e' ? rest : [])], {
        env: { CHROMIUM: browser, PLAYWRIGHT_JSON_OUTPUT_NAME: path.join(reports, 'e2e.json') },
      });
      const stats = readReport('e2e.json')?.stats;
      // A flaky journey passed on a retry, so it counts as passed: 10 expected, 1 flaky and 2
      // unexpected make 11 passed and 2 failed.
      totals.passed += (stats?.expected ?? 0) + (stats?.flaky ?? 0);
      totals.failed += stats?.unexpected ?? 0;
      totals.skipped += stats?.skipped ?? 0;
      return code;
    },
  },
};

if (only && !steps[only]) {
  console.error(`Unknown step "${only}". There are: ${Object.keys(steps).join(', ')}`);
  process.exit(2);
}

await ensurePackages();
const failed = [];
// A failed step doesn't stop the later ones. The `run` taken out here hides the imported one
// inside this loop only; the steps above still call the import.
for (const [name, { title, run }] of Object.entries(steps)) {
  if (only && only !== name) continue;
  say(title);
  if (await run()) failed.push(name);
}
fs.rmSync(reports, { recursive: true, force: true });

if (failed.length) console.error(`\n✗ Failed: ${failed.join(', ')}`);
// Type and lint checks add nothing to the totals, so a run of just those prints no count.
if (totals.passed + totals.failed) {
  const skipped = totals.skipped ? `, ${totals.skipped} skipped` : '';
  console.log(`\n${totals.passed} passed, ${totals.failed} failed${skipped}`);
}
process.exit(failed.length ? 1 : 0);
