/** Earnings on their way to their seller: asked for, transferred by hand, arrived. */
import type { FastifyInstance } from 'fastify';
import { amount, read, text } from '../fields';
import { notify } from '../notifications';
import { notFound, refuse } from '../refusals';
import { DAY_MS, defineTable, mustBeSignedIn, type World } from '../world';
import { summaryOf } from './earnings';
import { book, movements } from './ledger';
import { payoutAccounts, payoutRules, tailOf } from './payoutAccounts';

/**
 * Counted from the movement's created_at, not from when the withdrawal row was added.
 */
const TRANSFER_MS = 2 * DAY_MS;

/** Where each withdrawal goes; its movement has the same id. */
export const withdrawals = defineTable<{ id: string; account_id: string }>('withdrawals');

/**
 * Checks nothing itself: ownership, limits and balance are up to the caller. With a created_at
 * more than two days back, the movement is completed the next time due work runs.
 */
export function withdraw(
  world: World,
  given: { user_id: string; amount: number; account_id: string; created_at?: string },
): void {
  // The account is split off because it belongs in the withdrawals table and not in the ledger
  // entry. The id from `book` ties the two rows together.
  const { account_id, ...entry } = given;
  const { id } = book(world, {
    transaction_type: 'payout',
    direction: 'out',
    status: 'pending',
    ...entry,
  });
  withdrawals(world).add({ id, account_id });
}

export function register(app: FastifyInstance, world: World): void {
  app.post('/payments/payout', (request) => {
    const me = mustBeSignedIn(request);
    const input = read(request.body, { amount: amount(), payment_account_id: text({ min: 1 }) });
    const account = payoutAccounts(world).get(input.payment_account_id);
    // An unknown account gives undefined here, so it gets the same 404 as an account of somebody
    // else.
    if (account?.user_id !== me.id) throw notFound();
    if (!me.is_email_verified)
      throw refuse(403, 'أكّد بريدك الإلكتروني أولاً.', 'Confirm your email address first.');
    // A fib account is refused even when it is verified.
    if (account.status !== 'verified' || account.provider === 'fib')
      throw refuse(
        409,
        'لا يمكن السحب إلى هذا الحساب الآن. اختر حساباً آخر.',
        "This account can't receive money now. Choose another one.",
      );
    const hold = payoutRules(world).destination_hold_hours;
    // The date itself isn't compared with the clock: the refusal lasts until the field is empty.
    if (account.payout_hold_until)
      throw refuse(
        409,
        `تغيّرت بيانات الاستلام مؤخراً. يُتاح السحب إليها بعد ${hold} ساعة من تأكيدها.`,
        `Your payout details changed recently. Withdrawals to them open ${hold} hours after they were confirmed.`,
      );
    if (input.amount < payoutRules(world).minimum_payout_iqd)
      throw refuse(422, 'المبلغ أقل من الحد الأدنى للسحب.', 'The amount is below the minimum.');
    // A missing balance counts as 0. Withdrawing the whole balance is allowed, since only a larger
    // amount is refused.
    if (input.amount > (summaryOf(world, me.id).available_balance ?? 0))
      throw refuse(422, 'المبلغ أكبر من رصيدك المتاح.', 'The amount is above your balance.');
    withdraw(world, { user_id: me.id, amount: input.amount, account_id: account.id });
    return { requested: true };
  });

  // Goes through the withdrawals, not the ledger, and looks up each movement by the shared id.
  // Rows that are no longer pending are skipped, so a repeated run neither changes them nor
  // notifies the seller again.
  world.whenDue((now) => {
    for (const { id, account_id } of withdrawals(world).all()) {
      const row = movements(world).get(id);
      if (row?.status !== 'pending' || Date.parse(row.created_at) + TRANSFER_MS > now) continue;
      const account = payoutAccounts(world).get(account_id);
      // The ledger row is changed in place. The reference comes from its id: one that starts with
      // ab12cd34 gives TRF-AB12CD34.
      Object.assign(row, {
        status: 'completed',
        destination_tail: account ? tailOf(account) : null,
        transfer_reference: `TRF-${id.slice(0, 8).toUpperCase()}`,
      });
      notify(world, row.user_id, {
        type: 'payout_completed',
        title: ['حُوِّلت أرباحك', 'Your earnings were transferred'],
        message: ['وصل المبلغ إلى حسابك.', 'The money has reached your account.'],
        link_type: 'payments',
      });
    }
    return false;
  });
}
