import type { Page as BrowserPage } from '@playwright/test';
import type { Conversation, Message } from '@/core/records/messages';
import { PhonePage } from '../phone/journeys/phonePage';
import { expect, follow, type Page, test, turnAway } from './app';
import type { Sandbox } from './sandbox';

const BUYER = 'buyer@nuvel.test';
const SELLER = 'both@nuvel.test';
const PIXEL = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);

type Picked = { name: string; mimeType: string; buffer: Buffer };

async function threadWhere(sandbox: Sandbox, test: (thread: Conversation) => boolean) {
  const path = '/messages/conversations?page_size=100';
  const { conversations } = await sandbox.act<{ conversations: Conversation[] }>(
    BUYER,
    'GET',
    path,
  );
  const found = conversations.find(test);
  if (!found) throw new Error('The sample world lacks this conversation');
  return found.id;
}

const withSeller = (sandbox: Sandbox) =>
  threadWhere(
    sandbox,
    (one) => one.conversation_type === 'user' && one.other_user?.username === 'maryam_hussein',
  );

async function attach(page: Page, kind: 'File' | 'Photos', files: Picked[]) {
  await page.getByRole('button', { name: 'Attach and message options' }).click();
  await page.getByRole('button', { name: 'Attach a photo or file' }).click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: kind, exact: true }).click();
  await (await chooser).setFiles(files);
}

const pdf = (name: string): Picked => ({
  name,
  mimeType: 'application/pdf',
  buffer: Buffer.alloc(2000),
});

test('files are checked, uploaded, tried again, and sent as one message', async ({
  openApp,
  workerSandbox,
}) => {
  const id = await withSeller(workerSandbox);
  const upload = { method: 'POST', path: '/messages/attachments' };
  const device = { fontScale: 1.3 };
  const page = await openApp({ as: BUYER, link: `nuvel://messages/${id}`, device });
  // A small phone, on which a file has little room beside its buttons.
  await page.setViewportSize({ width: 320, height: 700 });
  const send = page.getByRole('button', { name: 'Send', exact: true });

  await attach(page, 'File', [pdf('invoice.exe.pdf')]);
  await expect(page.getByText(/invoice.exe.pdf.*a program type \(\.exe\) is hidden/)).toBeVisible();

  await workerSandbox.answer({ ...upload, hold: true, times: 1 });
  await attach(page, 'File', [pdf('slow.pdf')]);
  await expect(page.getByText(/is hidden in its name/)).toBeHidden();
  await page.getByLabel('Message text').fill('Here you are');
  await expect(send).toBeDisabled();
  const uploads = () => workerSandbox.callsTo('POST /messages/attachments');
  await expect.poll(async () => (await uploads()).length).toBe(1);
  await page.getByRole('button', { name: 'Cancel upload of slow.pdf' }).click();
  await expect(send).toBeEnabled();
  await workerSandbox.release();

  await workerSandbox.answer({ ...upload, drop: true, times: 1 });
  await attach(page, 'File', [pdf('brief-for-the-new-logo.pdf')]);
  const retry = page.getByRole('button', { name: 'Retry brief-for-the-new-logo.pdf' });
  await expect(retry).toBeInViewport({ ratio: 1 });
  await retry.click();
  await expect(
    page.getByRole('button', { name: 'Remove brief-for-the-new-logo.pdf' }),
  ).toBeVisible();
  await attach(page, 'Photos', [{ name: 'x.png', mimeType: 'image/png', buffer: PIXEL }]);
  await expect(page.getByRole('button', { name: /^Remove photo-/ })).toBeVisible();
  await send.click();
  await expect(page.getByRole('link', { name: 'brief-for-the-new-logo.pdf' })).toBeVisible();
  await expect(page.getByRole('button', { name: /^Open photo photo-/ })).toBeVisible();

  const { messages } = await workerSandbox.act<{ messages: Message[] }>(
    SELLER,
    'GET',
    `/messages/conversations/${id}`,
  );
  expect(messages[0]).toMatchObject({
    content: 'Here you are',
    attachments: [{ filename: 'brief-for-the-new-logo.pdf' }, { mime_type: 'image/png' }],
  });
});

