/** What a seller has earned, and where it can be paid out to. Every sum is made of booked rows. */
import type { FastifyInstance } from 'fastify';
import type {
  PaymentSummary,
  PayoutAccount,
  PayoutRules,
  TransactionType,
} from '@/core/records/money';
import { orders } from '../marketplace';
import { DAY_MS, defineTable, mustBeSignedIn, type World } from '../world';
import { type Movement, movements, unpaidEarnings } from './ledger';

interface PayoutAccountRow extends PayoutAccount {
  user_id: string;
}

export const payoutAccounts = defineTable<PayoutAccountRow>('payout_accounts');

const CARD_CLEARANCE_DAYS = 7;

const RULES: PayoutRules = {
  qicard_account_number_min_digits: 10,
  qicard_account_number_max_digits: 16,
  destination_hold_hours: 48,
  change_link_ttl_hours: 24,
  minimum_payout_iqd: 10_000,
};

const accountsOf = (world: World, userId: string) =>
  payoutAccounts(world).filter((one) => one.user_id === userId);

/** Some account can receive money, now or once its hold has ended. */
export const isPayoutReady = (world: World, userId: string) =>
  accountsOf(world, userId).some((one) => one.status === 'verified' && one.provider !== 'fib');

const sum = (rows: readonly Movement[]) => rows.reduce((total, { amount }) => total + amount, 0);

/** Card payments can still be called back for a while. */
const clearsAt = (row: Movement) =>
  Date.parse(row.created_at) + (row.provider === 'switch' ? CARD_CLEARANCE_DAYS * DAY_MS : 0);

export function summaryOf(world: World, userId: string): PaymentSummary {
  const own = movements(world).filter((one) => one.user_id === userId);
  const rows = (direction: Movement['direction'], ...types: TransactionType[]) =>
    own.filter((one) => one.direction === direction && types.includes(one.transaction_type));

  const earned = rows('in', 'escrow_release', 'tip');
  const clearing = earned.filter((one) => clearsAt(one) > world.now());
  const payouts = rows('out', 'payout').filter(
    ({ status }) => !['failed', 'cancelled'].includes(status),
  );
  const paidOut = payouts.filter(({ status }) => status === 'completed');
  const underWay = sum(payouts) - sum(paidOut);

  const held = movements(world).filter(
    (one) => one.direction === 'held' && one.status === 'pending',
  );
  const heldForMe = sum(held.filter((one) => one.user_id === userId));
  const heldOfMine = sum(
    held.filter((one) => orders(world).get(one.order_id)?.client_id === userId),
  );
  const nextClearance = Math.min(...clearing.map(clearsAt));

  return {
    available_balance: unpaidEarnings(world, userId) - sum(clearing) - underWay,
    clearing_balance: sum(clearing),
    next_clearance_at: clearing.length > 0 ? new Date(nextClearance).toISOString() : null,
    card_clearance_days: CARD_CLEARANCE_DAYS,
    pending_payout: underWay,
    pending_escrow: heldForMe + heldOfMine,
    pending_escrow_seller: heldForMe,
    pending_escrow_buyer: heldOfMine,
    total_earned: sum(earned),
    total_platform_fees: sum(rows('out', 'platform_fee')),
    total_paid_out: sum(paidOut),
    total_spent: sum(rows('out', 'escrow_fund', 'tip', 'promotion')),
    total_refunded: sum(rows('in', 'escrow_refund')),
    transaction_count: own.length,
    payment_accounts: accountsFor(world, userId),
  };
}

const accountsFor = (world: World, userId: string): PayoutAccount[] =>
  accountsOf(world, userId).map(({ user_id: _owner, ...account }) => account);

export function register(app: FastifyInstance, world: World): void {
  app.get('/payments/summary', (request) => summaryOf(world, mustBeSignedIn(request).id));
  app.get('/payments/accounts', (request) => accountsFor(world, mustBeSignedIn(request).id));
  app.get('/payments/payout-rules', (request) => {
    mustBeSignedIn(request);
    return RULES;
  });
}
