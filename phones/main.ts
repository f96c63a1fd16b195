// Opens every screen of the app on phones, or those whose names are given. `npm test -- phones` builds what it runs.
import { fork } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import { createCloud } from '../cloud/server';
import { routes } from '../src/app/routes';
import { unawaitedArrows } from './arrows';
import { createPlaces } from './places';

interface Visit {
  screen: string;
  faults: string[];
}

const administrator = '13800000001';
/** Far longer than all screens take together, also on a busy machine. */
const VISIT_MS = 15 * 60000;

const bundles: { platform: string; bundle: string }[] = JSON.parse(process.env.PHONE_BUNDLES!);
const screens = process.argv.slice(2);
const unknown = screens.filter((name) => !(name in routes));
if (unknown.length) {
  console.error(`✗ The app has no screen ${unknown.join(', ')}: src/app/routes.ts names them all`);
  process.exit(1);
}

const totals = { passed: 0, failed: 0 };
/** Each fault with the phones that have it. */
const found = new Map<string, Set<string>>();

function hear(phone: string, { screen, faults }: Visit) {
  totals[faults.length ? 'failed' : 'passed']++;
  for (const fault of faults) {
    const entry = `${screen}: ${fault}`;
    found.set(entry, (found.get(entry) ?? new Set()).add(phone));
  }
}

function openScreens(platform: string, bundle: string, cloud: string, user: string) {
  const phone = `${platform}, ${user ? 'signed in' : 'visitor'}`;
  const child = fork('phones/visit.ts', [platform, bundle, cloud, user, ...screens], {
    execArgv: ['--import', 'tsx'],
    timeout: VISIT_MS,
  });
  child.on('message', (visit: Visit) => hear(phone, visit));
  return new Promise<void>((resolve) =>
    child.on('exit', (code, signal) => {
      if (signal) hear(phone, { screen: 'all', faults: [`the app was ended by ${signal}`] });
      else if (code) totals.failed++;
      resolve();
    }),
  );
}

async function main() {
  const cloud = await createCloud({ appDir: path.resolve('dist') });
  const address = await cloud.listen({ host: '127.0.0.1', port: 0 });
  const phones = bundles.flatMap(({ platform, bundle }) =>
    [administrator, ''].map((user) => openScreens(platform, bundle, address, user)),
  );
  for (const { platform, bundle } of bundles) {
    const places = unawaitedArrows(bundle).map(createPlaces(bundle));
    const faults = places.map((place) => `the engine doesn't wait in the async arrow function at ${place}`);
    hear(platform, { screen: 'bundle', faults });
  }
  await Promise.all(phones);
  for (const [fault, where] of found) console.error(`✗ ${fault}\n  on ${[...where].join('; ')}\n`);
  fs.writeFileSync(process.env.PHONES_REPORT!, JSON.stringify(totals));
  process.exit(totals.failed ? 1 : 0);
}

void main();
