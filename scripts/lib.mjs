// Plain Node without dependencies: these are the first lines that run after a clone.
import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import { parseEnv } from 'node:util';

export const root = path.resolve(
  import.meta.dirname ?? path.dirname(new URL(import.meta.url).pathname),
  '..',
);
const stateDir = path.join(root, 'node_modules', '.zorvan');

export const say = (text) => console.log(`\n▸ ${text}`);

export function giveUp(text) {
  console.error(`\n✗ ${text}`);
  process.exit(1);
}

const isWindows = process.platform === 'win32';
const children = new Set();
const GRACE_MS = 2000;

/** Reaches a program with whatever it started itself. */
function signalAll(child, signal) {
  try {
    // Windows has no groups, but there the children of Node.js end with it.
    if (isWindows) child.kill(signal);
    else process.kill(-child.pid, signal);
  } catch {
    // All of it has ended.
  }
}

let stopping = false;

async function stop(code) {
  if (stopping) process.exit(code);
  stopping = true;
  children.forEach((child) => signalAll(child, 'SIGTERM'));
  const deadline = Date.now() + GRACE_MS;
  while (children.size > 0 && Date.now() < deadline) await new Promise((resolve) => setTimeout(resolve, 50));
  process.exit(code);
}

for (const [signal, code] of [
  ['SIGINT', 130],
  ['SIGTERM', 143],
  ['SIGHUP', 129],
]) {
  process.on(signal, () => stop(code));
}
// A request to end npm gets no further than the shell that npm runs this in.
if (process.env.npm_lifecycle_event) {
  const { ppid } = process;
  setInterval(() => process.ppid !== ppid && void stop(143), 500).unref();
}
// Without mercy: npm, for one, would go on installing for minutes after a polite request.
process.on('exit', () => children.forEach((child) => signalAll(child, 'SIGKILL')));

/** Starts a program in a process group of its own, so that Ctrl-C reaches all of it exactly once. */
export function start(command, args, { env = {}, stdio = 'inherit', cwd = root } = {}) {
  const child = spawn(command, args, {
    cwd,
    env: { ...process.env, ...env },
    stdio,
    // Windows would open a window for it.
    detached: !isWindows,
  });
  children.add(child);
  child.on('exit', () => {
    signalAll(child, 'SIGKILL');
    children.delete(child);
  });
  return child;
}

export function run(command, args, options) {
  return new Promise((resolve) => {
    const child = start(command, args, options);
    child.on('error', () => resolve(127));
    // After Ctrl-C nothing that waited for it goes on.
    child.on('exit', (code, signal) => stopping || resolve(code ?? (signal ? 1 : 0)));
  });
}

/** The scripts behind the names in `.bin`: Windows starts only real programs. */
const bins = {
  eslint: 'eslint/bin/eslint.js',
  expo: 'expo/bin/cli',
  jest: 'jest/bin/jest.js',
  playwright: '@playwright/test/cli.js',
  prettier: 'prettier/bin/prettier.cjs',
  tsc: 'typescript/bin/tsc',
};
const script = (name) => path.join(root, 'node_modules', bins[name]);
export const startBin = (name, args, options) => start(process.execPath, [script(name), ...args], options);
export const runBin = (name, args, options) => run(process.execPath, [script(name), ...args], options);

/** Settings come from here alone, and the bundler talks to nobody. */
const alone = { EXPO_NO_DOTENV: '1', EXPO_NO_TELEMETRY: '1', EXPO_OFFLINE: '1' };

/** What makes a build of the browser app: it talks to the local cloud, whatever `.env` says. */
export const browserBuild = { EXPO_PUBLIC_ENVIRONMENT: 'DEV_FMS', EXPO_PUBLIC_LOCAL_CLOUD: '1', ...alone };

const hashOf = (files) => {
  const hash = createHash('sha256');
  for (const file of files) hash.update(path.relative(root, file)).update(fs.readFileSync(file));
  return hash.digest('hex');
};

const readMark = (name) => {
  try {
    return fs.readFileSync(path.join(stateDir, name), 'utf8');
  } catch {
    return '';
  }
};
const writeMark = (name, text) => {
  fs.mkdirSync(stateDir, { recursive: true });
  fs.writeFileSync(path.join(stateDir, name), text);
};

const OLDEST_NODE = '20.19.4';

