import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function OrdersScreen() {
  return <UnbuiltScreen root title={t('الطلبات', 'Orders')} />;
}
