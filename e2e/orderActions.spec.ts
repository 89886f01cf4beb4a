import type { RefundFeePreview } from '@/core/api/servicesApi';
import type { Dispute, ServiceOrder } from '@/core/records/orders';
import { expect, follow, type Page, test, turnAway } from './app';
import { BUYER, findOrder, linkTo, orderNow, SELLER } from './sampleOrders';
import type { Sandbox } from './sandbox';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const sheet = (page: Page) => page.getByRole('dialog');
const inSheet = (page: Page, name: string | RegExp) => sheet(page).getByRole('button', { name });
const isUntouched = (order: ServiceOrder) =>
  !order.cancellation_requested_by && !order.brief_open && Date.parse(order.due_date!) > Date.now();

const pdf = (name: string) => ({
  name,
  mimeType: 'application/pdf',
  buffer: Buffer.from(`%PDF-1.4 ${name}`),
});

const photo = (name: string) => ({
  name,
  mimeType: 'image/png',
  buffer: Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
    'base64',
  ),
});

type PickedFile = ReturnType<typeof pdf>;

async function addFile(page: Page, kind: 'Photos' | 'File', file: PickedFile): Promise<void> {
  await inSheet(page, 'Add files').click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('alertdialog').getByRole('button', { name: kind }).click();
  await (await chooser).setFiles(file);
}

