// Figures, no pass or fail: the browser app on a processor slowed four times, and the bundles' sizes.
import { spawn } from 'node:child_process';
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { buildPage, ensureChromium, ensurePackages, PAGE_DIR, QUIET_ENV, ROOT } from './setup.mjs';

const SLOWDOWN = 4;
const RUNS = 4;
const LIST_LENGTH = 2000;
const SCROLL_MS = 8000;
/** A frame that took longer than three of a 60 Hz screen is one that a thumb feels. */
const FELT_FRAME_MS = 50;

const rows = [];
const report = (what, figure) => rows.push({ what, figure });
const median = (values) => [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)];

function bundleSizes() {
  const files = (folder) =>
    existsSync(folder)
      ? readdirSync(folder, { recursive: true })
          .map((name) => join(folder, String(name)))
          .filter((path) => statSync(path).isFile())
      : [];
  const scripts = files(join(PAGE_DIR, '_expo')).filter((path) => path.endsWith('.js'));
  const largest = scripts.sort((a, b) => statSync(b).size - statSync(a).size)[0];
  if (largest) {
    const code = readFileSync(largest);
    const packed = (gzipSync(code).length / 1e6).toFixed(2);
    report('browser code, packed / plain', `${packed} / ${(code.length / 1e6).toFixed(2)} MB`);
  }
  const bytecode = files(join(ROOT, 'dist', 'android')).find((path) => path.endsWith('.hbc'));
  report(
    'phone bytecode',
    bytecode
      ? `${(statSync(bytecode).size / 1e6).toFixed(2)} MB`
      : 'not built (npm run bundle:android)',
  );
}

function startSandbox() {
  const server = spawn(process.execPath, ['--import', 'tsx', 'sandbox/main.ts'], {
    cwd: ROOT,
    env: { ...process.env, ...QUIET_ENV, PORT: '0', PAGE_DIR },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  return new Promise((resolve) => {
    server.stdout.on('data', (text) => {
      const url = /Sandbox ready: (\S+)/.exec(String(text))?.[1];
      if (url) resolve({ url, stop: () => server.kill() });
    });
  });
}

/** Counts the modules that run, by standing between the bundle and its own loader. */
function countModules() {
  let define;
  window.modulesRun = 0;
  Object.defineProperty(window, '__d', {
    configurable: true,
    get: () => define,
    set(real) {
      define = (factory, ...rest) =>
        real(
          function module(...args) {
            window.modulesRun += 1;
            return factory.apply(this, args);
          },
          ...rest,
        );
    },
  });
}

async function newPage(browser, url, { slowed = true } = {}) {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    locale: 'ar',
    serviceWorkers: 'block',
  });
  await context.addInitScript(countModules);
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  if (slowed) await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  return { context, page, devtools, open: () => page.goto(url, { waitUntil: 'commit' }) };
}

/** Milliseconds from the page's start until the element is drawn. */
function whenDrawn(page, selector) {
  return page.evaluate(
    (wanted) =>
      new Promise((resolve) => {
        const look = () =>
          document.querySelector(wanted)
            ? requestAnimationFrame(() => resolve(Math.round(performance.now())))
            : requestAnimationFrame(look);
        look();
      }),
    selector,
  );
}

async function measureStart(browser, sandbox) {
  const starts = [];
  for (let i = 0; i < RUNS; i++) {
    const { context, page, open } = await newPage(browser, sandbox.url);
    const before = (await fetch(`${sandbox.url}/sandbox/log?since=0`).then((r) => r.json())).length;
    await open();
    const home = await whenDrawn(page, '[data-testid^="rail-card"], [data-testid="home-screen"]');
    const modules = await page.evaluate(() => window.modulesRun);
    const first = await page.evaluate(
      () => performance.getEntriesByName('first-contentful-paint')[0]?.startTime ?? 0,
    );
    const log = await fetch(`${sandbox.url}/sandbox/log?since=0`).then((r) => r.json());
    const calls = log.slice(before).filter((entry) => entry.path.startsWith('/api/')).length;
    starts.push({ first, home, modules, calls });
    await context.close();
  }
  report('first frame', `${Math.round(median(starts.map((s) => s.first)))} ms`);
  report('home drawn', `${median(starts.map((s) => s.home))} ms`);
  report('modules run before it', median(starts.map((s) => s.modules)));
  report('calls sent before it', median(starts.map((s) => s.calls)));
}

