/*
 * Measures how fast tabs, pages and the order sheet appear, and how smoothly the sheet takes quick
 * ticks. Each measure opens the app as the buyer and names things by selectors: what to tap, what
 * must then be in sight, and what leads back. The tabs are timed by their own loops, pages and
 * sheet by `visits`, and the ticks by counting slow frames.
 */
import {
  BACK,
  feltFrames,
  inPane,
  named,
  PRICED,
  ROUNDS,
  summary,
  tab,
  testId,
  visits,
  withPhone,
} from './phone.mjs';

/** Somebody who taps as fast as the total can be read. */
const TICK_MS = 250;

/** What a tap on each tab has to show. */
const TABS = {
  home: inPane('home', PRICED),
  browse: inPane('browse', PRICED),
  profile: inPane('profile', testId('profile-header')),
  orders: inPane('orders', PRICED),
};

export function tabs(bench) {
  return withPhone(bench, { as: 'buyer@nuvel.test' }, async ({ tap }) => {
    const taps = {};
    for (const [id, content] of Object.entries(TABS)) {
      taps[id] = [];
      // Home is already drawn when the app is handed over, so it has no first visit to time.
      if (id !== 'home') {
        bench.report(`tab ${id}, first visit`, `${await tap(tab(id), content)} ms`);
      }
    }
    for (let i = 0; i < ROUNDS; i++) {
      // The tabs are taken in turn, so each tap comes from a different tab: home is reached from
      // orders, where the first visits ended.
      for (const [id, content] of Object.entries(TABS)) taps[id].push(await tap(tab(id), content));
    }
    for (const [id, times] of Object.entries(taps)) {
      bench.report(`tab ${id}, again`, summary(times));
    }
  });
}

/** Pages that open from a row: what stands in the tab's first screen, and what the page shows. */
const PAGES = [
  { what: 'order', in: 'orders', row: PRICED, page: testId('order-what-now') },
  { what: 'service', in: 'browse', row: PRICED, page: named('مشاركة الخدمة') },
];

export async function pages(bench) {
  for (const { what, in: pane, row, page, as = 'buyer@nuvel.test' } of PAGES) {
    await withPhone(bench, { as }, async (phone) => {
      // All three selectors are tied to the tab's own pane, so that a row or back button in
      // another pane is not matched.
      const [from, to, back] = [row, page, BACK].map((one) => inPane(pane, one));
      await phone.tap(tab(pane), from);
      await visits(bench, phone, `${what} page`, { from, to, back });
    });
  }
}

export function orderSheet(bench) {
  return withPhone(bench, { as: 'buyer@nuvel.test' }, async (phone) => {
    const order = named('اطلب الآن');
    await phone.tap(tab('browse'), TABS.browse);
    // The service page stays open from here on; the visits then open and close only the sheet
    // above it.
    await phone.tap(TABS.browse, order);
    const sheet = {
      from: order,
      to: '[role="dialog"] [role="radio"]',
      back: `[role="dialog"] ${named('إغلاق')}`,
    };
    await visits(bench, phone, 'order sheet', sheet);
  });
}

/** Each tick changes the price, the days and the button. */
export function orderExtras(bench) {
  const link = 'nuvel://services/arabic-logo-identity';
  return withPhone(bench, { as: 'buyer@nuvel.test', link }, async ({ page, tap }) => {
    const order = named('اطلب الآن');
    const extra = '[role="dialog"] [role="group"] [role="checkbox"]';
    // The link skips the usual wait for home, so the order button has to be awaited before it is
    // tapped.
    await page.evaluate((shown) => window.bench.drawn(shown), order);
    await tap(order, extra);
    const tickAll = async () => {
      // With 8 rounds this makes 16 clicks over about 4 seconds. They all go to the first extra,
      // which is ticked and unticked in turn.
      for (let i = 0; i < 2 * ROUNDS; i++) {
        // Clicked directly, because `tap` rests a full second after each tap and would be too slow
        // for this.
        await page.evaluate((row) => document.querySelector(row).click(), extra);
        await page.waitForTimeout(TICK_MS);
      }
    };
    bench.report('ticking extras of an order', await feltFrames(page, tickAll));
  });
}
