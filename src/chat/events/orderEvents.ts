import { disputeReasonLabel } from '@/core/orders/disputeRules';
import { extensionDays, formatDueDate } from '@/core/orders/extensionRules';
import type { OrderEvent } from '@/core/records/messages';
import { isAr } from '@/core/words';
import { formatCount } from '@/ui/money';
import {
  type EventWords,
  eventWords,
  fileCount,
  joined,
  paramNum,
  plain,
  type RenderedEvent,
} from './eventWords';
import { isOrderEventKey, ORDER_EVENTS, type OrderEventKey } from './orderEventPreviews';

/** An order event as the chat shows it; null for one that this app doesn't know. */
export function renderOrderEvent(
  { event, params }: OrderEvent,
  ar: boolean = isAr,
): RenderedEvent | null {
  if (!isOrderEventKey(event)) return null;
  const words = eventWords(params, ar);
  const { headline, detail, action } = LINES[event];
  const label = action?.(words);
  return {
    headline: `${ORDER_EVENTS[event][0]} ${headline(words)}`,
    detail: detail?.(words) || undefined,
    action: label ? buyersWay(words, label) : undefined,
  };
}

/** Into the order, for its buyer alone. */
function buyersWay({ params }: EventWords, label: string): RenderedEvent['action'] {
  const { order_id: orderId, buyer_id: buyerId } = params ?? {};
  if (typeof orderId !== 'string' || typeof buyerId !== 'string') return undefined;
  return orderId && buyerId ? { label, orderId, buyerId } : undefined;
}

type Line = {
  headline: (words: EventWords) => string;
  detail?: (words: EventWords) => string | undefined;
  /** The words of the buyer's link. */
  action?: (words: EventWords) => string | undefined;
};

