// A slow phone: the built page in a browser with its processor slowed, against a sandbox of its own.
import { spawn } from 'node:child_process';
import { QUIET_ENV, ROOT } from '../setup.mjs';

export const SLOWDOWN = 4;
export const ROUNDS = 8;
/** A tap that is answered within this time feels as if it had no delay. */
const GOAL_MS = 100;
export const REST_MS = 1000;
/** A frame that took longer than three of a 60 Hz screen is one that a thumb feels. */
const FELT_FRAME_MS = 50;

export const median = (values) =>
  [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)] ?? Number.NaN;

export function summary(times) {
  const within = times.filter((ms) => ms <= GOAL_MS).length;
  return `${median(times)} ms, ${within} of ${times.length} within ${GOAL_MS} ms`;
}

export function startSandbox(pageDir) {
  const server = spawn(process.execPath, ['--import', 'tsx', 'sandbox/main.ts'], {
    cwd: ROOT,
    env: { ...process.env, ...QUIET_ENV, PORT: '0', PAGE_DIR: pageDir },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  return new Promise((ready, fail) => {
    server.once('exit', (code) => fail(new Error(`The sandbox ended with ${code}`)));
    server.stdout.on('data', (text) => {
      const url = /Sandbox ready: (\S+)/.exec(String(text))?.[1];
      if (url) ready(sandboxAt(url, () => server.kill()));
    });
  });
}

function sandboxAt(url, stop) {
  const post = async (path, body) => {
    const response = await fetch(`${url}${path}`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify(body),
    });
    return response.json();
  };
  return { url, stop, post, set: (path, patch) => post('/sandbox/set', { path, patch }) };
}

async function signedInStorage(sandbox, email) {
  const login = { email, password: 'Baghdad-2027' };
  const grant = await sandbox.post('/api/v1/auth/login', login);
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

  const seen = (selector) =>
    [...document.querySelectorAll(selector)].find((element) => element.checkVisibility());
  /** After the frame that shows the element. */
  bench.drawn = (selector) =>
    new Promise((done) => {
      const look = () => {
        if (!seen(selector)) return requestAnimationFrame(look);
        const { modules, calls } = bench;
        const { port1, port2 } = new MessageChannel();
        port1.onmessage = () => done({ at: performance.now(), modules, calls });
        port2.postMessage(null);
      };
      requestAnimationFrame(look);
    });
  bench.tap = async (target, shown) => {
    const element = seen(target);
    if (!element) throw new Error(`Nothing to tap: ${target}`);
    const start = performance.now();
    element.click();
    return Math.round((await bench.drawn(shown)).at - start);
  };
  bench.home = bench.drawn('[data-testid="pane-home"] [role="button"]');
}

export async function openContext({ browser, sandbox }, as) {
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

/** The app in a new window; `link` opens with it. */
export async function openApp(context, sandbox, link) {
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  const fragment = link ? `#link=${encodeURIComponent(link)}` : '';
  await page.goto(`${sandbox.url}/${fragment}`, { waitUntil: 'commit' });
  /** Milliseconds from the tap on one thing to the frame that shows another. */
  const tap = async (target, shown) => {
    const ms = await page.evaluate(([from, to]) => window.bench.tap(from, to), [target, shown]);
    await page.waitForTimeout(REST_MS);
    return ms;
  };
  return { page, devtools, tap };
}

/** Does something with a person's app in which home is drawn and the first rush over. */
export async function withPhone(bench, { as, link }, work) {
  const context = await openContext(bench, as);
  try {
    const phone = await openApp(context, bench.sandbox, link);
    await phone.page.evaluate((opened) => opened || window.bench.home, Boolean(link));
    await phone.page.waitForTimeout(REST_MS);
    await work(phone);
  } finally {
    await context.close();
  }
}

/** Opens something and leaves it again: the first time apart, since its code loads then. */
export async function visits({ report }, { tap }, what, { from, to, back }) {
  const opened = [];
  const left = [];
  for (let i = 0; i <= ROUNDS; i++) {
    opened.push(await tap(from, to));
    left.push(await tap(back, from));
  }
  report(`${what}, first visit`, `${opened.shift()} ms`);
  report(`${what}, again`, summary(opened));
  report('back from it', summary(left));
}

/** Tells how smoothly the page moves while something is done in it. */
export async function feltFrames(page, work) {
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

export async function scroll(page, step, durationMs) {
  await page.mouse.move(195, 500);
  const end = Date.now() + durationMs;
  while (Date.now() < end) {
    await page.mouse.wheel(0, step);
    await page.waitForTimeout(16);
  }
}

/** Reads down a list for some seconds. */
export async function scrolling({ report }, { page }, what, durationMs = 4000) {
  report(`scrolling ${what}`, await feltFrames(page, () => scroll(page, 240, durationMs)));
}

/** Types some words at the end of a long text. */
export async function typing({ report }, { page }, what, field, text) {
  const input = page.locator(field);
  await input.fill(text);
  await input.press('Control+End');
  const type = () => page.keyboard.type('كلمات أخرى', { delay: 120 });
  report(`typing ${what}`, await feltFrames(page, type));
}

// ---- Where things are found ----

export const tab = (id) => `[data-testid="tab-${id}"]`;
export const inPane = (id, element) => `[data-testid="pane-${id}"] ${element}`;
export const named = (label) => `[aria-label="${label}"]`;
export const testId = (id) => `[data-testid="${id}"]`;
/** Of a screen with a title, and without. */
export const BACK = `:is(${named('رجوع')}, ${named('عودة')})`;
export const PRICED = '[role="button"][aria-label*="د.ع"]';

// ---- Of the profile tab, where most screens open ----

export const onProfile = (element) => inPane('profile', element);
export const menuRow = (label) => onProfile(`[role="button"][aria-label^="${label}"]`);
export const LEAVE = onProfile(BACK);

export const fromProfile = (bench, as, work) =>
  withPhone(bench, { as }, async (phone) => {
    await phone.tap(tab('profile'), onProfile(testId('profile-header')));
    await work(phone);
  });
