// Draws the README's picture: three screens of the running app, side by side.
import { spawn } from 'node:child_process';
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { buildPage, ensureChromium, ensurePackages, PAGE_DIR, QUIET_ENV, ROOT } from './setup.mjs';

const SCREENS = [
  { locale: 'ar', colorScheme: 'light', link: null },
  { locale: 'ar', colorScheme: 'light', link: 'nuvel://services/arabic-logo-identity' },
  { locale: 'en-US', colorScheme: 'dark', link: 'nuvel://browse' },
];
/** The pictures fade in after the calls are over. */
const PICTURES_MS = 2500;
const SIZE = { width: 390, height: 844 };

ensurePackages();
const executablePath = ensureChromium();
if (!process.env.PAGE_DIR) await buildPage();
const { chromium } = await import('@playwright/test');

const server = spawn(process.execPath, ['--import', 'tsx', 'sandbox/main.ts'], {
  cwd: ROOT,
  env: { ...process.env, ...QUIET_ENV, PORT: '0', PAGE_DIR: process.env.PAGE_DIR ?? PAGE_DIR },
  stdio: ['ignore', 'pipe', 'inherit'],
});
const url = await new Promise((resolve) => {
  server.stdout.on('data', (text) => {
    const address = /Sandbox ready: (\S+)/.exec(String(text))?.[1];
    if (address) resolve(address);
  });
});

const browser = await chromium.launch({ executablePath });
try {
  const pictures = [];
  for (const { link, ...look } of SCREENS) {
    const page = await browser.newPage({ viewport: SIZE, ...look });
    await page.goto(link ? `${url}/#link=${encodeURIComponent(link)}` : url);
    await page.waitForLoadState('networkidle');
    await page.waitForTimeout(PICTURES_MS);
    pictures.push((await page.screenshot()).toString('base64'));
    await page.close();
  }
  const sheet = await browser.newPage({ viewport: { width: 1290, height: 900 } });
  await sheet.setContent(`
    <style>
      body { margin: 0; padding: 28px; display: flex; gap: 28px; background: #e6eaf0; }
      img { width: 392px; border-radius: 28px; box-shadow: 0 12px 32px rgb(15 23 42 / 18%); }
    </style>
    ${pictures.map((data) => `<img src="data:image/png;base64,${data}">`).join('')}`);
  mkdirSync(join(ROOT, 'docs'), { recursive: true });
  await sheet.screenshot({ path: join(ROOT, 'docs', 'screens.jpg'), type: 'jpeg', quality: 82 });
  console.log('docs/screens.jpg is drawn.');
} finally {
  await browser.close();
  server.kill();
}
