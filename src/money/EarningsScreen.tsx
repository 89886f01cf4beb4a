import { t } from '@/core/words';
import { UnbuiltScreen } from '@/ui/UnbuiltScreen';

export function EarningsScreen() {
  return <UnbuiltScreen title={t('الأرباح', 'Earnings')} />;
}
