import { fileNameIn } from '@/core/fileNames';
import type { Delivery, OrderStatus, ServiceOrder } from '@/core/records/orders';

const DELIVERED_STATUSES: ReadonlySet<string> = new Set<OrderStatus>([
  'delivered',
  'revision_requested',
  'completed',
  'disputed',
]);

export function shouldShowDeliveries({
  status,
  delivered_at,
}: Pick<ServiceOrder, 'status' | 'delivered_at'>): boolean {
  return DELIVERED_STATUSES.has(status) || Boolean(delivered_at);
}

export function sortDeliveriesNewestFirst<
  T extends Pick<Delivery, 'revision_number' | 'created_at'>,
>(deliveries: readonly T[]): T[] {
  return [...deliveries].sort(
    (a, b) =>
      b.revision_number - a.revision_number ||
      Date.parse(b.created_at) - Date.parse(a.created_at) ||
      0,
  );
}

/** The last part of a file's address, as a person would name the file. */
export function deliveryFileLabel(url: string): string {
  const name = fileNameIn(url);
  return !name || /^https?:$/i.test(name) ? url : name;
}
