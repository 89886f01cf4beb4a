import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function PaymentResultScreen() {
  return <UnbuiltScreen root title={t('نتيجة الدفع', 'Payment result')} />;
}
