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

/** Why the payment page ended without a payment; null when it gave no reason that helps. */
export function failureReason({ status, reason = '', card, provider }: GatewayWord): string | null {
  const ended = gatewaySaysFailed(status);
  if (card && ended) {
    return t(
      'أُغلقت صفحة الدفع قبل أن يكتمل الدفع. لم يُخصم أي مبلغ.',
      'The payment page closed before the payment finished. Nothing was charged.',
    );
  }
  if (!card && isInsufficientBalanceReason(reason)) {
    return t('رصيد المحفظة غير كافٍ لإتمام الدفع.', 'The wallet balance was not enough to pay.');
  }
  if (!ended) return null;
  const onZainCash = provider === 'zain_cash';
  if (/expir|timed?.?out/i.test(reason)) {
    return onZainCash
      ? t(
          'انتهت مهلة صفحة زين كاش. لم يُخصم أي مبلغ.',
          'The Zain Cash page timed out. Nothing was charged.',
        )
      : t(
          'انتهت مهلة صفحة الدفع. لم يُخصم أي مبلغ.',
          'The payment page timed out. Nothing was charged.',
        );
  }
  if (status !== 'cancel' && !/cancel/i.test(reason)) return null;
  return onZainCash
    ? t(
        'أُلغي الدفع في صفحة زين كاش. لم يُخصم أي مبلغ.',
        'The payment was cancelled on the Zain Cash page. Nothing was charged.',
      )
    : t(
        'أُلغي الدفع قبل أن يكتمل. لم يُخصم أي مبلغ.',
        'The payment was cancelled before it finished. Nothing was charged.',
      );
}

export const failureHint = (card: boolean) =>
  card
    ? t(
        'تأكد من بيانات البطاقة وأنها مفعّلة للدفع عبر الإنترنت، وأكمل التحقق من بنكك ثم أعد المحاولة',
        'Check the card details and that it is enabled for online payments, complete your bank verification, then try again',
      )
    : t(
        'تأكد من رصيد محفظتك ورمز التحقق ثم أعد المحاولة',
        'Check your wallet balance and the verification code, then try again',
      );
