import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function ContractsListScreen() {
  return <UnbuiltScreen title={t('العقود', 'Contracts')} />;
}
