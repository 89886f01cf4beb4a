import type { PaymentReturnStatus } from '@/core/deepLinks';
import { t } from '@/core/words';
import { gatewaySaysFailed } from './paymentConfirmation';
import { isInsufficientBalanceReason } from './paymentResultRules';

export type GatewayWord = {
  status: PaymentReturnStatus;
  reason?: string;
  card: boolean;
  provider?: string | null;
};

const isCancelled = ({ status, reason = '' }: GatewayWord) =>
  status === 'cancel' || /cancel/i.test(reason);

const isTimedOut = ({ reason = '' }: GatewayWord) => /expir|timed?.?out/i.test(reason);

/**
 * Why the payment page ended without a payment; null when it gave no reason that helps. Whether money
 * was taken is said above it.
 */
export function failureReason(word: GatewayWord): string | null {
  const { status, reason = '', card, provider } = word;
  if (!card && isInsufficientBalanceReason(reason)) {
    return t('رصيد المحفظة غير كافٍ لإتمام الدفع.', 'The wallet balance was not enough to pay.');
  }
  if (!gatewaySaysFailed(status)) return null;
  const onZainCash = provider === 'zain_cash';
  if (isTimedOut(word)) {
    return onZainCash
      ? t('انتهت مهلة صفحة زين كاش.', 'The Zain Cash page timed out.')
      : t('انتهت مهلة صفحة الدفع.', 'The payment page timed out.');
  }
  if (isCancelled(word)) {
    return onZainCash
      ? t('أُلغي الدفع في صفحة زين كاش.', 'The payment was cancelled on the Zain Cash page.')
      : t('أُلغي الدفع قبل أن يكتمل.', 'The payment was cancelled before it finished.');
  }
  if (!/clos/i.test(reason)) return null;
  return t(
    'أُغلقت صفحة الدفع قبل أن يكتمل الدفع.',
    'The payment page closed before the payment finished.',
  );
}

/** What helps the next try; null for who didn't want this one. */
export function failureHint(word: GatewayWord): string | null {
  if (isCancelled(word) && !isTimedOut(word)) return null;
  return word.card
    ? t(
        'تأكد من بيانات البطاقة وأنها مفعّلة للدفع عبر الإنترنت، وأكمل التحقق من بنكك ثم أعد المحاولة',
        'Check the card details and that it is enabled for online payments, complete your bank verification, then try again',
      )
    : t(
        'تأكد من رصيد محفظتك ورمز التحقق ثم أعد المحاولة',
        'Check your wallet balance and the verification code, then try again',
      );
}
