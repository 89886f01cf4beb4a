import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function ServiceAnalyticsScreen(_props: { id: string }) {
  return <UnbuiltScreen title={t('إحصاءات الخدمة', 'Service insights')} />;
}
