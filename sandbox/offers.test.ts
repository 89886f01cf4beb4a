/** @jest-environment node */
import type { Message } from '@/core/records/messages';
import { orders, services } from './marketplace';
import { act, ownSandbox, send } from './testCalls';
import { accounts, DAY_MS } from './world';

const EMAILS = { buyer: 'karwan_aziz@nuvel.test', seller: 'seller@nuvel.test' };
type Who = keyof typeof EMAILS;

const sandbox = ownSandbox();

const call = (who: Who, method: string, path: string, body?: unknown) =>
  act(sandbox, EMAILS[who], method, path, body);

/**
 * Sets up a fresh offer from the seller to the buyer and returns the tools to follow it. The
 * service has to be the seller's own, or the offer would be refused.
 */
async function offered() {
  const seller = accounts(sandbox.world).named(EMAILS.seller)!;
  const buyer = accounts(sandbox.world).named(EMAILS.buyer)!;
  const service = services(sandbox.world).find((one) => one.freelancer_id === seller.id)!;
  const thread = (
    await call('seller', 'POST', '/messages/conversations', {
      recipient_id: buyer.id,
      initial_message: 'Hello',
    })
  ).body;
  const path = `/messages/conversations/${thread.id}`;
  const draft = {
    service_id: service.id,
    price_iqd: 90_000,
    delivery_days: 4,
    description: 'Two more pages',
  };
  const message: Message = (await call('seller', 'POST', `${path}/offers`, draft)).body;
  /** As each of the two reads it. */
  const read = async () => {
    // Both people fetch the thread and must see the same offer, so each `read` in the tests below
    // also checks that the two views agree.
    const [one, other] = await Promise.all(
      (['buyer', 'seller'] as const).map(async (who) => {
        const { messages } = (await call(who, 'GET', path)).body;
        return messages.find(({ id }: Message) => id === message.id).attachments[0];
      }),
    );
    expect(one).toEqual(other);
    return one;
  };
  // The body is the same for every step, though accepting is the one that needs a provider.
  const decide = (who: Who, step: string) =>
    call(who, 'POST', `/messages/offers/${message.id}/${step}`, { provider: 'qi_card' });
  return { draft, read, decide, path };
}

test('an accepted offer is an order, and tells how it stands until the end', async () => {
  const { draft, read, decide } = await offered();
  expect(await read()).toMatchObject({ type: 'offer', status: 'pending', ...draft });
  // The seller made the offer, so accepting it is refused with 403 because of who asks. The 409
  // answers below are about the state of the offer.
  expect((await decide('seller', 'accept')).status).toBe(403);

  const { body } = await decide('buyer', 'accept');
  // Keeps the stored order itself, whose status follows the payment below without being fetched
  // again.
  const order = orders(sandbox.world).get(body.order_id)!;
  expect(order).toMatchObject({ price_paid: 90_000, delivery_days: 4, status: 'pending' });
  expect(await read()).toMatchObject({ status: 'accepted', order_status: 'pending' });
  // Once accepted, the offer is closed to both sides: no second order for the buyer, no way back
  // for the seller.
  expect((await decide('buyer', 'accept')).status).toBe(409);
  expect((await decide('seller', 'withdraw')).status).toBe(409);

  await send(sandbox, 'POST', `${body.payment_redirect_url}?ending=paid`);
  // The offer must show the order's current status and not the one from the moment of acceptance.
  // The next line makes sure that the status really moved on.
  expect((await read()).order_status).toBe(order.status);
  expect(order.status).not.toBe('pending');
});

// The 'time' row has no step, since nobody acts: the clock is moved instead.
test.each([
  ['buyer', 'decline', 'declined'],
  ['seller', 'withdraw', 'withdrawn'],
  ['time', '', 'expired'],
] as const)('what the %s ended can no longer be accepted', async (who, step, status) => {
  const { read, decide } = await offered();
  // Exactly seven days is enough, because the expiry check includes the moment itself.
  if (who === 'time') sandbox.world.advance(7 * DAY_MS);
  else await decide(who, step);
  expect(await read()).toMatchObject({ status });
  expect((await decide('buyer', 'accept')).status).toBe(409);
});

test('an offer that nobody paid stays accepted, and its order is called off', async () => {
  const { read, decide } = await offered();
  await decide('buyer', 'accept');
  // The order is cancelled after a day without payment, while the offer keeps its own status, so
  // the two are told apart in the view.
  sandbox.world.advance(DAY_MS);
  expect(await read()).toMatchObject({ status: 'accepted', order_status: 'cancelled' });
});
