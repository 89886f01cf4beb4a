import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function BuyerRequestDetailScreen(_props: { id: string }) {
  return <UnbuiltScreen title={t('الطلب', 'Request')} />;
}
