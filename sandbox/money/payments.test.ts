/** @jest-environment node */
import { orders, services } from '../marketplace';
import { act, ownSandbox, send } from '../testCalls';
import { HOUR_MS, MINUTE_MS } from '../world';
import { movements } from './ledger';

const BUYER = 'buyer@nuvel.test';
const SELLER = 'seller@nuvel.test';

const sandbox = ownSandbox();

const buyer = (method: string, path: string, body?: unknown) =>
  act(sandbox, BUYER, method, path, body);

/** With questions for the buyer, and without. */
const service = (slug = 'company-website-arabic-english') => services(sandbox.world).named(slug)!;

/**
 * The default service is looked up anew on each call, and `change` is spread last, so a test can
 * replace any field of an otherwise valid order, such as the provider or the package.
 */
const place = (change: object = {}, one = service()) =>
  buyer('POST', '/services/orders', {
    service_id: one.id,
    package_id: one.packages[0]!.id,
    provider: 'qi_card',
    mobile: true,
    ...change,
  });

/**
 * Ends the payment page the way its visitor would, and gives the query of the link back to the
 * app. `endPayment` builds that query, so `status` and `order` can be read from it.
 */
const end = async (page: string, ending: string) => {
  const { body } = await send(sandbox, 'POST', `${page}?ending=${ending}`);
  return new URL(body.back).searchParams;
};

const order = (id: string) => buyer('GET', `/services/orders/${id}`).then((one) => one.body);
const outcome = (id: string) =>
  buyer('GET', `/payments/outcome/service-order-${id}`).then((one) => one.body);

describe('what an order costs and how long it takes', () => {
  // The id doubles as both titles. `days` carries `delivery_in_days`, which sets a new delivery
  // time, or `extra_days`, which lengthens it, or both.
  const addon = (id: string, price_iqd: number, days: object) => ({
    id,
    is_active: true,
    title_ar: id,
    title_en: id,
    price_iqd,
    ...days,
  });

  // The package takes 7 days. The shortest `delivery_in_days` replaces that, and `extra_days` is
  // added only for addons without one of their own: "faster" and "more" give 2 + 2 = 4 days, and
  // the 5 extra days of "faster" do not count. An addon named twice counts once, so "more" twice
  // costs 1000 and gives 7 + 2 = 9 days.
  it.each([
    [[], 0, 7],
    [['fast'], 5000, 3],
    [['fast', 'faster'], 12_000, 2],
    [['faster', 'more'], 8000, 4],
    [['more', 'more'], 1000, 9],
  ])('with %j: %d more, in %d days', async (addon_ids, more, days) => {
    // The row in the world is changed directly, so the expected sums rest on the numbers written
    // here and not on the sandbox's own data.
    const one = service();
    Object.assign(one.packages[0]!, { delivery_days: 7, price: 20_000 });
    one.addons = [
      addon('fast', 5000, { delivery_in_days: 3 }),
      addon('faster', 7000, { delivery_in_days: 2, extra_days: 5 }),
      addon('more', 1000, { extra_days: 2 }),
    ];
    const { body } = await place({ addon_ids });
    expect(await order(body.id)).toMatchObject({ price_paid: 20_000 + more, delivery_days: days });
  });

  it('refuses what is not offered', async () => {
    const one = service();
    // Both addons exist on the service. One is active but promises 400 days, the other is switched
    // off, and either must be refused with 422.
    one.addons = [
      addon('slow', 1, { delivery_in_days: 400 }),
      { ...addon('off', 1, {}), is_active: false },
    ];
    // A full service also answers 409. Clearing this first makes sure that the 409 expected below
    // comes from the provider.
    one.at_capacity = false;
    // The calls are awaited one after another, so the statuses stand in the same order as the
    // expected list.
    const statuses = [
      await place({ addon_ids: ['slow'] }),
      await place({ addon_ids: ['off'] }),
      await place({ package_id: 'none' }),
      await place({ provider: 'fib' }),
      await place({ service_id: services(sandbox.world).named('restaurant-booking-page')!.id }),
      await act(sandbox, SELLER, 'POST', '/services/orders', {
        service_id: one.id,
        package_id: one.packages[0]!.id,
        provider: 'qi_card',
      }),
    ].map((answer) => answer.status);
    expect(statuses).toEqual([422, 422, 422, 409, 404, 400]);
    // The same default order is now refused for capacity alone, since nothing else about it is
    // wrong.
    one.at_capacity = true;
    expect((await place()).status).toBe(409);
  });
});

