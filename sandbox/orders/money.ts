/** An order's money: held for the seller, released to them, or returned to the buyer. */
import type { RefundFeePreview } from '@/core/api/servicesApi';
import { type OrderRow, services } from '../marketplace';
import { book, bookEarning, type Movement, movements, percentOf } from '../money/ledger';
import { paymentFor } from '../money/payments';
import type { World } from '../world';

/** What the payment companies keep; the buyer bears it when the buyer calls the order off. */
const GATEWAY_FEE_PERCENT = 2;

export const paymentReference = (orderId: string) => `service-order-${orderId}`;

export function refundFeeOf(order: OrderRow): RefundFeePreview {
  const fee = percentOf(order.price_paid, GATEWAY_FEE_PERCENT);
  return {
    applies: order.paid_at !== null,
    gateway_fee_iqd: fee,
    paid_iqd: order.price_paid,
    buyer: { refund_iqd: order.price_paid - fee },
  };
}

const ofOrder = (world: World, order: OrderRow, at = world.iso()) => ({
  order_id: order.id,
  provider: order.payment_provider,
  description: `Service order: ${services(world).get(order.service_id)?.title ?? order.public_ref}`,
  created_at: at,
});

/** The seller sees what is held for them. */
export function holdMoney(world: World, order: OrderRow, at?: string): void {
  book(world, {
    ...ofOrder(world, order, at),
    user_id: order.freelancer_id,
    transaction_type: 'escrow_fund',
    direction: 'held',
    status: 'pending',
    amount: order.price_paid,
  });
}

function endHold(world: World, order: OrderRow, status: Movement['status']): void {
  const held = movements(world).find(
    (one) => one.order_id === order.id && one.direction === 'held' && one.status === 'pending',
  );
  if (!held) return;
  held.status = status;
  const payment = paymentFor(world, paymentReference(order.id));
  if (payment) payment.escrow_status = status === 'refunded' ? 'refunded' : 'released';
}

/** Pays the seller, less the platform's fee. */
export function releaseMoney(
  world: World,
  order: OrderRow,
  amount = order.price_paid,
  at?: string,
): void {
  endHold(world, order, 'completed');
  payOut(world, order, { transaction_type: 'escrow_release', amount }, at);
}

export const payOut = (
  world: World,
  order: OrderRow,
  paid: Pick<Movement, 'amount'> &
    Partial<Pick<Movement, 'provider'>> & { transaction_type: 'escrow_release' | 'tip' },
  at?: string,
) => bookEarning(world, { ...ofOrder(world, order, at), user_id: order.freelancer_id, ...paid });

/** Gives money back the way it came. */
export function refundMoney(
  world: World,
  order: OrderRow,
  amount = order.price_paid,
  at?: string,
): void {
  endHold(world, order, 'refunded');
  book(world, {
    ...ofOrder(world, order, at),
    user_id: order.client_id,
    transaction_type: 'escrow_refund',
    direction: 'in',
    amount,
  });
}
