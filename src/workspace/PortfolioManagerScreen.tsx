import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function PortfolioManagerScreen() {
  return <UnbuiltScreen title={t('معرض الأعمال', 'Portfolio')} />;
}
