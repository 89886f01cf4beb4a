import { defineConfig } from '@playwright/test';

/** What the browser would do besides showing the page takes more work than the page itself. */
const BROWSER_ARGS = [
  // Two pages of its address bar in every window, and a process kept ready for a next site. The browser
  // takes the last such list: Playwright's own no longer counts.
  '--disable-features=WebUIOmniboxPopup,WebUIOmniboxAimPopup,SpareRendererForSitePerProcess',
  // A journey is over before optimised code pays off.
  '--js-flags=--no-maglev,--no-turbofan',
  // One turn of the wheel is one move.
  '--disable-smooth-scrolling',
];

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
  // The figures go to the file that `npm test` names.
  reporter: process.env.PLAYWRIGHT_JSON_OUTPUT_FILE ? [['list'], ['json']] : 'list',
  // Each journey runs in both, unless it needs a browser.
  projects: [
    {
      name: 'browser',
      workers: '75%',
      testIgnore: /(answers|phone|screens|start|waitingFiles).spec/,
    },
    { name: 'phone' },
  ],
  use: {
    viewport: { width: 390, height: 844 },
    launchOptions: { executablePath: process.env.CHROMIUM_PATH, args: BROWSER_ARGS },
    screenshot: 'only-on-failure',
    // Recording every journey would make all of them slower.
    trace: 'on-first-retry',
  },
});
