import { paymentsApi } from '@/core/api/paymentsApi';
import { sessionNumber } from '@/core/personalMemory';
import { isAr, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { systemScheme } from '@/device/appearance';
import { type SuperQiPayResult, walletApp } from '@/device/walletApp';
import type { PaymentResultLink } from './gatewayLinks';

const LONGEST_REASON = 120;
/** The buyer came back without a word from the wallet. */
export const WALLET_LEFT = 'superqi_closed';

export type QiCardMethod = 'cancel' | 'card' | 'superqi';

/** A Qi Card payment can be made on its card page or in the wallet on this phone. */
export function askQiCardMethod(): Promise<QiCardMethod> {
  return new Promise((resolve) => {
    alert({
      title: t('الدفع بكي كارد', 'Pay with Qi Card'),
      message: t('كيف تريد الدفع؟', 'How would you like to pay?'),
      dismissible: true,
      onDismiss: () => resolve('cancel'),
      buttons: [
        { text: t('إلغاء', 'Cancel'), style: 'cancel', onPress: () => resolve('cancel') },
        { text: t('بطاقة', 'Card'), onPress: () => resolve('card') },
        { text: t('تطبيق سوبر كي', 'SuperQi app'), onPress: () => resolve('superqi') },
      ],
    });
  });
}

/** Pays in the wallet and tells how that ended; null when the wallet took no part in it. */
export async function payWithSuperQi(paymentId: string): Promise<PaymentResultLink | null> {
  const wallet = walletApp();
  if (!wallet) return null;
  const session = sessionNumber();
  try {
    const payment = await paymentsApi.getQiCardWalletPayment(paymentId);
    if (session !== sessionNumber()) return null;
    const result = await wallet.payWithSuperQi({
      paymentId: payment.payment_id,
      requestId: payment.request_id,
      amount: payment.amount,
      currency: payment.currency,
      accountId: payment.account_id,
      baseUrl: payment.base_url,
      publicKey: payment.public_key,
      language: isAr ? 'ar' : 'en',
      dark: systemScheme() === 'dark',
    });
    return resultLink(result, payment.order_ref);
  } catch {
    return null;
  }
}

function resultLink(
  { status, message }: SuperQiPayResult,
  reference?: string | null,
): PaymentResultLink {
  const link = { kind: 'payment_result', ...(reference && { orderId: reference }) } as const;
  if (status === 'success') return { ...link, status };
  if (status === 'closed') return { ...link, status: 'cancel', reason: WALLET_LEFT };
  const reason = (message || 'superqi_error').slice(0, LONGEST_REASON);
  return { ...link, status: 'fail', reason };
}
