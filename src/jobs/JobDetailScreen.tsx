import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function JobDetailScreen(_props: { id: string }) {
  return <UnbuiltScreen title={t('المشروع', 'Project')} />;
}
