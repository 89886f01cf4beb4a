import type { SupportTicket } from '@/core/records/support';
import { expect, type OpenApp, scrollReported, test, turnAway } from './app';
import type { Sandbox } from './sandbox';

const AGENT = 'agent@nuvel.test';
const ADMIN = 'admin@nuvel.test';
const CUSTOMER = 'buyer@nuvel.test';

/** A customer's request, and the paths that lead to it. */
async function askSupport(sandbox: Sandbox, message: string) {
  const { id } = await sandbox.act<{ id: string }>(CUSTOMER, 'POST', '/messages/support', {
    message,
    category: 'payment',
  });
  return {
    id,
    talk: `/messages/conversations/${id}`,
    ticket: `/admin/support/conversations/${id}`,
  };
}

async function openDesk(openApp: OpenApp, language: 'ar' | 'en' = 'en') {
  const page = await openApp({ as: AGENT, language });
  await page.getByRole('tab', { name: language === 'ar' ? /الرسائل/ : /Messages/ }).click();
  return page;
}

test('a ticket that two claim in the same second has one of them; the other reads why', async ({
  openApp,
  workerSandbox: sandbox,
}) => {
  const page = await openDesk(openApp, 'ar');
  const waiting = page.getByRole('tab', { name: /بانتظار الرد/ });
  await expect(waiting).toHaveText(/\(٥\)/);
  const { ticket } = await askSupport(sandbox, 'خُصم المبلغ مرتين من بطاقتي');
  await expect(waiting).toHaveText(/\(٦\)/);
  await expect(page.getByRole('tab', { name: /الرسائل/ })).toContainText('٦');
  await page.getByText('خُصم المبلغ مرتين من بطاقتي').click();

  await sandbox.answer({ method: 'POST', path: `${ticket}/claim`, hold: true, times: 1 });
  await page.getByRole('button', { name: 'استلام التذكرة' }).click();
  await expect.poll(() => sandbox.callsTo(`POST ${ticket}/claim`)).toHaveLength(1);
  await sandbox.act(ADMIN, 'POST', `${ticket}/claim`);
  await sandbox.release();
  const refusal = page.getByRole('alertdialog');
  await expect(refusal).toContainText('تعذّر تحديث التذكرة');
  await expect(refusal).toContainText('استلم زميل هذه التذكرة.');
  await refusal.getByRole('button').click();
  await expect(page.getByText('هذه التذكرة مُسندة لموظف آخر.')).toBeVisible();
  await expect(page.getByRole('button', { name: 'استلام التذكرة' })).toBeHidden();
  await expect(page.getByRole('heading', { name: 'سارة الجبوري' })).toBeVisible();
});

test('an answer from a template arrives once, though its own answer is lost', async ({
  openApp,
  workerSandbox: sandbox,
}) => {
  const page = await openDesk(openApp);
  const { talk } = await askSupport(sandbox, 'أين المبلغ المسترد؟');
  await page.getByText('أين المبلغ المسترد؟').click();
  await page.getByRole('button', { name: 'Claim' }).click();
  await expect(page.getByRole('button', { name: 'Resolve' })).toBeVisible();

  const reply = page.getByLabel('Message text');
  const send = page.getByRole('button', { name: 'Send', exact: true });
  const insertTemplate = async () => {
    await page.getByRole('button', { name: 'Reply templates' }).click();
    await page.getByRole('button', { name: 'استرداد المبلغ' }).click();
  };
  // What would be cut is not put in.
  await reply.fill('x'.repeat(4990));
  await insertTemplate();
  await expect(page.getByRole('alertdialog')).toContainText("The text doesn't fit");
  await page.getByRole('alertdialog').getByRole('button').click();
  await expect(reply).toHaveValue('x'.repeat(4990));
  await reply.fill('');
  await insertTemplate();
  await expect(reply).toHaveValue(/^مرحباً سارة، .*\{amount\}/);
  await send.click();
  await expect(page.getByRole('alertdialog')).toContainText('Template fields left');
  await page.getByRole('alertdialog').getByRole('button').click();
  const words = 'مرحباً سارة، سيصلك مبلغ ٤٥٬٠٠٠ د.ع خلال ثلاثة أيام عمل.';
  await reply.fill(words);

  // First the line dies before the server has the words, then after it took them.
  await sandbox.answer({ method: 'POST', path: talk, drop: true, times: 1 });
  await send.click();
  await expect(page.getByRole('alertdialog')).toContainText('Could not send');
  await page.getByRole('alertdialog').getByRole('button').click();
  await expect(reply).toHaveValue(words);
  const lost = { method: 'POST', path: talk, after: true, hold: true, drop: true, times: 1 };
  await sandbox.answer(lost);
  await send.click();
  await expect(reply).not.toBeEditable();
  await sandbox.act(CUSTOMER, 'POST', talk, { content: 'ما زلت أنتظر' });
  await sandbox.release();
  await expect(reply).toHaveValue('');
  await expect(page.getByText('ما زلت أنتظر').last()).toBeVisible();
  await expect(page.getByText(words)).toHaveCount(1);

  // Nor does it look lost when the ticket is left meanwhile.
  const thanks = 'شكراً لصبرك';
  await reply.fill(thanks);
  await sandbox.answer(lost);
  await send.click();
  await page.getByRole('button', { name: 'Back' }).click();
  await sandbox.release();
  await page.getByRole('tab', { name: 'Mine' }).click();
  await page.getByText(thanks).click();
  await expect(reply).toHaveValue('');
  await expect(page.getByRole('alertdialog')).toBeHidden();

  // Nor does it go out again when the app has ended on the way.
  const goodbye = 'نغلق الطلب الآن';
  await reply.fill(goodbye);
  const before = (await sandbox.callsTo(`POST ${talk}`)).length;
  await sandbox.answer(lost);
  await send.click();
  await expect.poll(() => sandbox.callsTo(`POST ${talk}`)).toHaveLength(before + 1);
  await turnAway(page, true);
  await page.reload();
  await sandbox.release();
  await page.getByRole('tab', { name: /Messages/ }).click();
  await page.getByRole('tab', { name: 'Mine' }).click();
  await page.getByText(goodbye).click();
  await expect(reply).toHaveValue(goodbye);
  await send.click();
  await expect(reply).toHaveValue('');
  const { messages } = await sandbox.act<{ messages: { content: string }[] }>(
    CUSTOMER,
    'GET',
    talk,
  );
  const said = messages.map(({ content }) => content);
  expect(said.filter((content) => [words, thanks, goodbye].includes(content))).toHaveLength(3);
});

