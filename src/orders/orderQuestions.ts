import { t } from '@/core/words';
import { keptFeeNote } from '@/order-actions/refundFee';
import type { Question } from '@/ui/isConfirmed';

const back = t('تراجع', 'Back');

export const acceptDeliveryQuestion = (amount: string): Question => ({
  title: t('قبول التسليم؟', 'Accept delivery?'),
  message: t(
    `سيُكمَل الطلب وتُحرَّر دفعتك البالغة ${amount} للبائع (بعد خصم عمولة المنصة). لا يمكن التراجع.`,
    `This completes the order and releases your ${amount} payment to the seller (after the platform fee). This cannot be undone.`,
  ),
  yes: t('قبول التسليم', 'Accept delivery'),
  dismissible: true,
});

export const cancelUnpaidQuestion: Question = {
  title: t('إلغاء الطلب؟', 'Cancel order?'),
  message: t(
    'سيتمّ إلغاء هذا الطلب. لإكمال الشراء، عُد إلى صفحة الخدمة وقدّم طلباً جديداً.',
    'This order will be cancelled. To complete the purchase, go back to the service page and place a new order.',
  ),
  no: t('احتفظ بالطلب', 'Keep order'),
  yes: t('إلغاء الطلب', 'Cancel order'),
  danger: true,
};

/** `feeLine` tells what the buyer gets back, when that is known. */
export const acceptCancellationQuestion = (
  buyerAsked: boolean,
  feeLine: string | null,
): Question => ({
  title: t('قبول الإلغاء؟', 'Accept cancellation?'),
  message: [
    t(
      `سيُلغى الطلب ويُعاد المبلغ إلى المشتري${keptFeeNote(buyerAsked)}.`,
      `The order will be cancelled and the buyer refunded${keptFeeNote(buyerAsked)}.`,
    ),
    feeLine,
  ]
    .filter(Boolean)
    .join('\n\n'),
  no: back,
  yes: t('قبول', 'Accept'),
  danger: true,
});

export const declineCancellationQuestion: Question = {
  title: t('رفض طلب الإلغاء؟', 'Decline cancellation?'),
  message: t('سيستمرّ الطلب كالمعتاد.', 'The order will continue as normal.'),
  no: back,
  yes: t('رفض', 'Decline'),
};

export const withdrawQuestion: Question = {
  title: t('سحب طلب الإلغاء؟', 'Withdraw cancellation request?'),
  message: t('يمكنك أن تطلب الإلغاء مرة أخرى لاحقاً.', 'You can send a new request later.'),
  no: back,
  yes: t('سحب', 'Withdraw'),
  danger: true,
};
