/** How long after an order was called off its buyer is still asked. */
const ASKED_FOR_MS = 72 * 60 * 60 * 1000;

/** In the order in which they are offered. */
export const EXIT_REASONS = [
  {
    code: 'no_method',
    ar: 'ما عندي وسيلة دفع مناسبة',
    en: "I don't have a suitable way to pay",
  },
  { code: 'no_balance', ar: 'ما كان عندي رصيد كافٍ', en: "I didn't have enough balance" },
  {
    code: 'page_problem',
    ar: 'صارت عندي مشكلة في صفحة الدفع',
    en: 'I had a problem on the payment page',
  },
  {
    code: 'no_trust',
    ar: 'ما اطمأنيت أدفع قبل استلام العمل',
    en: "I wasn't comfortable paying before getting the work",
  },
  {
    code: 'changed_mind',
    ar: 'كنت أجرّب فقط أو غيّرت رأيي',
    en: 'I was just trying it, or changed my mind',
  },
  { code: 'other', ar: 'سبب آخر', en: 'Another reason' },
] as const;

export type ExitReason = (typeof EXIT_REASONS)[number]['code'];

export const EXIT_REASON_COPY = {
  title: { ar: 'لماذا لم يكتمل الدفع؟', en: "Why didn't the payment finish?" },
  hint: { ar: 'ضغطة واحدة تساعدنا نحسّن الدفع.', en: 'One tap helps us improve paying.' },
  thanks: { ar: 'شكراً لك.', en: 'Thank you.' },
} as const;

/** Where the device keeps the answer; any answer means that the question is not asked again. */
export const exitReasonKey = (reference: string) => `nuvel-exit-reason-${reference}`;

/** Whether what ended then is recent enough to ask about. */
export function asksExitReason(endedAt: string | null | undefined, now: number): boolean {
  return now - Date.parse(endedAt ?? '') < ASKED_FOR_MS;
}
