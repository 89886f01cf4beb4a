/** @jest-environment node */
import type { OrderStatus } from '@/core/records/orders';
import { contracts, disputes, type OrderRow, orders, services } from '../marketplace';
import { movements } from '../money/ledger';
import { act, ownSandbox, send } from '../testCalls';
import { accounts, DAY_MS, HOUR_MS } from '../world';
import { placeOrder } from './placing';

const BUYER = 'buyer@nuvel.test';
const SELLER = 'seller@nuvel.test';
const PRICE = 100_000;

const sandbox = ownSandbox();

type Who = 'buyer' | 'seller';
const EMAILS = { buyer: BUYER, seller: SELLER };

const call = (who: Who, method: string, path: string, body?: unknown) =>
  act(sandbox, EMAILS[who], method, path, body);

/** A paid order of the sample buyer with the sample seller, moved on to that status. */
async function orderIn(status: OrderStatus, change: Partial<OrderRow> = {}): Promise<OrderRow> {
  const { world } = sandbox;
  const service = services(world).named('company-website-arabic-english')!;
  for (const one of orders(world).filter((known) => known.status === 'pending'))
    orders(world).remove(one.id);
  const bought = { id: null, price: PRICE, delivery_days: 5, revisions: 2 };
  const buyer = accounts(world).named(BUYER)!;
  const order = placeOrder(world, buyer, { service, bought, method: 'qi_card' });
  if (status === 'pending') return Object.assign(order, change);
  const pay = `/services/orders/${order.id}/payment-url`;
  const { payment_url } = (await call('buyer', 'POST', pay, { provider: 'qi_card' })).body;
  await send(sandbox, 'POST', `${payment_url}?ending=paid`);
  if (status === 'pending_requirements') return Object.assign(order, change);
  const road: [OrderStatus, Who, string, object][] = [
    ['in_progress', 'buyer', 'requirements', { answers: answersFor(order) }],
    ['delivered', 'seller', 'deliver', { message: 'The site is ready', files: [] }],
    ['revision_requested', 'buyer', 'revision', { note: 'Larger prices, please' }],
  ];
  for (const [reached, who, step, body] of road) {
    if (status === 'completed' && reached === 'revision_requested') break;
    const answer = await call(who, 'POST', `/services/orders/${order.id}/${step}`, body);
    expect(answer.body.status).toBe(reached);
    if (reached === status) break;
  }
  if (status === 'completed') await call('buyer', 'POST', `/services/orders/${order.id}/complete`);
  return Object.assign(order, change);
}

const answersFor = (order: OrderRow) =>
  services(sandbox.world)
    .get(order.service_id)!
    .requirement_questions.map(({ question }) => ({ question, answer: 'As on the old site' }));

const step = (who: Who, order: OrderRow, name: string, body?: unknown) =>
  call(who, 'POST', `/services/orders/${order.id}/${name}`, body);

/** What each of the two has in the end: paid and returned, earned and kept by the platform. */
function sums(order: OrderRow) {
  const of = (user: string, type: string) =>
    movements(sandbox.world)
      .filter((one) => one.order_id === order.id && one.user_id === user)
      .filter((one) => one.transaction_type === type && one.direction !== 'held')
      .reduce((sum, one) => sum + one.amount, 0);
  return {
    back: of(order.client_id, 'escrow_refund'),
    earned: of(order.freelancer_id, 'escrow_release'),
    fee: of(order.freelancer_id, 'platform_fee'),
  };
}

const lastEvent = async (order: OrderRow) => {
  const lookup = `/messages/conversations/lookup-by-order?order_id=${order.id}`;
  const { conversation_id } = (await call('buyer', 'GET', lookup)).body;
  const { messages } = (await call('buyer', 'GET', `/messages/conversations/${conversation_id}`))
    .body;
  return messages[0].attachments[0];
};

const unread = async (who: Who, what = 'notifications') =>
  (await call(who, 'GET', `/${what}/unread-count`)).body.count as number;

const REASON = { reason: 'We agreed to stop here' };
const DISPUTE = {
  reason: 'quality',
  description: 'Half of the pages are missing, as I wrote twice.',
};

