import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function JobListScreen() {
  return <UnbuiltScreen title={t('المشاريع', 'Projects')} />;
}
