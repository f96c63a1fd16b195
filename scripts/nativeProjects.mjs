// Fails when the native projects in a folder ask the user for more than the app means to, for less, or in English.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

const folder = process.argv[2];
const read = (...path) => readFileSync(join(...path), 'utf8');
const faults = [];

const { permissions } = JSON.parse(read('app.json')).expo.android;
const asked = (manifest) =>
  (manifest.match(/<uses-permission[^>]*>/g) ?? []).map((tag) => ({
    name: /android:name="([^"]+)"/.exec(tag)[1],
    isRemoved: tag.includes('tools:node="remove"'),
  }));

// The packages bring manifests of their own, which the build adds to the app's.
const packages = readdirSync('node_modules').flatMap((name) =>
  name.startsWith('@') ? readdirSync(join('node_modules', name)).map((part) => join(name, part)) : name,
);
const own = asked(read(folder, 'android/app/src/main/AndroidManifest.xml'));
const added = packages
  .map((name) => join('node_modules', name, 'android/src/main/AndroidManifest.xml'))
  .filter((file) => existsSync(file))
  .flatMap((file) => asked(read(file)));
const removed = own.filter(({ isRemoved }) => isRemoved).map(({ name }) => name);
for (const name of new Set([...own, ...added].map((permission) => permission.name))) {
  if (!permissions.includes(name) && !removed.includes(name)) {
    faults.push(`Android's project asks for ${name}, which isn't among the permissions in app.json`);
  }
}

// Phones refuse what the project doesn't name, without asking anybody.
const used = [...read('src/platform/permissions/index.ts').matchAll(/\bPERMISSIONS\.(\w+)/g)];
// Until Android 11 the key needs two that nobody is asked for.
for (const name of new Set(['BLUETOOTH', 'BLUETOOTH_ADMIN', ...used.map(([, name]) => name)])) {
  if (!own.some((one) => one.name === `android.permission.${name}` && !one.isRemoved)) {
    faults.push(`Android's project lacks ${name}, which the app needs: name it in app.json`);
  }
}

const app = readdirSync(join(folder, 'ios')).find((name) =>
  existsSync(join(folder, 'ios', name, 'Info.plist')),
);
const plist = read(folder, 'ios', app, 'Info.plist');
for (const [, key, reason] of plist.matchAll(/<key>(NS\w+UsageDescription)<\/key>\s*<string>([^<]*)/g)) {
  if (!/[\u4e00-\u9fff]/.test(reason)) faults.push(`iPhones would give a reason in English: ${key}`);
}
if (!plist.includes('NSBluetoothAlwaysUsageDescription')) {
  faults.push('iPhones would end the app at its first use of Bluetooth: app.json gives no reason for that');
}

if (faults.length) {
  console.error(faults.join('\n'));
  process.exit(1);
}