describe('each step: who, from where, to where, once, and the other side hears of it', () => {
  it.each<[Who, string, object | undefined, OrderStatus, OrderStatus, string]>([
    [
      'seller',
      'deliver',
      { message: 'Done, see the link' },
      'in_progress',
      'delivered',
      'order_delivered',
    ],
    [
      'buyer',
      'revision',
      { note: 'Larger prices, please' },
      'delivered',
      'revision_requested',
      'revision_requested',
    ],
    ['buyer', 'complete', undefined, 'delivered', 'completed', 'order_completed'],
    [
      'buyer',
      'self-cancel',
      { reason_code: 'other' },
      'pending_requirements',
      'cancelled',
      'order_cancelled_by_buyer',
    ],
    [
      'seller',
      'extension',
      { extra_days: 2, reason: 'Exams' },
      'in_progress',
      'in_progress',
      'extension_requested',
    ],
  ])('%s: %s', async (who, name, body, from, to, event) => {
    const order = await orderIn(from);
    const other = who === 'buyer' ? 'seller' : 'buyer';
    const before = await unread(other);
    const messages = await unread(who, 'messages');
    expect((await step(other, order, name, body)).status).toBe(403);
    expect(
      (await act(sandbox, 'both@nuvel.test', 'GET', `/services/orders/${order.id}`)).status,
    ).toBe(404);
    const answers = await Promise.all([1, 2].map(() => step(who, order, name, body)));
    expect(answers.map((one) => one.status).sort()).toEqual([200, 409]);
    expect(order.status).toBe(to);
    expect(await unread(who, 'messages')).toBe(messages);
    expect((await lastEvent(order)).event).toBe(event);
    expect(await unread(other)).toBe(before + 1);
  });
});

it('a wish to cancel is answered by the other side, once, or taken back', async () => {
  const order = await orderIn('in_progress');
  const ask = (who: Who) => step(who, order, 'cancellation-request', REASON);
  const respond = (who: Who) => step(who, order, 'cancellation-response', { accept: false });
  const withdraw = (who: Who) =>
    call(who, 'DELETE', `/services/orders/${order.id}/cancellation-request`);
  const count = async () =>
    (await call('buyer', 'GET', '/users/me/home-summary')).body.orders_action_count;
  const before = await count();
  const statuses = [await ask('seller'), await ask('buyer'), await respond('seller')];
  expect(statuses.map((one) => one.status)).toEqual([200, 409, 403]);
  expect(await count()).toBe(before + 1);
  const answers = [await respond('buyer'), await respond('buyer'), await ask('buyer')];
  expect(answers.map((one) => one.status)).toEqual([200, 409, 200]);
  expect(await count()).toBe(before);
  expect([(await withdraw('seller')).status, (await withdraw('buyer')).status]).toEqual([403, 200]);
  expect(order).toMatchObject({ status: 'in_progress', cancellation_requested_by: null });
});

describe('money adds up, however it ends', () => {
  const whole = { back: PRICE, earned: 0, fee: 0 };
  const lessFee = { back: 98_000, earned: 0, fee: 0 };
  const paidOut = { back: 0, earned: 90_000, fee: 10_000 };
  const answer = (accept: boolean) => ({ accept });
  const dispute = (decision: object) => async (order: OrderRow) => {
    expect((await call('buyer', 'POST', `/disputes/orders/${order.id}`, DISPUTE)).status).toBe(200);
    const body = { order: order.id, ...decision };
    expect((await send(sandbox, 'POST', '/sandbox/dispute', body)).status).toBe(200);
  };

  it.each<[string, OrderStatus, (order: OrderRow) => Promise<unknown>, object, RegExp | null]>([
    ['accepted', 'delivered', (order) => step('buyer', order, 'complete'), paidOut, null],
    [
      'called off by the buyer in time',
      'pending_requirements',
      (order) => step('buyer', order, 'self-cancel', { reason_code: 'other' }),
      lessFee,
      /^Buyer self-cancel before requirements:/,
    ],
    [
      'the buyer asked, the seller agreed',
      'in_progress',
      async (order) => {
        await step('buyer', order, 'cancellation-request', REASON);
        await step('seller', order, 'cancellation-response', answer(true));
      },
      lessFee,
      /^Mutually cancelled \(requested by client\): We agreed/,
    ],
    [
      'the seller asked, the buyer agreed',
      'delivered',
      async (order) => {
        await step('seller', order, 'cancellation-request', REASON);
        await step('buyer', order, 'cancellation-response', answer(true));
      },
      whole,
      /^Mutually cancelled \(requested by freelancer\)/,
    ],
    [
      'late',
      'in_progress',
      async (order) => {
        sandbox.world.advance(6 * DAY_MS - HOUR_MS);
        expect((await step('buyer', order, 'late-cancel', {})).status).toBe(409);
        sandbox.world.advance(HOUR_MS);
        await step('buyer', order, 'late-cancel', {});
      },
      whole,
      /^Late delivery cancel:/,
    ],
    [
      'forgotten',
      'pending_requirements',
      async () => sandbox.world.advance(7 * DAY_MS),
      whole,
      /^Auto-cancel: no requirements/,
    ],
    ['let pass', 'delivered', async () => sandbox.world.advance(3 * DAY_MS), paidOut, null],
    [
      'refunded after a dispute',
      'delivered',
      dispute({ status: 'resolved_refund', resolution: 'Nothing works.' }),
      whole,
      /^Dispute resolved: refund to buyer\. Nothing works\.$/,
    ],
    [
      'released after a dispute',
      'delivered',
      dispute({ status: 'resolved_release' }),
      paidOut,
      null,
    ],
    [
      'split after a dispute',
      'delivered',
      dispute({ status: 'resolved_split', split_refund_amount: 30_000 }),
      { back: 30_000, earned: 63_000, fee: 7000 },
      null,
    ],
  ])('%s', async (_how, from, end, expected, reason) => {
    const order = await orderIn(from);
    const told = (await call('buyer', 'GET', `/services/orders/${order.id}/refund-fee`)).body;
    expect(told).toMatchObject({ paid_iqd: PRICE, buyer: { refund_iqd: 98_000 } });
    await end(order);
    expect(order.status).toBe(reason ? 'cancelled' : 'completed');
    expect(order.cancellation_reason ?? '').toMatch(reason ?? /^$/);
    expect(sums(order)).toEqual(expected);
    sandbox.world.advance(30 * DAY_MS);
    expect(sums(order)).toEqual(expected);
  });
});

