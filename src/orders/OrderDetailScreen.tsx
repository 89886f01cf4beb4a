import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function OrderDetailScreen(_props: { id: string }) {
  return <UnbuiltScreen title={t('تفاصيل الطلب', 'Order details')} />;
}
