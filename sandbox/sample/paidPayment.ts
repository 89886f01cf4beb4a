import { bookFor, type PaymentRow } from '../money/payments';
import type { World } from '../world';

/** A payment that arrived on a day before the sample world's first. */
export function notePaid(world: World, payment: PaymentRow, created_at: string): void {
  const paid = bookFor(world, payment, {
    transaction_type: 'escrow_fund',
    direction: 'out',
    created_at,
  });
  Object.assign(payment, {
    status: 'completed',
    escrow_status: 'funded',
    transaction_id: paid?.id ?? null,
    created_at,
    returned_at: created_at,
  });
}
