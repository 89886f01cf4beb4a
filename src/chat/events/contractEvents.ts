import { disputeReasonLabel } from '@/core/orders/disputeRules';
import type { ContractEvent, Message } from '@/core/records/messages';
import { isAr } from '@/core/words';
import { isRecord } from '../messages/messageKinds';
import {
  type EventWords,
  eventWords,
  fileCount,
  joined,
  plain,
  type RenderedEvent,
} from './eventWords';
import { isOrderEventPayload } from './orderEventPreviews';
import { reasonGiven, renderOrderEvent } from './orderEvents';

export function isContractEventPayload(attachment: unknown): attachment is ContractEvent {
  return (
    isRecord(attachment) &&
    attachment.type === 'contract_event' &&
    typeof attachment.event === 'string'
  );
}

/** The event that a system message tells of; null when it tells of none that this app knows. */
export function renderSystemEvent(
  attachments: Message['attachments'] | null | undefined,
  ar: boolean = isAr,
): RenderedEvent | null {
  const first: unknown = attachments?.[0];
  if (isContractEventPayload(first)) return renderContractEvent(first, ar);
  return isOrderEventPayload(first) ? renderOrderEvent(first, ar) : null;
}

export function renderContractEvent(
  { event, params }: ContractEvent,
  ar: boolean = isAr,
): RenderedEvent | null {
  if (!Object.hasOwn(LINES, event)) return null;
  const { emoji, headline, detail } = LINES[event]!;
  const words = eventWords(params, ar);
  return { headline: `${emoji} ${headline(words)}`, detail: detail?.(words) || undefined };
}

type Line = {
  emoji: string;
  headline: (words: EventWords) => string;
  detail?: (words: EventWords) => string | undefined;
};

/** "Seller started: the first draft", and the amount where there is one. */
const ofMilestone =
  (arabic: string, english: string, withAmount = false) =>
  ({ say, text, num, iqd }: EventWords): string => {
    const amount = withAmount && num('amount') > 0 ? `: ${iqd('amount')}` : '';
    return `${say(arabic, english)}: ${text('milestone_title')}${amount}`;
  };

