import type { PreOrderDmQuota } from '@/core/api/messagesApi';
import { bidiIsolate, formatCount, isAr, ownDirection, t } from '@/core/words';

/** In UTF-16 code units of the trimmed text. */
export const PRE_ORDER_DM_MAX_LEN = 1000;

export const PRE_ORDER_SUGGESTIONS = ['delivery', 'expertise', 'scope', 'tools'] as const;
export type PreOrderSuggestion = (typeof PRE_ORDER_SUGGESTIONS)[number];

const SUGGESTION_TEXTS: Record<PreOrderSuggestion, string> = {
  delivery: t('كم يستغرق التسليم؟', 'How long will delivery take?'),
  expertise: t('ما خبرتك في هذا النوع من العمل؟', "What's your experience with this kind of work?"),
  scope: t('هل يغطّي هذا نطاق مشروعي؟', 'Does this cover my project scope?'),
  tools: t('ما الأدوات أو التقنيات التي تستخدمها؟', 'What tools / tech do you use?'),
};

export function suggestionText(key: PreOrderSuggestion): string {
  return SUGGESTION_TEXTS[key];
}

/** The text with a suggested question put in, or after what is there already. */
export function withSuggestion(text: string, key: PreOrderSuggestion): string {
  return text.trim() ? `${text} ${suggestionText(key)}` : suggestionText(key);
}

export function validatePreOrderMessage(text: string): 'empty' | 'too_long' | null {
  const { length } = text.trim();
  if (length === 0) return 'empty';
  return length > PRE_ORDER_DM_MAX_LEN ? 'too_long' : null;
}

/** Writing to somebody known already costs nothing of the daily allowance. */
export function isPreOrderCapReached(quota: PreOrderDmQuota | null): boolean {
  return quota !== null && quota.remaining <= 0 && !quota.existing_thread;
}

export function canSendPreOrderDm(text: string, quota: PreOrderDmQuota | null): boolean {
  return validatePreOrderMessage(text) === null && !isPreOrderCapReached(quota);
}

export function problemText(problem: 'empty' | 'too_long'): string {
  if (problem === 'empty') return t('اكتب رسالتك أوّلاً.', 'Write your message first.');
  const max = isAr ? formatCount(PRE_ORDER_DM_MAX_LEN) : PRE_ORDER_DM_MAX_LEN;
  return t(
    `الرسالة طويلة جدّاً (الحدّ الأقصى ${max} حرف).`,
    `Message is too long (max ${max} characters).`,
  );
}

export function allowanceText(quota: PreOrderDmQuota): string {
  if (isPreOrderCapReached(quota)) {
    return t(
      'لقد بلغت حدّ المحادثات الجديدة لليوم. حاول غداً.',
      "You've reached today's new-chat limit. Try again tomorrow.",
    );
  }
  const { remaining, limit } = quota;
  return t(
    `المحادثات الجديدة المتبقية اليوم: ${formatCount(remaining)} من ${formatCount(limit)}`,
    `${remaining} of ${limit} new chats left today`,
  );
}

/** What a first message is about. */
export type MessageContext = {
  /** A person who only buys is asked nothing about services. */
  recipientBuys?: boolean;
  serviceId?: string;
  jobId?: string;
  /** "client" owns the project, an "applicant" has proposed for it. */
  jobRecipientRole?: 'client' | 'applicant';
  orderId?: string;
  orderRecipientRole?: 'seller' | 'buyer';
};

/** A buyer asks what there is to know before a purchase; the suggested questions are theirs. */
export function asksSeller({ orderId, jobRecipientRole, recipientBuys }: MessageContext): boolean {
  return !orderId && jobRecipientRole !== 'client' && !recipientBuys;
}

/** Messages about a project or an order are free of the daily allowance. */
export function isLinked({ jobId, orderId }: MessageContext): boolean {
  return Boolean(jobId || orderId);
}

type SheetWords = { title: string; placeholder: string };

export const MESSAGE_SELLER = t('مراسلة البائع', 'Message seller');
export const MESSAGE_BUYER = t('مراسلة المشتري', 'Message buyer');

export function sheetWords(context: MessageContext): SheetWords {
  if (context.orderId) {
    return {
      title: context.orderRecipientRole === 'buyer' ? MESSAGE_BUYER : MESSAGE_SELLER,
      placeholder: t('اكتب رسالتك حول هذا الطلب…', 'Write your message about this order…'),
    };
  }
  if (context.recipientBuys) {
    return { title: MESSAGE_BUYER, placeholder: t('اكتب رسالتك…', 'Write your message…') };
  }
  if (!context.jobId) {
    return {
      title: t('تواصل مع البائع', 'Contact seller'),
      placeholder: t(
        'اسأل البائع عن خدمته قبل الطلب…',
        'Ask the seller about their service before ordering…',
      ),
    };
  }
  return context.jobRecipientRole === 'client'
    ? {
        title: t('مراسلة صاحب المشروع', 'Message buyer'),
        placeholder: t(
          'اسأل صاحب المشروع عن التفاصيل قبل تقديم عرض سعرك…',
          'Ask the buyer about the project before proposing…',
        ),
      }
    : {
        title: MESSAGE_SELLER,
        placeholder: t(
          'اسأل البائع عن عرض سعره أو خبرته قبل قبوله…',
          'Ask about the proposal or experience before accepting…',
        ),
      };
}

export function sheetSubtitle(name: string, topic: string | undefined): string {
  const parts = topic ? [name, topic] : [name];
  return isAr ? ownDirection(parts.map(bidiIsolate).join(' · ')) : parts.join(' · ');
}
