import { expect, type Page, scrollReported, test } from './app';
import type { Sandbox } from './sandbox';

const SELLER = 'seller@nuvel.test';
const LIST = 'GET /messages/conversations';

const rows = (page: Page) => page.getByTestId('conversation-row');
const badge = (page: Page) => page.getByTestId('tab-inbox-badge');
const openInbox = async (page: Page) => {
  await page.getByRole('tab', { name: /^Messages/ }).click();
  await expect(rows(page).first()).toBeVisible();
};
const unreadInRows = async (page: Page) => {
  const counts = await page.getByTestId('conversation-unread').allTextContents();
  return String(counts.reduce((sum, count) => sum + Number(count), 0));
};

async function write(sandbox: Sandbox, from: string, initial_message: string) {
  const { id } = await sandbox.act<{ id: string }>(SELLER, 'GET', '/auth/me');
  return sandbox.act(from, 'POST', '/messages/conversations', {
    recipient_id: id,
    initial_message,
  });
}

test('a burst of messages moves the rows at once, and asks the server once', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: SELLER });
  await expect.poll(() => workerSandbox.callsTo('GET /ws')).toHaveLength(1);
  await openInbox(page);
  await expect.poll(() => unreadInRows(page)).toBe(await badge(page).textContent());
  const before = (await workerSandbox.log()).at(-1)!.number;

  // The first message of each opens a conversation that the list doesn't know yet.
  for (let round = 1; round <= 2; round += 1) {
    for (const from of ['karwan_aziz@nuvel.test', 'abeer_naji@nuvel.test']) {
      await write(workerSandbox, from, `Question ${round}`);
    }
  }
  await expect(rows(page).first()).toContainText('Question 2');
  await expect(rows(page).nth(1)).toContainText('Question 2');
  await expect(badge(page)).toHaveText('9');
  await expect.poll(() => unreadInRows(page)).toBe('9');
  expect((await workerSandbox.callsTo(LIST, before)).length).toBeLessThanOrEqual(2);
});

test('back from a conversation, the list is there before the server answers, where it was', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: SELLER });
  await openInbox(page);
  const unread = Number(await badge(page).textContent());
  await rows(page).first().click();
  await expect(badge(page)).toHaveText(String(unread - 1));
  await workerSandbox.answer({ method: 'GET', path: '/messages/conversations', hold: true });
  await page.getByTestId('conv-detail-back').click();
  await expect(rows(page).first()).toBeVisible();
  expect(await unreadInRows(page)).toBe(String(unread - 1));

  await rows(page).nth(6).scrollIntoViewIfNeeded();
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, 900);
  const far = rows(page).nth(9);
  await expect(far).toBeInViewport();
  await scrollReported(page);
  const place = (await far.boundingBox())!.y;
  await far.click();
  await page.getByTestId('conv-detail-back').click();
  await expect.poll(async () => (await far.boundingBox())?.y).toBeCloseTo(place, -1);
  await workerSandbox.release();
});

test('a page that fails can be asked for again; who is blocked is gone', async ({
  openApp,
  workerSandbox,
}) => {
  const page = await openApp({ as: SELLER });
  await openInbox(page);
  await workerSandbox.answer({
    method: 'GET',
    path: '/messages/conversations',
    status: 500,
    times: 1,
  });
  const again = page.getByRole('button', { name: "Couldn't load more. Try again" });
  await expect(async () => {
    await page.mouse.move(200, 400);
    await page.mouse.wheel(0, 2000);
    await expect(again).toBeInViewport({ timeout: 300 });
  }).toPass();
  const known = await rows(page).count();
  await again.click();
  await expect.poll(() => rows(page).count()).toBeGreaterThan(known);

  await page.mouse.wheel(0, -20_000);
  const person = rows(page).filter({ hasText: 'Hello, do you also build in English?' }).first();
  const count = Number(await badge(page).textContent());
  await person.click();
  await page.getByTestId('conversation-moderation').getByRole('button').click();
  await page.getByText(/^Block/).click();
  await page.getByRole('button', { name: 'Confirm block' }).click();
  await page.getByRole('alertdialog').getByRole('button').click();
  await expect(rows(page).first()).toBeVisible();
  // What they ordered goes on under their name.
  await expect(person).toBeHidden();
  await expect(badge(page)).toHaveText(String(count - 1));
});