test('a ticket is taken over and put back under its holder’s half-written reply', async ({
  openApp,
  workerSandbox: sandbox,
}) => {
  const page = await openDesk(openApp);
  const { ticket } = await askSupport(sandbox, 'Where is my receipt?');
  await page.getByText('Where is my receipt?').click();
  await page.getByRole('button', { name: 'Claim' }).click();
  const release = page.getByRole('button', { name: 'Return to queue' });
  await expect(release).toBeVisible();
  const reply = page.getByLabel('Message text');
  await reply.fill('One moment, I am');
  // Beside the conversation, which takes the keyboard away: above it there is no room for the steps.
  await page.getByText('Today', { exact: true }).click();

  const staff = await sandbox.act<{ id: string; is_admin: boolean }[]>(
    ADMIN,
    'GET',
    '/admin/support/staff',
  );
  const admin = staff.find(({ is_admin }) => is_admin)?.id;
  await sandbox.act(ADMIN, 'POST', `${ticket}/assign`, { assignee_id: admin });
  await expect(release).toBeHidden({ timeout: 3000 });
  await expect(page.getByText('This ticket is assigned to someone else.')).toBeVisible();
  await sandbox.act(ADMIN, 'POST', `${ticket}/assign`, { assignee_id: null });
  const claim = page.getByRole('button', { name: 'Claim' });
  await expect(claim).toBeVisible({ timeout: 3000 });
  await sandbox.act(ADMIN, 'POST', `${ticket}/claim`);
  await expect(claim).toBeHidden({ timeout: 3000 });
  await sandbox.act(ADMIN, 'POST', `${ticket}/release`);
  await expect(claim).toBeVisible({ timeout: 3000 });
  await expect(reply).toHaveValue('One moment, I am');

  // What the team should know outlives a look elsewhere, is added once, and can be gone already.
  await page.getByRole('button', { name: /^Team notes/ }).click();
  const note = page.getByLabel('Internal note for the team…');
  await note.fill('Paid by Zain Cash.');
  await page.getByRole('button', { name: 'Add', exact: true }).dblclick();
  await expect(note).toHaveValue('');
  const [written, ...others] = await sandbox.act<{ id: string }[]>(ADMIN, 'GET', `${ticket}/notes`);
  expect(others).toEqual([]);
  await sandbox.act(ADMIN, 'DELETE', `/admin/support/notes/${written?.id}`);
  await page.getByRole('button', { name: 'Delete' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete' }).click();
  await expect(page.getByText('No notes yet.')).toBeVisible();
});

test('from far down a long queue into a ticket and back, while others are answered', async ({
  openApp,
  workerSandbox: sandbox,
}) => {
  await sandbox.set('bulk/tickets', { count: 160 });
  const page = await openDesk(openApp);
  await page.getByRole('tab', { name: 'All' }).click();
  const { conversations } = await sandbox.act<{ conversations: SupportTicket[] }>(
    AGENT,
    'GET',
    '/admin/support/conversations?page_size=100',
  );
  const reference = (ticket?: SupportTicket) => `SUP-${ticket?.id.slice(0, 8).toUpperCase()}`;
  const target = page.getByText(reference(conversations[48]));
  await page.mouse.move(195, 500);
  await expect(async () => {
    await page.mouse.wheel(0, 400);
    // A click would move what is cut off at the edge.
    await expect(target).toBeInViewport({ ratio: 1, timeout: 100 });
  }).toPass({ intervals: [50] });
  await scrollReported(page);
  const place = await target.boundingBox();
  await target.click();
  await expect(page.getByRole('button', { name: 'Reply templates' })).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByRole('tab', { name: /^All/ })).toHaveAttribute('aria-selected', 'true');
  await expect(target).toBeInViewport();
  expect((await target.boundingBox())?.y).toBeCloseTo(place?.y ?? 0, -1);
});
