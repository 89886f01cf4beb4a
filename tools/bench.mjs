// Figures, no pass or fail: the browser app on a processor slowed four times, and the bundles' sizes.
// PAGE_DIR measures a page that is built already.
import { spawn } from 'node:child_process';
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { gzipSync } from 'node:zlib';
import { buildPage, ensureChromium, ensurePackages, PAGE_DIR, QUIET_ENV, ROOT } from './setup.mjs';

const SLOWDOWN = 4;
const STARTS = 5;
const ROUNDS = 8;
/** A tap that is answered within this time feels as if it had no delay. */
const GOAL_MS = 100;
const REST_MS = 1000;
const SCROLL_MS = 8000;
/** Beside the newest: with six of them the chat holds as much as is remembered of it. */
const CHAT_PAGES = 6;
const TYPED = 'السلام عليكم، هل انتهيت؟';
/** A frame that took longer than three of a 60 Hz screen is one that a thumb feels. */
const FELT_FRAME_MS = 50;

const rows = [];
const report = (what, figure) => rows.push([what, String(figure)]);
const summary = (times) => {
  const within = times.filter((ms) => ms <= GOAL_MS).length;
  return `${median(times)} ms, ${within} of ${times.length} within ${GOAL_MS} ms`;
};
const median = (values) => [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)];

// ---- What is measured against ----

