/** People's lists of payments, and what proves each of them. */
import type { FastifyInstance } from 'fastify';
import type { Receipt, Transaction, TransactionType } from '@/core/records/money';
import type { CheckoutProvider } from '@/core/records/orders';
import { isBare } from '../bareAnswers';
import { flag, oneOf, optional, pageNumber, pageOf, pageSize, read } from '../fields';
import { milestoneBehind, orders, services } from '../marketplace';
import { notFound } from '../refusals';
import { type Account, accounts, defineTable, mustBeSignedIn, type World } from '../world';
import { sideOf } from './earnings';
import { type Movement, movements, PLATFORM_FEE_PERCENT, percentOf } from './ledger';
import { payments } from './payments';

/** What a seller paid for a place in front of others; its movement has the same id. */
export const promotionPayments = defineTable<
  { id: string; service_id: string } & Pick<
    Receipt['paid_for'],
    'duration_days' | 'starts_at' | 'ends_at' | 'paused'
  >
>('promotion_payments');

// ---- Lists ----

/** By what a payment's reference begins with. */
const ATTEMPTS: [prefix: string, type: TransactionType, label: string][] = [
  ['service-order-', 'escrow_fund', 'Service order: '],
  ['escrow-', 'escrow_fund', 'Nuvel escrow funding '],
  ['tip-', 'tip', 'Nuvel payment '],
  ['promotion-', 'promotion', 'Nuvel payment '],
];

/** Payments that were begun and not finished: they moved nothing, and are no movements. */
function attemptsOf(world: World, userId: string): Movement[] {
  return payments(world)
    .filter((one) => one.payer_id === userId && !one.transaction_id && !one.refunded)
    .map((one) => {
      const kind = ATTEMPTS.find(([prefix]) => one.reference.startsWith(prefix)) ?? ATTEMPTS[0]!;
      const { id, amount, provider, status, created_at, title } = one;
      return {
        ...{ id, amount, provider, status, created_at, user_id: userId },
        ...{ transaction_type: kind[1], direction: 'out', description: kind[2] + title },
        ...{ transfer_reference: null, destination_tail: null, receipt_number: null },
        ...{ order_id: null, milestone_id: null, payment_id: id },
      };
    });
}

/** What is on its way or came to nothing waits until it is asked for, unless it is somebody's income. */
const isListedUnasked =
  (world: World) =>
  ({ transaction_type, status }: Movement) =>
    !['pending', 'failed', 'cancelled'].includes(status) ||
    (!isBare(world) && ['payout', 'escrow_refund'].includes(transaction_type));

/** Money that is held has arrived, and is called so. */
const asShown = (row: Movement): Movement =>
  row.direction === 'held' && row.status === 'pending' ? { ...row, status: 'completed' } : row;

function rowView(row: Movement): Transaction {
  const { user_id: _u, order_id: _o, milestone_id: _m, payment_id: _p, ...shown } = row;
  const isProven = shown.status === 'completed' || shown.status === 'refunded';
  return { ...shown, receipt_number: isProven ? shown.receipt_number : null };
}

// ---- Receipts ----

const METHODS: Record<CheckoutProvider, [ar: string, en: string]> = {
  qi_card: ['كي كارد', 'Qi Card'],
  zain_cash: ['زين كاش', 'Zain Cash'],
  switch: ['بطاقة فيزا / ماستركارد', 'Visa / Mastercard'],
  fib: ['FIB', 'FIB'],
};

/** The order or milestone behind a movement: it names it, or its payment's reference does. */
function paidThing(world: World, row: Movement) {
  const reference = payments(world).get(row.payment_id)?.reference.toLowerCase() ?? '';
  const named = reference.replace(/^(service-order|escrow|tip)-/, '');
  const tip = world.table('tips').get(named);
  const order = orders(world).get(row.order_id ?? tip?.order_id ?? named);
  const milestoneId = row.milestone_id ?? named.slice(0, UUID_LENGTH);
  return { order, work: order ? null : milestoneBehind(world, milestoneId) };
}

