import { type BrowserContext, test as base, type Page } from '@playwright/test';
import { type Sandbox, startSandbox } from './sandbox';

export { expect } from '@playwright/test';

const PASSWORD = 'Baghdad-2027';

export type Opening = {
  /** The language; English when not given. */
  language?: 'ar' | 'en';
  theme?: 'light' | 'dark';
  /** A sample person who is signed in already. */
  as?: string;
  /** The page's path; "/gallery" shows every widget and what the phone does for the app. */
  path?: string;
  /** A link that starts the app, such as "nuvel://services/logo". */
  link?: string;
  /** Entries of the page's storage, set before the app starts. */
  storage?: Record<string, string>;
  /** States of a phone that a browser can't show by itself. */
  device?: Record<string, unknown>;
  /** Leaves the first-run question about notifications open. */
  askAboutNotifications?: boolean;
};

/** Opens the app as a person finds it on their phone. */
export type OpenApp = (opening?: Opening) => Promise<Page>;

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

async function openApp(
  context: BrowserContext,
  page: Page,
  sandbox: Sandbox,
  opening: Opening,
): Promise<Page> {
  const rtl = opening.language === 'ar';
  const storage: Record<string, string> = {
    'nuvel-direction': rtl ? 'rtl' : 'ltr',
    'nuvel.locale': rtl ? 'ar' : 'en',
    'nuvel.locale_chosen': '1',
    ...(opening.theme && { 'nuvel.theme_mode': opening.theme }),
    ...(!opening.askAboutNotifications && { 'nuvel.notification_priming_shown': 'true' }),
    ...(opening.device && { 'nuvel-sandbox.device': JSON.stringify(opening.device) }),
    ...(opening.as && (await signedInStorage(sandbox, opening.as))),
    ...opening.storage,
  };
  await context.addInitScript((entries) => {
    if (window.top !== window || localStorage.getItem('nuvel-test.seeded')) return;
    localStorage.setItem('nuvel-test.seeded', '1');
    for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, value);
  }, storage);
  const fragment = opening.link ? `#link=${encodeURIComponent(opening.link)}` : '';
  await page.goto(`${sandbox.url}${opening.path ?? '/'}${fragment}`);
  return page;
}

/** The toolkit tells the app where a scroll ended once nothing has moved for 100 ms. */
const SCROLL_REPORTED_MS = 150;

/** Waits until the page rests and the app knows the place that it is to bring back. */
export function scrollReported(page: Page): Promise<void> {
  return page.evaluate(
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

/** The person looks at another app, or at this one again. */
export async function turnAway(page: Page, away: boolean): Promise<void> {
  // A browser without a head keeps every page in front.
  await page.evaluate(
    (state) => {
      Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    },
    away ? 'hidden' : 'visible',
  );
}

/** Each worker has a sandbox of its own, put back to the sample world before every journey. */
export const test = base.extend<
  { openApp: OpenApp; openOtherPhone: OpenApp },
  { workerSandbox: Sandbox }
>({
  workerSandbox: [
    // biome-ignore lint/correctness/noEmptyPattern: the runner reads the names from this pattern
    async ({}, use) => {
      const sandbox = await startSandbox();
      await use(sandbox);
      sandbox.stop();
    },
    { scope: 'worker' },
  ],
  openApp: async ({ context, page, workerSandbox }, use) => {
    await workerSandbox.reset();
    await use((opening = {}) => openApp(context, page, workerSandbox, opening));
  },
  /** For what two people do together; after `openApp`, which begins with a fresh sample world. */
  openOtherPhone: async ({ browser, workerSandbox }, use) => {
    const phones: BrowserContext[] = [];
    await use(async (opening = {}) => {
      const phone = await browser.newContext();
      phones.push(phone);
      return openApp(phone, await phone.newPage(), workerSandbox, opening);
    });
    await Promise.all(phones.map((phone) => phone.close()));
  },
});
