/*
 * Measures long lists and long chats. For the lists it fills the sandbox, scrolls for eight
 * seconds and compares the memory held before and after. For the chat it finds the buyer's
 * conversation with the most messages, loads older pages into it, then measures typing, scrolling
 * and coming back; a second opening of the app reaches a chat from the inbox instead.
 */
import {
  BACK,
  feltFrames,
  inPane,
  named,
  PRICED,
  REST_MS,
  ROUNDS,
  scroll,
  scrolling,
  summary,
  tab,
  testId,
  visits,
  withPhone,
} from './phone.mjs';

const SCROLL_MS = 8000;
/** Beside the newest: with six of them the chat holds as much as is remembered of it. */
const CHAT_PAGES = 6;
const TYPED = 'السلام عليكم، هل انتهيت؟';
const MESSAGE = '[data-row]';
/** Shows with the messages; to look through hundreds of them for one in sight takes a third as long. */
const COMPOSER = named('نص الرسالة');

/**
 * Without `as` the app opens with nobody signed in, as for the services.
 */
const LISTS = [
  { what: 'services', count: 2000, in: 'browse', row: PRICED },
  { what: 'orders', count: 500, in: 'orders', row: PRICED, as: 'buyer@nuvel.test' },
];

export async function longLists(bench) {
  for (const { what, count, in: pane, row, as } of LISTS) {
    await bench.sandbox.set(`bulk/${what}`, { count });
    await withPhone(bench, { as }, async (phone) => {
      const { devtools, tap } = phone;
      // The browser gives out these metrics only after the domain is enabled.
      await devtools.send('Performance.enable');
      const memory = async () => {
        // Garbage is collected first, so the figure shows what is still held and not what merely
        // awaits collection.
        await devtools.send('HeapProfiler.collectGarbage');
        const { metrics } = await devtools.send('Performance.getMetrics');
        const value = (name) => metrics.find((metric) => metric.name === name)?.value ?? 0;
        return `${(value('JSHeapUsedSize') / 1e6).toFixed(1)} MB and ${value('Nodes')} nodes`;
      };
      await tap(tab(pane), inPane(pane, row));
      const before = await memory();
      await scrolling(bench, phone, `${count} ${what}`, SCROLL_MS);
      bench.report('memory before and after it', `${before}, ${await memory()}`);
    });
  }
}

async function longestChat(sandbox, email) {
  const chats = [];
  // The number of pages is known only from an answer: the loop starts as if there were one, then
  // goes on to 2 and 3 if `total_pages` says 3.
  for (let page = 1, pages = 1; page <= pages; page++) {
    const path = `/messages/conversations?page=${page}`;
    const list = await sandbox.post('/sandbox/act', { email, method: 'GET', path });
    chats.push(...list.conversations);
    pages = list.total_pages;
  }
  return chats.sort((a, b) => b.message_count - a.message_count)[0];
}

/** The longest of the sample chats, read back page by page. */
export async function longChat(bench) {
  const as = 'buyer@nuvel.test';
  const { id } = await longestChat(bench.sandbox, as);
  await withPhone(bench, { as, link: `nuvel://messages/${id}` }, async (phone) => {
    const { page, tap } = phone;
    // An app opened by a link is not held back until home is drawn, so the messages are awaited
    // here.
    await page.waitForSelector(MESSAGE);
    for (let i = 0; i < CHAT_PAGES; i++) {
      const earlier = page.getByText('تحميل الرسائل الأقدم');
      // Older messages lie above, so the chat is scrolled up in bursts of 100 ms until the button
      // for them shows.
      while (!(await earlier.isVisible())) await scroll(page, -3000, 100);
      await earlier.click();
      await page.waitForTimeout(REST_MS);
    }
    // The text is typed but not sent, so the chat keeps its length for what follows.
    const typing = () => page.getByRole('textbox').pressSequentially(TYPED, { delay: 60 });
    bench.report('typing in a long chat', await feltFrames(page, typing));
    await scrolling(bench, phone, 'in it');

    const returns = [];
    for (let i = 0; i < ROUNDS; i++) {
      await tap(testId('conv-detail-context-link'), BACK);
      // Only the way back is timed; the tap that leaves the chat is not kept.
      returns.push(await tap(BACK, COMPOSER));
    }
    bench.report('back to it', summary(returns));
  });
  await withPhone(bench, { as }, async (phone) => {
    const row = inPane('inbox', testId('conversation-row'));
    await phone.tap(tab('inbox'), row);
    const chat = { from: row, to: COMPOSER, back: inPane('inbox', BACK) };
    await visits(bench, phone, 'a chat from the inbox', chat);
    await scrolling(bench, phone, 'in the inbox');
  });
}
