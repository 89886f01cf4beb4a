import { useAuthStore } from '@/core/session/authStore';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import { OutcomePage } from '@/ui/pages/OutcomePage';

/** A payment page led back here. What the address says proves nothing: the order tells the truth. */
export function PaymentResultScreen() {
  const orderId = useAuthStore(({ pendingDeepLink }) =>
    pendingDeepLink?.kind === 'payment_result' ? pendingDeepLink.orderId : undefined,
  );
  const clearPendingDeepLink = useAuthStore((session) => session.clearPendingDeepLink);
  const setPendingDeepLink = useAuthStore((session) => session.setPendingDeepLink);
  return (
    <OutcomePage
      tone="neutral"
      icon="hourglass"
      title={t('عدت من صفحة الدفع', 'You are back from the payment page')}
      message={t(
        'لا يمكننا تأكيد الدفع من هنا. تجد حالته في طلبك.',
        'We can’t confirm the payment from here. Your order shows where it stands.',
      )}
    >
      {orderId && (
        <Button
          label={t('عرض الطلب', 'View order')}
          onPress={() => setPendingDeepLink({ kind: 'order_detail', id: orderId })}
        />
      )}
      <Button
        variant={orderId ? 'secondary' : 'primary'}
        label={t('العودة إلى الرئيسية', 'Go to home')}
        onPress={clearPendingDeepLink}
      />
    </OutcomePage>
  );
}
