import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function MyJobsScreen() {
  return <UnbuiltScreen title={t('مشاريعي', 'My projects')} />;
}
