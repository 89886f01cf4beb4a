import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function SecurityScreen() {
  return <UnbuiltScreen title={t('الأمان', 'Security')} />;
}
