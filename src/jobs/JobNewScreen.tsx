import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function JobNewScreen(_props: { editJobId?: string }) {
  return <UnbuiltScreen title={t('نشر مشروع', 'Post a project')} />;
}