describe('the work', () => {
  it('needs answers to what the seller must know', async () => {
    const order = await orderIn('pending_requirements');
    const answers = answersFor(order);
    expect((await step('buyer', order, 'requirements', { answers: [] })).status).toBe(422);
    const file = { url: '/uploads/attachments/x', filename: 'x', mime_type: '', size_bytes: 1 };
    const foreign = answers.map((one) => ({ ...one, files: [file] }));
    expect((await step('buyer', order, 'requirements', { answers: foreign })).status).toBe(422);
    expect((await step('buyer', order, 'requirements', { answers })).body).toMatchObject({
      status: 'in_progress',
      requirement_answers: answers,
      due_date: expect.any(String),
    });
  });

  it('goes back and forth until no revision is left', async () => {
    const order = await orderIn('delivered');
    for (const left of [1, 0]) {
      const note = { note: 'Larger prices, please' };
      const asked = await step('buyer', order, 'revision', note);
      expect(asked.body.revisions_remaining).toBe(left);
      sandbox.world.advance(2 * DAY_MS);
      await step('seller', order, 'deliver', {
        message: 'Once more',
        files: ['https://a.example/b'],
      });
    }
    expect((await step('buyer', order, 'revision', { note: 'Just one more thing' })).status).toBe(
      409,
    );
    const { body } = await call('seller', 'GET', `/services/orders/${order.id}/deliveries`);
    expect(body.map((one: { revision_number: number }) => one.revision_number)).toEqual([0, 1, 2]);
  });

  it.each([
    ['javascript:alert(1)'],
    ['https://'],
    ['https://a b'],
    ['/uploads/attachments/not-mine'],
  ])('hands over no %s', async (link) => {
    const order = await orderIn('in_progress');
    const body = { message: 'See the link', files: [link] };
    expect((await step('seller', order, 'deliver', body)).status).toBe(422);
  });

  it('gets more time three times, if the buyer agrees in time', async () => {
    const order = await orderIn('in_progress');
    const due = Date.parse(order.due_date!);
    const path = `/services/orders/${order.id}/extension`;
    const ask = () => call('seller', 'POST', path, { extra_days: 3, reason: 'Exams' });
    const respond = (id: string, accept: boolean) =>
      call('buyer', 'POST', `${path}/${id}/respond`, { accept });
    await respond((await ask()).body.open.id, false);
    expect(Date.parse(order.due_date!)).toBe(due);
    const second = (await ask()).body.open;
    sandbox.world.advance(72 * HOUR_MS);
    expect((await respond(second.id, true)).status).toBe(409);
    await respond((await ask()).body.open.id, true);
    expect(Date.parse(order.due_date!)).toBe(due + 3 * DAY_MS);
    expect((await ask()).body.code).toBe('limit');
  });
});

