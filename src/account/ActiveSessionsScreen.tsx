import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function ActiveSessionsScreen() {
  return <UnbuiltScreen title={t('الجلسات النشطة', 'Active sessions')} />;
}
