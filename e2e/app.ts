// The app as a journey opens it, in one of two places: a browser, or the phone that runs in Node.
import { writeFile } from 'node:fs/promises';
import {
  type Browser,
  type BrowserContext,
  type Locator as BrowserLocator,
  type Page as BrowserPage,
  test as base,
  expect as expectValue,
} from '@playwright/test';
import { type Expectations, expectations } from '../phone/journeys/expectations';
import { PhoneLocator } from '../phone/journeys/locator';
import type { Locator, Opening, Page } from '../phone/journeys/page';
import { PhonePage } from '../phone/journeys/phonePage';
import { shot } from '../phone/looks/shot';
import { type Sandbox, startSandbox } from './sandbox';

export type { Locator, Page } from '../phone/journeys/page';

const PASSWORD = 'Baghdad-2027';

/** Opens the app as a person finds it on their phone. */
export type OpenApp = (opening?: Opening) => Promise<Page>;

type BrowserOpening = Omit<Opening, 'device'> & {
  /** The page's path; "/gallery" shows every widget and what the phone does for the app. */
  path?: string;
  /** States of a phone that a browser can't show by itself. */
  device?: Record<string, unknown>;
  /** Before anything is loaded. */
  prepare?: (page: BrowserPage) => Promise<unknown>;
};

async function signedInStorage(sandbox: Sandbox, email: string): Promise<Record<string, string>> {
  const response = await fetch(`${sandbox.url}/api/v1/auth/login`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ email, password: PASSWORD }),
  });
  const grant = (await response.json()) as { access_token: string; refresh_token: string };
  return {
    'nuvel-secret.nuvel.access_token': grant.access_token,
    'nuvel-secret.nuvel.refresh_token': grant.refresh_token,
  };
}

async function openPage(
  context: BrowserContext,
  sandbox: Sandbox,
  opening: BrowserOpening,
): Promise<BrowserPage> {
  const rtl = opening.language === 'ar';
  const storage: Record<string, string> = {
    'nuvel-direction': rtl ? 'rtl' : 'ltr',
    'nuvel.locale': rtl ? 'ar' : 'en',
    'nuvel.locale_chosen': '1',
    ...(opening.theme && { 'nuvel.theme_mode': opening.theme }),
    ...(!opening.askAboutNotifications && { 'nuvel.notification_priming_shown': 'true' }),
    ...(opening.notificationsOn && { 'nuvel-sandbox.notifications': '{"on":true}' }),
    ...(opening.device && { 'nuvel-sandbox.device': JSON.stringify(opening.device) }),
    ...(opening.as && (await signedInStorage(sandbox, opening.as))),
    ...opening.storage,
  };
  const page = await context.newPage();
  await page.addInitScript((entries) => {
    if (window.top !== window || localStorage.getItem('nuvel-test.seeded')) return;
    localStorage.setItem('nuvel-test.seeded', '1');
    for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, value);
  }, storage);
  if (opening.ownClock) await page.clock.install();
  await opening.prepare?.(page);
  const { path = '/', link, push } = opening;
  const fragment = link
    ? `#link=${encodeURIComponent(link)}`
    : push
      ? `#push=${encodeURIComponent(JSON.stringify(push))}`
      : '';
  await page.goto(`${sandbox.url}${path}${fragment}`);
  return page;
}

/** A link comes while the app runs. */
export async function follow(page: Page, link: string): Promise<void> {
  if (page instanceof PhonePage) return page.follow(link);
  await (page as BrowserPage).evaluate((to) => {
    location.hash = `link=${encodeURIComponent(to)}`;
  }, link);
}

/** The person looks at another app, or at this one again. */
export async function turnAway(page: Page, away: boolean): Promise<void> {
  if (page instanceof PhonePage) return away ? page.phone.background() : page.phone.foreground();
  // A browser without a head keeps every page in front.
  await (page as BrowserPage).evaluate(
    (state) => {
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    },
    away ? 'hidden' : 'visible',
  );
}

/** All that the app keeps on the phone, by name; what is kept secretly begins with "nuvel-secret.". */
export async function stored(page: Page): Promise<Record<string, string>> {
  if (page instanceof PhonePage) return page.stored();
  return (page as BrowserPage).evaluate(() => ({ ...localStorage }));
}

export async function forget(page: Page, name: string): Promise<void> {
  if (page instanceof PhonePage) delete page.phone.storage.values[name];
  else await (page as BrowserPage).evaluate((key) => localStorage.removeItem(key), name);
}

/** The last address that the app has given to another one. */
export const lastOpened = async (page: Page): Promise<string | undefined> =>
  page instanceof PhonePage ? page.lastOpened() : (await stored(page))['nuvel-sandbox.opened'];