describe('endings of the payment page', () => {
  // Each row gives the ending, the `status` in the way back, the order's status and part of the
  // outcome. The page can say "success" while the order is still pending, because
  // `paid_told_later` only sets `booked_from`. A declined or abandoned payment leaves the order
  // pending, so the buyer can try again. `timed_out` tells the app "expired" but is stored as
  // cancelled.
  it.each([
    ['paid', 'success', 'pending_requirements', { status: 'completed', refunded: false }],
    ['paid_told_later', 'success', 'pending', { status: 'pending' }],
    ['paid_too_late', 'success', 'cancelled', { status: 'refunded', refunded: true }],
    ['cancelled', 'cancel', 'pending', { status: 'cancelled' }],
    ['failed', 'fail', 'pending', { status: 'failed' }],
    ['no_balance', 'fail', 'pending', { status: 'failed' }],
    ['timed_out', 'expired', 'pending', { status: 'cancelled' }],
  ])('%s: "%s", the order is %s', async (ending, says, status, result) => {
    const { body } = await place();
    const back = await end(body.payment_url, ending);
    expect([back.get('status'), back.get('order')]).toEqual([says, `service-order-${body.id}`]);
    expect((await order(body.id)).status).toBe(status);
    expect(await outcome(body.id)).toMatchObject(result);
  });

  // One minute is exactly when the payment falls due, so the first case checks the boundary. Two
  // hours is longer than an unpaid order is held: when the clock jumps past both moments at once,
  // the payment must still win over the expiry.
  it.each([MINUTE_MS, 2 * HOUR_MS])('one that is told of later counts after %d ms', async (ms) => {
    const { body } = await place();
    await end(body.payment_url, 'paid_told_later');
    sandbox.world.advance(ms);
    expect((await order(body.id)).status).toBe('pending_requirements');
  });

  it('everybody is told once, and the chat begins', async () => {
    const summary = (email: string) =>
      act(sandbox, email, 'GET', '/users/me/home-summary').then((one) => one.body);
    const notices = (email: string) =>
      act(sandbox, email, 'GET', '/notifications/unread-count').then((one) => one.body.count);
    // Counted before the order is placed, so the test holds whatever notices the sandbox starts
    // with.
    const before = [await notices(BUYER), await notices(SELLER)];
    const { body } = await place();
    const unpaid = await summary(BUYER);
    expect(unpaid.unpaid_orders.map((one: { id: string }) => one.id)).toContain(body.id);
    // The page is ended twice at once. Whichever call comes second finds the payment no longer
    // pending and only gets its way back, so the notices, the summary and the chat must each show
    // one payment.
    await Promise.all([end(body.payment_url, 'paid'), end(body.payment_url, 'paid')]);
    expect([await notices(BUYER), await notices(SELLER)]).toEqual(before.map((one) => one + 1));
    const paid = await summary(BUYER);
    expect(paid.buying.awaiting_payment).toBe(unpaid.buying.awaiting_payment - 1);
    const path = `/messages/conversations/lookup-by-order?order_id=${body.id}`;
    const { conversation_id } = (await buyer('GET', path)).body;
    const { messages } = (await buyer('GET', `/messages/conversations/${conversation_id}`)).body;
    expect(messages).toHaveLength(1);
    expect(messages[0].attachments[0]).toMatchObject({
      event: 'order_started',
      params: { order_id: body.id, awaiting_requirements: true },
    });
  });
});