describe('a dispute', () => {
  it('waits a day after the due date, stops the clock and the chat, and may end undecided', async () => {
    const order = await orderIn('in_progress');
    const open = () => call('buyer', 'POST', `/disputes/orders/${order.id}`, DISPUTE);
    expect((await open()).status).toBe(409);
    await step('seller', order, 'deliver', { message: 'The site is ready' });
    const { body } = await open();
    sandbox.world.advance(10 * DAY_MS);
    expect(order.status).toBe('disputed');
    const lookup = `/messages/conversations/lookup-by-order?order_id=${order.id}`;
    const chat = (await call('buyer', 'GET', lookup)).body.conversation_id;
    const message = { content: 'Hello?' };
    expect((await call('buyer', 'POST', `/messages/conversations/${chat}`, message)).status).toBe(
      409,
    );

    const path = `/disputes/${body.id}/response`;
    const statement = { statement: 'All pages that we agreed on are there, see the list.' };
    expect((await call('buyer', 'POST', path, statement)).status).toBe(403);
    expect(
      (await call('seller', 'POST', path, statement)).body.respondent_submitted_at,
    ).toBeTruthy();
    expect((await call('seller', 'POST', path, statement)).status).toBe(409);

    const heard = () => Promise.all([unread('buyer'), unread('seller')]);
    const before = await heard();
    await send(sandbox, 'POST', '/sandbox/dispute', { order: order.id, status: 'cancelled' });
    expect(await heard()).toEqual(before.map((count) => count + 1));
    expect((await call('buyer', 'GET', `/services/orders/${order.id}`)).body.status).toBe(
      'delivered',
    );
    expect(disputes(sandbox.world).get(body.id)?.status).toBe('cancelled');
  });
});

it.each([
  ['resolved_refund', 'pending', 'refunded'],
  ['resolved_split', 'paid', 'released'],
  ['cancelled', 'submitted', 'funded'],
])('a disputed milestone, %s: %s and %s', async (status, becomes, escrow_status) => {
  const { world } = sandbox;
  const contract = contracts(world).find((one) =>
    one.milestones.some((part) => part.status === 'submitted'),
  )!;
  const milestone = contract.milestones.find((part) => part.status === 'submitted')!;
  const client = accounts(world).get(contract.client_id)!.email;
  const path = `/disputes/milestones/${milestone.id}`;
  expect((await act(sandbox, client, 'GET', path)).status).toBe(404);
  const opened = [1, 2].map(() => act(sandbox, client, 'POST', path, DISPUTE));
  expect((await Promise.all(opened)).map((one) => one.status).sort()).toEqual([200, 409]);
  expect(milestone).toMatchObject({ status: 'disputed', escrow_status: 'disputed' });
  const decision = { milestone: milestone.id, status, split_refund_amount: 1000 };
  await send(sandbox, 'POST', '/sandbox/dispute', decision);
  expect(milestone).toMatchObject({ status: becomes, escrow_status });
});

describe('afterwards', () => {
  const stars = (rating: number) => ({ rating, comment: 'ممتاز', quality_rating: 5 });

  it('neither reads what the other wrote before both did, or a week passed', async () => {
    const order = await orderIn('completed');
    const service = services(sandbox.world).get(order.service_id)!;
    const before = service.reviews_count;
    const path = `/reviews/order/${order.id}`;
    expect((await call('buyer', 'POST', path, stars(4))).status).toBe(200);
    expect((await call('buyer', 'POST', path, stars(5))).status).toBe(409);
    expect(service.reviews_count).toBe(before);
    const mine = (await call('buyer', 'GET', `/services/orders/${order.id}`)).body;
    expect(mine).toMatchObject({ has_reviewed: true, my_review_rating: 4 });
    expect((await call('seller', 'GET', `/services/orders/${order.id}`)).body.has_reviewed).toBe(
      false,
    );
    await call('seller', 'POST', path, stars(5));
    expect(service.reviews_count).toBe(before + 1);
  });

  it('one tip is paid, and an older page of it pays back', async () => {
    const order = await orderIn('completed');
    const tip = (amount_iqd: number) =>
      step('buyer', order, 'tip', { amount_iqd, provider: 'qi_card', mobile: true });
    expect((await tip(5000)).status).toBe(409);
    await call('buyer', 'POST', `/reviews/order/${order.id}`, stars(5));
    expect([(await tip(4999)).status, (await tip(10 * PRICE + 1)).status]).toEqual([422, 422]);
    const [first, second] = [(await tip(5000)).body, (await tip(7000)).body];
    for (const one of [second, first])
      await send(sandbox, 'POST', `${one.payment_redirect_url}?ending=paid`);
    const outcome = (id: string) => call('buyer', 'GET', `/payments/outcome/tip-${id}`);
    expect((await outcome(first.id)).body.refunded).toBe(true);
    expect((await outcome(second.id)).body.status).toBe('completed');
    expect((await tip(5000)).status).toBe(409);
    expect((await lastEvent(order)).params).toEqual({ amount: 7000 });
    const earned = movements(sandbox.world).find(
      (one) => one.order_id === order.id && one.transaction_type === 'tip',
    );
    expect(earned?.amount).toBe(6300);
  });
});