const LINES: Record<OrderEventKey, Line> = {
  order_started: {
    headline: ({ say, params }) =>
      params?.awaiting_requirements
        ? say(
            'تم تأكيد الدفع. بانتظار متطلبات المشتري لبدء العمل',
            "Payment confirmed. Waiting for the buyer's requirements to start",
          )
        : say('تم تأكيد الدفع وبدأ الطلب', 'Payment confirmed, the order has started'),
    detail: (words) => (words.params?.awaiting_requirements ? questionList(words) : undefined),
    action: ({ say, params }) =>
      params?.awaiting_requirements ? say('أجب الآن', 'Answer now') : undefined,
  },
  requirements_submitted: {
    headline: plain(
      'أرسل المشتري متطلبات الطلب، ويمكن بدء العمل',
      'The buyer sent the requirements, work can start',
    ),
  },
  order_delivered: {
    headline: ({ say, num }) =>
      num('revision_number') > 0
        ? say('سلّم البائع نسخة معدّلة', 'The seller delivered a revision')
        : say('سلّم البائع الطلب', 'The seller delivered the order'),
    detail: ({ ar, text, num }) =>
      joined([text('note'), num('file_count') > 0 && fileCount(num('file_count'), ar)], '\n'),
    action: plain('راجع التسليم', 'Review the delivery'),
  },
  revision_requested: {
    headline: plain('طلب المشتري تعديلاً', 'The buyer requested a revision'),
    detail: ({ ar, say, text, params }) => {
      const note = text('note');
      const left = paramNum(params, 'revisions_remaining') ?? -1;
      const count = formatCount(left, ar);
      return joined(
        [
          note && say(`ملاحظة المشتري: ${note}`, `Buyer's note: ${note}`),
          left >= 0 && say(`التعديلات المتبقية: ${count}`, `Revisions left: ${count}`),
        ],
        ' · ',
      );
    },
  },
  order_completed: {
    headline: plain(
      'قبل المشتري التسليم واكتمل الطلب، وحُرِّر المبلغ للبائع',
      'The buyer accepted the delivery. Order completed, payment released to the seller',
    ),
  },
  order_auto_completed: {
    headline: plain(
      'اكتمل الطلب تلقائياً لعدم الرد على التسليم في الوقت المحدد، وحُرِّر المبلغ للبائع',
      'Order completed automatically: no response to the delivery in time. Payment released to the seller',
    ),
  },
  cancellation_requested: {
    headline: byParty(
      (party) => `طلب ${party} إلغاء الطلب`,
      (party) => `${party} asked to cancel the order`,
    ),
    detail: reasonGiven,
  },
  cancellation_accepted: {
    headline: byParty(
      (party) => `وافق ${party} على الإلغاء. أُلغي الطلب ويُعاد المبلغ للمشتري`,
      (party) =>
        `${party} accepted the cancellation. The order is cancelled and the buyer is being refunded`,
    ),
  },
  cancellation_declined: {
    headline: byParty(
      (party) => `رفض ${party} طلب الإلغاء، والطلب مستمر`,
      (party) => `${party} declined the cancellation. The order continues`,
    ),
  },
  cancellation_withdrawn: {
    headline: byParty(
      (party) => `سحب ${party} طلب الإلغاء، والطلب مستمر`,
      (party) => `${party} withdrew the cancellation request. The order continues`,
    ),
  },
  order_cancelled_by_staff: {
    headline: plain(
      'ألغى فريق دعم نوفيل الطلب، ويُعاد المبلغ للمشتري',
      'Nuvel support cancelled the order. The buyer is being refunded',
    ),
  },
  order_cancelled_by_buyer: {
    headline: plain(
      'ألغى المشتري الطلب قبل إرسال المتطلبات، ويُعاد المبلغ له',
      'The buyer cancelled the order before sending the requirements and is being refunded',
    ),
  },
  order_cancelled_late: {
    headline: plain(
      'ألغى المشتري الطلب بعد تجاوز موعد التسليم، ويُعاد المبلغ له',
      'The buyer cancelled the order after the delivery date passed and is being refunded',
    ),
  },
  order_auto_cancelled: {
    headline: plain(
      'أُلغي الطلب تلقائياً لعدم إرسال المتطلبات، ويُعاد المبلغ للمشتري',
      'The order was cancelled automatically as no requirements were sent. The buyer is being refunded',
    ),
  },
  tip_sent: {
    headline: ({ say, num, iqd }) =>
      num('amount') !== 0
        ? say(
            `أرسل المشتري إكرامية بقيمة ${iqd('amount')}`,
            `The buyer sent a tip of ${iqd('amount')}`,
          )
        : say('أرسل المشتري إكرامية', 'The buyer sent a tip'),
  },
  dispute_opened: {
    headline: byParty(
      (party) => `فتح ${party} نزاعاً. المبلغ محجوز والمحادثة مقفلة حتى يحسم فريق نوفيل النزاع`,
      (party) =>
        `${party} opened a dispute. The payment is on hold and this chat is locked until Nuvel resolves it`,
    ),
    detail: ({ ar, say, raw }) => {
      const reason = disputeReasonLabel(raw('reason'), ar);
      return reason && say(`السبب: ${reason}`, `Reason: ${reason}`);
    },
  },
  dispute_resolved: {
    headline: ({ say, raw, iqd }) => {
      const refund = iqd('refund_amount');
      const released = iqd('released_amount');
      if (raw('outcome') === 'split') {
        return say(
          `حُسم النزاع بالتقسيم: يُعاد ${refund} للمشتري ويُحرَّر ${released} للبائع`,
          `Dispute resolved with a split: ${refund} refunded to the buyer, ${released} released to the seller`,
        );
      }
      return raw('outcome') === 'release'
        ? say('حُسم النزاع: حُرِّر المبلغ للبائع', 'Dispute resolved: payment released to the seller')
        : say('حُسم النزاع: يُعاد المبلغ للمشتري', 'Dispute resolved: the buyer is being refunded');
    },
    detail: ({ say, text }) => {
      const note = text('admin_note');
      return note && say(`ملاحظة فريق نوفيل: ${note}`, `Nuvel's note: ${note}`);
    },
  },
  cancel_hint: {
    headline: ({ say, raw }) =>
      raw('action') === 'seller_requested'
        ? say(
            'طلب البائع إلغاء هذا الطلب. يستطيع المشتري الرد على الطلب من صفحة الطلب، فرسالة المحادثة لا تلغيه',
            "The seller has asked to cancel this order. The buyer can answer the request on the order page; a chat message doesn't cancel it",
          )
        : say(
            'رسالة المحادثة لا تلغي الطلب. إن كان في الطلب ما يحتاج إلى تعديل فاتفق عليه مع البائع هنا، وخيارات الطلب في صفحته.',
            "A chat message doesn't cancel the order. If something in the order needs changing, agree it with the seller here; the order's options are on its page.",
          ),
    action: plain('فتح الطلب', 'Open the order'),
  },
  extension_requested: {
    headline: ({ ar, say, num }) => {
      const days = extensionDays(num('extra_days'), ar);
      return num('extra_days') > 0
        ? say(`طلب البائع وقتاً إضافياً مدته ${days}`, `The seller asked for ${days} more`)
        : say('طلب البائع وقتاً إضافياً', 'The seller asked for more time');
    },
    detail: (words) => {
      const { ar, say, raw } = words;
      const date = formatDueDate(raw('new_due_date'), ar);
      return joined(
        [
          reasonGiven(words),
          date &&
            say(
              `موعد التسليم الجديد إن وافق المشتري: ${date}`,
              `New due date if the buyer agrees: ${date}`,
            ),
        ],
        '\n',
      );
    },
    action: plain('الرد على الطلب', 'Answer the request'),
  },
  extension_accepted: {
    headline: plain('وافق المشتري على الوقت الإضافي', 'The buyer agreed to more time'),
    detail: ({ ar, say, raw }) => {
      const date = formatDueDate(raw('due_date'), ar);
      return date && say(`موعد التسليم الجديد: ${date}`, `New due date: ${date}`);
    },
  },
  extension_declined: {
    headline: plain(
      'رفض المشتري طلب الوقت الإضافي، ويبقى موعد التسليم كما هو',
      'The buyer declined the request for more time. The due date stays the same',
    ),
  },
  extension_expired: {
    headline: plain(
      'انتهت مهلة طلب الوقت الإضافي دون رد، ويبقى موعد التسليم كما هو',
      'The request for more time expired without an answer. The due date stays the same',
    ),
  },
};