/** Packages as the lock file names them; a second call without a change costs nothing. */
export async function ensurePackages() {
  if (process.versions.node.localeCompare(OLDEST_NODE, 'en', { numeric: true }) < 0) {
    giveUp(`Node.js ${OLDEST_NODE} or newer is needed; this is ${process.version}.`);
  }
  // npm notes in the second what is installed, which may differ after a lock file was taken back.
  const locks = ['package-lock.json', 'node_modules/.package-lock.json'].map((name) => path.join(root, name));
  const state = () => hashOf(locks.filter((file) => fs.existsSync(file)));
  if (readMark('packages') === state()) return;
  say('Installing packages (npm ci): usually one to three minutes');
  // npm itself stumbles over what an interrupted installation left.
  fs.rmSync(path.join(root, 'node_modules'), { recursive: true, force: true, maxRetries: 3 });
  const flags = ['ci', '--no-audit', '--no-fund', '--loglevel=error'];
  // On Windows npm lies beside Node.js, which can't start it by its name there.
  const npm = path.join(path.dirname(process.execPath), 'node_modules/npm/bin/npm-cli.js');
  const code = await (isWindows ? run(process.execPath, [npm, ...flags]) : run('npm', flags));
  if (code)
    giveUp('The packages could not be installed. Is the npm registry reachable? The lines above say more.');
  writeMark('packages', state());
}

function* filesUnder(dir) {
  for (const entry of fs.readdirSync(dir, { withFileTypes: true })) {
    const file = path.join(dir, entry.name);
    if (entry.isDirectory()) yield* filesUnder(file);
    else if (!/\.test\.tsx?$/.test(entry.name)) yield file;
  }
}

/** Exports the app into a folder, again only when something that goes into it has changed. */
async function ensureExport(outDir, title, args, env) {
  const sources = [
    ...['src', 'public', 'plugins'].flatMap((dir) => [...filesUnder(path.join(root, dir))]),
    ...[
      'index.ts',
      'app.json',
      'babel.config.js',
      'metro.config.js',
      'scripts/minify.cjs',
      'package-lock.json',
    ].map((name) => path.join(root, name)),
  ].sort();
  const settings = Object.entries({ ...process.env, ...env }).filter(([name]) =>
    name.startsWith('EXPO_PUBLIC_'),
  );
  const version = hashOf(sources) + JSON.stringify(settings.sort());
  const mark = `app-${outDir.replace(/\W+/g, '-')}`;
  if (readMark(mark) === version && fs.existsSync(path.resolve(root, outDir, 'metadata.json'))) return;
  say(title);
  const code = await runBin('expo', ['export', ...args, '--output-dir', outDir], {
    env: { ...env, CI: '1' },
  });
  if (code) giveUp('The app could not be built; the lines above say why.');
  writeMark(mark, version);
}

export const ensureBrowserApp = ({ outDir = 'dist' } = {}) =>
  ensureExport(
    outDir,
    'Building the browser app: about half a minute, the first time longer',
    ['--platform', 'web'],
    browserBuild,
  );

/**
 * What phones get, before it is compiled for their engine. It is minified too, which Gradle and Xcode leave out: so a
 * minifier's own faults show as well.
 */
export async function ensurePhoneBundles() {
  const outDir = path.join('node_modules', '.zorvan', 'phones');
  await ensureExport(
    outDir,
    'Building the phone bundles: about a minute, the first time longer',
    ['--platform', 'android', '--platform', 'ios', '--no-bytecode', '--source-maps'],
    { ...parseEnv(fs.readFileSync(path.join(root, 'phones/build.env'), 'utf8')), ...alone },
  );
  const { fileMetadata } = JSON.parse(fs.readFileSync(path.join(root, outDir, 'metadata.json'), 'utf8'));
  return Object.entries(fileMetadata).map(([platform, { bundle }]) => ({
    platform,
    bundle: path.join(root, outDir, bundle),
  }));
}

/** A browser for the journeys: one named by CHROMIUM or on PATH, else Playwright's own, else the system's package. */
export async function ensureBrowser() {
  const found = findBrowser();
  if (found) return found;
  say('Installing a browser for the tests: usually one to three minutes');
  if ((await runBin('playwright', ['install', 'chromium'])) === 0) return findBrowser() ?? '';
  if (process.getuid?.() === 0 && which('apt-get')) {
    say('Playwright has no browser for this machine: taking the system’s own Chromium');
    const env = { DEBIAN_FRONTEND: 'noninteractive' };
    await run('apt-get', ['update', '-qq'], { env });
    await run('apt-get', ['install', '-y', '-qq', 'chromium', 'fonts-noto-cjk'], { env });
    const installed = findBrowser();
    if (installed) return installed;
  }
  return giveUp(
    'No browser could be installed. Install Chromium, or name one: CHROMIUM=/path/to/chromium npm test',
  );
}

const which = (name) => {
  const found = spawnSync(isWindows ? 'where' : 'which', [name], { encoding: 'utf8' });
  return found.status === 0 ? found.stdout.split('\n')[0].trim() : undefined;
};

function findBrowser() {
  const named = process.env.CHROMIUM;
  if (named) return fs.existsSync(named) ? named : giveUp(`CHROMIUM names no file: ${named}`);
  return ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'].map(which).find(Boolean);
}

/** What several pictures show: shapes that any of them can refer to. */
export const artParts = () =>
  fs
    .readdirSync(path.join(root, 'art/parts'))
    .map((file) => fs.readFileSync(path.join(root, 'art/parts', file), 'utf8'))
    .join('\n');
