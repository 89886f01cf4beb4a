/** @jest-environment node */
import type { PaymentSummary, PayoutAccount, Transaction } from '@/core/records/money';
import { orders } from '../marketplace';
import { act, ownSandbox, send } from '../testCalls';
import { DAY_MS, HOUR_MS } from '../world';

/**
 * Must be the payer in the sample data: the tests below need this account to have a refund with a
 * receipt number and the payment it belongs to.
 */
const BUYER = 'buyer@nuvel.test';
const SELLER = 'seller@nuvel.test';

const sandbox = ownSandbox();

const seller = (method: string, path: string, body?: unknown) =>
  act(sandbox, SELLER, method, path, body);
/**
 * Reads the seller's figures unless another address is given. Each call asks again, so a test has
 * to keep the earlier answer itself to compare before and after.
 */
const summary = async (email = SELLER): Promise<PaymentSummary> =>
  (await act(sandbox, email, 'GET', '/payments/summary')).body;
/**
 * Takes row 0, which these tests treat as the qi_card account. The zain_cash account added further
 * down is read as row 1, so the order of this list matters.
 */
const account = async (): Promise<PayoutAccount> =>
  (await seller('GET', '/payments/accounts')).body[0];
/**
 * Asks for 100 rows so that a search through the answer isn't cut short by a smaller page. `query`
 * is glued on after page_size, so it has to begin with `&`.
 */
const history = async (email: string, query = ''): Promise<Transaction[]> =>
  (await act(sandbox, email, 'GET', `/payments/transactions?page_size=100${query}`)).body
    .transactions;

it('a withdrawal leaves the balance at once, and arrives with its reference', async () => {
  const before = await summary();
  const { id } = await account();
  const ask = (amount: number) =>
    seller('POST', '/payments/payout', { amount, payment_account_id: id });
  // One sum lies just under the smallest withdrawal, the other one above the balance. Both must be
  // refused without booking anything, or the comparison with `before` further down would be off.
  const refused = [9999, before.available_balance! + 1].map(ask);
  expect((await Promise.all(refused)).map((one) => one.status)).toEqual([422, 422]);
  expect((await ask(10_000)).status).toBe(200);
  // The same 10,000 leaves one figure and enters the other, so the seller's total stays the same
  // while the transfer is under way.
  expect(await summary()).toMatchObject({
    available_balance: before.available_balance! - 10_000,
    pending_payout: before.pending_payout + 10_000,
  });
  // Exactly the time a transfer takes. The due check skips a row only while its end is later than
  // now, so the very moment counts as arrived.
  sandbox.world.advance(2 * DAY_MS);
  // Keeps the first payout row, so the new withdrawal has to be listed ahead of any older one.
  const [sent] = (await history(SELLER)).filter((one) => one.transaction_type === 'payout');
  expect(sent).toMatchObject({ status: 'completed', destination_tail: '4567', amount: 10_000 });
  expect(sent!.transfer_reference).toBeTruthy();

  // The balance is taken afresh, because two days of sandbox time may have changed it for reasons
  // other than this withdrawal.
  const { available_balance: left = 0 } = await summary();
  const patch = { status: 'failed' };
  // Turns a completed transfer into a failed one. The balance must then rise by the 10,000 again,
  // which shows that it follows the status of the row rather than a sum stored at the request.
  await send(sandbox, 'POST', '/sandbox/set', { path: `transactions/${sent!.id}`, patch });
  expect((await summary()).available_balance).toBe(left + 10_000);
});