/** Milliseconds from a press until the frame that shows its result. */
function pressUntil(page, pressed, shown) {
  return page.evaluate(
    ([from, to]) =>
      new Promise((resolve) => {
        const target = document.querySelector(from);
        const seen = new Set(document.querySelectorAll(to));
        const start = performance.now();
        target.click();
        const look = () => {
          const found = [...document.querySelectorAll(to)].find(
            (element) => element.offsetParent !== null && (!seen.has(element) || from === to),
          );
          const visible = found ?? [...seen].find((element) => element.offsetParent !== null);
          if (visible) requestAnimationFrame(() => resolve(Math.round(performance.now() - start)));
          else requestAnimationFrame(look);
        };
        requestAnimationFrame(look);
      }),
    [pressed, shown],
  );
}

async function measureScreens(browser, sandbox) {
  const { context, page, open } = await newPage(browser, sandbox.url);
  await open();
  await page.getByTestId('tab-browse').waitFor();
  const tab = (id) => `[data-testid="tab-${id}"]`;
  const times = { first: [], again: [], push: [], back: [] };
  const card = '[data-testid^="service-card"]';
  times.first.push(await pressUntil(page, tab('browse'), card));
  for (let i = 0; i < RUNS; i++) {
    await pressUntil(page, tab('home'), '[data-testid="home-screen"]');
    times.again.push(await pressUntil(page, tab('browse'), card));
    times.push.push(await pressUntil(page, card, '[data-testid="service-detail"]'));
    await page.waitForTimeout(800);
    await page.goBack();
    await page.locator(card).first().waitFor();
  }
  report('browse, first visit, with its services', `${times.first[0]} ms`);
  report('browse, visited before', `${median(times.again)} ms (${times.again.join(', ')})`);
  report('a service opened', `${median(times.push)} ms (${times.push.join(', ')})`);
  await context.close();
}

async function measureLongList(browser, sandbox) {
  await fetch(`${sandbox.url}/sandbox/set`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ path: 'bulk/services', patch: { count: LIST_LENGTH } }),
  });
  const { context, page, devtools, open } = await newPage(browser, sandbox.url);
  await devtools.send('Performance.enable');
  const heap = async () => {
    await devtools.send('HeapProfiler.collectGarbage');
    const { metrics } = await devtools.send('Performance.getMetrics');
    const value = (name) => metrics.find((metric) => metric.name === name)?.value ?? 0;
    return { mb: value('JSHeapUsedSize') / 1e6, nodes: value('Nodes') };
  };
  await open();
  await page.getByTestId('tab-browse').click();
  await page.locator('[data-testid^="service-card"]').first().waitFor();
  const before = await heap();
  await page.evaluate(() => {
    window.frames60 = [];
    let last = performance.now();
    const next = (now) => {
      window.frames60.push(now - last);
      last = now;
      requestAnimationFrame(next);
    };
    requestAnimationFrame(next);
  });
  await page.mouse.move(195, 500);
  const end = Date.now() + SCROLL_MS;
  while (Date.now() < end) {
    await page.mouse.wheel(0, 240);
    await page.waitForTimeout(16);
  }
  const frames = await page.evaluate(() => window.frames60);
  const felt = frames.filter((ms) => ms > FELT_FRAME_MS).length;
  report(
    `scrolling ${LIST_LENGTH} services: frames over ${FELT_FRAME_MS} ms`,
    `${felt} of ${frames.length}, longest ${Math.round(Math.max(...frames))} ms`,
  );
  const after = await heap();
  report(
    'memory before and after scrolling',
    `${before.mb.toFixed(1)} MB, ${after.mb.toFixed(1)} MB (${before.nodes}, ${after.nodes} nodes)`,
  );
  await context.close();
}

ensurePackages();
const executablePath = ensureChromium();
buildPage();
const { chromium } = await import('@playwright/test');
const browser = await chromium.launch({ executablePath });
const sandbox = await startSandbox();
try {
  bundleSizes();
  await measureStart(browser, sandbox);
  await measureScreens(browser, sandbox);
  await measureLongList(browser, sandbox);
} finally {
  await browser.close();
  sandbox.stop();
}
const width = Math.max(...rows.map((row) => row.what.length));
console.log(`\nProcessor slowed ${SLOWDOWN} times, Arabic, 390 × 844\n`);
for (const { what, figure } of rows) console.log(`${what.padEnd(width)}  ${figure}`);
