import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function MyReviewsScreen() {
  return <UnbuiltScreen title={t('تقييماتي', 'My reviews')} />;
}
