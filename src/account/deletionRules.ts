export const DELETE_CONFIRMATION_API_VALUE = 'DELETE';

/** The word typed in either language, whatever the interface's. */
export function isDeleteConfirmation(typed: string): boolean {
  const word = typed.trim();
  return word.toUpperCase() === DELETE_CONFIRMATION_API_VALUE || word === 'حذف';
}

export const DELETION_REASONS = [
  {
    value: 'not_finding_work',
    ar: 'لم أجد عملاً أو خدمات مناسبة',
    en: "I couldn't find suitable work or services",
  },
  {
    value: 'not_getting_orders',
    ar: 'لم أحصل على طلبات أو مشترين',
    en: "I wasn't getting orders or buyers",
  },
  {
    value: 'payment_or_payout',
    ar: 'واجهت مشكلة في الدفع أو سحب الأرباح',
    en: 'I had a payment or payout concern',
  },
  {
    value: 'technical_difficulty',
    ar: 'واجهت صعوبة تقنية أو في استخدام المنصة',
    en: 'The platform was difficult to use',
  },
  {
    value: 'trust_safety_or_privacy',
    ar: 'لدي مخاوف تتعلق بالثقة أو الأمان أو الخصوصية',
    en: 'I have a trust, safety, or privacy concern',
  },
  { value: 'duplicate_account', ar: 'لدي حساب آخر', en: 'I have another account' },
  { value: 'taking_a_break', ar: 'أرغب في التوقف مؤقتاً', en: "I'm taking a break" },
  { value: 'other', ar: 'سبب آخر', en: 'Another reason' },
  { value: 'prefer_not_to_say', ar: 'أفضل عدم الإجابة', en: 'Prefer not to say' },
] as const;

export type DeletionReason = (typeof DELETION_REASONS)[number]['value'];
