import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function MyProposalsScreen() {
  return <UnbuiltScreen title={t('عروضي', 'My proposals')} />;
}