/** Names who did it; the English word begins its sentence. */
function byParty(arabic: (party: string) => string, english: (party: string) => string) {
  return ({ say, raw }: EventWords): string => {
    const role = raw('by_role');
    if (role === 'freelancer') return say(arabic('البائع'), english('The seller'));
    if (role === 'client') return say(arabic('المشتري'), english('The buyer'));
    return say(arabic('أحد الطرفين'), english('A party'));
  };
}

export function reasonGiven({ say, text }: EventWords, key = 'reason'): string | undefined {
  const reason = text(key);
  return reason ? say(`السبب: ${reason}`, `Reason: ${reason}`) : undefined;
}

function questionList({ ar, say, params, num }: EventWords): string | undefined {
  const asked = Array.isArray(params?.questions) ? params.questions : [];
  const questions = asked.map((one) => String(one ?? '').trim()).filter(Boolean);
  if (questions.length === 0) return undefined;
  const more = num('questions_more');
  return joined(
    [
      say('أسئلة البائع:', "The seller's questions:"),
      ...questions.map((question) => `• ${question}`),
      more > 0 && (ar ? moreQuestionsArabic(more) : `and ${more} more`),
    ],
    '\n',
  );
}

function moreQuestionsArabic(count: number): string {
  if (count === 1) return 'وسؤال آخر';
  return count === 2 ? 'وسؤالان آخران' : `و${formatCount(count, true)} أسئلة أخرى`;
}
