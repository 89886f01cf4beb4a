import type { Message, OrderEvent } from '@/core/records/messages';
import { isAr } from '@/core/words';
import { isRecord } from '../messages/messageKinds';

/** Emoji and short label; each emoji stands for one event only. */
export const ORDER_EVENTS = {
  order_started: ['🚀', 'بدأ الطلب', 'Order started'],
  requirements_submitted: ['📋', 'أُرسلت المتطلبات', 'Requirements sent'],
  order_delivered: ['📦', 'تم تسليم الطلب', 'Order delivered'],
  revision_requested: ['🔁', 'طُلب تعديل', 'Revision requested'],
  order_completed: ['✅', 'اكتمل الطلب', 'Order completed'],
  order_auto_completed: ['⌛', 'اكتمل الطلب تلقائياً', 'Order completed automatically'],
  cancellation_requested: ['✋', 'طُلب الإلغاء', 'Cancellation requested'],
  cancellation_accepted: ['🛑', 'أُلغي الطلب', 'Order cancelled'],
  cancellation_declined: ['❌', 'رُفض الإلغاء', 'Cancellation declined'],
  cancellation_withdrawn: ['↩️', 'سُحب طلب الإلغاء', 'Cancellation withdrawn'],
  order_cancelled_by_staff: ['💸', 'ألغى فريق نوفيل الطلب', 'Cancelled by Nuvel'],
  order_cancelled_by_buyer: ['🚫', 'ألغى المشتري الطلب', 'Cancelled by the buyer'],
  order_cancelled_late: ['⏱️', 'ألغى المشتري الطلب المتأخر', 'Late order cancelled'],
  order_auto_cancelled: ['🗓️', 'أُلغي الطلب تلقائياً', 'Cancelled automatically'],
  tip_sent: ['🎁', 'إكرامية', 'Tip sent'],
  dispute_opened: ['⚠️', 'فُتح نزاع', 'Dispute opened'],
  dispute_resolved: ['⚖️', 'حُسم النزاع', 'Dispute resolved'],
  cancel_hint: ['💡', 'عن الطلب', 'About this order'],
  extension_requested: ['⏳', 'طُلب وقت إضافي', 'More time requested'],
  extension_accepted: ['📅', 'تغيّر موعد التسليم', 'Due date moved'],
  extension_declined: ['⛔', 'رُفض الوقت الإضافي', 'More time declined'],
  extension_expired: ['⌚', 'انتهى طلب الوقت الإضافي', 'Time request expired'],
} as const;

export type OrderEventKey = keyof typeof ORDER_EVENTS;

/** Invisible; after an emoji it marks the text of a conversation's newest message as an event. */
export const EVENT_PREVIEW_SEPARATOR = '\u2063';

export function isOrderEventPayload(attachment: unknown): attachment is OrderEvent {
  return (
    isRecord(attachment) &&
    attachment.type === 'order_event' &&
    typeof attachment.event === 'string'
  );
}

export function isOrderEventKey(key: string | null | undefined): key is OrderEventKey {
  return !!key && Object.hasOwn(ORDER_EVENTS, key);
}

export function orderEventPreview(key: string | null | undefined, ar = isAr): string | null {
  if (!isOrderEventKey(key)) return null;
  const [emoji, arabic, english] = ORDER_EVENTS[key];
  return `${emoji} ${ar ? arabic : english}`;
}

/** What the inbox says of a newest message that is an event; null when it is not one. */
export function orderEventInboxPreview(
  lastEvent: string | null | undefined,
  lastText: string | null | undefined,
  ar = isAr,
): string | null {
  const known = orderEventPreview(lastEvent, ar);
  if (known) return known;
  const update = ar ? 'تحديث جديد' : 'New update';
  const text = (lastText ?? '').trim();
  if (!text.endsWith(EVENT_PREVIEW_SEPARATOR)) return lastEvent ? update : null;
  const emoji = text.slice(0, -EVENT_PREVIEW_SEPARATOR.length);
  const key = Object.keys(ORDER_EVENTS).find(
    (one) => ORDER_EVENTS[one as OrderEventKey][0] === emoji,
  );
  return orderEventPreview(key, ar) ?? `${emoji} ${update}`.trim();
}

/** What the newest line on a dispute makes of the order; null when none of the messages is one. */
export function orderStatusAfterLines(
  messages: readonly Pick<Message, 'attachments'>[],
): 'disputed' | 'completed' | 'cancelled' | null {
  for (const { attachments } of messages.toReversed()) {
    const event: unknown = attachments?.[0];
    if (!isOrderEventPayload(event)) continue;
    if (event.event === 'dispute_opened') return 'disputed';
    if (event.event === 'dispute_resolved')
      return event.params?.outcome === 'refund' ? 'cancelled' : 'completed';
  }
  return null;
}
