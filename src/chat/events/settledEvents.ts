import type { Message } from '@/core/records/messages';
import { isOrderEventPayload, type OrderEventKey } from './orderEventPreviews';

/** With each of them an order goes on; a dispute that is opened may yet end where it began. */
const STEPS: readonly OrderEventKey[] = [
  'requirements_submitted',
  'order_delivered',
  'revision_requested',
  'order_completed',
  'order_auto_completed',
  'cancellation_accepted',
  'order_cancelled_by_staff',
  'order_cancelled_by_buyer',
  'order_cancelled_late',
  'order_auto_cancelled',
  'dispute_resolved',
];

const SETTLED_BY: Partial<Record<string, readonly OrderEventKey[]>> = {
  order_started: STEPS,
  order_delivered: STEPS,
  extension_requested: [...STEPS, 'extension_accepted', 'extension_declined', 'extension_expired'],
};

/** The messages, oldest first, whose event asks for what has been done since, or is past doing. */
export function settledEvents(
  messages: readonly Pick<Message, 'id' | 'attachments'>[],
): ReadonlySet<string> {
  const settled = new Set<string>();
  const later = new Set<string>();
  for (const { id, attachments } of messages.toReversed()) {
    const event: unknown = attachments?.[0];
    if (!isOrderEventPayload(event)) continue;
    if (SETTLED_BY[event.event]?.some((one) => later.has(one))) settled.add(id);
    later.add(event.event);
  }
  return settled;
}
