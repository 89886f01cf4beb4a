/** Why a buyer closes a project, in the order in which the reasons are offered. */
export const CLOSE_REASONS = [
  {
    value: 'hired_outside',
    ar: 'وظّفت شخصاً خارج نوفيل',
    en: 'I hired someone outside Nuvel',
  },
  {
    value: 'hired_on_nuvel',
    ar: 'وجدت بائعاً على نوفيل بطريقة أخرى',
    en: 'I found a seller on Nuvel another way',
  },
  {
    value: 'too_expensive',
    ar: 'العروض كانت مرتفعة السعر',
    en: 'The proposals were too expensive',
  },
  {
    value: 'not_a_fit',
    ar: 'العروض لا تناسب ما أحتاجه',
    en: 'The proposals did not fit what I need',
  },
  {
    value: 'no_longer_needed',
    ar: 'لم أعد بحاجة إلى هذا المشروع',
    en: 'I no longer need this project',
  },
  {
    value: 'will_repost',
    ar: 'أريد إعادة نشره بصيغة مختلفة',
    en: 'I want to repost it differently',
  },
  { value: 'other', ar: 'سبب آخر', en: 'Other' },
] as const;
export type CloseReason = (typeof CLOSE_REASONS)[number]['value'];

/** Longest note sent with a reason, in characters. */
export const CLOSE_NOTE_MAX = 300;
