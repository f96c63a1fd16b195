import { defineConfig } from '@playwright/test';

/** The local cloud, the browser and the journeys themselves mean the same day by "today". */
process.env.TZ = 'Asia/Shanghai';

/** Each worker starts a local cloud of its own (e2e/fixtures.ts), so journeys never see each other's company. */
export default defineConfig({
  testDir: 'e2e',
  outputDir: 'test-results',
  fullyParallel: true,
  workers: process.env.CI ? 4 : '50%',
  timeout: 60000,
  expect: { timeout: 10000 },
  // A busy machine may miss a moment that a journey waits for; the report names what needed a second try.
  retries: process.env.CI ? 2 : 0,
  forbidOnly: !!process.env.CI,
  reporter: [['list'], ['json']],
  use: {
    viewport: { width: 375, height: 812 },
    deviceScaleFactor: 2,
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId: process.env.TZ,
    screenshot: 'only-on-failure',
    launchOptions: {
      executablePath: process.env.CHROMIUM || undefined,
      args: ['--disable-background-networking', '--disable-component-update', '--disable-sync'],
    },
  },
});