it('what the buyer paid is what the seller got, the fee, and what went back', async () => {
  // The order has to be delivered and not frozen, so that the buyer can complete it below.
  const order = orders(sandbox.world).find(
    (one) => one.status === 'delivered' && one.frozen_at === null,
  )!;
  const people = [order.client_id, order.freelancer_id].map(
    (id) => sandbox.world.table('users').get(id).email as string,
  );
  const [paying, earning] = people as [string, string];
  // The rows are matched to the order through the stored transaction with the same id. It calls
  // `movementOrder`, which is declared next, so `mine` can't be used before that line has run.
  const mine = async (email: string) =>
    (await history(email)).filter((one) => movementOrder(one.id) === order.id);
  const movementOrder = (id: string) => sandbox.world.table('transactions').get(id)?.order_id;
  const before = await Promise.all([summary(paying), summary(earning)]);
  // Until the order is completed, the seller's first row for it shows the full price as held, with
  // no fee taken off yet.
  const [held] = await mine(earning);
  expect(held).toMatchObject({ direction: 'held', status: 'completed', amount: order.price_paid });

  const path = `/services/orders/${order.id}/complete`;
  expect((await act(sandbox, paying, 'POST', path)).status).toBe(200);
  // The held row is left out, since it would count the price twice. What remains, the earning and
  // the fee, must add up to price_paid exactly, with nothing lost in rounding.
  const earned = (await mine(earning)).filter((one) => one.direction !== 'held');
  expect(earned.reduce((sum, one) => sum + one.amount, 0)).toBe(order.price_paid);
  const after = await Promise.all([summary(paying), summary(earning)]);
  // Before minus after, since completing the order takes the price out of the buyer's escrow.
  expect(before[0]!.pending_escrow_buyer! - after[0]!.pending_escrow_buyer!).toBe(order.price_paid);
  // Completing moves money that the buyer has already paid, so it must not count as spent a second
  // time.
  expect(after[0]!.total_spent).toBe(before[0]!.total_spent);
  expect(after[1]!.available_balance! - before[1]!.available_balance!).toBe(
    earned.find((one) => one.direction === 'in')!.amount,
  );
});

it('each side sees its own rows, unfinished payments only when asked', async () => {
  const both = 'both@nuvel.test';
  // One account that both buys and sells is asked for each side in turn. The held money belongs to
  // the selling side, so it would be wrong in the buyer's list.
  const directions = async (side: string) =>
    new Set((await history(both, `&side=${side}`)).map((one) => one.direction));
  expect(await directions('buyer')).not.toContain('held');
  expect(await directions('seller')).toContain('held');
  const pending = (rows: Transaction[]) => rows.filter((one) => one.status === 'pending').length;
  const counts = async () => [
    pending(await history(BUYER)),
    pending(await history(BUYER, '&include_pending=true')),
  ];
  // The sample data may already hold pending rows, so both counts are taken first and compared
  // afterwards instead of expecting fixed numbers.
  const [settled = 0, all = 0] = await counts();
  // Hands an unpaid sample payment to this buyer. The plain list must stay as long as it was, and
  // the one with include_pending grows by one.
  const unpaid = { payer_id: sandbox.world.table('users').named(BUYER).id, amount: 5000 };
  const path = 'payments/service-order-unpaid';
  await send(sandbox, 'POST', '/sandbox/set', { path, patch: unpaid });
  expect(await counts()).toEqual([settled, all + 1]);
});

it('a receipt is its payer’s alone, and a refund names the payment', async () => {
  const rows = await history(BUYER);
  const refund = rows.find((one) => one.transaction_type === 'escrow_refund' && one.receipt_number);
  const { body } = await act(sandbox, BUYER, 'GET', `/payments/receipts/${refund!.id}`);
  expect(body).toMatchObject({ kind: 'refund', total: refund!.amount });
  // `refund_of` carries the receipt number of the original payment, not its id, and that payment
  // must be in the buyer's own history.
  expect(rows.map((one) => one.receipt_number)).toContain(body.refund_of);
  // The other side of the order gets 404 and not 403, so the answer doesn't tell whether such a
  // receipt exists.
  expect((await seller('GET', `/payments/receipts/${refund!.id}`)).status).toBe(404);
});

