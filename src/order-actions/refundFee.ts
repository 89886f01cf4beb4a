import { type RefundFeePreview, servicesApi } from '@/core/api/servicesApi';
import type { OrderSide } from '@/core/orders/orderStatus';
import type { OrderParty } from '@/core/records/orders';
import { t } from '@/core/words';
import { formatCount } from '@/ui/money';

/** Who an order is cancelled by, and who reads about it. */
export type Party = 'buyer' | 'seller';

/**
 * What a cancellation means for the money, in the server's own amounts. Null where there is nothing
 * to say.
 */
export function refundFeeLine(
  preview: RefundFeePreview,
  cause: Party,
  viewer: Party,
  ar: boolean,
): string | null {
  if (!preview.applies) return null;
  const fee = formatCount(preview.gateway_fee_iqd, ar);
  if (cause === 'seller' && viewer === 'seller') {
    return ar
      ? `قد تُخصم رسوم الدفع (${fee} د.ع) من أرباحك المتاحة، ويُحتسب الإلغاء في نسبة إكمال الطلبات.`
      : `The payment fee (${fee} IQD) may be deducted from your available earnings, and the cancellation counts against your order completion rate.`;
  }
  if (cause === 'seller') {
    const paid = formatCount(preview.paid_iqd, ar);
    return ar ? `سيُعاد لك المبلغ كاملاً (${paid} د.ع).` : `You will get the full ${paid} IQD back.`;
  }
  const refundIqd = (preview as Partial<RefundFeePreview>).buyer?.refund_iqd;
  if (refundIqd == null) return null;
  const refund = formatCount(refundIqd, ar);
  if (viewer === 'buyer') {
    return ar
      ? `سيُعاد لك ${refund} د.ع؛ رسوم الدفع (${fee} د.ع) غير قابلة للاسترداد لأن الإلغاء بطلبك.`
      : `You will get ${refund} IQD back; the payment fee (${fee} IQD) is not refundable because you asked to cancel.`;
  }
  return ar
    ? `سيُعاد للمشتري ${refund} د.ع؛ رسوم الدفع (${fee} د.ع) لا تُعاد له لأن الإلغاء بطلبه.`
    : `The buyer gets ${refund} IQD back; the payment fee (${fee} IQD) is not refunded because the buyer asked to cancel.`;
}

/** Ends a sentence that promises the buyer their money: who asks to cancel may bear the payment fee. */
export const keptFeeNote = (buyerAsks: boolean): string =>
  buyerAsks ? t('، وقد تُخصم منه رسوم الدفع', '; the payment fee may be kept') : '';

/** For whoever is about to accept the other side's request; null also when it can't be known. */
export async function acceptCancelFeeLine(
  orderId: string,
  requestedBy: OrderParty | null,
  side: OrderSide | null,
  ar: boolean,
): Promise<string | null> {
  try {
    const preview = await servicesApi.getRefundFeePreview(orderId);
    const cause = requestedBy === 'client' ? 'buyer' : 'seller';
    return refundFeeLine(preview, cause, side === 'buying' ? 'buyer' : 'seller', ar);
  } catch {
    return null;
  }
}