const LINES: Record<string, Line> = {
  contract_created: {
    emoji: '📄',
    headline: ({ say, text }) => {
      const ref = text('contract_ref');
      const title = text('job_title');
      const created = say('تم إنشاء العقد', 'Contract created');
      return `${created}${ref && ` ${ref}`}${title && `: ${title}`}`;
    },
    detail: ({ say, num, iqd }) =>
      num('total_amount') > 0 ? `${say('إجمالي', 'Total')}: ${iqd('total_amount')}` : undefined,
  },
  milestone_funded: {
    emoji: '💰',
    headline: ofMilestone('موّل المشتري المرحلة', 'Buyer funded milestone', true),
  },
  milestone_started: {
    emoji: '▶️',
    headline: ofMilestone('بدأ البائع العمل على', 'Seller started'),
  },
  milestone_submitted: {
    emoji: '📤',
    headline: ofMilestone('سلّم البائع المرحلة', 'Seller submitted'),
    detail: ({ ar, say, text, num }) => {
      const files = num('deliverable_count');
      const note = text('note_preview');
      return joined(
        [
          files > 0 &&
            (ar ? fileCount(files, true) : `${files} deliverable${files === 1 ? '' : 's'}`),
          note && say(`ملاحظة: ${note}`, `Note: ${note}`),
        ],
        ' · ',
      );
    },
  },
  milestone_approved: {
    emoji: '✅',
    headline: (words) => {
      const { say, num, iqd } = words;
      const released = say(`، تم تحرير ${iqd('amount')}`, `, ${iqd('amount')} released`);
      return (
        ofMilestone('اعتمد المشتري المرحلة', 'Buyer approved')(words) +
        (num('amount') > 0 ? released : '')
      );
    },
  },
  milestone_revision_requested: {
    emoji: '🔁',
    headline: ofMilestone('طلب المشتري تعديلاً على', 'Buyer requested revision'),
    detail: ({ say, text }) => {
      const feedback = text('feedback_preview');
      return feedback && say(`الملاحظات: ${feedback}`, `Feedback: ${feedback}`);
    },
  },
  milestone_dispute_opened: {
    emoji: '⚠️',
    headline: (words) => {
      const role = roleWord(words, 'initiated_by_role');
      return (
        ofMilestone('تم فتح نزاع على المرحلة', 'Dispute opened on milestone')(words) +
        (role && words.say(` (من قِبل ${role})`, ` (by ${role})`))
      );
    },
    detail: ({ ar, raw, text }) =>
      joined([disputeReasonLabel(raw('reason'), ar), text('description_preview')], ': '),
  },
  milestone_dispute_resolved: {
    emoji: '⚖️',
    headline: ofMilestone('حُسم النزاع على المرحلة', 'Dispute resolved on milestone'),
    detail: ({ say, raw, iqd }) => {
      const amount = iqd('amount');
      const refund = iqd('refund_amount');
      if (raw('outcome') === 'split') {
        return say(
          `يُعاد ${refund} للمشتري ويُحرَّر ${amount} للبائع`,
          `${refund} refunded to the buyer, ${amount} released to the seller`,
        );
      }
      return raw('outcome') === 'release'
        ? say(`حُرِّر ${amount} للبائع`, `${amount} released to the seller`)
        : say(
            `يُعاد ${amount} للمشتري، ويمكن تمويل المرحلة من جديد`,
            `${amount} is being refunded to the buyer; the milestone can be funded again`,
          );
    },
  },
  milestone_auto_approved: {
    emoji: '✅',
    headline: ofMilestone(
      'اعتُمدت المرحلة تلقائياً لعدم رد المشتري',
      'Milestone approved automatically (no buyer response)',
    ),
    detail: ({ say, num, iqd }) =>
      num('amount') > 0 ? say(`تم تحرير ${iqd('amount')}`, `${iqd('amount')} released`) : undefined,
  },
  contract_completed: {
    emoji: '🏁',
    headline: ({ say, text }) => {
      const title = text('contract_title');
      return say('اكتمل العقد', 'Contract completed') + (title && `: ${title}`);
    },
    detail: plain(
      'كل المراحل مدفوعة. يمكنكما الآن تقييم بعضكما',
      'Every milestone is paid. You can now review each other',
    ),
  },
  contract_cancelled: {
    emoji: '🛑',
    headline: cancelledHeadline,
    detail: (words) => {
      if (words.raw('cancelled_by_role') === 'system') return undefined;
      return joined(
        [
          reasonGiven(words, 'reason_preview'),
          words.num('unrefunded_count') > 0 &&
            words.say(
              'تعذّرت إعادة بعض المبالغ، وسيتابعها فريق نوفيل',
              "Some refunds didn't go through. The Nuvel team will follow up",
            ),
        ],
        ' · ',
      );
    },
  },
  contract_closed_by_staff: {
    emoji: '🛑',
    headline: ({ say, text }) =>
      say('أغلق فريق نوفيل هذا المشروع: ', 'The Nuvel team closed this project: ') +
      (text('reason_preview') ||
        say('لم يستوفِ قواعد النشر في نوفيل', "it does not meet Nuvel's posting rules")),
  },
  scope_proposed: {
    emoji: '➕',
    headline: ofMilestone('اقترح البائع عملاً إضافياً', 'Seller proposed extra work', true),
    detail: ({ say, num, iqd }) =>
      num('new_total') > 0
        ? say(
            `الإجمالي الجديد عند القبول: ${iqd('new_total')}`,
            `New total if accepted: ${iqd('new_total')}`,
          )
        : undefined,
  },
  scope_accepted: {
    emoji: '✅',
    headline: ofMilestone('قبل المشتري العمل الإضافي', 'Buyer accepted the extra work', true),
    detail: chargeNote,
  },
  scope_added: {
    emoji: '➕',
    headline: ofMilestone('أضاف المشتري مرحلة', 'Buyer added a milestone', true),
    detail: chargeNote,
  },
  scope_declined: {
    emoji: '✖️',
    headline: ofMilestone('رفض المشتري العمل الإضافي', 'Buyer declined the extra work'),
    detail: (words) => reasonGiven(words, 'reason_preview'),
  },
  scope_withdrawn: {
    emoji: '↩️',
    headline: ofMilestone(
      'سحب البائع عرض سعر العمل الإضافي',
      'Seller withdrew the extra work proposal',
    ),
  },
};

function roleWord({ say, raw }: EventWords, key: string): string {
  const role = raw(key);
  if (role === 'client') return say('المشتري', 'Buyer');
  return role === 'freelancer' ? say('البائع', 'Seller') : role;
}

function cancelledHeadline(words: EventWords): string {
  const { say, raw, num, params } = words;
  if (raw('cancelled_by_role') === 'system') {
    return params?.by_staff === true
      ? say(
          'أغلق فريق نوفيل العقد لأنه لم يُدفع',
          'The Nuvel team closed the contract because it was never paid',
        )
      : say(
          'أُغلق العقد تلقائياً لأنه لم يُموَّل',
          'The contract was closed automatically because it was not funded',
        );
  }
  const role = roleWord(words, 'cancelled_by_role');
  const refunded = num('refunded_count');
  return (
    say('تم إلغاء العقد', 'Contract cancelled') +
    (role && say(` من قِبل ${role}`, ` by ${role}`)) +
    (refunded > 0
      ? say(
          ': بدأت إعادة المبالغ المحفوظة إلى المشتري',
          `: ${refunded} held payment${refunded === 1 ? ' is' : 's are'} being returned to the buyer`,
        )
      : '')
  );
}

function chargeNote({ say, num, iqd }: EventWords): string {
  const total = iqd('new_total');
  return (
    (num('new_total') > 0
      ? say(`إجمالي العقد الآن ${total}. `, `Contract total is now ${total}. `)
      : '') +
    say('لا يُخصم أي مبلغ حتى يموّل المشتري المرحلة', 'Nothing is charged until the buyer funds it')
  );
}