/** The toolkit tells the app where a scroll ended once nothing has moved for 100 ms. */
const SCROLL_REPORTED_MS = 150;

/** Waits until the page rests and the app knows the place that it is to bring back. */
export async function scrollReported(page: Page): Promise<void> {
  if (page instanceof PhonePage) return page.phone.settle(SCROLL_REPORTED_MS);
  await (page as BrowserPage).evaluate(
    (ms) =>
      new Promise<void>((done) => {
        let timer = setTimeout(done, ms);
        const waitAnew = () => {
          clearTimeout(timer);
          timer = setTimeout(done, ms);
        };
        document.addEventListener('scroll', waitAnew, true);
      }),
    SCROLL_REPORTED_MS,
  );
}

interface Expect {
  (thing: BrowserLocator, message?: string): ReturnType<typeof expectValue<BrowserLocator>>;
  (thing: Locator, message?: string): Expectations;
}

/** Playwright's own, which here takes the phone's locators, too. */
export const expect = new Proxy(expectValue, {
  apply: (own, _self, [thing, message]) =>
    thing instanceof PhoneLocator ? expectations(thing) : own(thing, message),
}) as Expect & typeof expectValue;

type Places = {
  openApp: OpenApp;
  openOtherPhone: OpenApp;
  /** For what only a browser has: its window, its other pages, the samples at "/gallery". */
  openInBrowser: (opening?: BrowserOpening) => Promise<BrowserPage>;
  /** For who hears the app and doesn't see it: the page's `reader` reads and presses. */
  openByEar: (opening?: Opening) => Promise<PhonePage>;
};

/** Each worker has a sandbox of its own, put back to the sample world before every journey. */
export const test = base.extend<Places, { workerSandbox: Sandbox; browser: Browser }>({
  workerSandbox: [
    // biome-ignore lint/correctness/noEmptyPattern: the runner reads the names from this pattern
    async ({}, use) => {
      const sandbox = await startSandbox();
      await use(sandbox);
      sandbox.stop();
    },
    { scope: 'worker' },
  ],
  /** The phone needs none. */
  browser: [
    async ({ playwright }, use, { project }) => {
      if (project.name === 'phone') return use(undefined as never);
      const browser = await playwright.chromium.launch();
      await use(browser);
      await browser.close();
    },
    { scope: 'worker' },
  ],
  openInBrowser: async ({ browser, workerSandbox }, use, info) => {
    info.skip(info.project.name === 'phone', 'It needs a browser');
    await workerSandbox.reset();
    const context = await browser.newContext();
    await use((opening = {}) => openPage(context, workerSandbox, opening));
    await context.close();
  },
  openApp: async ({ openOtherPhone, workerSandbox }, use, info) => {
    await workerSandbox.reset();
    // To browsers the server says all that it can, to phones only what it must.
    await workerSandbox.bare(info.project.name === 'phone');
    await use(openOtherPhone);
  },
  openByEar: async ({ openApp }, use, info) => {
    info.skip(info.project.name !== 'phone', 'It needs a screen reader');
    await use(async ({ device, ...opening } = {}) => {
      const page = await openApp({ ...opening, device: { ...device, screenReader: true } });
      return page as PhonePage;
    });
  },
  /** For what two people do together; after `openApp`, which begins with a fresh sample world. */
  openOtherPhone: async ({ browser, workerSandbox }, use, info) => {
    const contexts: BrowserContext[] = [];
    const phones: PhonePage[] = [];
    await use(async (opening = {}) => {
      if (info.project.name === 'phone') {
        const phone = await PhonePage.open(workerSandbox.url, opening);
        phones.push(phone);
        return phone;
      }
      const context = await browser.newContext();
      contexts.push(context);
      return openPage(context, workerSandbox, opening);
    });
    await Promise.all(contexts.map((context) => context.close()));
    const complaints = phones.flatMap((page) => page.complaints());
    for (const { phone } of phones) {
      if (info.status !== info.expectedStatus) {
        const { alert } = phone;
        const dialog = alert ? `[dialog ${alert.title}: ${alert.message}]\n` : '';
        const body = dialog + phone.screen();
        await info.attach('the phone', { body, contentType: 'text/plain' });
        // Of an app that never came up the complaints below say more.
        if (phone.fabric.tree) {
          const path = info.outputPath('phone.png');
          await writeFile(path, await shot(phone));
          await info.attach('screenshot', { path });
        }
      }
      phone.stop();
    }
    expect(complaints, 'what else went wrong on the phone').toEqual([]);
  },
});