describe('saved details', () => {
  // `wanted` is spread last, so a test can replace the null relationship when it names another
  // holder.
  const change = (wanted: object) =>
    seller('POST', '/payments/accounts/change-requests', {
      provider: 'qi_card',
      holder_relationship: null,
      ...wanted,
    });
  // Mails without a link are dropped. The callers below count on the order of the requests, oldest
  // first.
  const links = async () => {
    const { body } = await send(sandbox, 'GET', `/sandbox/mail?to=${SELLER}`);
    return body.map((one: { link?: string }) => one.link).filter(Boolean) as string[];
  };
  const open = async (link: string) => (await send(sandbox, 'GET', link)).status;
  const cancel = async () =>
    (await seller('DELETE', '/payments/accounts/change-requests/qi_card')).status;

  it('change by the latest link alone, and then wait', async () => {
    await change({ phone: '07801112222' });
    // Arabic-Indic digits are accepted and stored as the same international number, here
    // +9647803334444. This second request also makes the link of the first one useless.
    await change({ phone: '٠٧٨٠٣٣٣٤٤٤٤' });
    const [first, second] = await links();
    // The outdated link is tried first, while the account still has its old phone, so the next
    // line can show that it changed nothing.
    expect(await open(first!)).toBe(410);
    expect((await account()).qi_card_phone).toBe('+9647701234567');
    expect(await open(second!)).toBe(200);
    const changed = await account();
    expect(changed).toMatchObject({ qi_card_phone: '+9647803334444', pending_change: null });
    // The hold lasts 48 hours. Asking for more than 47 leaves room for the time that passes
    // between the confirmation and this line.
    expect(Date.parse(changed.payout_hold_until!)).toBeGreaterThan(Date.now() + 47 * HOUR_MS);
    expect(await cancel()).toBe(409);
    sandbox.world.advance(48 * HOUR_MS);
    expect((await account()).payout_hold_until).toBeNull();
  });

  it('stay when the change was called off, or its link is too old', async () => {
    await change({ holder_name: 'سارة', holder_relationship: 'spouse' });
    // The calls run one after the other. The second finds nothing left to cancel and still gets
    // 204, unlike a change that was already confirmed, which gives 409 above.
    expect([await cancel(), await cancel()]).toEqual([204, 204]);
    await change({ payout_target: 'card_account', account_number: '1234567890' });
    // A link that is exactly 24 hours old no longer opens. Of the two links, one belongs to the
    // cancelled change and the other has run out, and both give 410.
    sandbox.world.advance(24 * HOUR_MS);
    const opened = await Promise.all((await links()).map(open));
    expect(opened).toEqual([410, 410]);
    expect(await account()).toMatchObject({ qi_card_payout_target: 'superqi_wallet' });
  });

  it('are never replaced by a plain save, which may add what is missing', async () => {
    const save = async (fields: object) =>
      (
        await seller('POST', '/payments/accounts', {
          provider: 'zain_cash',
          holder_relationship: null,
          ...fields,
        })
      ).status;
    expect(await save({ zain_cash_phone: '0770 555' })).toBe(422);
    expect(await save({ zain_cash_phone: '0770 555 1234' })).toBe(200);
    // The same number in its international form, now with a holder name but a null relationship,
    // gives 422. A different number, next, gives 409 because a save must not replace it.
    expect(await save({ zain_cash_phone: '+9647705551234', zain_cash_holder_name: 'علي' })).toBe(
      422,
    );
    expect(await save({ zain_cash_phone: '07705550000' })).toBe(409);
    const own = async () => (await seller('GET', '/payments/accounts')).body[1];
    expect(await own()).toMatchObject({ status: 'pending', zain_cash_phone: '+9647705551234' });
    sandbox.world.advance(DAY_MS);
    expect((await own()).status).toBe('verified');
  });

  it('come back as they are, also those that no longer pass', async () => {
    // Written straight into the table, past the checks of the endpoint: a phone that is too short
    // and no holder name.
    const old = { qi_card_phone: '07701234', qi_card_holder_name: null };
    const { id, qi_card_payout_target } = await account();
    const path = `payout_accounts/${id}`;
    await send(sandbox, 'POST', '/sandbox/set', { path, patch: old });
    // Sends the short phone back unchanged and adds the missing name. The save must pass, and
    // needs_update goes on naming the phone.
    const completed = { ...old, qi_card_holder_name: 'علي الساعدي', qi_card_payout_target };
    const body = { provider: 'qi_card', holder_relationship: 'self', ...completed };
    expect((await seller('POST', '/payments/accounts', body)).status).toBe(200);
    expect(await account()).toMatchObject({ ...completed, needs_update: ['phone'] });
  });
});