function startSandbox(pageDir) {
  const server = spawn(process.execPath, ['--import', 'tsx', 'sandbox/main.ts'], {
    cwd: ROOT,
    env: { ...process.env, ...QUIET_ENV, PORT: '0', PAGE_DIR: pageDir },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  return new Promise((ready, fail) => {
    server.once('exit', (code) => fail(new Error(`The sandbox ended with ${code}`)));
    server.stdout.on('data', (text) => {
      const url = /Sandbox ready: (\S+)/.exec(String(text))?.[1];
      if (url) ready({ url, stop: () => server.kill() });
    });
  });
}

async function post(sandbox, path, body) {
  const response = await fetch(`${sandbox.url}${path}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  });
  return response.json();
}

async function signedInStorage(sandbox, email) {
  const grant = await post(sandbox, '/api/v1/auth/login', { email, password: 'Baghdad-2027' });
  return {
    'nuvel-secret.nuvel.access_token': grant.access_token,
    'nuvel-secret.nuvel.refresh_token': grant.refresh_token,
  };
}

/** Runs in the page before the app: counts modules and calls, and times taps. */
function watchApp(storage) {
  if (localStorage.getItem('nuvel.locale') === null) {
    for (const [key, value] of Object.entries(storage)) localStorage.setItem(key, value);
  }
  const bench = { modules: 0, calls: 0 };
  window.bench = bench;

  let define;
  Object.defineProperty(window, '__d', {
    configurable: true,
    get: () => define,
    set(real) {
      define = (factory, ...rest) => {
        const counted = function (...args) {
          bench.modules += 1;
          return factory.apply(this, args);
        };
        return real(counted, ...rest);
      };
    },
  });
  const { send } = XMLHttpRequest.prototype;
  XMLHttpRequest.prototype.send = function (...args) {
    bench.calls += 1;
    return send.apply(this, args);
  };

  const isDrawn = (selector) =>
    [...document.querySelectorAll(selector)].some((element) => element.checkVisibility());
  /** After the frame that shows the element. */
  bench.drawn = (selector) =>
    new Promise((done) => {
      const look = () => {
        if (!isDrawn(selector)) return requestAnimationFrame(look);
        const { modules, calls } = bench;
        const { port1, port2 } = new MessageChannel();
        port1.onmessage = () => done({ at: performance.now(), modules, calls });
        port2.postMessage(null);
      };
      requestAnimationFrame(look);
    });
  bench.tap = async (target, shown) => {
    const element = [...document.querySelectorAll(target)].find((found) => found.checkVisibility());
    const start = performance.now();
    element.click();
    return Math.round((await bench.drawn(shown)).at - start);
  };
  bench.home = bench.drawn('[data-testid="pane-home"] [role="button"]');
}

async function openPhone(browser, sandbox, as) {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    locale: 'ar',
    serviceWorkers: 'block',
  });
  await context.addInitScript(watchApp, {
    'nuvel.locale': 'ar',
    'nuvel.notification_priming_shown': 'true',
    ...(as && (await signedInStorage(sandbox, as))),
  });
  return context;
}

async function openApp(context, sandbox, link) {
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  const fragment = link ? `#link=${encodeURIComponent(link)}` : '';
  await page.goto(`${sandbox.url}/${fragment}`, { waitUntil: 'commit' });
  return { page, devtools };
}

// ---- Measurements ----

function bundleSizes(pageDir) {
  const files = (folder) =>
    existsSync(folder)
      ? readdirSync(folder, { recursive: true }).map((name) => join(folder, String(name)))
      : [];
  const size = (path) => statSync(path).size;
  const megabytes = (bytes) => `${(bytes / 1e6).toFixed(2)} MB`;
  const [code] = files(join(pageDir, '_expo'))
    .filter((path) => path.endsWith('.js'))
    .sort((a, b) => size(b) - size(a));
  const packed = gzipSync(readFileSync(code)).length;
  report('browser code, plain and packed', `${megabytes(size(code))}, ${megabytes(packed)}`);
  const bytecode = files(join(ROOT, 'dist', 'android')).find((path) => path.endsWith('.hbc'));
  report('phone code', bytecode ? megabytes(size(bytecode)) : 'npm run bundle:android builds it');
}

/** The first start has nothing saved; the later ones find what the one before has left. */
async function measureStart(browser, sandbox, who, as) {
  const starts = [];
  const context = await openPhone(browser, sandbox, as);
  for (let i = 0; i <= STARTS; i++) {
    const { page } = await openApp(context, sandbox);
    const home = await page.evaluate(() => window.bench.home);
    await page.waitForTimeout(REST_MS);
    const firstFrame = await page.evaluate(
      () => performance.getEntriesByName('first-contentful-paint')[0].startTime,
    );
    starts.push({ ...home, firstFrame });
    await page.close();
  }
  await context.close();
  const [first, ...later] = starts;
  const line = (of) =>
    `${Math.round(median(of.map((s) => s.firstFrame)))} ms, ` +
    `${Math.round(median(of.map((s) => s.at)))} ms, ` +
    `${median(of.map((s) => s.modules))} modules, ${median(of.map((s) => s.calls))} calls`;
  report(`${who}, first start: first frame, home`, line([first]));
  report(`${who}, later starts`, line(later));
}

const tab = (id) => `[data-testid="tab-${id}"]`;
const inPane = (id, element) => `[data-testid="pane-${id}"] ${element}`;
const CARD = '[role="button"][aria-label*="د.ع"]';
const SERVICE_PAGE = '[aria-label="مشاركة الخدمة"]';
const BACK = '[aria-label="عودة"]';
const MESSAGE = '[data-row]';
const ORDER_BUTTON = '[aria-label="اطلب الآن"]';
const ORDER_SHEET = '[role="dialog"] [role="radio"]';

const EDIT_PROFILE = inPane('profile', '[aria-label="تعديل الملف الشخصي"]');
const BIO = '[aria-label="نبذة"]';

/** What a tap on each tab has to show. */
const TAB_CONTENT = {
  home: inPane('home', CARD),
  browse: inPane('browse', CARD),
  profile: inPane('profile', '[data-testid="profile-header"]'),
  orders: inPane('orders', CARD),
};
const ORDER_PAGE = '[data-testid="order-what-now"]';

const LONG_LISTS = [
  { what: 'services', count: 2000, tabId: 'browse' },
  { what: 'orders', count: 500, tabId: 'orders', as: 'buyer@nuvel.test' },
];

async function measureScreens(browser, sandbox) {
  const context = await openPhone(browser, sandbox, 'buyer@nuvel.test');
  const { page } = await openApp(context, sandbox);
  await page.evaluate(() => window.bench.home);
  await page.waitForTimeout(REST_MS);
  const tap = async (target, shown) => {
    const ms = await page.evaluate(([from, to]) => window.bench.tap(from, to), [target, shown]);
    await page.waitForTimeout(REST_MS);
    return ms;
  };

  for (const [id, content] of Object.entries(TAB_CONTENT)) {
    if (id !== 'home') report(`tab ${id}, first visit`, `${await tap(tab(id), content)} ms`);
  }
  const visits = {};
  for (let i = 0; i < ROUNDS; i++) {
    for (const [id, content] of Object.entries(TAB_CONTENT)) {
      visits[id] = [...(visits[id] ?? []), await tap(tab(id), content)];
    }
  }
  for (const [id, times] of Object.entries(visits)) report(`tab ${id}, again`, summary(times));

  const openAndLeave = async (what, id, shown) => {
    await tap(tab(id), TAB_CONTENT[id]);
    const opened = [];
    const left = [];
    for (let i = 0; i <= ROUNDS; i++) {
      opened.push(await tap(TAB_CONTENT[id], shown));
      left.push(await tap(inPane(id, BACK), TAB_CONTENT[id]));
    }
    report(`${what} page, first visit`, `${opened.shift()} ms`);
    report(`${what} page, again`, summary(opened));
    report(`back to the list of ${what}s`, summary(left));
  };
  const servicePage = inPane('browse', SERVICE_PAGE);
  await openAndLeave('order', 'orders', ORDER_PAGE);
  await openAndLeave('service', 'browse', servicePage);

  await tap(TAB_CONTENT.browse, servicePage);
  const ordered = [];
  for (let i = 0; i <= ROUNDS; i++) {
    ordered.push(await tap(ORDER_BUTTON, ORDER_SHEET));
    await page.keyboard.press('Escape');
  }
  report('order sheet, first time', `${ordered.shift()} ms`);
  report('order sheet, again', summary(ordered));
  await context.close();
}

/** Tells how smoothly the page moves while something is done in it. */
async function feltFrames(page, work) {
  await page.evaluate(() => {
    const frames = [];
    window.bench.frames = frames;
    let last = performance.now();
    const next = (now) => {
      frames.push(now - last);
      last = now;
      if (window.bench.frames === frames) requestAnimationFrame(next);
    };
    requestAnimationFrame(next);
  });
  await work();
  const frames = await page.evaluate(() => window.bench.frames);
  const felt = frames.filter((ms) => ms > FELT_FRAME_MS).length;
  return `${felt} of ${frames.length} frames over ${FELT_FRAME_MS} ms, longest ${Math.round(Math.max(...frames))} ms`;
}

/** The largest form: it opens from the profile tab, and a long text is typed on in it. */
async function measureEditor(browser, sandbox) {
  const context = await openPhone(browser, sandbox, 'buyer@nuvel.test');
  const { page } = await openApp(context, sandbox);
  await page.evaluate(() => window.bench.home);
  await page.evaluate(
    (to) => window.bench.tap(to[0], to[1]),
    [tab('profile'), TAB_CONTENT.profile],
  );
  const opened = [];
  for (let i = 0; i <= ROUNDS; i++) {
    await page.waitForTimeout(REST_MS);
    opened.push(
      await page.evaluate(
        ([from, to]) => window.bench.tap(from, to),
        [EDIT_PROFILE, inPane('profile', BIO)],
      ),
    );
    if (i < ROUNDS) await page.locator(inPane('profile', BACK)).click();
  }
  report('profile editor, first time', `${opened.shift()} ms`);
  report('profile editor, again', summary(opened));

  const bio = page.locator(inPane('profile', BIO));
  await bio.fill('نبذة '.repeat(390));
  await bio.press('Control+End');
  const typed = await feltFrames(page, () => page.keyboard.type('كلمات أخرى', { delay: 120 }));
  report('typing at the end of a long bio', typed);
  await context.close();
}

async function scroll(page, step, durationMs) {
  await page.mouse.move(195, 500);
  const end = Date.now() + durationMs;
  while (Date.now() < end) {
    await page.mouse.wheel(0, step);
    await page.waitForTimeout(16);
  }
}

/** The longest of the sample chats, read back page by page. */
async function measureLongChat(browser, sandbox) {
  const chats = [];
  for (let page = 1, pages = 1; page <= pages; page++) {
    const path = `/messages/conversations?page=${page}`;
    const list = { email: 'buyer@nuvel.test', method: 'GET', path };
    const { conversations, total_pages } = await post(sandbox, '/sandbox/act', list);
    chats.push(...conversations);
    pages = total_pages;
  }
  const [{ id }] = chats.sort((a, b) => b.message_count - a.message_count);

  const context = await openPhone(browser, sandbox, 'buyer@nuvel.test');
  const { page } = await openApp(context, sandbox, `nuvel://messages/${id}`);
  await page.waitForSelector(MESSAGE);
  for (let i = 0; i < CHAT_PAGES; i++) {
    const earlier = page.getByText('تحميل الرسائل الأقدم');
    while (!(await earlier.isVisible())) await scroll(page, -3000, 100);
    await earlier.click();
    await page.waitForTimeout(REST_MS);
  }
  const typing = () => page.getByRole('textbox').pressSequentially(TYPED, { delay: 60 });
  report('typing in a long chat', await feltFrames(page, typing));
  const reading = () => scroll(page, 240, SCROLL_MS / 2);
  report('scrolling in it', await feltFrames(page, reading));

  const returns = [];
  for (let i = 0; i < ROUNDS; i++) {
    await page.getByTestId('conv-detail-context-link').click();
    await page.waitForTimeout(REST_MS);
    returns.push(await page.evaluate(([from, to]) => window.bench.tap(from, to), [BACK, MESSAGE]));
    await page.waitForTimeout(REST_MS);
  }
  report('back to it', summary(returns));
  await context.close();
}

/** Everything that the home page can ask of a buyer who also sells. */
async function fillHome(sandbox, email) {
  const set = (path, patch) => post(sandbox, '/sandbox/set', { path, patch });
  const { id } = await set(`users/${email}`, { is_email_verified: false });
  await set('refund_details/bench', { user_id: id, amount: 45_000, state: 'open' });
  const edits = {
    status: 'needs_revision',
    revision_note: 'أضف صورة.',
    title: 'شعار بالخط العربي',
  };
  for (const slug of ['bench-1', 'bench-2']) {
    await set(`services/${slug}`, { freelancer_id: id, ...edits });
  }
}

const HOME_CARDS = ['refund', 'needs-edits', 'unpaid', 'active-orders', 'balance'];

/** Back on the home page: from another tab, which leaves it as it is, and from a screen above it. */
async function measureHome(browser, sandbox, who, as, lastCard) {
  const context = await openPhone(browser, sandbox, as);
  const { page } = await openApp(context, sandbox);
  const shown = inPane('home', `[data-testid="home-${lastCard}"]`);
  await page.evaluate((card) => window.bench.drawn(card), shown);
  // The background calls of the start come late.
  await page.waitForTimeout(4 * REST_MS);
  const cards = await page.evaluate(
    (names) => names.filter((name) => document.querySelector(`[data-testid="home-${name}"]`)),
    HOME_CARDS,
  );
  const back = async (away, there, home) => {
    const times = [];
    for (let i = 0; i < ROUNDS; i++) {
      await page.evaluate(([from, to]) => window.bench.tap(from, to), [away, there]);
      await page.waitForTimeout(REST_MS);
      times.push(await page.evaluate(([from, to]) => window.bench.tap(from, to), [home, shown]));
      await page.waitForTimeout(REST_MS);
    }
    return summary(times);
  };
  report(`home of ${who}, its cards`, cards.join(', '));
  report('back from another tab', await back(tab('profile'), TAB_CONTENT.profile, tab('home')));
  const [bell, leave] = ['[data-testid="home-notifications"]', '[aria-label="عودة"]'];
  report(
    'back from a screen above',
    await back(inPane('home', bell), inPane('home', leave), inPane('home', leave)),
  );
  await context.close();
}

async function measureLongList(browser, sandbox, { what, count, tabId, as }) {
  await post(sandbox, '/sandbox/set', { path: `bulk/${what}`, patch: { count } });
  const context = await openPhone(browser, sandbox, as);
  const { page, devtools } = await openApp(context, sandbox);
  await devtools.send('Performance.enable');
  const memory = async () => {
    await devtools.send('HeapProfiler.collectGarbage');
    const { metrics } = await devtools.send('Performance.getMetrics');
    const value = (name) => metrics.find((metric) => metric.name === name)?.value ?? 0;
    return `${(value('JSHeapUsedSize') / 1e6).toFixed(1)} MB and ${value('Nodes')} nodes`;
  };
  await page.evaluate(() => window.bench.home);
  await page.evaluate(([from, to]) => window.bench.tap(from, to), [tab(tabId), TAB_CONTENT[tabId]]);
  await page.waitForTimeout(REST_MS);
  const before = await memory();
  const felt = await feltFrames(page, () => scroll(page, 240, SCROLL_MS));
  report(`scrolling ${count} ${what}`, felt);
  report('memory before scrolling', before);
  report('memory after it', await memory());
  await context.close();
}

ensurePackages();
const executablePath = ensureChromium();
if (!process.env.PAGE_DIR) buildPage();
const pageDir = resolve(process.env.PAGE_DIR ?? PAGE_DIR);
const { chromium } = await import('@playwright/test');
const browser = await chromium.launch({ executablePath });
const sandbox = await startSandbox(pageDir);
try {
  bundleSizes(pageDir);
  await measureStart(browser, sandbox, 'guest');
  await measureStart(browser, sandbox, 'buyer', 'buyer@nuvel.test');
  await measureHome(browser, sandbox, 'a seller', 'seller@nuvel.test', 'balance');
  await fillHome(sandbox, 'buyer@nuvel.test');
  await measureHome(browser, sandbox, 'a busy buyer', 'buyer@nuvel.test', 'unpaid');
  await measureScreens(browser, sandbox);
  await measureEditor(browser, sandbox);
  await measureLongChat(browser, sandbox);
  for (const list of LONG_LISTS) await measureLongList(browser, sandbox, list);
} finally {
  await browser.close();
  sandbox.stop();
}
const width = Math.max(...rows.map(([what]) => what.length));
console.log(`\nProcessor slowed ${SLOWDOWN} times, Arabic, 390 × 844, middle values\n`);
for (const [what, figure] of rows) console.log(`${what.padEnd(width)}  ${figure}`);
