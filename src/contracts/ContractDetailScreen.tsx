import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function ContractDetailScreen(_props: { id: string }) {
  return <UnbuiltScreen title={t('العقد', 'Contract')} />;
}
