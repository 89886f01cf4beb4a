import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function MyBuyerRequestsScreen() {
  return <UnbuiltScreen title={t('طلباتي السابقة', 'My requests')} />;
}
