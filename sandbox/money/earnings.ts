/** What a person has earned and spent. Every sum is made of booked rows. */
import type { FastifyInstance } from 'fastify';
import type { PaymentSummary, TransactionType } from '@/core/records/money';
import { milestoneBehind, orders } from '../marketplace';
import { DAY_MS, mustBeSignedIn, type World } from '../world';
import { completeRefunds, type Movement, movements, unpaidEarnings } from './ledger';
import { accountsFor } from './payoutAccounts';

const CARD_CLEARANCE_DAYS = 7;

const sum = (rows: readonly Movement[]) => rows.reduce((total, { amount }) => total + amount, 0);

/** Card payments can still be called back for a while. */
const clearsAt = (row: Movement) =>
  Date.parse(row.created_at) + (row.provider === 'switch' ? CARD_CLEARANCE_DAYS * DAY_MS : 0);

/** Who paid for what is held for a seller. */
const payerOf = (world: World, row: Movement) =>
  orders(world).get(row.order_id)?.client_id ??
  milestoneBehind(world, row.milestone_id)?.contract.client_id;

/** A person's own row counts in the role in which they took part. */
export function sideOf({ transaction_type: type, direction }: Movement): 'buyer' | 'seller' {
  if (type === 'escrow_refund') return direction === 'in' ? 'buyer' : 'seller';
  const isPayment = ['escrow_fund', 'tip', 'escrow_release'].includes(type);
  return isPayment && direction === 'out' ? 'buyer' : 'seller';
}

export function summaryOf(world: World, userId: string): PaymentSummary {
  const own = movements(world).filter(
    (one) => one.user_id === userId && !['failed', 'cancelled'].includes(one.status),
  );
  const rows = (direction: Movement['direction'], ...types: TransactionType[]) =>
    own.filter((one) => one.direction === direction && types.includes(one.transaction_type));

  const earned = rows('in', 'escrow_release', 'tip');
  const clearing = earned.filter((one) => clearsAt(one) > world.now());
  const payouts = rows('out', 'payout');
  const paidOut = payouts.filter(({ status }) => status === 'completed');
  const underWay = sum(payouts) - sum(paidOut);

  const held = movements(world).filter(
    (one) => one.direction === 'held' && one.status === 'pending',
  );
  const heldForMe = sum(held.filter((one) => one.user_id === userId));
  const heldOfMine = sum(held.filter((one) => payerOf(world, one) === userId));
  const nextClearance = Math.min(...clearing.map(clearsAt));
  const refunded = sum(rows('in', 'escrow_refund'));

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
    total_spent: sum(rows('out', 'escrow_fund', 'tip')) - refunded,
    total_refunded: refunded,
    transaction_count: own.length,
    transaction_count_buyer: own.filter((one) => sideOf(one) === 'buyer').length,
    payment_accounts: accountsFor(world, userId),
  };
}

export function register(app: FastifyInstance, world: World): void {
  completeRefunds(world);
  app.get('/payments/summary', (request) => summaryOf(world, mustBeSignedIn(request).id));
}
