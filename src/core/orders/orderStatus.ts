import { rememberLastKnown } from '../live/lastKnown';
import { sessionNumber } from '../personalMemory';
import { changeRead } from '../reads/serverRead';
import type { User } from '../records/account';
import type { OrderParty, OrderStatus, ServiceOrder } from '../records/orders';
import { type ActiveMode, isSellerAccount } from '../session/activeMode';

/** The viewer's side of an order: its buyer, or its seller. */
export type OrderSide = 'buying' | 'selling';
/** How the server calls the two sides. */
export const SIDE_PARTY: Readonly<Record<OrderSide, OrderParty>> = {
  buying: 'client',
  selling: 'freelancer',
};
export type ActChip = { ar: string; en: string };

type StatusedOrder = Pick<ServiceOrder, 'status' | 'can_pay'>;
type SortedOrder = StatusedOrder & Partial<Pick<ServiceOrder, 'due_date' | 'updated_at'>>;

/** Lower comes first. */
export const ORDER_STATUS_SORT_PRIORITY: Record<OrderStatus, number> = {
  disputed: 0,
  pending: 1,
  pending_requirements: 1,
  in_progress: 1,
  revision_requested: 1,
  delivered: 1,
  completed: 2,
  cancelled: 3,
};
/** For a status that this version doesn't know. */
const LAST_PRIORITY = 4;

export type OrderTone = 'warning' | 'brand' | 'success' | 'neutral' | 'danger';

const ORDER_STATUS_TONES: Record<OrderStatus, OrderTone> = {
  pending: 'warning',
  pending_requirements: 'warning',
  in_progress: 'brand',
  revision_requested: 'warning',
  delivered: 'brand',
  completed: 'success',
  cancelled: 'neutral',
  disputed: 'danger',
};

export function orderStatusTone(status: string): OrderTone {
  return ORDER_STATUS_TONES[status as OrderStatus] ?? 'neutral';
}

export const ACTIVE_ORDER_STATUSES: ReadonlySet<string> = new Set<OrderStatus>([
  'pending',
  'pending_requirements',
  'in_progress',
  'revision_requested',
  'delivered',
  'disputed',
]);

const STATUSES_TO_DELIVER: ReadonlySet<string> = new Set<OrderStatus>([
  'disputed',
  'revision_requested',
  'in_progress',
  'pending_requirements',
]);

/** What a status asks of the buyer. */
export const BUYER_ACT_CHIP: Partial<Record<string, ActChip>> = {
  pending_requirements: { ar: 'أرسل المتطلبات', en: 'Send requirements' },
  delivered: { ar: 'راجع التسليم', en: 'Review delivery' },
};
/** What a status asks of the seller. */
export const SELLER_ACT_CHIP: Partial<Record<string, ActChip>> = {
  in_progress: { ar: 'سلّم العمل', en: 'Deliver the work' },
  revision_requested: { ar: 'سلّم التعديل', en: 'Deliver the revision' },
};

export const buyerActChip = (status: string): ActChip | null => BUYER_ACT_CHIP[status] ?? null;
export const sellerActChip = (status: string): ActChip | null => SELLER_ACT_CHIP[status] ?? null;

/** Not paid yet, and the server still takes the money. */
export function isPayableUnpaid({ status, can_pay }: StatusedOrder): boolean {
  return status === 'pending' && can_pay !== false;
}

/** The seller works on it, for the first time or once more. */
export const IN_WORK: readonly OrderStatus[] = ['in_progress', 'revision_requested'];
export const isInWork = (status: string): boolean => IN_WORK.includes(status as OrderStatus);

export function isOrderToDeliver({ status }: Pick<ServiceOrder, 'status'>): boolean {
  return STATUSES_TO_DELIVER.has(status);
}

export function orderSortPriority(status: string): number {
  return ORDER_STATUS_SORT_PRIORITY[status as OrderStatus] ?? LAST_PRIORITY;
}

export function buyerOrderRank(order: StatusedOrder): number {
  if (isPayableUnpaid(order)) return 0;
  return buyerActChip(order.status) ? 1 : 2;
}

/** So long staff wait for the other side of a dispute, before they may decide without it. */
export const DISPUTE_RESPONSE_WINDOW_HOURS = 48;
const HOUR_MS = 3_600_000;

/** Lists don't tell whether the seller has answered, but an order changes when it is disputed. */
const mayAwaitAnswer = ({ status, updated_at }: SortedOrder): boolean =>
  status === 'disputed' &&
  Date.now() - Date.parse(updated_at ?? '') < DISPUTE_RESPONSE_WINDOW_HOURS * HOUR_MS;

export function sellerOrderRank(order: SortedOrder): number {
  if (mayAwaitAnswer(order)) return 0;
  return sellerActChip(order.status) ? 1 : 2;
}

/** When the work in hand is due; whatever has no such date comes after it. */
function dueTime({ status, due_date }: SortedOrder): number {
  return (isInWork(status) && Date.parse(due_date ?? '')) || Number.MAX_SAFE_INTEGER;
}

/**
 * What waits for the viewer comes first, and of the work in hand what is due first. Equal ones stay as
 * the server sorts them.
 */
export function sortOrders<T extends SortedOrder>(orders: readonly T[], side: OrderSide): T[] {
  const rank = side === 'buying' ? buyerOrderRank : sellerOrderRank;
  return [...orders].sort(
    (a, b) =>
      rank(a) - rank(b) ||
      orderSortPriority(a.status) - orderSortPriority(b.status) ||
      dueTime(a) - dueTime(b),
  );
}

/** The orders that are not over, the most pressing first. */
export function pickActiveOrders<T extends SortedOrder>(orders: readonly T[], buyer = false): T[] {
  const active = orders.filter(({ status }) => ACTIVE_ORDER_STATUSES.has(status));
  return sortOrders(active, buyer ? 'buying' : 'selling');
}

// ---- What the home tab shows at once ----

export const ACTIVE_BUYING_KEY = 'home.active-orders.buying';
export const ACTIVE_SELLING_KEY = 'home.active-orders.selling';

export function activeOrdersKey(selling: boolean): string {
  return selling ? ACTIVE_SELLING_KEY : ACTIVE_BUYING_KEY;
}

/**
 * Keeps the active ones of a side's whole list. `session` is the number that held when the list was
 * asked for: nothing of an ended session is kept.
 */
export function noteOrderList(
  selling: boolean,
  orders: readonly ServiceOrder[],
  session: number = sessionNumber(),
): void {
  if (session !== sessionNumber()) return;
  const key = activeOrdersKey(selling);
  const active = pickActiveOrders(orders, !selling);
  rememberLastKnown(key, active);
  // The page may stand behind another tab: it is right again before it is seen.
  changeRead(key, () => active, { isNews: true });
}

// ---- Sides ----

export function canShowSales(
  user: User | null | undefined,
  mode: ActiveMode | null | undefined,
): boolean {
  return isSellerAccount(user) || mode === 'freelancer';
}

export function defaultOrderSide(mode: ActiveMode | null | undefined): OrderSide {
  return mode === 'freelancer' ? 'selling' : 'buying';
}
