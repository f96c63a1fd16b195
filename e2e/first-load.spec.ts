/*
 * Reads the finished web build from disk, with no browser, and declares one test for each library:
 * some script must hold its telltale word, and no such script may be loaded before Home.
 */
import fs from 'node:fs';
import path from 'node:path';
import { expect, test } from '@playwright/test';

const app = process.env.APP_DIR ?? 'dist';
const scripts = path.join(app, '_expo/static/js/web');

/** Words that a library leaves in what is built from it. */
const heavyLibraries = {
  'react-native-reanimated': '[Reanimated]',
  'react-native-gesture-handler': 'GestureHandlerRootView',
  echarts: 'zrender',
  'maplibre-gl': 'GeolocateControl',
  'markdown-it': 'Input data should be a String',
  'modern-screenshot': '[modern-screenshot]',
  'pdfjs-dist': 'PDFDataRangeTransport',
  'pinyin-pro': 'toneSandhi',
};

for (const [library, word] of Object.entries(heavyLibraries)) {
  test(`${library} is loaded after Home, not before it`, () => {
    const page = fs.readFileSync(path.join(app, 'index.html'), 'utf8');
    // HomePage-1a.js counts as early even when index.html doesn't name it, because the prefix
    // alone decides.
    const isBeforeHome = (name: string) => page.includes(name) || name.startsWith('HomePage-');
    const holders = fs
      .readdirSync(scripts)
      .filter(
        (name) => name.endsWith('.js') && fs.readFileSync(path.join(scripts, name), 'utf8').includes(word),
      );
    // Without this, a word gone from the build would leave an empty list, which the next
    // expectation accepts.
    expect(holders, `"${word}" no longer tells where ${library} is`).not.toEqual([]);
    expect(
      holders.filter(isBeforeHome),
      'docs/architecture.md says how to load it: "Heavy libraries"',
    ).toEqual([]);
  });
}
