import { defineConfig } from '@playwright/test';

export default defineConfig({
  testDir: './e2e',
  globalSetup: './tools/buildForJourneys.mjs',
  fullyParallel: true,
  // They wait more than they work; browsers lose their timing when too many run side by side.
  workers: '125%',
  forbidOnly: !!process.env.CI,
  // One more try only where the machine is shared: a journey that needs it is reported as flaky.
  retries: process.env.CI ? 1 : 0,
  timeout: 45_000,
  expect: { timeout: 10_000 },
  reporter: [['list'], ['json']],
  // Each journey runs in both, unless it needs a browser.
  projects: [
    { name: 'browser', workers: '75%', testIgnore: /(answers|phone|screens|start).spec/ },
    { name: 'phone' },
  ],
  use: {
    viewport: { width: 390, height: 844 },
    launchOptions: { executablePath: process.env.CHROMIUM_PATH },
    screenshot: 'only-on-failure',
    // Recording every journey would make all of them slower.
    trace: 'on-first-retry',
  },
});