const UUID_LENGTH = 36;

function paidFor(world: World, row: Movement): Receipt['paid_for'] {
  const promotion = promotionPayments(world).get(row.id);
  if (promotion) {
    const { id: _id, service_id, ...term } = promotion;
    const service = services(world).get(service_id);
    return { kind: 'promotion', title: service?.title ?? '', ref: '', ...term };
  }
  const { order, work } = paidThing(world, row);
  if (work)
    return { kind: 'milestone', title: work.milestone.title, ref: work.contract.public_ref };
  const payment = payments(world).get(row.payment_id);
  const kind = payment?.reference.startsWith('escrow-') ? 'milestone' : 'order';
  return {
    kind: row.transaction_type === 'tip' ? 'tip' : kind,
    title: services(world).get(order?.service_id)?.title ?? payment?.title ?? '',
    ref: order?.public_ref ?? '',
  };
}

/** The payment that a refund gives back. */
function paymentBehind(world: World, refund: Movement): Movement | undefined {
  const { order, work } = paidThing(world, refund);
  return movements(world).find((one) => {
    if (one.user_id !== refund.user_id || one.transaction_type !== 'escrow_fund') return false;
    if (one.payment_id && one.payment_id === refund.payment_id) return true;
    const paid = paidThing(world, one);
    return order
      ? paid.order?.id === order.id
      : work !== null && paid.work?.milestone.id === work.milestone.id;
  });
}

function receiptOf(world: World, row: Movement, payer: Account): Receipt {
  const isRefund = row.transaction_type === 'escrow_refund';
  const isTip = row.transaction_type === 'tip';
  const paid = isRefund ? paymentBehind(world, row) : undefined;
  const fee = percentOf(row.amount, PLATFORM_FEE_PERCENT);
  const [method_ar, method_en] = METHODS[(row.provider ?? 'qi_card') as CheckoutProvider];
  return {
    transaction_id: row.id,
    kind: isRefund ? 'refund' : 'payment',
    receipt_number: row.receipt_number ?? '',
    date: row.created_at,
    payer_name: `${payer.first_name} ${payer.last_name}`.trim(),
    payer_email: payer.email,
    paid_for: paidFor(world, row),
    method_en,
    method_ar,
    refund_of: paid?.receipt_number ?? null,
    tip_seller_amount: isTip ? row.amount - fee : null,
    tip_platform_fee: isTip ? fee : null,
    gateway_reference: row.payment_id && `PAY-${row.payment_id.slice(0, 13).toUpperCase()}`,
    amount: row.amount,
    service_fee: 0,
    total: row.amount,
  };
}

/** Only who paid, or got it back, can prove it. */
export function ownReceipt(world: World, payer: Account, id: string): Receipt {
  const row = movements(world).get(id);
  if (row?.user_id !== payer.id || !rowView(row).receipt_number) throw notFound();
  return receiptOf(world, row, accounts(world).get(payer.id) ?? payer);
}

export function register(app: FastifyInstance, world: World): void {
  app.get('/payments/transactions', (request) => {
    const me = mustBeSignedIn(request);
    const input = read(
      request.query,
      {
        include_pending: optional(flag()),
        side: optional(oneOf('seller', 'buyer')),
        page: pageNumber(),
        page_size: pageSize(20),
      },
      'query',
    );
    const own = movements(world)
      .filter((one) => one.user_id === me.id)
      .map(asShown);
    const rows = input.include_pending
      ? [...own, ...attemptsOf(world, me.id)]
      : own.filter(isListedUnasked(world));
    const inView = rows
      .filter((one) => !input.side || sideOf(one) === input.side)
      .reverse()
      .sort((a, b) => b.created_at.localeCompare(a.created_at));
    const shown = pageOf(inView, input.page, input.page_size);
    return { transactions: shown.rows.map(rowView), total: shown.total, page: shown.page };
  });

  app.get<{ Params: { id: string } }>('/payments/receipts/:id', (request) =>
    ownReceipt(world, mustBeSignedIn(request), request.params.id),
  );
}
