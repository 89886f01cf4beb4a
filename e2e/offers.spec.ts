import type { CustomOffer, Message } from '@/core/records/messages';
import { expect, type Page, test } from './app';
import type { Sandbox } from './sandbox';

const SELLER = 'seller@nuvel.test';
const BUYER = 'karwan_aziz@nuvel.test';

/** Where the sample seller and a buyer talk about a job that has no price yet. */
async function talkOf(sandbox: Sandbox) {
  const { conversations } = await sandbox.act<{
    conversations: { id: string; conversation_type: string; other_user?: { username: string } }[];
  }>(BUYER, 'GET', '/messages/conversations');
  const { id } = conversations.find(
    (one) => one.conversation_type === 'user' && one.other_user?.username === 'ali_saadi',
  )!;
  const path = `/messages/conversations/${id}`;
  return {
    path,
    link: `nuvel://messages/${id}`,
    async offers() {
      const { messages } = await sandbox.act<{ messages: Message[] }>(BUYER, 'GET', path);
      return messages
        .filter(({ message_type }) => message_type === 'custom_offer')
        .map(({ id, attachments }) => ({ ...(attachments[0] as CustomOffer), id }));
    },
    async offer(price_iqd: number, description = 'The move to a faster server') {
      const own = await sandbox.act<{ id: string; status: string }[]>(
        SELLER,
        'GET',
        '/services/my',
      );
      return sandbox.act<Message>(SELLER, 'POST', `${path}/offers`, {
        service_id: own.find(({ status }) => status === 'active')!.id,
        price_iqd,
        delivery_days: 3,
        description,
      });
    },
  };
}

async function beginOffer(page: Page) {
  await page.getByRole('button', { name: 'إرفاق وخيارات الرسالة' }).click();
  await page.getByRole('button', { name: 'إرسال عرض مخصّص' }).click();
}

test('an offer half written waits, and goes out once when it is pressed twice', async ({
  openApp,
  workerSandbox,
}) => {
  const talk = await talkOf(workerSandbox);
  const page = await openApp({ language: 'ar', as: SELLER, link: talk.link });
  await beginOffer(page);
  await page.getByRole('radio').first().click();
  await page.getByLabel('السعر بالدينار').fill('٢٥٠٠٠');
  await page.getByRole('button', { name: 'إغلاق' }).click();
  await beginOffer(page);
  await expect(page.getByLabel('السعر بالدينار')).toHaveValue('٢٥٠٠٠');
  await page.getByLabel('وصف العرض').fill('نقل المتجر إلى خادم أسرع');

  // The answer is lost as well: what the server has decides.
  await workerSandbox.answer({
    method: 'POST',
    path: `${talk.path}/offers`,
    after: true,
    drop: true,
    times: 1,
  });
  await page.getByRole('button', { name: 'إرسال العرض', exact: true }).dblclick();
  await expect(page.getByText('بانتظار ردّ المشتري', { exact: true })).toBeVisible();
  await expect(page.getByLabel('وصف العرض')).toBeHidden();
  expect(await talk.offers()).toMatchObject([{ price_iqd: 25_000, delivery_days: 5 }]);

  await beginOffer(page);
  await expect(page.getByLabel('السعر بالدينار')).toHaveValue('');
});

test('an offer accepted on a dying line is one order, which is then paid', async ({
  openApp,
  workerSandbox,
}) => {
  const talk = await talkOf(workerSandbox);
  const { id } = await talk.offer(70_000);
  const page = await openApp({ as: BUYER, link: talk.link });
  await page.getByRole('button', { name: 'Accept the offer and pay' }).click();
  const pay = page.getByRole('button', { name: 'Pay 70,000 IQD with Qi Card' });
  await expect(pay).toBeDisabled();
  await page.getByRole('checkbox').click();

  await workerSandbox.answer({
    method: 'POST',
    path: `/messages/offers/${id}/accept`,
    after: true,
    drop: true,
    times: 1,
  });
  await pay.click();
  const gateway = page.frameLocator('iframe');
  await expect(gateway.getByRole('button', { name: /^(Pay|ادفع)/ })).toBeVisible();
  const [accepted] = await talk.offers();
  expect(accepted).toMatchObject({ status: 'accepted', order_status: 'pending' });
  expect(await workerSandbox.callsTo(`POST /messages/offers/${id}/accept`)).toHaveLength(1);

  await gateway.getByRole('button', { name: /^(Pay|ادفع)/ }).click();
  await expect(page.getByRole('heading', { name: 'Order confirmed' })).toBeVisible();
  const [paid] = await talk.offers();
  expect(paid).toMatchObject({
    order_id: accepted!.order_id,
    order_status: 'in_progress',
  });
});

test('a long offer is opened where its reader is', async ({ openApp, workerSandbox }) => {
  const talk = await talkOf(workerSandbox);
  await talk.offer(70_000, 'First the old server is emptied. '.repeat(30));
  const page = await openApp({ as: BUYER, link: talk.link });
  const words = page.getByText(/^First the old server/);
  await expect(page.getByRole('button', { name: 'Decline offer' })).toBeInViewport();
  const closed = await words.boundingBox();
  await words.click();
  await expect.poll(async () => (await words.boundingBox())?.height).toBeGreaterThan(300);
  expect((await words.boundingBox())?.y).toBeCloseTo(closed?.y ?? 0, 0);
});

test('an offer that is gone while its buyer reads it says so', async ({
  openApp,
  workerSandbox,
}) => {
  const talk = await talkOf(workerSandbox);
  const { id } = await talk.offer(70_000);
  const page = await openApp({ as: BUYER, link: talk.link });
  await page.getByRole('button', { name: 'Accept the offer and pay' }).click();
  await page.getByRole('checkbox').click();
  await workerSandbox.act(SELLER, 'POST', `/messages/offers/${id}/withdraw`, {});
  await page.getByRole('button', { name: /^Pay/ }).click();
  await expect(page.getByRole('alert')).toHaveText('The seller has withdrawn this offer.');
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(page.getByText('Withdrawn', { exact: true })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Accept the offer and pay' })).toBeHidden();
});

test('an offer that has run out is sent again as a new one', async ({ openApp, workerSandbox }) => {
  const talk = await talkOf(workerSandbox);
  const { id } = await talk.offer(70_000);
  await workerSandbox.set(`messages/${id}/attachments/0`, { expires_at: new Date().toISOString() });
  const page = await openApp({ language: 'ar', as: SELLER, link: talk.link });
  await page.getByRole('button', { name: 'إعادة الإرسال' }).click();
  await expect(page.getByLabel('السعر بالدينار')).toHaveValue(/^٧٠.٠٠٠$/);
  await page.getByRole('button', { name: 'إرسال العرض', exact: true }).dblclick();
  await expect(page.getByText('بانتظار ردّ المشتري', { exact: true })).toBeVisible();
  expect(await talk.offers()).toMatchObject([
    { status: 'pending', price_iqd: 70_000, delivery_days: 3 },
    { status: 'expired', price_iqd: 70_000 },
  ]);
});
