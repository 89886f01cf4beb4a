import { t } from '@/core/words';

export const HIRE_CARD_TITLE = t(
  'أريد أن أدفع لشخص لينجز عملاً لي',
  'I want to pay someone to do work for me',
);

export const HIRE_BODY = t(
  'أنت من يدفع. تحدد ميزانيتك ويرسل لك البائعون عروضهم.',
  'You pay. You set your budget and sellers send you their proposals.',
);