describe('an unpaid order', () => {
  it('stands in the way of a second one of the same service, until it is cancelled', async () => {
    // The second order differs only in its provider, which is not enough: the refusal names the
    // first order so that the app can lead the buyer to it.
    const first = (await place()).body;
    const second = await place({ provider: 'switch' });
    expect([second.status, second.body.code, second.body.order_id]).toEqual([
      409,
      'unpaid_order_exists',
      first.id,
    ]);
    const cancelled = await buyer('POST', `/services/orders/${first.id}/cancel-pending`);
    expect(cancelled.body).toMatchObject({
      status: 'cancelled',
      cancellation_reason: 'Cancelled by buyer before payment',
    });
    expect((await place()).status).toBe(200);
    // Cancelling the order does not close the page that was handed out. Money that still arrives
    // on it is booked and then refunded, and the new order is left alone.
    await end(first.payment_url, 'paid');
    expect(await outcome(first.id)).toMatchObject({ refunded: true });
  });

  it.each([
    ['an hour', {}, HOUR_MS],
    ['the told time when it was saved', { pay_later: true }, 3 * HOUR_MS],
  ])('is held for %s', async (_how, change, holdMs) => {
    // Set in both cases. Only an order saved with `pay_later` is held for these 180 minutes; the
    // other is still given one hour.
    const patch = { hold_minutes: 180 };
    await send(sandbox, 'POST', '/sandbox/set', { path: 'settings/wallet', patch });
    const { body } = await place(change);
    expect(Boolean(body.pay_by)).toBe('pay_later' in change);
    // Stops one minute short of the end, where the order must still stand. The last minute then
    // lands exactly on the limit, which already counts as over.
    sandbox.world.advance(holdMs - MINUTE_MS);
    expect((await order(body.id)).status).toBe('pending');
    sandbox.world.advance(MINUTE_MS);
    expect((await order(body.id)).cancellation_reason).toMatch(/^Payment was not completed before/);
  });

  it('waits while a page of Zain Cash may be open', async () => {
    const { body } = await place({ provider: 'zain_cash' });
    const again = () =>
      buyer('POST', `/services/orders/${body.id}/payment-url`, { provider: 'qi_card' });
    // Allowed because nobody has opened the first page yet: without `opened_at` it holds nothing
    // back.
    expect((await again()).status).toBe(200);
    // Fetching the page sets `opened_at` and so starts the 15 minutes.
    expect((await send(sandbox, 'GET', body.payment_url)).status).toBe(200);
    const refused = await again();
    expect(refused.body.code).toBe('zain_cash_page_open');
    const cancel = `/services/orders/${body.id}/cancel-pending`;
    // Cancelling is refused for the same page, so both answers must name the same moment to try
    // again.
    expect((await buyer('POST', cancel)).body.retry_at).toBe(refused.body.retry_at);
    // Exactly 15 minutes later `retry_at` is no longer in the future, and a new page is given out.
    sandbox.world.advance(15 * MINUTE_MS);
    expect((await again()).status).toBe(200);
  });

  it('is paid once: a second payment goes back, and the order goes on', async () => {
    const { body } = await place();
    const path = `/services/orders/${body.id}/payment-url`;
    const second = (await buyer('POST', path, { provider: 'switch' })).body;
    await end(second.payment_url, 'paid');
    expect((await buyer('POST', path, { provider: 'switch' })).body).toEqual({
      already_paid: true,
    });
    // The first page is still open and is paid as well. The outcome must go on showing the
    // "switch" payment, because `paymentFor` prefers a completed attempt to a refunded one.
    await end(body.payment_url, 'paid');
    expect(await outcome(body.id)).toMatchObject({ status: 'completed', provider: 'switch' });
    const price = orders(sandbox.world).get(body.id)!.price_paid;
    // The buyer's last three rows in the order they were booked: both payments go out and one
    // refund comes in, so the order has cost its price once.
    const mine = movements(sandbox.world)
      .filter((one) => one.user_id === orders(sandbox.world).get(body.id)!.client_id)
      .slice(-3)
      .map((one) => [one.direction, one.amount]);
    expect(mine).toEqual([
      ['out', price],
      ['out', price],
      ['in', price],
    ]);
  });
});

it('a test makes the payment of anything else', async () => {
  const path = '/payments/outcome/tip-0a1b2c3d';
  expect((await buyer('GET', path)).status).toBe(404);
  const patch = { status: 'completed', amount: 7000, hire_checkout_state: 'hired' };
  // No payment has this reference until now, hence the 404 above. The row made here has no
  // `payer_id`, so the buyer may read it without having paid.
  await send(sandbox, 'POST', '/sandbox/set', { path: 'payments/tip-0a1b2c3d', patch });
  expect((await buyer('GET', path)).body).toMatchObject(patch);
});

it('our own API answers on our own name only', async () => {
  // Only the host name in the sandbox's address is replaced, so one server is asked under
  // different names.
  const on = (name: string, path: string) =>
    send(sandbox, 'GET', sandbox.url.replace('localhost', name) + path).then((one) => one.status);
  expect(await on('localhost', '/api/v1/health')).toBe(200);
  expect(await on('pay.qicard.localhost', '/api/v1/health')).toBe(404);
  expect(await on('prizes.localhost', '/anything')).toBe(200);
});
