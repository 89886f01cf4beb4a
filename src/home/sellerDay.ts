import type { IntentGate } from '@/core/api/jobsApi';
import { isOrderToDeliver } from '@/core/orders/orderStatus';
import type { HomeSummary } from '@/core/records/account';
import type { ServiceOrder } from '@/core/records/orders';
import { needsEditsCount } from './needsEditsTexts';
import type { SellerBalance } from './ownAffairs';

export type SellerDay = {
  /** Undefined as long as the server hasn't said. */
  orders: Pick<ServiceOrder, 'status'>[] | undefined;
  summary: HomeSummary | undefined;
  balance: SellerBalance | undefined;
};

export const hasMoney = ({ available, clearing }: SellerBalance) => available > 0 || clearing > 0;

/** Until the server has said otherwise, a seller has services. */
export const lacksServices = (gate: IntentGate | null) => gate?.has_services === false;

/** Surely nothing waits for the seller: no work, edit, payment, draft or money. */
export function isQuietDay({ orders, summary, balance }: SellerDay): boolean {
  if (!orders || !summary || !balance) return false;
  const waits =
    orders.some(isOrderToDeliver) ||
    needsEditsCount(summary) > 0 ||
    (summary.unpaid_orders?.length ?? 0) > 0 ||
    !!summary.stale_draft_service;
  return !waits && !hasMoney(balance);
}