test('work is handed over once, whatever the line does to its files and its answer', async ({
  openApp,
  workerSandbox,
}) => {
  const order = await findOrder(workerSandbox, 'in_progress', isUntouched);
  const other = await findOrder(workerSandbox, 'delivered');
  const page = await openApp({ as: SELLER, link: linkTo(order) });
  const deliver = button(page, 'Submit delivery');
  await deliver.click();
  await page.getByLabel('Delivery message').fill('Done');
  await inSheet(page, 'Submit delivery').click();
  await expect(page.getByText('Message must be at least 5 characters')).toBeVisible();
  await page.getByLabel('Delivery message').fill('The shop is ready.');

  const uploads = { method: 'POST', path: '/messages/attachments/delivery' };
  await workerSandbox.answer({ ...uploads, status: 500, times: 1 });
  await addFile(page, 'File', pdf('guide.pdf'));
  await button(page, 'Retry guide.pdf').click();
  await expect(button(page, 'Remove guide.pdf')).toBeVisible();
  await workerSandbox.answer({ ...uploads, status: 500, times: 2 });
  await addFile(page, 'File', pdf('old.pdf'));
  await expect(button(page, 'Retry old.pdf')).toBeVisible();
  await addFile(page, 'Photos', photo('front.png'));
  await inSheet(page, 'Submit delivery').click();
  await expect(page.getByText(/^2 files weren't uploaded/)).toBeVisible();
  await button(page, 'Go back').click();
  await button(page, 'Remove old.pdf').click();
  await button(page, 'Retry front.png').click();
  await expect(button(page, 'Remove front.png')).toBeVisible();
  await workerSandbox.answer({ ...uploads, hold: true });
  await addFile(page, 'File', pdf('wrong.pdf'));
  await expect(inSheet(page, 'Submit delivery')).toBeDisabled();
  await button(page, 'Cancel upload of wrong.pdf').click();
  await expect(page.getByText('2 files ready to deliver')).toBeVisible();

  // A notification leads elsewhere, and the seller comes back.
  await follow(page, linkTo(other));
  await expect(sheet(page)).toBeHidden();
  await button(page, 'Back').click();
  await expect(page.getByLabel('Delivery message')).toHaveValue('The shop is ready.');
  await button(page, 'File URLs').click();
  await page.getByLabel('File URLs').last().fill('https://shop.example/preview');

  const path = `/services/orders/${order.id}/deliver`;
  await workerSandbox.answer({ method: 'POST', path, after: true, drop: true });
  await inSheet(page, 'Submit delivery').dblclick();
  await expect(sheet(page)).toBeHidden();
  await expect(page.getByText('The buyer is reviewing the delivery.')).toBeVisible();
  await expect(page.getByRole('link', { name: /^Open guide/ })).toBeVisible();
  const [sent, ...again] = await workerSandbox.callsTo(`POST ${path}`);
  expect(again).toHaveLength(0);
  expect(sent!.body).toMatchObject({
    message: 'The shop is ready.',
    files: [
      expect.stringContaining('front'),
      expect.stringContaining('guide'),
      'https://shop.example/preview',
    ],
  });
});

test('work whose file was on its way when the phone ended the app is not handed over without a question', async ({
  openApp,
  workerSandbox,
}) => {
  const link = linkTo(await findOrder(workerSandbox, 'in_progress', isUntouched));
  const page = await openApp({ as: SELLER, link });
  await button(page, 'Submit delivery').click();
  const path = '/messages/attachments/delivery';
  await workerSandbox.answer({ method: 'POST', path, hold: true });
  await addFile(page, 'File', pdf('guide.pdf'));
  await expect(button(page, 'Cancel upload of guide.pdf')).toBeVisible();
  await turnAway(page, true);
  await page.reload();
  await follow(page, link);
  await button(page, 'Submit delivery').click();
  await expect(button(page, 'Retry guide.pdf')).toBeVisible();
  await page.getByLabel('Delivery message').fill('The shop is ready, with all of its products.');
  await inSheet(page, 'Submit delivery').click();
  await expect(page.getByText(/^One file wasn't uploaded/)).toBeVisible();
});

type WayOut = {
  name: string;
  find: (sandbox: Sandbox) => Promise<ServiceOrder>;
  /** From the open sheet to the order's end. */
  finish: (page: Page, sandbox: Sandbox, order: ServiceOrder) => Promise<unknown>;
  cause: 'buyer' | 'seller';
};

const WAYS_OUT: WayOut[] = [
  {
    name: 'overdue',
    find: (sandbox) =>
      findOrder(sandbox, 'in_progress', ({ due_date }) => Date.parse(due_date!) < Date.now()),
    finish: (page) => page.getByTestId('late-cancel-confirm').dblclick(),
    cause: 'seller',
  },
  {
    name: 'without its requirements',
    find: async (sandbox) => {
      const order = await findOrder(sandbox, 'in_progress', isUntouched);
      await sandbox.set(`orders/${order.id}`, {
        status: 'pending_requirements',
        requirements_submitted_at: null,
      });
      return order;
    },
    finish: async (page) => {
      await page.getByRole('radio', { name: 'I no longer need it' }).click();
      await page.getByTestId('self-cancel-confirm').dblclick();
    },
    cause: 'buyer',
  },
  {
    name: 'by agreement',
    find: (sandbox) => findOrder(sandbox, 'in_progress', isUntouched),
    finish: async (page, sandbox, { id }) => {
      const reason = page.getByRole('radio', { name: 'I ordered by mistake' });
      await reason.click();
      // Who closes the sheet begins anew.
      await inSheet(page, 'Close').click();
      await button(page, 'More options').click();
      await inSheet(page, /cancel/i).click();
      await expect(reason).not.toBeChecked();
      await reason.click();
      await page.getByTestId('cancel-request-submit').dblclick();
      await expect(sheet(page)).toBeHidden();
      const answer = `/services/orders/${id}/cancellation-response`;
      await sandbox.act(SELLER, 'POST', answer, { accept: true });
    },
    cause: 'buyer',
  },
];

for (const { name, find, finish, cause } of WAYS_OUT) {
  test(`an order called off ${name} ends once, and its sheet says what comes back`, async ({
    openApp,
    workerSandbox,
  }) => {
    const order = await find(workerSandbox);
    const page = await openApp({ as: BUYER, link: linkTo(order) });
    await button(page, 'More options').click();
    await inSheet(page, /cancel/i).click();
    const sure = page.getByTestId('self-cancel-continue');
    const fee = page.getByTestId('refund-fee-note');
    await expect(page.getByTestId(/^(self-cancel-continue|refund-fee-note)$/)).toBeVisible();
    if (await sure.isVisible()) await sure.click();
    const told = Number(/[\d,]+(?=\sIQD)/.exec(await fee.innerText())![0].replaceAll(',', ''));
    const { gateway_fee_iqd: lost } = await workerSandbox.act<RefundFeePreview>(
      BUYER,
      'GET',
      `/services/orders/${order.id}/refund-fee`,
    );
    expect(told).toBe(order.price_paid - (cause === 'buyer' ? lost : 0));

    await finish(page, workerSandbox, order);
    await expect(sheet(page)).toBeHidden();
    await expect(page.getByTestId('order-what-now')).toContainText('Cancelled');
  });
}

test('a dispute whose answer is lost is opened once, and says until when the other side may speak', async ({
  openApp,
  workerSandbox,
}) => {
  const order = await findOrder(workerSandbox, 'delivered', ({ frozen_at }) => !frozen_at);
  const page = await openApp({ language: 'ar', as: BUYER, link: linkTo(order) });
  await page.setViewportSize({ width: 360, height: 640 });
  await button(page, 'خيارات أخرى').click();
  await inSheet(page, /نزاع/).click();
  const complaint = 'صفحة الدفع لا تفتح على الهاتف، وكتبت ذلك مرتين في المحادثة.';
  await page.getByRole('radio', { name: 'جودة العمل' }).click();
  await page.getByLabel('اشرح ما حدث').fill(complaint);
  const path = `/disputes/orders/${order.id}`;
  await workerSandbox.answer({ method: 'POST', path, after: true, drop: true });
  await inSheet(page, 'فتح نزاع').dblclick();
  await expect(sheet(page)).toBeHidden();
  const standing = page.getByTestId('order-what-now').getByText('قيد النزاع', { exact: true });
  await expect(standing).toBeInViewport({ ratio: 1 });
  await expect(page.getByText(complaint)).toBeVisible();
  await expect(page.getByText(/أمام الطرف الآخر حتى [٠-٩]+/)).toBeVisible();
  expect(await workerSandbox.callsTo(`POST ${path}`)).toHaveLength(1);
});

test('a dispute is answered once, with evidence, and an open page follows the decision', async ({
  openApp,
  workerSandbox,
}) => {
  const disputed = await workerSandbox.act<ServiceOrder[]>(
    SELLER,
    'GET',
    '/services/orders/selling',
  );
  const disputeOf = ({ id }: ServiceOrder) =>
    workerSandbox.act<Dispute>(SELLER, 'GET', `/disputes/orders/${id}`);
  const candidates = disputed.filter(({ status }) => status === 'disputed');
  const disputes = await Promise.all(candidates.map(disputeOf));
  const order = candidates[disputes.findIndex((one) => !one.respondent_submitted_at)]!;

  const read = { method: 'GET', path: `/disputes/orders/${order.id}` };
  await workerSandbox.answer({ ...read, status: 500 });
  const page = await openApp({ as: SELLER, link: linkTo(order) });
  // Until it is known whose turn it is, nobody is told to wait.
  await expect(page.getByText("Couldn't load the dispute")).toBeVisible();
  await expect(page.getByText(/Support is reviewing/)).toBeHidden();
  // The app tries again by itself, too, and must not be faster.
  await workerSandbox.answer({ ...read, hold: true });
  await button(page, 'Try again').click();
  await workerSandbox.answer({ ...read, times: 0 });
  await workerSandbox.release();
  const answer = page.getByLabel('Your answer to the dispute');
  const toAnswer = button(page, 'Write your answer');
  await toAnswer.click();
  await expect(page.getByRole('heading', { name: 'Dispute' })).toBeInViewport();
  const words = 'The page opens on all of my phones: here is a film of it.';
  await answer.fill(words);
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Attach evidence').click();
  await (await chooser).setFiles(pdf('proof.pdf'));
  await expect(button(page, 'Remove proof.pdf')).toBeVisible();
  const { id } = await disputeOf(order);
  const path = `/disputes/${id}/response`;
  await workerSandbox.answer({ method: 'POST', path, after: true, drop: true });
  await button(page, 'Send answer').dblclick();
  await expect(answer).toBeHidden();
  await expect(toAnswer).toBeHidden();
  await expect(page.getByText(words)).toBeInViewport();
  expect(await workerSandbox.callsTo(`POST ${path}`)).toHaveLength(1);
  expect((await disputeOf(order)).respondent_evidence_files).toHaveLength(1);

  await workerSandbox.settle({
    order: order.id,
    status: 'resolved_split',
    split_refund_amount: order.price_paid / 4,
    resolution: 'Most of the work was done.',
  });
  await expect(page.getByText('Resolved: split between both sides')).toBeVisible();
  await expect(page.getByText('Most of the work was done.')).toBeVisible();
  await expect(page.getByTestId('order-what-now')).toContainText('Completed');
});

test('a tip is offered until it is paid, and then never again', async ({
  openApp,
  workerSandbox,
}) => {
  const order = await findOrder(workerSandbox, 'completed', (one) => !one.has_reviewed);
  const page = await openApp({ language: 'ar', as: BUYER, link: linkTo(order) });
  await button(page, 'قيّم البائع').click();
  await button(page, '٥ نجوم').first().click();
  await page.getByRole('group', { name: 'الجودة' }).getByRole('button', { name: '٤ نجوم' }).click();
  await page.getByLabel('تعليقك').fill('  عمل متقن  ');
  const review = `/reviews/order/${order.id}`;
  await workerSandbox.answer({ method: 'POST', path: review, after: true, drop: true });
  await inSheet(page, 'إرسال التقييم').dblclick();
  await expect(sheet(page)).toBeHidden();
  const reviews = await workerSandbox.callsTo(`POST ${review}`);
  expect(reviews.map(({ body }) => body)).toEqual([
    expect.objectContaining({
      rating: 5,
      comment: 'عمل متقن',
      quality_rating: 4,
      timeliness_rating: null,
      private_feedback: null,
    }),
  ]);

  const offer = button(page, 'أرسل إكرامية');
  await offer.click();
  const amount = page.getByLabel(/مبلغ مخصّص/);
  await amount.fill('٤٩٩٩');
  await expect(inSheet(page, 'أرسل إكرامية')).toBeDisabled();
  await amount.fill('٩٩٩٩٩٩٩٩٩');
  await inSheet(page, /^أرسل .* د\.ع/).click();
  await expect(page.getByText(/الحدّ الأقصى .* د\.ع/)).toBeVisible();
  await amount.fill('٦٠٠٠');
  await expect(page.getByText('يستلم ٥٬٤٠٠ د.ع (العمولة ٦٠٠ د.ع)')).toBeVisible();
  const pay = inSheet(page, 'أرسل ٦٬٠٠٠ د.ع');
  await pay.dblclick();
  const gateway = page.frameLocator('iframe');
  await gateway.getByRole('button', { name: 'إلغاء الدفع' }).click();
  await button(page, 'إغلاق').click();
  await follow(page, linkTo(order));

  await offer.click();
  await page.getByRole('radio', { name: '١٠٬٠٠٠ د.ع' }).click();
  await inSheet(page, 'أرسل ١٠٬٠٠٠ د.ع').click();
  await gateway.getByRole('button', { name: 'مدفوع، ويصل التأكيد بعد دقيقة' }).click();
  await button(page, 'إغلاق').click();
  await follow(page, linkTo(order));
  await expect(page.getByTestId('order-what-now')).toBeVisible();
  await expect(offer).toBeHidden();
  await workerSandbox.advance(60_000);
  await page.reload();
  await follow(page, linkTo(order));
  await expect(page.getByTestId('order-what-now')).toBeVisible();
  await expect(offer).toBeHidden();
  expect(await workerSandbox.callsTo(`POST /services/orders/${order.id}/tip`)).toHaveLength(2);
});

test('who only believed that a tip was paid can still send it', async ({
  openApp,
  workerSandbox,
}) => {
  const order = await findOrder(workerSandbox, 'completed', (one) => one.has_reviewed === true);
  const page = await openApp({ as: BUYER, link: linkTo(order) });
  const gateway = page.frameLocator('iframe');
  const sendTip = async () => {
    await button(page, 'Send a tip').click();
    await page.getByRole('radio', { name: '10,000 IQD' }).click();
    await inSheet(page, 'Send 10,000 IQD').click();
  };
  await sendTip();
  await expect(gateway.getByRole('button', { name: /^Pay/ })).toBeVisible();
  await button(page, 'Close payment').click();
  await button(page, 'Leave').click();
  await sendTip();
  await button(page, "I paid, I'll wait").click();
  await page.reload();
  await follow(page, linkTo(order));
  await sendTip();
  await button(page, "I haven't paid, go on").click();
  await expect(gateway.getByRole('button', { name: /^Pay/ })).toBeVisible();
});

test('a tip that the wallet did not pay can be tried again', async ({
  openInBrowser,
  workerSandbox,
}) => {
  const order = await findOrder(workerSandbox, 'completed', (one) => one.has_reviewed === true);
  const page = await openInBrowser({ as: BUYER, link: linkTo(order), device: { walletApp: true } });
  await button(page, 'Send a tip').click();
  await page.getByRole('radio', { name: '10,000 IQD' }).click();
  await inSheet(page, 'Send 10,000 IQD').click();
  await button(page, 'SuperQi app').click();
  await button(page, 'Close without paying').click();
  await button(page, 'Try paying again').click();
  await expect(button(page, 'Send a tip')).toBeVisible();
});

test('more time is asked for, declined, asked for again, agreed to, and then too late', async ({
  openApp,
  workerSandbox,
}) => {
  const order = await findOrder(workerSandbox, 'in_progress', isUntouched);
  const path = `/services/orders/${order.id}/extension`;
  const page = await openApp({ as: SELLER, link: linkTo(order) });
  const place = async () => (await page.getByTestId('order-what-now').boundingBox())?.y;
  const ask = async (days: string) => {
    await button(page, 'Request more time').click();
    await page.getByRole('radio', { name: days, exact: true }).click();
    const before = await place();
    await page.getByLabel('Why you need more time').fill('The photos came late.');
    await inSheet(page, 'Send request').dblclick();
    await expect(page.getByText(`You asked for ${days} more`)).toBeVisible();
    // The page hasn't moved below the sheet while its field was typed in.
    expect(await place()).toBe(before);
    const { open } = await workerSandbox.act<{ open: { id: string } }>(BUYER, 'GET', path);
    return (accept: boolean) =>
      workerSandbox.act(BUYER, 'POST', `${path}/${open.id}/respond`, { accept });
  };
  const answerFirst = await ask('3 days');
  await answerFirst(false);
  const answerSecond = await ask('1 day');
  await answerSecond(true);
  await expect(button(page, 'Request more time')).toBeVisible();
  const moved = Date.parse((await orderNow(workerSandbox, order)).due_date!);
  expect(moved - Date.parse(order.due_date!)).toBe(86_400_000);
  expect(await workerSandbox.callsTo(`POST ${path}`)).toHaveLength(2);

  const cancellation = `/services/orders/${order.id}/cancellation`;
  await workerSandbox.act(BUYER, 'POST', `${cancellation}-request`, { reason: 'Not needed' });
  await button(page, 'Request more time').click();
  await page.getByLabel('Why you need more time').fill('The logo is missing.');
  await workerSandbox.act(SELLER, 'POST', `${cancellation}-response`, { accept: true });
  await inSheet(page, 'Send request').click();
  await expect(page.getByRole('alertdialog')).toContainText('no longer possible');
  await expect(page.getByTestId('order-what-now')).toContainText('Cancelled');
});
