import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function JobProposalsScreen(_props: { jobId: string }) {
  return <UnbuiltScreen title={t('عروض المشروع', 'Proposals')} />;
}