test('a file that was on its way when the app ended is there as failed, and is to be chosen again once it is gone', async ({
  openApp,
  workerSandbox,
}) => {
  const link = `nuvel://messages/${await withSeller(workerSandbox)}`;
  const page = await openApp({ as: BUYER, link });
  await workerSandbox.answer({ method: 'POST', path: '/messages/attachments', hold: true });
  await attach(page, 'File', [pdf('slow.pdf')]);
  await page.getByLabel('Message text').fill('Here you are');
  await turnAway(page, true);
  await page.reload();
  await follow(page, link);
  await expect(page.getByLabel('Message text')).toHaveValue('Here you are');
  // A browser has forgotten it with the page; Android empties the cache when it needs the room.
  if (page instanceof PhonePage) page.phone.files.clear();
  await page.getByRole('button', { name: 'Retry slow.pdf' }).click();
  await expect(page.getByText(/slow.pdf.*can't be read any more. Choose it again/)).toBeVisible();
  await expect(page.getByText(/No connection/)).toBeHidden();
  await page.getByRole('button', { name: 'Remove slow.pdf' }).click();
  await turnAway(page, true);
  await page.reload();
  await follow(page, link);
  await expect(page.getByLabel('Message text')).toHaveValue('Here you are');
  await expect(page.getByText('slow.pdf')).toBeHidden();
});

test('files and a long notice leave a small screen its messages and its field', async ({
  openApp,
  workerSandbox,
}) => {
  const id = await withSeller(workerSandbox);
  const in20Hours = new Date(Date.now() + 20 * 3_600_000).toISOString();
  await workerSandbox.set(`users/${BUYER}`, { chat_suspended_until: in20Hours });
  const attachments = ['a.pdf', 'b.pdf', 'c.pdf'].map((filename) => ({ url: filename, filename }));
  const page = await openApp({
    as: BUYER,
    link: `nuvel://messages/${id}`,
    device: { fontScale: 1.3 },
    storage: { 'chat-drafts.v1': JSON.stringify([[id, { text: '', attachments }]]) },
  });
  await page.setViewportSize({ width: 360, height: 640 });
  await expect(page.getByText('Your chat is suspended until')).toBeInViewport();
  await expect(page.getByLabel('Message text')).toBeInViewport({ ratio: 1 });
  await expect(page.locator('[data-row]').last()).toBeInViewport();
  const remove = page.getByRole('button', { name: 'Remove c.pdf' });
  await remove.scrollIntoViewIfNeeded();
  await remove.click();
  await expect(remove).toBeHidden();
});

test('a picture still opens when the link that it was drawn from has run out', async ({
  openInBrowser,
  workerSandbox,
}) => {
  const id = await withSeller(workerSandbox);
  const start = Date.now();
  const prepare = (page: BrowserPage) => page.clock.install({ time: start });
  const page = await openInBrowser({ as: BUYER, link: `nuvel://messages/${id}`, prepare });
  await attach(page, 'Photos', [{ name: 'x.png', mimeType: 'image/png', buffer: PIXEL }]);
  await page.getByRole('button', { name: /^Remove photo-/ }).waitFor();
  await page.getByRole('button', { name: 'Send', exact: true }).click();
  const picture = page.getByRole('button', { name: /^Open photo photo-/ });
  await expect(picture).toBeVisible();

  await page.clock.setSystemTime(start + 11 * 60_000);
  await workerSandbox.advance(11 * 60_000);
  await picture.click();
  const whole = page.getByRole('dialog').getByRole('img', { name: /^photo-/ });
  await expect
    .poll(() => whole.evaluate((image: HTMLImageElement) => image.naturalWidth))
    .toBeGreaterThan(0);
});

test('a solved request asks for a rating, which is given here and kept', async ({
  openApp,
  workerSandbox,
}) => {
  const id = await threadWhere(
    workerSandbox,
    (one) => one.conversation_type === 'support' && one.message_count === 3,
  );
  const page = await openApp({ as: BUYER, link: `nuvel://messages/${id}` });
  const rate = page.getByRole('button', { name: 'Rate our support' });
  await rate.click();
  await page.getByRole('radio', { name: 'Not satisfied' }).click();
  await expect(page.getByText('Your rating is saved. Add a note if you like:')).toBeVisible();
  await page.getByRole('button', { name: 'Close' }).click();
  await rate.click();
  await expect(page.getByRole('radio', { name: 'Not satisfied' })).toBeChecked();
});

test('copies of picked files leave the phone with their owner', async ({
  openApp,
  workerSandbox,
}, info) => {
  info.skip(info.project.name !== 'phone', 'Only a phone makes copies');
  const id = await withSeller(workerSandbox);
  const page = (await openApp({ as: BUYER, link: `nuvel://messages/${id}` })) as PhonePage;
  const copies = () => [...page.phone.files.keys()].filter((name) => name.includes('/cache/'));
  await attach(page, 'File', [pdf('passport.pdf')]);
  await attach(page, 'Photos', [{ name: 'x.png', mimeType: 'image/png', buffer: PIXEL }]);
  await expect(page.getByRole('button', { name: /^Remove photo-/ })).toBeVisible();
  expect(copies()).not.toEqual([]);

  await page.goBack();
  await page.getByRole('tab', { name: 'Profile' }).click();
  await page.getByRole('button', { name: 'Sign out' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Sign out' }).click();
  await expect.poll(copies).toEqual([]);
});
